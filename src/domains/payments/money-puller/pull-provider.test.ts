/*
 * Puts an account in JPY and a registered payer on the shared road, types an amount and reads the
 * first summary line. The account's currency differs from the expected RUB on purpose: a summary
 * that took its currency from the account would fail here.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { startApp } from '#core/testing/screen';
import { MoneyPullerFdm } from './pull-provider';
import { MoneyPullerRoad } from './road';

it("gets the market's money, whatever the account has", () => {
  startApp();
  const pull = TestBed.runInInjectionContext(() => new MoneyPullerFdm());
  const account = {
    id: '1',
    name: 'Dollars',
    acctNumber: '•• 1',
    currencyCode: 'JPY',
    balance: '9' as Decimal,
  };
  TestBed.inject(MoneyPullerRoad).set({
    account,
    payer: { registrationReferenceId: '2', bankName: 'Fernhill Bank', displayAccountNumber: '•• 2' },
  });
  pull.enterAmount({ payload: '100.50' });
  expect(pull.summary()[0]?.value).toBe('RUB\u00a0100,50');
});
