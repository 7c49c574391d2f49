/*
 * Checks that the currency pairs, the bank's rates for them and the amounts converted agree, with
 * each rate read back in both directions.
 */
import type { Decimal } from '#base/money';
import { expect, it } from 'vitest';
import { converted, crossRates, pairsOf } from './exchange-rates';

const thousand = '1000' as Decimal;

it('asks once for each two currencies', () => {
  const pairs = pairsOf(['HKD', 'USD', 'CNY', 'USD'], thousand);
  expect(pairs.map(({ fromCurrencyCode: from, toCurrencyCode: to }) => from + to)).toEqual([
    'HKDUSD',
    'HKDCNY',
    'USDCNY',
  ]);
});

const pair = { fromCurrency: 'HKD', toCurrency: 'USD' };
// Every row has to end in the same two rates, 0.1282 there and about 7.8 back. In the fourth row
// the amount only repeats 0.1282: times the rate that is about 0.016, far from 1, so the way back
// is reckoned as 1 / 0.1282.
it.each([
  ['the way back', { ...pair, toAmount: '128.2', foreignExchangeRate: '7.8' }],
  ['the way there', { ...pair, foreignExchangeRate: '0.1282', directRateIndicator: 'Y' }],
  [
    'the way there by a flag of another name',
    { ...pair, toAmount: '7800', foreignExchangeRate: '0.1282', isDirectRate: 'true' },
  ],
  [
    'the way there, and again by the amount',
    { ...pair, toAmount: '128.2', foreignExchangeRate: '0.1282', directRateIndicator: true },
  ],
  ['nothing beside the amount', { ...pair, toAmount: '128.2' }],
])('reads a rate that tells %s', (_, rate) => {
  const rates = crossRates([rate as never], thousand);
  const [hkd, usd] = [converted(thousand, 'USD', 'HKD', rates), converted(thousand, 'HKD', 'USD', rates)];
  // 1000 / 0.1282 is about 7800.31, which only rounding to tens makes equal to 1000 times 7.8.
  expect(hkd?.round(-1).toNumber()).toBe(7800);
  expect(usd?.round(1).toNumber()).toBe(128.2);
});

it('takes no amount for one of another currency', () => {
  expect(converted(thousand, 'USD', 'HKD', {})).toBeUndefined();
  expect(converted(thousand, 'USD', 'USD', {})?.toNumber()).toBe(1000);
});
