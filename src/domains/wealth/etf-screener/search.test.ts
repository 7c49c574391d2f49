/*
 * Checks how taps, chosen exchanges and price limits turn into a search for funds. The tests call
 * the functions of the search directly with plain values, and the tables add empty, unordered and
 * reversed input.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import {
  changeSelected,
  changeSelectedMarket,
  type Ends,
  everything,
  filtersIn,
  limitsFor,
  newSearch,
  sortedBy,
  sortMarket,
} from './search';

it('gives a ranking up at the second tap, and keeps its order', () => {
  const ranked = changeSelected(newSearch(), 'perform');
  expect(ranked).toEqual({ selected: 'perform', sortOption: 'Performance', sortOrder: 'DESC' });
  expect(changeSelected(ranked, 'perform')).toEqual({ ...ranked, selected: 'all' });
  // Performance is what "perform" sorts by, so the ranking survives; Gain belongs to another
  // ranking, so the selection falls back to "all".
  expect(sortedBy(ranked, 'Performance').selected).toBe('perform');
  expect(sortedBy(ranked, 'Gain').selected).toBe('all');
});

it.each([
  [[], 'US'],
  [['CBOE', 'SGX'], 'US'],
  [['HKEX', 'SGX'], 'HK'],
  [['SGX'], 'SG'],
])('shows funds of the exchanges %j on the market %s', (exchanges, market) => {
  // The fixed order US, HK, SG decides, not the order of the exchanges: CBOE with SGX gives US.
  expect(changeSelectedMarket(exchanges)).toBe(market);
});

it.each([
  [[], 'hk', ['HK', 'US', 'SG']],
  [[], 'SG', ['US', 'HK', 'SG']],
  [['SGX', 'HKEX'], 'SG', ['HK', 'SG']],
])('offers the markets of the exchanges %j in %s', (exchanges, country, markets) => {
  expect(sortMarket(exchanges, country)).toEqual(markets);
});

it.each([
  [['70', '30'], { pricemin: '30', pricemax: '70' }],
  [['0.50', '70'], { pricemax: '70' }],
  [['0.5', '100'], {}],
])('takes the ends %j, whichever is the higher one', (ends, limits) => {
  // Ends are compared as numbers, not as text: 0.5 equals the least 0.50 and 100 equals the most
  // 100.00, so neither is kept.
  expect(limitsFor('price', ends as unknown as Ends, ['0.50', '100.00'] as unknown as Ends)).toEqual(limits);
});

it('counts a range once, and what was taken out of the list', () => {
  const limits = { pricemin: '3' as Decimal, pricemax: '9' as Decimal };
  const choices = { ...everything, regions: ['ASIA', 'SG'], limits };
  // Two regions are one filter, the two price ends another and the removed fund the third.
  expect(filtersIn({ choices, removed: [{ market: 'US', ticker: 'WRLD' }] })).toBe(3);
});
