/*
 * Checks consensusView for a share that analysts follow, for one that has fallen below the lowest
 * target, and for one that nobody follows.
 */
import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import type { AnalystConsensus, StockQuote } from '../shared/stock-records';
import { consensusView } from './consensus';
import content from './texts/ebrokerage.en.json';

const words = content.AnalystConsensus;
const stock = { currencyCode: 'HKD', priceDecimals: 2 } as StockQuote;
const utils = { format: moneyFormat('HK') };
const nobody: AnalystConsensus = { noOfAnalysts: 0, ratings: [], history: [], peers: [] };

it('says what most analysts would do, and how far the share is from what they expect', () => {
  const known = {
    ...nobody,
    noOfAnalysts: 4,
    averageRating: '3.8',
    closingPrice: '40',
    ratings: [{ name: 'OUTPERFORM', data: [3, 2, 1] }],
    targetPrice: { low: '35', mean: '44', high: '55' },
  } as unknown as AnalystConsensus;
  // 3.8 rounds to 4, and place 5 - 4 = 1 in the ratings is OUTPERFORM. The close of 40 lies 5
  // above the low of 35 on a way of 20, so 25 percent; 44 / 40 - 1 gives +10.00%.
  const view = consensusView(known, stock, words, utils);
  expect(view).toMatchObject({
    rating: words.Ratings.OUTPERFORM,
    score: '3.8 out of 5',
    trianglePosition: 25,
    forecast: 'Expected change in a year: +10.00%',
  });
  // Only the first count, that of now, makes the share: 3 of 4 is 75.
  expect(view.ratings[1]).toEqual({ name: words.Ratings.OUTPERFORM, data: ['3', '2', '1'], share: 75 });
  // (20 - 35) / 20 would be -75 percent, which is held at 0.
  const fallen = { ...known, closingPrice: '20' } as unknown as AnalystConsensus;
  expect(consensusView(fallen, stock, words, utils).trianglePosition).toBe(0);
});

it('leaves nothing blank where nobody follows the share', () => {
  const view = consensusView(nobody, stock, words, utils);
  expect(view).toMatchObject({ rating: words.nodata, trianglePosition: 50 });
  // With no analysts the division is skipped, so each share is 0 and not NaN.
  expect(view.ratings.map(({ share }) => share)).toEqual([0, 0, 0, 0, 0]);
  expect(view.target.map(({ value }) => value)).toEqual(['–', '–', '–', '–']);
});
