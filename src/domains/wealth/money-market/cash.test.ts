/*
 * Checks the savings arithmetic with worked figures: what a household can spare, when savings
 * reach a goal, what to pay in each month, and how a rate steps within its bounds.
 */
import { expect, it } from 'vitest';
import { addMonths } from '#base/days';
import type { Decimal } from '#base/money';
import { reachedOn } from '../shared/cash-plan';
import { amountsFor, contributionFor, nextRate } from './cash';

const decimal = (text: string) => text as Decimal;

it.each([
  ['5000', '3000', 3, '20000.75', { initial: '11000', monthly: '2000' }],
  ['2000', '3000', 6, '5000', { initial: '0', monthly: '0' }],
])(
  'leaves a household that earns %s and spends %s its reserve',
  (income, expenses, months, balance, free) => {
    // In the first row 3 × 3000 is held back, and the 11000.75 left of the balance is cut to
    // 11000. In the second row the reserve of 18000 exceeds the balance and expenses exceed
    // income, so both amounts stop at 0.
    const household = { income: decimal(income), expenses: decimal(expenses), balance: decimal(balance) };
    expect(amountsFor({ ...household, months })).toEqual(free);
  },
);

it.each([
  [undefined, '250', '2027-04-15'],
  [undefined, '249.99', '2027-05-15'],
  ['400', '300', '2027-02-15'],
  ['1000', undefined, '2027-01-15'],
  ['999', undefined, undefined],
])('reaches 1000 with %s now and %s a month on %s', (once, monthly, day) => {
  const savings = { once: once as Decimal | undefined, monthly: monthly as Decimal | undefined };
  expect(reachedOn({ ...savings, target: decimal('1000'), firstDay: '2027-01-15' })).toBe(day);
});

it('saves enough each month to have all of it in time', () => {
  const firstDay = '2027-01-28';
  const lastDay = '2027-07-27';
  // Six payments fit, from 28 January to 28 June, because 28 July is past the last day. 1000 / 6
  // is rounded up, and the sixth payment falls five months after the first.
  const monthly = contributionFor(decimal('1000'), 'USD', firstDay, lastDay);
  expect(monthly).toBe('166.67');
  expect(reachedOn({ target: decimal('1000'), monthly, firstDay })).toBe(addMonths(firstDay, 5));
  expect(contributionFor(decimal('1000'), 'USD', firstDay, '2027-01-27')).toBeUndefined();
});

it.each([
  [3.2, 1, 3.7],
  [9.8, 1, 10],
  [10, 1, 10],
  [0, -1, -0.5],
  [-2.8, -1, -3],
] as const)('leads from a rate of %d%% by %d step to %d%%', (rate, direction, next) => {
  expect(nextRate(rate, direction)).toBe(next);
});
