import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { rsData } from '#core/calls/reply';
import { AppStore } from '#core/stores/app-store';
import { type Account, categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import type { DebitAccount } from './records';
import { TimeDeposits } from './time-deposits';

it.each([
  ['has one', [{ tenor: 'M03', interestRate: '2.1' }], true],
  ['has none', [], false],
])('opens the plan only where a deposit %s that can be chosen', async (_, tenorRates, isOpen) => {
  startApp({ services: { 'timeDeposit/interestRates': { rateDetails: [{ currency: 'AUD', tenorRates }] } } });
  const payer = { accountId: '1', accountCurrencyCode: 'AUD', relationshipId: '1' } as DebitAccount;
  const rates = firstValueFrom(TestBed.inject(TimeDeposits).getRates(payer, 'AUD'));
  expect(
    await rates.then(
      () => true,
      () => false,
    ),
  ).toBe(isOpen);
});

it.each([
  ['that the bank tells', [{ depositId: '1', pendingDepositFlag: 'N' }], [['1', false]]],
  ['of which the bank says that there are none', [], []],
  ['that only the profile knows', undefined, [['7', undefined]]],
])('lists the deposits %s', async (_, depositDetails, deposits) => {
  startApp({ services: { 'timeDeposit/overview': { depositDetails } } });
  const account = { cloakedAccountNo: '7', productType: 'TIME_DEPOSIT' } as Account;
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.deposits, objAccountInfoTab: [account] }],
  });
  const { depositDetails: found } = rsData(await firstValueFrom(TestBed.inject(TimeDeposits).getOverview()));
  expect(found?.map((one) => [one.depositId, one.pendingDepositFlag])).toEqual(deposits);
});
