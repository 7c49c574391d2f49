import { expect, it } from 'vitest';
import { type Decimal, moneyFormat } from '#base/money';
import { StockMarketCode } from '../shared/stock-records';
import { typedDecimalsOf } from '../shared/stock-rules';
import { orderFacts, type OrderInHand, recapNames } from './facts';
import content from './texts/ebrokerage.en.json';

it('tells the very price that he has named, also where the share was last traded for a rounder one', () => {
  const order = {
    side: 'SELL',
    orderType: 'ENHANCED_LIMIT_ORDER',
    quantity: '2000',
    price: '0.485',
    form: { quote: { currencyCode: 'HKD', lastTradedPrice: '0.49', priceDecimals: 2 } },
  } as unknown as OrderInHand;
  const utils = { format: moneyFormat('HK') };
  const prices = recapNames(content.TradeNow600);
  expect(orderFacts(order, content.facts, prices, utils)).toContainEqual({
    label: prices.price,
    value: 'HKD\u00a00.485',
  });
});

it('lets him name a finer price than the last one, unless the market has a rule', () => {
  const rule = { market: 'HK', isKRQSupported: true, isNonKRQSupported: true, decimalPoints: 2 };
  const ruled = { eBrokerageRule: { eBrkTransactionType: [rule] } };
  const last = '0.49' as Decimal;
  expect(typedDecimalsOf({}, StockMarketCode.HK, last)).toBe(3);
  expect(typedDecimalsOf(ruled, StockMarketCode.HK, last)).toBe(2);
});
