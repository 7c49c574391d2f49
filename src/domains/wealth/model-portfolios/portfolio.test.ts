/*
 * Checks the portfolio arithmetic on small mixes whose results can be worked out by hand. One
 * helper builds a fund from a code, a share and its returns by months; another cuts a result down
 * to codes and shares, so that a failure shows just the mix. The functions take plain records, so
 * no provider or bank has to be set up.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { FundRecord, PricedFund } from '../shared/fund-records';
import {
  asOneFund,
  averageReturn,
  isEligibleRevertToRecommendation,
  isTooMuch,
  missingOf,
  spokenFund,
  termsOf,
  withFundInstead,
  withoutFund,
} from './portfolio';
import type { PortfolioFund } from './records';

/**
 * Sets just the fields that the sums read, hence the cast. Object.entries gives the months as
 * strings, so they are turned back into numbers, or the strict comparison of periods would find
 * none.
 */
const fund = (fundCode: string, productAllocationPercentage: number, returns: Record<number, string> = {}) =>
  ({
    fundCode,
    productAllocationPercentage,
    mutualFundReturns: Object.entries(returns).map(([months, averageReturnAmount]) => ({
      averageReturnPeriod: Number(months),
      averageReturnAmount,
    })),
  }) as unknown as PortfolioFund;

const sharesOf = (funds: readonly PortfolioFund[]) =>
  funds.map((one) => [one.fundCode, one.productAllocationPercentage]);

// At 60 months only OLD has a past, so the search falls back to 12: (4 × 75 − 8 × 25) / 100 =
// 1.00.
it('weighs returns by the shares, over the time that all funds have seen', () => {
  const old = fund('OLD', 75, { 12: '4.00', 60: '6.00' });
  expect(averageReturn([old, fund('NEW', 25, { 12: '-8.00' })])).toMatchObject({ years: 1 });
  expect(averageReturn([old, fund('NEW', 25, { 12: '-8.00' })])?.percent.toFixed(2)).toBe('1.00');
  // Divides by the sum of the shares, not by 100: 6 × 75 / 75 is 6.
  expect(averageReturn([old])?.percent.toFixed()).toBe('6');
  expect(averageReturn([old, fund('NEWER', 25)])).toBeUndefined();
  // One month is no whole year and is passed over; of 60 and 120, the longer wins.
  expect(averageReturn([fund('OLDEST', 100, { 1: '1.00', 60: '6.00', 120: '7.00' })])?.years).toBe(10);
});

// The plus is a word of its own before the amount, while the minus comes with the amount. The
// empty `minusModifier` must leave no double space.
it.each([
  ['6.5', '40% Fund A 5 year return + 6.50 %'],
  ['-6.5', '40% Fund A 5 year return -6.50 %'],
  [undefined, null],
])('says a fund that has brought %s aloud', (earned, spoken) => {
  const texts = {
    Txt_mfPortfolio_Perc: '%',
    Txt_MutualFund_AverageReturn: 'year return',
    Txt_MutualFund_Perc: '%',
    minusModifier: '',
    plusModifier: '+',
  };
  const one = { ...fund('A', 40, earned ? { 60: earned } : {}), fundName: 'Fund A' };
  expect(spokenFund(one, texts, { thousands: ',', decimal: '.' })).toBe(spoken);
});

// Shares of 100.5 give -0.5, and an empty field counts as zero. Decimal sums let three thirds come
// to exactly 100.
it.each([
  [['50', '30', '20'], '0'],
  [['50', '30', '20.5'], '-0.5'],
  [['50', '30', undefined], '20'],
  [['33.33', '33.33', '33.34'], '0'],
])('finds what the shares %j lack', (shares, missing) => {
  expect(missingOf(shares as Decimal[]).toFixed()).toBe(missing);
});

// Without A, 55 are left: B gets floor(30 × 100 / 55) = 54 and C 45. The 1 that is missing goes to
// B, the first.
it('keeps a portfolio whole when a fund goes or gives its place to another', () => {
  const funds = [fund('A', 45), fund('B', 30), fund('C', 25)];
  expect(sharesOf(withoutFund(funds, fund('A', 45)))).toEqual([
    ['B', 55],
    ['C', 45],
  ]);
  const changed = withFundInstead(funds, fund('B', 30), { fundCode: 'D' } as PricedFund);
  expect(sharesOf(changed)).toEqual([
    ['A', 45],
    ['D', 30],
    ['C', 25],
  ]);
  // B is gone, so there is no way back; a fund that was merely added does not matter.
  expect(isEligibleRevertToRecommendation(funds, changed)).toBe(false);
  expect(isEligibleRevertToRecommendation(funds, [...funds, fund('D', 5)])).toBe(true);
});

// The limit itself already counts as too much.
it.each([
  [['900', '100'], true],
  [['1000', undefined], true],
  [['900', '99.99'], false],
])('has investors of %j talk to the bank first: %s', (amounts, isDue) => {
  expect(isTooMuch(amounts as Decimal[], '1000' as Decimal)).toBe(isDue);
});

// The first fund sets the currency, so A alone counts: 500 × 100 / 50 = 1000 and 90000 × 100 / 50
// = 180000. If B counted, its 80000 and 160000 would replace both.
it('takes no limit in one currency for one in another', () => {
  const limits = [
    ['A', 'USD', '500', '90000'],
    ['B', 'RUB', '40000', '80000'],
  ] as const;
  const records = limits.map(
    ([fundCode, fundCurrencyCode, minimumSubscriptionAmount, maximumSubscriptionAmount]) =>
      ({
        fundCode,
        fundCurrencyCode,
        fees: {},
        minimumSubscriptionAmount,
        maximumSubscriptionAmount,
      }) as unknown as PricedFund,
  );
  const funds = records.map((record) => ({ ...fund(record.fundCode, 50), ...record }));
  expect(termsOf(funds, records)).toMatchObject({
    fundCurrencyCode: 'USD',
    minimumSubscriptionAmount: '1000',
    maxInvestmentPrice: '180000',
  });
});

// Health is 80 × 40 / 100 = 32, General 8 + 60 = 68. The largest comes first, though Health was
// met first.
it('adds up what the funds hold', () => {
  const record = (fundCode: string, ...sectors: [string, number][]) =>
    ({
      fundCode,
      sectorList: sectors.map(([name, percentage]) => ({ name, percentage })),
    }) as unknown as FundRecord;
  const records = [record('A', ['Health', 80], ['General', 20]), record('B', ['General', 100])];
  expect(asOneFund([fund('A', 40), fund('B', 60)], records).sectorList).toEqual([
    { name: 'General', percentage: 68 },
    { name: 'Health', percentage: 32 },
  ]);
});
