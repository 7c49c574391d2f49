/*
 * Checks that grouping keeps one type of product and gathers its accounts by relationship, in the
 * order in which the relationships first appear.
 */
import { expect, it } from 'vitest';
import { groupSubAccounts } from './account-groups';

it('groups the accounts of one product by relationship', () => {
  const account = (cloakedAccountNo: string, cloakedRelNo: string, productType = 'FUND') => ({
    cloakedAccountNo,
    cloakedRelNo,
    productType,
  });
  // Account 2 has the relationship of 1 and 4 but another product, so it must drop out. Account 3
  // parts 1 from 4, which shows that members of a group need not be neighbours.
  const [first, other, joint, last] = [
    account('1', 'own'),
    account('2', 'own', 'STOCK'),
    account('3', 'joint'),
    account('4', 'own'),
  ] as const;
  expect(groupSubAccounts([first, other, joint, last], 'FUND')).toEqual([
    { cloakedAccountNo: '1', cloakedRelNo: 'own', subAccounts: [first, last] },
    { cloakedAccountNo: '3', cloakedRelNo: 'joint', subAccounts: [joint] },
  ]);
});
