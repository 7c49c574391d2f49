/*
 * Checks how far a spending goal has come and how the days left are worded.
 */
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { leftToSpend, shareSpent, timeLeft } from './spending-target';

// Shares round down: 1499.99 of 1500 is 99.9993 percent and shows as 99. Overspending is capped:
// 9000.5 would be 600 percent, with less than nothing to go.
it.each([
  ['0', 0, '1500'],
  ['1499.99', 99, '0.01'],
  ['1500', 100, '0'],
  ['9000.5', 100, '0'],
])('of 1500, %s is %i percent, with %s to go', (spent, share, left) => {
  const goal = { currencyCode: 'RUB', target: '1500', spent };
  expect([shareSpent(goal), leftToSpend(goal)?.toFixed()]).toEqual([share, left]);
});

// Days are added to today(), so the rows hold on whatever date the test runs.
it.each([
  [-1, undefined],
  [0, 'today'],
  [1, 'a day'],
  [12, '12 days'],
])('counts the last day, too: %i days before it there is "%s"', (days, expected) => {
  const texts = { Txt_Today: 'today', Txt_Day: 'a day', Txt_Days: '{count} days' };
  expect(timeLeft(addDays(today(), days), texts)).toBe(expected);
});
