/*
 * Checks two pure functions against hand-made rules: which further markets a customer is offered,
 * and which token the opening of an account gets.
 */
import { expect, it } from 'vitest';
import { type MarketId, StockMarketCode } from '../shared/stock-records';
import { flowOf, furtherMarkets } from './markets';

const rule = (market: string, isKRQSupported = false) => ({
  market,
  isKRQSupported,
  isNonKRQSupported: true,
  supportedOrderTypes: [],
});
const rules = {
  eBrokerageRule: {
    eBrkTransactionType: [rule('HK', true), rule('NASDAQ', true), rule('SH'), rule('SZ')],
    US: 'NASDAQ',
  },
};

// SH and SZ don't support KRQ here, so the second row leaves US alone. In the third, SH is held,
// and SZ is dropped because the two come together or not at all.
it.each<[MarketId[], boolean, MarketId[]]>([
  [['HK'], false, ['US', 'SH', 'SZ']],
  [['HK'], true, ['US']],
  [['HK', 'SH'], false, ['US']],
  [['HK', 'US', 'SH', 'SZ'], false, []],
])('offers who trades in %s (digital wealth: %s) %s besides', (held, isKrq, further) => {
  const stockDetails = held.map((market) => ({ stockMarket: StockMarketCode[market] }));
  expect(furtherMarkets([{ stockDetails }], rules, isKrq)).toEqual(further);
});

it.each<[MarketId[], string]>([
  [['SZ', 'SH'], 'CH_only'],
  [['US', 'SH', 'HK'], 'US_CH_HK'],
  [['SG'], ''],
])('tells the opening of an account for %s of it as "%s"', (markets, flow) => {
  expect(flowOf(markets)).toBe(flow);
});
