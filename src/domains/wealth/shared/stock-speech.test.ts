/*
 * Checks what screen readers are given for values, tickers and market codes; the unit words are
 * German, so English ones fixed in the code would fail.
 */
import { expect, it } from 'vitest';
import { formatMarketValueAria, formatStockTickerAria, readOut } from './stock-speech';

const words = {
  aria_counting_units: { K: 'Tausend', M: 'Millionen', B: 'Milliarden' },
  aria_value_not_available: 'unbekannt',
};

it.each([
  ['USD 1.2M', 'U , S , D , 1.2 Millionen'],
  ['2.5B', '2.5 Milliarden'],
  ['HKD 350K', 'HKD 350K'],
  // The letters of a name are no units.
  ['Merlin Bank', 'Merlin Bank'],
  ['', 'unbekannt'],
  [undefined, 'unbekannt'],
])('says %j as "%s"', (value, spoken) => {
  expect(formatMarketValueAria(value, words)).toBe(spoken);
});

// The empty part before the colon in ":MQH" is dropped, so no space leads the result.
it.each([
  ['HK:00721', 'H , K 0 , 0 , 7 , 2 , 1'],
  [':MQH', 'M , Q , H'],
  ['US', 'U , S'],
])('spells the ticker "%s"', (ticker, spoken) => {
  expect(formatStockTickerAria(ticker)).toBe(spoken);
});

it('spells the code of a market, and says its name', () => {
  expect(['US', 'Hong Kong'].map(readOut)).toEqual(['U , S', 'Hong Kong']);
});
