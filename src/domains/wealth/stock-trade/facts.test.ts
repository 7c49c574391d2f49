/*
 * Checks the figures shown for an order: its price with all the decimals he has typed, how many
 * decimals he may type, and a total that is named only as firmly as it is known. The orders are
 * partial objects cast to the full type, so they hold just the fields that these cases need.
 */
import { expect, it } from 'vitest';
import { type Decimal, moneyFormat, showWithCurrency } from '#base/money';
import type { AppUtils } from '#core/market/app-utils';
import { StockMarketCode } from '../shared/stock-records';
import { typedDecimalsOf } from '../shared/stock-rules';
import { orderFacts, type OrderInHand, recapNames, totalFact } from './facts';
import content from './texts/ebrokerage.en.json';

it('tells the very price that he has named, also where the share was last traded for a rounder one', () => {
  // The quote has two decimals and the price three. Formatting by `priceDecimals` would lose the
  // last digit of 0.485.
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
    title: prices.price,
    value: 'HKD\u00a00.485',
  });
});

it('lets him name a finer price than the last one, unless the market has a rule', () => {
  const rule = { market: 'HK', isKRQSupported: true, isNonKRQSupported: true, decimalPoints: 2 };
  const ruled = { eBrokerageRule: { eBrkTransactionType: [rule] } };
  const last = '0.49' as Decimal;
  // The last price, 0.49, has two decimals and he may type three. With a rule for the market, its
  // `decimalPoints` of 2 holds instead.
  expect(typedDecimalsOf({}, StockMarketCode.HK, last)).toBe(3);
  expect(typedDecimalsOf(ruled, StockMarketCode.HK, last)).toBe(2);
});

/**
 * Has no amount in the local currency, so the total of a filled order is expected in USD alone.
 */
const bought = {
  securitiesBrokerageOrderStatus: 'FILLED',
  tradeOrder: { securityCurrencyCode: 'USD', localCurrencyCode: 'HKD' },
  totalTransactionAmount: '151.00',
};

// A market order that is sent but not filled has neither title nor value: the estimate no longer
// holds, and the final amount isn't there yet.
it.each([
  ['his own price', 'NORMAL_LIMIT_ORDER', undefined, 'You pay', 'USD\u00a0150.32 · HKD\u00a01,172.50'],
  [
    "the market's, before the order",
    'MARKET_ORDER',
    undefined,
    'You pay (estimate at the last price)',
    'USD\u00a0150.32 · HKD\u00a01,172.50',
  ],
  ["the market's, on its way", 'MARKET_ORDER', { orderReferenceNumber: 'E1' }, undefined, undefined],
  ["the market's, carried out", 'MARKET_ORDER', bought, 'You pay', 'USD\u00a0151.00'],
])('names an amount as firm as it is: %s', (_, orderType, reply, title, value) => {
  // The local amount is the transaction and its fee together: 1170.00 + 2.50 = 1,172.50 HKD. The
  // total of 150.32 is shown as it comes.
  const reviewed = {
    tradeOrder: {
      securityCurrencyCode: 'USD',
      localCurrencyCode: 'HKD',
      localCurrencyTransactionAmount: '1170.00',
    },
    fees: [{ feeAmount: '2.50', feeCurrencyCode: 'HKD' }],
    totalTransactionAmount: '150.32',
  };
  const order = { side: 'BUY', orderType, reviewed, placing: { reply } } as unknown as OrderInHand;
  const formatCurrencyHelper: AppUtils['formatCurrencyHelper'] = (currency, amount) =>
    showWithCurrency(currency, amount, moneyFormat('HK'));
  // Without a title the expected value is `undefined`, so the row asks for no fact at all and not
  // for an empty one.
  expect(totalFact(order, content.facts, { formatCurrencyHelper })).toEqual(title && { title, value });
});
