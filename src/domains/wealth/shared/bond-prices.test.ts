/*
 * Checks how prices are written and when two count as the same.
 */
import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import type { Decimal } from '#base/money';
import { isSamePrice, showExactPrice, showPrice } from './bond-prices';

// Two decimals hold for JPY too, and a missing price shows a dash without its currency.
it.each([
  ['JPY', '98.75', 'JPY\u00a098.75'],
  ['USD', '98.5', 'USD\u00a098.50'],
  ['USD', '98.125', 'USD\u00a098.13'],
  ['USD', undefined, '–'],
])('shows a price in %s of %s as %j', (currency, price, shown) => {
  expect(showPrice(currency, price, { format: moneyFormat('HK') })).toBe(shown);
});

// Trailing zeros don't count as finer: 98.5000 has one decimal, raised to the least of two.
it.each([
  ['98.125', 'USD\u00a098.125'],
  ['98.5000', 'USD\u00a098.50'],
])('shows the price of an order of %s as %j', (price, shown) => {
  expect(showExactPrice('USD', price as Decimal, { format: moneyFormat('HK') })).toBe(shown);
});

// Half rounds up: 99.125 becomes 99.13, but 99.124 becomes 99.12.
it.each([
  ['99.125', '99.13', true],
  ['99.124', '99.13', false],
])('takes %s and %s for one price: %s', (one, other, isSame) => {
  expect(isSamePrice(one as Decimal, other as Decimal)).toBe(isSame);
});
