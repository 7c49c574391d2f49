/*
 * Checks that `ownFirst` brings one relationship's accounts to the top, and changes nothing when
 * no relationship is given.
 */
import { expect, it } from 'vitest';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { ownFirst } from './relationships';

it('puts the accounts of the same people first, and leaves them in their order', () => {
  const owners = { a: 'own', b: 'joint', c: 'own', d: 'joint' };
  const objAccountInfoTab = Object.entries(owners).map(([accountId, cloakedRelNo]) => ({
    accountId,
    cloakedRelNo,
  }));
  const profile = { accountClusters: [{ objAccountInfoTab }] } as unknown as CustomerProfile;
  const accounts = Object.keys(owners).map((accountId) => ({ accountId }));
  const sorted = (relationship?: string) =>
    ownFirst(accounts, profile, relationship).map(({ accountId }) => accountId);
  // For 'joint', b and d rank 0, a and c rank 1. The sort is stable, so abcd becomes bdac.
  expect([sorted('joint').join(''), sorted().join('')]).toEqual(['bdac', 'abcd']);
});
