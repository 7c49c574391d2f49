import { expect, it } from 'vitest';
import { formatMarketValueAria, formatStockTickerAria } from './stock-speech';

it.each([
  ['USD 1.2M', 'U , S , D 1.2 million'],
  ['HKD 350K', 'H , K , D 350 thousand'],
  // The letters of a name are no units.
  ['Merlin Bank', 'Merlin Bank'],
  ['', 'not available'],
  [undefined, 'not available'],
])('says %j as "%s"', (value, spoken) => {
  expect(formatMarketValueAria(value)).toBe(spoken);
});

it('takes the words of the content', () => {
  const words = { aria_counting_units: { K: 'Tausend', M: 'Millionen', B: 'Milliarden' } };
  expect(formatMarketValueAria('2.5B', words)).toBe('2.5 Milliarden');
});

it.each([
  ['HK:00721', 'H , K 0 , 0 , 7 , 2 , 1'],
  [':MQH', 'M , Q , H'],
  ['US', 'U , S'],
])('spells the ticker "%s"', (ticker, spoken) => {
  expect(formatStockTickerAria(ticker)).toBe(spoken);
});
