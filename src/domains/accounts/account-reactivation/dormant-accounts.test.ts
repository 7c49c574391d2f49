/*
 * Tests which accounts `retreiveAcctsToReactivate` offers when the bank's list is missing or
 * empty, with one account in the customer's profile.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { DormantAccounts } from './dormant-accounts';

// A missing list falls back to the profile, an empty one counts as the bank's word. With no list
// and no sleeper the call fails, which `catch` turns into `undefined`.
it.each([
  ['DORMANT', undefined, ['A']],
  ['DORMANT', [], []],
  ['ACT', undefined, undefined],
])('of an account that is %s, with %j to wake, wakes %j', async (status, accounts, woken) => {
  startApp({ services: { 'account_reactivation/ktro_actreactivate': { accounts } } });
  const account = { cloakedAccountNo: 'A', productAccountStatusCode: status };
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '1', objAccountInfoTab: [account] }],
  });
  const found = lastValueFrom(TestBed.inject(DormantAccounts).retreiveAcctsToReactivate());
  const known = await found.catch(() => undefined);
  // Pages take it for the bank's yes by its status.
  expect(known && known.accounts.map(({ accUUID }) => accUUID)).toEqual(woken);
});
