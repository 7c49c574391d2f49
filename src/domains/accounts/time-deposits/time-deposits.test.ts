/*
 * Checks how time deposits cope with replies that are full, empty or silent. Each case starts the
 * app with canned answers by service name, then reads the result of TimeDeposits or, for the last
 * test, the request that TimeDepositFdm caused.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, from, type ObservableInput } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { type Account, categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import { TimeDepositFdm } from './provider';
import type { DebitAccount } from './records';
import { TimeDeposits } from './time-deposits';

it.each([
  ['has one', [{ tenor: 'M03', interestRate: '2.1' }], true],
  ['has none', [], false],
])('opens the plan only where a deposit %s that can be chosen', async (_, tenorRates, isOpen) => {
  startApp({ services: { 'timeDeposit/interestRates': { rateDetails: [{ currency: 'AUD', tenorRates }] } } });
  // Account and deposit are both in AUD, so no exchange rate is asked for and the outcome hangs on
  // the interest rates.
  const payer = { accountId: '1', accountCurrencyCode: 'AUD' } as DebitAccount;
  const rates = firstValueFrom(TestBed.inject(TimeDeposits).getRates(payer, 'AUD'));
  expect(
    await rates.then(
      () => true,
      () => false,
    ),
  ).toBe(isOpen);
});

// An empty list is an answer and stays empty, although the profile holds deposit 7. Only undefined
// brings in the profile's deposit, whose pending flag then stays undefined instead of false.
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
  const { depositDetails: found } = await firstValueFrom(TestBed.inject(TimeDeposits).getOverview());
  expect(found?.map((one) => [one.depositId, one.pendingDepositFlag])).toEqual(deposits);
});

// A single relationship is taken without a choice, so its id is sent. With two and none chosen,
// the id stays undefined and the request covers all.
it.each([
  ['of the one that he has', ['1'], '1'],
  ['of all, where he chooses none', ['1', '2'], undefined],
])('asks for the new money of a relationship: %s', async (_, ids, relationshipId) => {
  const accountDetails = [{ accountId: 'a', accountCurrencyCode: 'AUD' }];
  const { calls } = startApp({
    services: {
      'timeDeposit/overview': {
        depositDetails: [],
        relationshipDetails: ids.map((id) => ({ relationshipId: id, accountDetails })),
      },
      'timeDeposit/interestRates': {
        rateDetails: [{ tenorRates: [{ tenor: 'M03', interestRate: '2.1' }] }],
      },
    },
  });
  // Both rules have to be on, or getBalancesApi answers without a call and there is no request to
  // find. The mock returns false for other rules.
  const rules = ['enable_existing_new_fund', 'enable_ktref_timedeposit_offer'];
  vi.spyOn(TestBed.inject(CommonService), 'getFeatureRuleByKey').mockImplementation((name) =>
    rules.includes(name),
  );
  // The class is built by hand and not by the injector, so an inject() during its construction
  // needs this context.
  const deposits = TestBed.runInInjectionContext(() => new TimeDepositFdm());
  // The overview is awaited before the plan opens, because the relationships and the paying
  // account come with it.
  await firstValueFrom(deposits.umbrellaCurrentPendingApiCall());
  await firstValueFrom(from(deposits.openPlan() as ObservableInput<unknown>));
  const asked = calls.find(({ name }) => name === 'timeDeposit/balances')?.body;
  expect(asked).toEqual({ relationshipId, currencyCode: 'AUD' });
});
