/*
 * Checks the sums behind a budget, whose amounts go in and come out as decimal strings.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { allocated, type CategoryBudget, leftFor, withCategory } from './budgets';

const of = (catId: string, catBudget: string) => ({ catId, catBudget: catBudget as Decimal });

// For HOME its own 49.20 is free again: 200.00 less 150.10 is 49.9, with the trailing zero
// dropped.
it('divides a budget to the last coin', () => {
  const categories: readonly CategoryBudget[] = [of('FOOD', '150.10'), of('HOME', '49.20')];
  const total = '200.00' as Decimal;
  expect(allocated(categories)).toBe('199.3');
  expect(leftFor(undefined, { total, categories })).toBe('0.7');
  expect(leftFor('HOME', { total, categories })).toBe('49.9');
  expect(withCategory(categories, of('FOOD', '1'))).toEqual([of('FOOD', '1'), of('HOME', '49.20')]);
});
