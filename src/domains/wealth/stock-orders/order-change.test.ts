import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import type { StockOrderRecord } from '../shared/stock-records';
import type { StockOrderForm } from '../stock-trade/public';
import { canReview, draftOf, orderBefore, stepped, typedOf, wishOf } from './order-change';

const format = moneyFormat('SG');

/** An order for 500 shares at 2, in lots of 500, from an account that has 2000 left. */
const order = (change: Partial<Record<keyof StockOrderRecord, unknown>> = {}) =>
  ({
    orderReferenceNumber: 'E7',
    accountId: 'shares',
    unitCount: '500',
    price: '2.00',
    lotSize: 500,
    securityBrokerageTradeType: 'BUY',
    securityBrokerageOrderType: 'NORMAL_LIMIT_ORDER',
    priceDecimals: 2,
    orderValidityDate: '2027-01-04',
    settlementAccount: { settlementAccountId: 'cash', currencyCode: 'SGD', totalBuyingPower: '2000.00' },
    ...change,
  }) as StockOrderRecord;

const form = {
  quote: { lotSize: 500, lastTradedPrice: '2.10' },
  accounts: [{ accountId: 'shares', settlementAccounts: [order().settlementAccount] }],
  sellable: { shares: '500' },
  rates: { SGD: '1' },
} as unknown as StockOrderForm;

/** Half of it has been bought or sold. */
const partly = { unitCount: '1000', tradeQuantity: '500', balanceQuantity: '500' };

const changed = (known: StockOrderRecord, price: string, quantity: string) => {
  const before = orderBefore(known, form);
  return { before, draft: draftOf(before, { price, quantity }, format) };
};

it.each([
  ['nothing', {}, '2', '500', false],
  ['the price', {}, '2.01', '500', true],
  ['it, too, where nobody says who pays', { settlementAccount: undefined }, '2.01', '500', true],
  ['as much as the account has, with what the order has set aside', {}, '2', '1500', true],
  ['more than that', {}, '2', '2000', false],
  ['what is no lot', {}, '2', '700', false],
  ['a sale, up to what is left and its own', { securityBrokerageTradeType: 'SELL' }, '2', '1000', true],
  ['a sale beyond that', { securityBrokerageTradeType: 'SELL' }, '2', '1500', false],
  ['what is left of a purchase, up to what the account has', partly, '1', '3500', true],
  ['it beyond that', partly, '1', '4000', false],
  ['less than has been traded', partly, '2', '500', false],
  ['what is left of a sale', { ...partly, securityBrokerageTradeType: 'SELL' }, '2', '1500', true],
  ['that beyond what he holds', { ...partly, securityBrokerageTradeType: 'SELL' }, '2', '2000', false],
])('lets him change %s', (_, known, price, quantity, can) => {
  const { before, draft } = changed(order(known), price, quantity);
  expect(canReview(before, draft)).toBe(can);
});

it('adds a lot only while it costs less than the account has left', () => {
  const { before, draft } = changed(order(), '2', '500');
  // Exactly 2000.
  expect(stepped(draft, before.form, 1)).toBeUndefined();
  expect(stepped(changed(order(), '1.99', '500').draft, before.form, 1)).toBe('1000');
  expect(stepped({ ...draft, side: 'SELL' }, before.form, 1)).toBe('1000');
  expect(stepped(draft, before.form, -1)).toBeUndefined();
});

it('keeps the number of shares as it is, also where it has a part of one', () => {
  expect(typedOf(order({ unitCount: '10.50' }), format).quantity).toBe('10.5');
  expect(typedOf(order({ unitCount: '1000.00' }), format).quantity).toBe('1,000');
});

it('sends a price only where the customer names it', () => {
  const limit = order();
  const auction = order({ securityBrokerageOrderType: 'AT_AUCTION_MARKET_ORDER', price: undefined });
  const wish = (known: StockOrderRecord) => {
    const before = orderBefore(known, form);
    return wishOf(known, draftOf(before, typedOf(known, format), format));
  };
  expect(wish(limit)).toEqual({ orderReferenceNumber: 'E7', unitCount: '500', price: '2.00' });
  expect(wish(auction)).toEqual({ orderReferenceNumber: 'E7', unitCount: '500' });
});
