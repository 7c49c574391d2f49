/*
 * Runs the bank calls for own-account transfers against prepared replies and checks what is made
 * of lists that are missing, empty or incomplete.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { OwnAccountTransfers } from './own-account-transfers';

/**
 * Has no consentId beside it in the reply below, so the bank's code C1 is expected as the id.
 */
const creditorDetails = { bankName: 'Fernhill Bank', bankCode: 'C1' };

// A missing list must stay undefined and an empty one empty. A failed call also ends as undefined.
it.each([
  [{}, undefined],
  [{ me2meList: [] }, []],
  [{ me2meList: [{ creditorDetails }] }, ['C1']],
])('of the consents in %j knows %j, and never makes none of an unknown list', async (reply, ids) => {
  startApp({ services: { 'me2me/consents': reply } });
  const consents = TestBed.inject(OwnAccountTransfers).consents();
  const found = await lastValueFrom(consents).catch(() => undefined);
  expect(found?.me2meList?.map(({ consentId }) => consentId)).toEqual(ids);
});

// The reply names no accounts, so they are taken from the profile: A and the card C stay, the time
// deposit B drops out.
it('offers what can take the money where the bank lists nothing: cards, too, and no time deposit', async () => {
  startApp({ services: { 'me2me/requestOptions': { banks: [] } } });
  const currency = TestBed.inject(AppUtils).getLocalCurrency();
  const one = (cloakedAccountNo: string, productType: string) => ({
    cloakedAccountNo,
    productType,
    currency,
  });
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [
      { catagoryCode: '1', objAccountInfoTab: [one('A', 'SAVINGS'), one('B', 'TIME_DEPOSIT')] },
      { catagoryCode: '4', objAccountInfoTab: [one('C', 'CREDIT_CARD')] },
    ],
  });
  const options = TestBed.inject(OwnAccountTransfers).requestOptions();
  const { accounts } = await lastValueFrom(options);
  expect(accounts.map(({ accountId }) => accountId)).toEqual(['A', 'C']);
});
