/*
 * Checks the grouping, weighing and order of sharesIn.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { sharesIn } from './currency-shares';

it('adds up what there is in each currency, and weighs it in a common one', () => {
  const held = [
    ['HKD', '100.10', '100.10'],
    ['USD', '25', '195'],
    ['HKD', '94.90', '94.90'],
    ['USD', '0.5', '3.90'],
  ].map(([currency = '', amount, commonAmount]) => ({
    currency,
    amount: amount as Decimal,
    commonAmount: commonAmount as Decimal,
  }));
  // In the common currency, USD has 195 + 3.90 = 198.90 of 393.90. That is 50.495 percent, which
  // becomes 50.5 with two decimals.
  expect(sharesIn(held)).toEqual([
    { currency: 'USD', amount: '25.5', percentage: 50.5 },
    { currency: 'HKD', amount: '195', percentage: 49.5 },
  ]);
  expect(sharesIn([])).toEqual([]);
});
