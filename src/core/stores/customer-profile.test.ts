/*
 * Checks how accounts are matched by id, given a category and judged usable, mostly on profiles
 * that `profileIn` has read from minimal clusters.
 */
import { expect, it } from 'vitest';
import { accountsIn, isInUse, isSameAccount, profileIn } from './customer-profile';

// Two ids match when both lead to the same account object. If the first is in no account, the
// texts themselves are compared; a second id that isn't text never matches, hence false for two
// undefined ones.
it.each([
  ['cloaked-1', 'id-1', true],
  ['uuid-1', 'cloaked-1', true],
  ['cloaked-1', 'id-2', false],
  ['unknown', 'unknown', true],
  ['unknown', 'other', false],
  [undefined, undefined, false],
])('knows an account by each of its ids: %s and %s', (one, other, isSame) => {
  const accounts = [1, 2].map((place) => ({
    cloakedAccountNo: `cloaked-${place}`,
    accountId: `id-${place}`,
    UUID: `uuid-${place}`,
  }));
  const profile = { accountClusters: [{ catagoryCode: '4', objAccountInfoTab: accounts }] };
  expect(isSameAccount(profile, one, other)).toBe(isSame);
});

it('knows of what category an account is where the bank says it of the whole group', () => {
  const objAccountInfoTab = [{ cloakedAccountNo: 'A' }, { cloakedAccountNo: 'B', categoryCode: '5' }];
  const profile = profileIn({ accountClusters: [{ catagoryCode: 1, objAccountInfoTab }] });
  // The filter goes by the cluster's code, so B is listed under '1' although it keeps its own '5'.
  expect(accountsIn(profile, '1').map(({ categoryCode }) => categoryCode)).toEqual(['1', '5']);
});

it('takes a card that its holder has locked for none that can pay, whatever the bank calls it', () => {
  const objAccountInfoTab = ['ACT', 'LOCK'].flatMap((productAccountStatusCode) =>
    [undefined, 'VISA'].map((productType) => ({ productType, productAccountStatusCode })),
  );
  const profile = profileIn({ accountClusters: [{ catagoryCode: '4', objAccountInfoTab }] });
  // The order is both ACT cards, then both LOCK cards, each without and with a `productType`.
  expect(accountsIn(profile).map(isInUse)).toEqual([true, true, false, false]);
});
