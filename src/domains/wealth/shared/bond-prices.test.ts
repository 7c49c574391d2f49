import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import { showPrice } from './bond-prices';

it.each([
  ['JPY', '98.75', 'JPY\u00a098.75'],
  ['USD', '98.5', 'USD\u00a098.50'],
  ['USD', '98.125', 'USD\u00a098.125'],
  ['USD', undefined, '–'],
])('shows a price in %s of %s as %j', (currency, price, shown) => {
  expect(showPrice(currency, price, { format: moneyFormat('HK') })).toBe(shown);
});
