/*
 * Checks the two pure rules of the cheque deposit on plain objects: which accounts may take a
 * cheque, and how an amount stands against the limits.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { categories } from '#core/stores/customer-profile';
import { accountsForCheques, checkAgainstLimits } from './cheques';

it('offers no account that sleeps, and each that may take cheques', () => {
  const savings = { cloakedAccountNo: '1', productType: 'SAVINGS', currency: 'SGD' };
  const asleep = { ...savings, cloakedAccountNo: '2', productAccountStatusCode: 'DORMANT' };
  const accountClusters = [{ catagoryCode: categories.deposits, objAccountInfoTab: [savings, asleep] }];
  // The profile's own primary currency wins over the local one passed in, so HKD has no effect
  // here.
  expect(accountsForCheques({ businessPrimaryCurrency: 'SGD', accountClusters }, 'HKD')).toEqual([savings]);
  expect(accountsForCheques({ accountClusters }, 'SGD')).toEqual([savings]);
  const untold = { cloakedAccountNo: '3' };
  const clusters = [{ catagoryCode: categories.deposits, objAccountInfoTab: [untold] }];
  // An account that names no currency stays on offer.
  expect(accountsForCheques({ accountClusters: clusters }, 'SGD')).toEqual([untold]);
});

// An aggregate replaces the daily limit in both directions: 300000 passes although it exceeds
// 200000, and an aggregate of 0.00 still counts as a limit.
it.each([
  ['200000', undefined, 'NOT_EXCEEDED'],
  ['200000.01', undefined, 'LIMIT_EXCEEDED'],
  ['0.01', '0.00', 'ROLLING_LIMIT_EXCEEDED'],
  ['6000', '5000', 'ROLLING_LIMIT_EXCEEDED'],
  ['300000', '300000', 'NOT_EXCEEDED'],
])('%s with %s left in all: %s', (amount, aggregate, outcome) => {
  const limits = { perDay: '200000' as Decimal, aggregate: aggregate as Decimal | undefined };
  expect(checkAgainstLimits(amount as Decimal, limits)).toBe(outcome);
});
