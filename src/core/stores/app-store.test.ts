/*
 * Runs the store, the market's settings and the profile reader on small hand-made input. The store
 * tests write through one `AppStore`, and one then ends the shared `session` to see which keys
 * outlive it. The settings test feeds rules of wrong types to the getters. The profile test reads
 * a full answer first, then hands that result back as `known` beside a sparse refresh, so its
 * later expectations rest on the earlier reading.
 */
import { expect, it } from 'vitest';
import { mainBalance } from '#base/account-balances';
import { session } from '#base/session';
import { AppStore } from './app-store';
import { accountsIn, categories, profileIn } from './customer-profile';
import { makeGlobalConfig } from './global-config';

/**
 * `setValue` and `getValue` take only keys of `ApplicationValues`, so the key used below has to be
 * declared here.
 */
declare module './values' {
  interface ApplicationValues {
    tollwayRewardsPoints: number;
  }
}

it('drops a key when null or nothing is written', () => {
  const store = new AppStore();
  for (const nothing of [null, undefined]) {
    // Written anew on each pass, so that there is something to drop.
    store.addCustStore('cloakAccounts', ['card']);
    store.addCustStore('cloakAccounts', nothing);
    expect(store.getCustStore('cloakAccounts')).toBeUndefined();
  }
  // @ts-expect-error -- a flag
  store.addCustStore('isNavFromPNS', 'no');
  // Only null and undefined drop a key; false is a value and stays.
  store.addCustStore('isNavFromPNS', false);
  expect(store.getCustStore('isNavFromPNS')).toBe(false);
  expect(store.getCustStore('selectedCardId')).toBeUndefined();
});

it('keeps nothing of the customer when the session ends', () => {
  const store = new AppStore();
  store._setCustomerProfile({ customerID: '1' });
  store.addCustStore('selectedCardId', 'card');
  store.addCustStore('keepalive', 1000);
  store.addVistStore('sessionExpired', true);
  store.setValue('tollwayRewardsPoints', 300);
  store.setValue('isWKbinary', true);
  // The same store is read afterwards: keys that begin with a `lasting` entry sit in a map the
  // session doesn't clear.
  session.end({ reason: 'endedByBank', by: 'container' });
  expect([
    store.getCustomerProfile(),
    store.getCustStore('selectedCardId'),
    store.getValue('tollwayRewardsPoints'),
  ]).toEqual([undefined, undefined, undefined]);
  expect([
    store.getCustStore('keepalive'),
    store.getVistStore('sessionExpired'),
    store.getValue('isWKbinary'),
  ]).toEqual([1000, true, true]);
});

it('reads what the browser keeps', () => {
  localStorage.setItem('recent', '[{"payload":1}]');
  const store = new AppStore();
  expect(store.getLocalStorageCache('recent')).toEqual([{ payload: 1 }]);
  // A missing key gives null, which is handed on without being parsed.
  expect(store.getLocalStorageCache('closed')).toBeNull();
});

it('has the usual value for a rule that is missing or wrong', () => {
  const config = makeGlobalConfig({
    globalConfig: {
      isThick: true,
      isFromApp: 'true',
      siteTandCOption: 1,
      maxLength_Amount: 0,
      minLength_Comment: '8',
      tollwayTxnSigningAmt: 0,
      fraudWarningThreshold: { HKD: 5000 },
    },
  });
  expect(config.getIsThick()).toBe(true);
  expect(config.getIsFromApp()).toBe(false);
  expect(config.getSiteTandCOption()).toBe('');
  // A limit of 0 counts as missing, so 14 holds; the signing amount below keeps its 0, since there
  // zero is a threshold like any other.
  expect(config.getMaxLength_Amount()).toBe(14);
  expect(config.getMinLength_Comment()).toBe(8);
  expect(config.getTollwayTxnSigningAmt()).toBe(0);
  expect(config.fraudWarningThreshold['HKD']).toBe(5000);
});

it('reads the profile, however the bank writes it, and keeps what a refresh does not repeat', () => {
  const bank = (profile: object) => profile as Parameters<typeof profileIn>[0];
  const card = {
    UUID: 'c',
    accountName: 'Gold',
    gwenrollstatus: 'true',
    balInfo: [{ balanceId: 'all', balance: '1,012.50' }, { balanceId: 'due' }],
  };
  const first = {
    customerID: '7',
    gwenrollstatus: true,
    activeZorvCardDetails: [{ cloakedZorvCardNo: 'z' }],
  };
  // The codes come as 4 and '1'; both are kept as text, or the lookup by `categories.cards` would
  // miss the first.
  const known = profileIn(
    bank({
      ...first,
      accountClusters: [
        { catagoryCode: 4, objAccountInfoTab: [card, { UUID: 'd', accountName: 'Silver', balInfo: null }] },
        { catagoryCode: '1' },
      ],
    }),
  );
  expect(accountsIn(known, categories.cards).map((one) => mainBalance(one).amount)).toEqual([
    '1012.50',
    undefined,
  ]);
  expect(accountsIn(undefined, categories.cards)).toEqual([]);

  // Without `cloakedAccountNo` the refresh is no full list, so Silver stays and only the account
  // with UUID 'c' is renewed.
  const paid = { UUID: 'c', balInfo: [{ balanceId: 'all', balanceValue: 900 }] };
  const refresh = bank({
    accountClusters: [{ catagoryCode: '4', objAccountInfoTab: [paid] }],
    activeZorvCardDetails: [{}],
  });
  const fresh = profileIn(refresh, known);
  expect(fresh).toMatchObject({
    customerID: '7',
    gwenrollstatus: 'Y',
    activeZorvCardDetails: [{ cloakedZorvCardNo: 'z' }],
    accountClusters: [{ catagoryCode: '4' }, { catagoryCode: '1' }],
  });
  // Array lengths must match too: the balance 'due' is gone, as the new `balInfo` replaces the old
  // one whole.
  expect(accountsIn(fresh, categories.cards)).toMatchObject([
    { accountName: 'Gold', isGWAccount: true, balInfo: [{ balanceValue: 900 }] },
    { accountName: 'Silver' },
  ]);
  const [gold] = accountsIn(profileIn(refresh, known, true), categories.cards);
  expect(gold?.balInfo?.map(({ balanceId }) => balanceId)).toEqual(['all', 'due']);

  // Read twice, since an untold flag must not turn into 'N' when the result serves as `known`.
  const silent = profileIn(bank({}), profileIn(bank({})));
  expect([silent.gweligiblestatus, silent.gwenrollstatus]).toEqual([undefined, undefined]);
});
