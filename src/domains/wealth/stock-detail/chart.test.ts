/*
 * Checks that span and interval move together by the market's rules, and how the labels below the
 * chart are written.
 */
import { expect, it } from 'vitest';
import { courseOf, firstChart, withInterval, withSpan } from './chart';

const rules = {
  eBrkChartTimeIntervalSpan: [
    { contentLable: 'ONE_MONTH', durationApiValue: ['DAY_1', 'MINUTE_60'] },
    { contentLable: 'ONE_YEAR', durationApiValue: ['WEEK_1', 'DAY_1'] },
  ],
} as const;

it('moves span and interval together where the market says how', () => {
  expect(withSpan(firstChart, 'ONE_YEAR', rules)).toEqual({ span: 'ONE_YEAR', interval: 'WEEK_1' });
  // Both rules list DAY_1; the first one found wins, hence ONE_MONTH.
  expect(withInterval(firstChart, 'DAY_1', rules)).toEqual({ span: 'ONE_MONTH', interval: 'DAY_1' });
  // No rule lists MONTH_1, so the span of firstChart stays.
  expect(withInterval(firstChart, 'MONTH_1', rules)).toEqual({ span: 'ONE_DAY', interval: 'MONTH_1' });
  // Without rules the interval stays as it was.
  expect(withSpan(firstChart, 'ONE_YEAR', undefined)).toEqual({ span: 'ONE_YEAR', interval: 'MINUTE_5' });
});

it('names hours on the chart of a day, and days on that of a month', () => {
  const chart = { prices: [{ time: '2027-01-29T10:35', price: '38.60' }] } as never;
  expect([courseOf(chart, 'ONE_DAY').labels, courseOf(chart, 'ONE_MONTH').labels]).toEqual([
    ['10:35'],
    ['29 Jan'],
  ]);
});
