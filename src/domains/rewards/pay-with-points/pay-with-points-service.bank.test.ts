import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CardManageService } from '#business/cards/card-manage-service';
import { TransService } from '#business/cards/trans-service';
import { RuleService } from '#core/market/rule-service';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { PayWithPointsService } from './pay-with-points-service';

let bank: BankBeside;

beforeEach(async () => {
  bank = await startBankBeside();
  startApp();
  vi.stubGlobal('WJQ_CSRF_TOKEN', bank.token);
  vi.stubGlobal('fetch', bank.fetch);
});

afterEach(() => bank.close());

it('ends an enrolment of the card that the customer looks at, and of no card seen before', async () => {
  const [store, points] = [TestBed.inject(AppStore), TestBed.inject(PayWithPointsService)];
  const { cardDetails } = await firstValueFrom(TestBed.inject(CardManageService).apiCardListing());
  const [platinum, cashback] = cardDetails;
  const turnTo = (card = platinum) => TestBed.inject(TransService).setCurrentCard(card, 0);
  const namesOf = async (cardId?: string) => {
    points.selectedEnrollmentCardId = cardId;
    const merchants = await firstValueFrom(points.getMerchants());
    return merchants && merchants.map(({ merchantName }) => merchantName);
  };

  turnTo();
  expect(await namesOf(platinum?.encodedCardNumber)).toEqual(['Corner Grocer', 'Juniper Coffee']);
  expect(store.getCustStore('payWithPointsMerchantDetails')).toHaveLength(2);

  turnTo(cashback);
  expect(store.getCustStore('payWithPointsMerchantDetails')).toBeUndefined();
  expect(await firstValueFrom(points.delEnrollment('Corner Grocer'))).toBe('success');
  expect(await firstValueFrom(points.delEnrollment('Corner Grocer'))).toBe(false);
  expect(await namesOf(cashback?.encodedCardNumber)).toEqual(['Juniper Coffee']);
  expect(await namesOf(platinum?.encodedCardNumber)).toHaveLength(2);

  bank.trouble('rewardsRedeem/recurringPWPDeenrollment', 'unheard');
  await expect(firstValueFrom(points.delEnrollment('Corner Grocer'))).rejects.toBe(false);
});

it.each([
  [{ isDecimalValueSupported: true }, 'POINTS', true],
  [{ isDecimalValueSupportedBasedCurrency: true }, 'CASHBACK', true],
  [{ isDecimalValueSupportedBasedCurrency: true }, 'MILES', false],
  [{}, 'CASHBACK', false],
])('counts with decimals where the market does: %o %s', (rules, code, expected) => {
  TestBed.inject(RuleService).featureRules = rules;
  expect(TestBed.inject(PayWithPointsService).isNonGRCard(code)).toBe(expected);
});
