/*
 * Pins the rules of an order, from the faults of a draft to what can still be done once it is
 * placed. Most cases vary one shared draft, judged against a shared form, or read one market rule
 * made for HK. The draft sits exactly on its limits, so a small change to its price, quantity or
 * account is enough to bring out a fault. Changing these shared values therefore shifts the
 * expectations of several tests at once.
 */
import { expect, it, vi } from 'vitest';
import { addDays, today } from '#base/days';
import type { Decimal } from '#base/money';
import { StockMarketCode, type StockOrderStatus, type StockOrderType } from '../shared/stock-records';
import { marketRule } from '../shared/stock-rules';
import {
  canCancel,
  canModify,
  faultsIn,
  fitted,
  goodTilDays,
  orderTypesFor,
  type StockDraft,
  type StockOrderForm,
  validityDays,
  waitsForPrice,
  wishOf,
} from './order';

/**
 * Exactly what the draft costs: 100 shares at 10.50 come to 1050.
 */
const settlementAccount = { settlementAccountId: 'cash', currencyCode: 'SGD', totalBuyingPower: '1050' };
const draft = {
  side: 'BUY',
  orderType: 'NORMAL_LIMIT_ORDER',
  price: '10.50',
  quantity: '100',
  isOddLot: false,
  orderValidityDate: '2027-01-04',
  account: { accountId: 'shares' },
  settlementAccount,
} as unknown as StockDraft;
/**
 * The quantities that can be sold are keyed by account id, the rates by the currency of the paying
 * account. The last traded price is above the draft's own, which matters for orders at the
 * market's price.
 */
const form = {
  quote: { lotSize: 100, lastTradedPrice: '10.60' },
  sellable: { shares: '200' },
  rates: { SGD: '1' },
  tradingDates: ['2027-01-04'],
} as unknown as StockOrderForm;

/**
 * The rule has its own names for the types, which differ from those of an order: EnhancedLimit
 * here is ENHANCED_LIMIT_ORDER there.
 */
const served = {
  market: 'HK',
  isKRQSupported: true,
  isNonKRQSupported: true,
  supportedOrderTypes: [
    { orderType: 'EnhancedLimit', goodTilDays: 7 },
    { orderType: 'Iceberg', goodTilDays: 7 },
    { orderType: 'StopLoss', goodTilDays: 30 },
    { orderType: 'AuctionLimitMarket', goodTilDays: 0 },
  ],
};
const rule = marketRule({ eBrokerageRule: { eBrkTransactionType: [served] } }, StockMarketCode.HK);

// Each row changes the draft and names the faults expected. At 10.51 the order costs 1051, and at
// the market's price it is reckoned with 10.60, so 1060: both exceed 1050. A sale of 300 exceeds
// the 200 held, and 50 is no whole lot of 100. A price of 0 counts as missing, and a trigger equal
// to the last price counts as reached.
it.each<[string, Partial<Record<keyof StockDraft, unknown>>, object]>([
  ['all that the account can pay', {}, {}],
  ['a cent more', { price: '10.51' }, { amount: 'tooMuch' }],
  ['the same for the market’s price, which is higher', { orderType: 'MARKET_ORDER' }, { amount: 'tooMuch' }],
  ['too much for no account', { settlementAccount: undefined }, { amount: 'tooMuch' }],
  ['a sale, whatever it brings', { side: 'SELL', price: '99' }, {}],
  ['more than he holds', { side: 'SELL', quantity: '300' }, { quantity: 'notHeld' }],
  ['half a lot', { quantity: '50' }, { quantity: 'lots' }],
  ['half a lot, as he wants it', { quantity: '50', isOddLot: true }, {}],
  ['nothing yet', { price: '0', quantity: undefined }, { price: 'missing', quantity: 'missing' }],
  [
    'a sale that knows no trigger',
    { side: 'SELL', orderType: 'STOP_LOSS_MARKET_ORDER', price: undefined },
    { stopLossPrice: 'missing' },
  ],
  [
    'a sale whose trigger the share has reached',
    { side: 'SELL', orderType: 'STOP_LOSS_ORDER', stopLossPrice: '10.60' },
    { stopLossPrice: 'reached' },
  ],
])('judges %s', (_, change, faults) => {
  // toEqual passes over undefined properties but fails on any further fault, so a row also proves
  // that nothing else is found.
  expect(faultsIn({ ...draft, ...change } as StockDraft, form)).toEqual(faults);
});

it('takes sales only where digital wealth buys nothing', () => {
  const closed = { ...form, isForSalesOnly: true };
  expect(faultsIn(draft, closed).side).toBe('closed');
  expect(faultsIn({ ...draft, side: 'SELL' }, closed).side).toBeUndefined();
});

it('reckons what an account in another currency can pay', () => {
  // A rate turns the account's currency into the share's: 1050 at 0.5 pays for 525, half of what
  // the draft costs.
  const rates = { SGD: '0.5' as Decimal };
  expect(faultsIn(draft, { ...form, rates }).amount).toBe('tooMuch');
});

it('sends only what belongs to the type of the order', () => {
  const mqh = { stockCode: 'MQH', stockMarket: 'SINGAPORE_STOCK_MARKET' } as const;
  // A trigger left over from another type of order, which must not reach the bank with a limit
  // order.
  const typed = { ...draft, stopLossPrice: '9' as Decimal };
  expect(wishOf(mqh, typed)).toMatchObject({ price: '10.50', unitCount: '100' });
  expect(wishOf(mqh, typed)).not.toHaveProperty('stopLossPrice');
  expect(wishOf(mqh, { ...typed, orderType: 'MARKET_ORDER' })).not.toHaveProperty('price');
});

it('lets an order wait for as long as the market’s rule says, on days of trade', () => {
  // Without a rule an order may wait 30 days; with a rule that doesn't list its type, 0.
  expect(goodTilDays(undefined, 'MARKET_ORDER')).toBe(30);
  expect(goodTilDays(rule, 'MARKET_ORDER')).toBe(0);
  // Where the market is, it is still the day before.
  const tradingDates = [addDays(today(), -1), ...[1, 6, 7].map((ahead) => addDays(today(), ahead))];
  const days = (type: StockOrderType) => validityDays(rule, type, { tradingDates });
  // Seven days from the first of these dates, which is yesterday, end six days ahead, so the last
  // date drops out.
  expect(days('ENHANCED_LIMIT_ORDER')).toEqual(tradingDates.slice(0, 3));
  expect(days('AT_AUCTION_MARKET_ORDER')).toEqual(tradingDates.slice(0, 1));
});

// 1 January 2027 is a Friday. An order placed on the Saturday starts on Monday the 4th, and seven
// days from the Friday reach the 8th, less the weekend.
it.each([
  ['2027-01-01', 'MARKET_ORDER', ['2027-01-01']],
  ['2027-01-02', 'MARKET_ORDER', ['2027-01-04']],
  [
    '2027-01-01',
    'ENHANCED_LIMIT_ORDER',
    ['2027-01-01', '2027-01-04', '2027-01-05', '2027-01-06', '2027-01-07', '2027-01-08'],
  ],
] as const)('knows weekdays from %s on for a %s where the bank names no days of trade', (now, type, days) => {
  // Without fake timers this mocks the date alone, so that today is the day of the row.
  vi.setSystemTime(now);
  expect(validityDays(rule, type, { tradingDates: [] })).toEqual(days);
});

it('offers the types of the market’s rule, and limits a loss only for who sells', () => {
  // Iceberg is in the rule but is offered to neither side. The other types keep the order of the
  // rule.
  const bought = ['ENHANCED_LIMIT_ORDER', 'AT_AUCTION_MARKET_ORDER'];
  expect(orderTypesFor(rule, 'BUY')).toEqual(bought);
  expect(orderTypesFor(rule, 'SELL')).toEqual([bought[0], 'STOP_LOSS_ORDER', bought[1]]);
});

// The last two columns are whether it can be changed and whether it can be cancelled. An open
// market order can be cancelled but not changed, and an unknown type or status allows neither.
it.each<[StockOrderType, StockOrderStatus | undefined, boolean, boolean]>([
  ['NORMAL_LIMIT_ORDER', 'PARITALLY_FILLED', true, true],
  ['MARKET_ORDER', 'OPEN', false, true],
  ['AT_AUCTION_MARKET_ORDER', 'OPEN', true, true],
  ['NORMAL_LIMIT_ORDER', 'FILLED', false, false],
  // The bank says only that it waits.
  ['NORMAL_LIMIT_ORDER', undefined, true, true],
  ['NORMAL_LIMIT_ORDER', 'REJECTED' as StockOrderStatus, false, false],
  ['ICEBERG_ORDER' as StockOrderType, 'OPEN', false, false],
])('knows whether a %s that is %s can be changed or cancelled', (type, status, isChangeable, isOpen) => {
  const order = {
    orderReferenceNumber: 'SO-1',
    securityBrokerageOrderType: type,
    securityBrokerageTradeType: 'BUY',
    securitiesBrokerageOrderStatus: status,
    isWaiting: true,
  } as const;
  expect([canModify(order), canCancel(order)]).toEqual([isChangeable, isOpen]);
  // A change needs to know the side of the order, and a cancellation its reference number.
  expect(canModify({ ...order, securityBrokerageTradeType: undefined })).toBe(false);
  expect(canCancel({ ...order, orderReferenceNumber: '' })).toBe(false);
});

// A stop loss at the market's price has no limit, but still waits for its trigger. A missing
// status counts as not waiting here.
it.each<[StockOrderType, StockOrderStatus | undefined, boolean]>([
  ['NORMAL_LIMIT_ORDER', 'OPEN', true],
  ['STOP_LOSS_MARKET_ORDER', 'PRICE_MONITORING', true],
  ['MARKET_ORDER', 'OPEN', false],
  ['NORMAL_LIMIT_ORDER', 'UNSUCCESSFUL', false],
  ['NORMAL_LIMIT_ORDER', undefined, false],
])('knows whether a %s that is %s waits for its price', (type, status, waits) => {
  expect(waitsForPrice(type, { securitiesBrokerageOrderStatus: status })).toBe(waits);
});

it('keeps what is still possible after a change, and begins anew with the rest', () => {
  const accounts = [{ accountId: 'other', settlementAccounts: [] }, draft.account];
  const offered = { ...form, accounts } as StockOrderForm;
  const stopLoss = fitted(draft, { side: 'SELL', orderType: 'STOP_LOSS_ORDER' }, offered, rule);
  // The account stays, as it has 200 shares to sell, while the price is cleared for the new type.
  expect(stopLoss).toMatchObject({ orderType: 'STOP_LOSS_ORDER', account: draft.account, price: undefined });
  const purchase = fitted({ ...draft, ...stopLoss }, { side: 'BUY', account: undefined }, offered, rule);
  // A purchase can't limit a loss, so it falls back to the first type on offer, at the last traded
  // price.
  expect(purchase).toMatchObject({ orderType: 'ENHANCED_LIMIT_ORDER', price: '10.60' });
  expect(purchase.account?.accountId).toBe('other');
  const sale = fitted({ ...draft, account: undefined }, { side: 'SELL' }, offered, rule);
  // The account listed first has nothing to sell, so the sale takes the second.
  expect(sale.account).toBe(draft.account);
  // What he changes himself is left out of the result, which holds what has to follow from it.
  expect(fitted(draft, { price: '9' as Decimal }, offered, rule)).not.toHaveProperty('price');
  const payer = { accountId: 'payer', settlementAccounts: [settlementAccount] };
  const others = { ...offered, accounts: [...accounts, payer] } as unknown as StockOrderForm;
  // The first two accounts name nobody who pays, so the purchase takes its payer from the third.
  expect(fitted({ ...draft, account: undefined }, {}, others, rule)).toMatchObject({ settlementAccount });
});
