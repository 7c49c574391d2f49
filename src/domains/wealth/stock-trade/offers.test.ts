/*
 * Checks that byVolume compares numbers, not text: 900.0K counts as 900,000 and 1.2M as 1,200,000,
 * while a missing volume counts as 0, so it ends a descending list and opens an ascending one.
 */
import { expect, it } from 'vitest';
import type { RankedStock } from '../shared/stock-records';
import { byVolume } from './offers';

it('sorts shares by what has been traded, whatever its unit', () => {
  const stocks = ['900.0K', '1.2M', undefined, '1.1B'].map(
    (transactionVolume) => ({ transactionVolume }) as RankedStock,
  );
  const volumes = (order: 'desc' | 'asc') =>
    byVolume(stocks, order).map(({ transactionVolume }) => transactionVolume);
  expect(volumes('desc')).toEqual(['1.1B', '1.2M', '900.0K', undefined]);
  expect(volumes('asc')).toEqual([undefined, '900.0K', '1.2M', '1.1B']);
});
