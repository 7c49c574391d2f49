/*
 * Checks which holdings show and in what order, and how they add up across currencies, with three
 * made-up shares in two currencies.
 */
import Big from 'big.js';
import { expect, it } from 'vitest';
import type { CrossRates } from '../shared/exchange-rates';
import type { StockHolding } from '../shared/stock-records';
import { arranged, totalIn, type View } from './holdings';

/**
 * Fills a few fields and leaves out the rest, hence the cast by way of `unknown`.
 */
const holding = (stockCode: string, stockName: string, change: string, worth: string, currency: string) =>
  ({
    stockCode,
    stockName,
    currencyCode: currency,
    percentageChange: change,
    marketValue: worth,
  }) as unknown as StockHolding;

const ferries = holding('00721', 'Harbour Ferries', '1.2', '7800.00', 'HKD');
const coffee = holding('JUNI', 'Juniper Coffee', '-0.4', '246.00', 'USD');
const toys = holding('03316', 'Lantern Bay Toys', '0.0', '780.00', 'HKD');

// By code, '00721' comes before '03316' and 'JUNI'. The toys, at 0.0, count neither as a gain nor
// as a loss.
it.each<[Partial<View>, readonly StockHolding[]]>([
  [{}, [ferries, toys, coffee]],
  [{ order: 'loss' }, [coffee, toys, ferries]],
  [{ movement: 'gains' }, [ferries]],
  [{ movement: 'losses' }, [coffee]],
  [{ words: 'ba toy' }, [toys]],
])('shows for %j what the customer wants to see', (view, expected) => {
  const usual: View = { words: '', movement: 'all', order: 'code' };
  expect(arranged([coffee, toys, ferries], { ...usual, ...view })).toEqual(expected);
});

it('adds up shares in any currency', () => {
  // In USD 7800 / 7.8 + 246 = 1246, in HKD 7800 + 246 × 7.8 = 9718.80. The division is rounded, so
  // the sums are compared at two decimals. No rate leads to CNY, hence no sum.
  const rates: CrossRates = { USD_HKD: new Big('7.8'), HKD_USD: new Big(1).div('7.8') };
  expect(totalIn([ferries, coffee], 'USD', rates)?.toFixed(2)).toBe('1246.00');
  expect(totalIn([ferries, coffee], 'HKD', rates)?.toFixed(2)).toBe('9718.80');
  expect(totalIn([ferries, coffee], 'CNY', rates)).toBeUndefined();
});
