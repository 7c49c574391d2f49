/*
 * Opens the purchase screen with a calculator's plan in the store and looks at which amount the
 * order then has.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { show, startApp } from '#core/testing/screen';
import { AppStore } from '#core/stores/app-store';
import { fundPurchaseRoad } from '../../fund-buy/public';
import type { PricedFund } from '../../shared/fund-records';
import { BuyMoneyMarket } from './buy';

/**
 * In the plan's currency, as `takePlan` ignores a plan in another.
 */
const fund = { fundCode: 'F', fundName: 'Dollar Fund', fundCurrencyCode: 'USD', fees: {} };

it.each([
  [undefined, '700'],
  ['m', undefined],
])('fills in what was reckoned for a new fund, and not for more of one (%s)', async (heldIn, expected) => {
  startApp();
  // The monthly '0' isn't positive, so no monthly amount is filled in.
  const [initialAmount, monthlyAmount] = ['700', '0'] as Decimal[];
  TestBed.inject(AppStore).addCustStore('KrqMmfEducationalFlowData', {
    flowIdentifier: 'maximizeInterest',
    currency: 'USD',
    initialAmount: initialAmount!,
    monthlyAmount: monthlyAmount!,
  });
  // Order and plan have to stand before `show`, because the screen reads both in its constructor.
  const order = fundPurchaseRoad.state;
  Object.assign(order, { fund: { ...fund, mutualFundReturns: [] } as unknown as PricedFund, heldIn });
  order.entryPoint = 'coffrel';
  await show(BuyMoneyMarket);
  expect(order.once.amount).toBe(expected);
});
