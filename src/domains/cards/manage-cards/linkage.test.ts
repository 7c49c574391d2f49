/*
 * Checks how the linkage service fills gaps in the bank's replies from the customer's profile.
 * Both cases leave the card reply empty; they differ in whether the account reply lists accounts
 * without saying which is the present one.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { AccountLinkages } from './linkage';

const own = { cloakedAccountNo: 'A', accountNumber: '•• 1' };
/**
 * The time deposit must not show up: the profile's fallback leaves it out, and in the second case
 * the bank doesn't name it.
 */
const others = [
  { cloakedAccountNo: 'B', accountNumber: '•• 2' },
  { cloakedAccountNo: 'T', productType: 'TIME_DEPOSIT' },
];

it.each([
  ['takes cards and accounts from the profile where the bank names none to link', {}],
  [
    'knows by the profile on which account a card draws where the bank only lists them',
    { accounts: [{ accUUID: 'A' }, { accUUID: 'B' }] },
  ],
])('%s', async (_, told) => {
  startApp({
    services: { 'account_linkage/ktro_crdLink_init': {}, 'account_linkage/ktro_crdLink_accDetail': told },
  });
  // The card carries the same account number as `own`, which is the only tie between the two.
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '1', objAccountInfoTab: [own, ...others] }],
    activeZorvCardDetails: [{ cloakedZorvCardNo: 'C', accountNo: '•• 1', zorvCardStatusCode: 'ACT' }],
  });
  const api = TestBed.inject(AccountLinkages);
  const { cards } = await lastValueFrom(api.getAcclinkageCardDetails());
  expect(cards).toMatchObject([{ cardUUID: 'C', linkedAccount: own }]);
  const { accounts } = await lastValueFrom(api.getAcclinkageAccountDetails(cards[0]!, {}));
  // Account A is the present one in both cases, although no reply says so.
  expect(accounts.map(({ accUUID, isDefault }) => [accUUID, isDefault])).toEqual([
    ['A', true],
    ['B', false],
  ]);
});
