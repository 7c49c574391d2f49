/*
 * Checks which percentage and which note averageOf picks: the average over ten years, over one
 * year or over an unknown time, and the latest year for the money market.
 */
import { expect, it } from 'vitest';
import type { FundRecord } from '../shared/fund-records';
import { averageOf } from './facts';
import content from './texts/mutualfund.en.json';

it.each([
  [{ averageReturnDurationInYears: 10 }, '8.10', "10 years' average"],
  [{ averageReturnDurationInYears: 1 }, '8.10', 'over the last year'],
  [{}, '8.10', 'a year, since it was launched'],
  [{ averageReturnDurationInYears: 10 }, '4.20', 'over the last year', true],
])('tells of %o that it has brought %s %s', (fund, percent, note, isMoneyMarket = false) => {
  // The period of 12 is there in each case, so only isMoneyMarket decides whether 4.20 displaces
  // 8.10.
  const mutualFundReturns = [{ averageReturnPeriod: 12, averageReturnAmount: '4.20' }];
  const record = {
    averageAnnualPerformancePercentage: '8.10',
    mutualFundReturns,
    ...fund,
  } as unknown as FundRecord;
  expect(averageOf(record, content.MutualFund.portfolio_trade_350, isMoneyMarket)).toEqual({ percent, note });
});
