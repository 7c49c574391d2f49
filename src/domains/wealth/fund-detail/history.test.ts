/*
 * Checks that courseSince puts funds of different age and price on one row of days, each measured
 * against its own first price in the period.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { courseSince } from './history';

const values = (...all: readonly (readonly [date: string, value: string])[]) =>
  all.map(([date, value]) => ({ date, value: value as Decimal }));

// The price of 80 lies before the first day and must not count. So the old fund starts from 10: 12
// is 20 percent more, 9.5 is 5 percent less. The fund without prices still keeps its line.
it('shows side by side how funds have done since the first day, a young one since it was launched', () => {
  const old = values(['2026-01-05', '80'], ['2026-01-12', '10'], ['2026-01-19', '12'], ['2026-01-26', '9.5']);
  const young = values(['2026-01-19', '200'], ['2026-01-26', '201']);
  const { days, lines } = courseSince('2026-01-10', [old, young, []]);
  expect(days).toEqual(['2026-01-12', '2026-01-19', '2026-01-26']);
  expect(lines.map((line) => line.map((mark) => mark?.growth))).toEqual([
    [0, 20, -5],
    [undefined, 0, 0.5],
    [undefined, undefined, undefined],
  ]);
});
