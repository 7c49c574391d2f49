/*
 * Checks the readers as plain functions, without a bank or a service. Each case writes a reply
 * with just the fields it is about, which is why many are cast to the reply's type. The second
 * argument, known, carries the market, rules, currencies or mask on which a reader falls back when
 * the reply is silent.
 */
import { expect, it } from 'vitest';
import type { AppUtils } from '#core/market/app-utils';
import type { FunctionsEligible } from '#core/stores/global-config';
import { showLastPrice } from './stock-lines';
import {
  accountsIn,
  foundIn,
  isWanted,
  orderIn,
  orderNow,
  ordersIn,
  reviewIn,
  sellableIn,
  watchedIn,
} from './stock-readers';
import { StockMarketCode, type StockOrderRecord } from './stock-records';

// There is no tradeOrder in the reply, so both currencies come from known. The fee names none of
// its own and takes the local one, HKD, not USD.
it('knows in which currency an order is paid, also where the bank names only amounts', () => {
  const given = { controlFlowId: 'C-1', totalTransactionAmount: '1,172.46', fees: [{ feeAmount: 2.34 }] };
  const known = { securityCurrencyCode: 'USD', localCurrencyCode: 'HKD' };
  const { tradeOrder, fees } = reviewIn(given as unknown as Parameters<typeof reviewIn>[0], known);
  expect(tradeOrder).toMatchObject(known);
  expect(fees).toMatchObject([{ feeCurrencyCode: 'HKD', feeAmount: '2.34' }]);
});

// Of nine digits the last four stay, after the mask and a no-break space.
it('shows only the end of the number of an account that pays', () => {
  const settlementAccounts = [{ settlementAccountId: 'S-1', displayAccountNumber: '123456789' }];
  const given = { brokerageAccounts: [{ accountId: 'A-1', settlementAccounts }] };
  const [account] = accountsIn(given, { mask: '*' }).brokerageAccounts;
  expect(account?.settlementAccounts?.[0]?.displayAccountNumber).toBe('*\u00a06789');
});

// HKG is listed under Singapore here, which shows that the rule goes before what the exchange's
// own name says. SGX is in no rule and is known by itself. The last two are known by neither way
// and get the market searched, HK.
it.each([
  ['NYSE_AMERICAN', StockMarketCode.US],
  ['HKG', StockMarketCode.SG],
  ['SGX', StockMarketCode.SG],
  ['NYEX', StockMarketCode.HK],
  ['ELSEWHERE', StockMarketCode.HK],
])('knows the market of the exchange %s by the rule, by itself, or by what was searched', (code, market) => {
  const stockMarketExchangeMapping = { US_STOCK_MARKET: ['NYSE_AMERICAN'], SINGAPORE_STOCK_MARKET: ['HKG'] };
  const rules = { eBrokerageLumoraRule: { stockMarketExchangeMapping } } as unknown as FunctionsEligible;
  const given = { stockList: [{ stockCode: 'JUNI', stockExchangeCode: code }] };
  const [found] = foundIn(given, { market: StockMarketCode.HK, rules });
  expect(found?.stockMarket).toBe(market);
});

// The reply has no thirdPartyDataFlag, which counts as a yes, so the price is kept: 38.6 is shown
// as 38.60.
it('shows the last price with the decimals of its market', () => {
  const given = { watchLists: [{ stockId: '00721', latestPrice: '38.6', currencyCode: 'HKD' }] };
  const known = { market: StockMarketCode.HK, rules: {} as FunctionsEligible };
  const [stock] = watchedIn(given as unknown as Parameters<typeof watchedIn>[0], known);
  const format = { decimal: '.', thousands: ',' } as AppUtils['format'];
  expect(stock && showLastPrice(stock, { format })).toBe('HKD\u00a038.60');
});

// The later reply has no unitCount, and 200 traded plus 300 open make the 500 again. Code and
// number are missing there, too, and stay as listed, while the price moves from 12.5 to 12.4.
it('takes over what has become of an order since it was listed', () => {
  const known = { market: StockMarketCode.HK, rules: {} as FunctionsEligible };
  const given = (order: object) => order as Parameters<typeof orderIn>[0];
  const listed = { stockCode: '00721', orderReferenceNumber: 'O-1', unitCount: '500', price: '12.5' };
  const before = orderIn(given(listed), 'A-1', known);
  const now = orderNow(given({ tradeQuantity: '200', balanceQuantity: '300', price: '12.4' }), before, known);
  expect(now).toMatchObject({ stockCode: '00721', orderReferenceNumber: 'O-1', price: '12.4' });
  expect(now).toMatchObject({ unitCount: '500', tradeQuantity: '200', balanceQuantity: '300' });
});

// No order type is given, so limitPrice isn't looked at; the price of 0.00 then counts as none.
it('reads the days of an order however the bank writes them, and takes zero for no price', () => {
  const given = {
    orderDate: '31/12/2026 10:15',
    orderValidityDate: '20270107',
    limitPrice: 0,
    price: '0.00',
  };
  const known = { market: StockMarketCode.HK, rules: {} as FunctionsEligible };
  const order = orderIn(given as unknown as Parameters<typeof orderIn>[0], 'A-1', known);
  expect(order).toMatchObject({ orderDate: '2026-12-31', orderValidityDate: '2027-01-07', price: undefined });
});

// The first order lies a day before orderFromDate and is still wanted, since isWanted leaves days
// to the bank. The second fails by its channel alone. The empty one tells nothing that could speak
// against it.
it.each([
  // It was placed before, and may have ended then.
  [{ orderDate: '2027-01-03', orderChannel: 'ONLINE' }, true],
  [{ orderDate: '2027-01-05', orderChannel: 'PHONE' }, false],
  [{}, true],
])('finds an order among those that the bank has for some days: %o', (order, expected) => {
  const filter = { orderFromDate: '2027-01-04', orderToDate: '2027-01-06', orderChannel: 'ONLINE' } as const;
  expect(isWanted(filter)(order as StockOrderRecord)).toBe(expected);
});

// In the second reply both account and code must match: 9 belongs to another account and 8 to
// another share, which leaves 7.
it.each([
  [{ brokerageHoldings: [{ sellableQuantity: '40' }] }, '40'],
  [
    { holdingDetails: [held('A-2', '00721', '9'), held('A-1', '00002', '8'), held('A-1', '00721', '7')] },
    '7',
  ],
  [{ holdingDetails: [held('A-2', '00721', '9')] }, '0'],
  [{}, '0'],
])('knows how many shares he can sell from an account, however the market says it', (reply, expected) => {
  expect(sellableIn(reply as Parameters<typeof sellableIn>[0], 'A-1', '00721')).toBe(expected);
});

// An entry without a quantity is a holding of unknown size, and reading it as 0 would hide that.
it('takes no holding of which the bank says no quantity for one that is not there', () => {
  expect(() => sellableIn({ brokerageHoldings: [{}] }, 'A-1', '00721')).toThrow();
});

/**
 * The table above calls this while the module loads. A function declaration is hoisted; a const at
 * this place would not be ready yet.
 */
function held(accountId: string, securityCode: string, availableUnitsCount: string) {
  return { accountId, securityCode, availableUnitsCount };
}

// An entry without a number is dropped as long as another is left. A list with nothing usable in
// it throws, and so does a missing one, but an empty list is a true answer of no orders.
it.each([
  [{ orderDetails: [{ orderReferenceNumber: 'O-1' }, {}] }, 1],
  [{ orderDetails: [] }, 0],
  [{ orderDetails: [{}] }, undefined],
  [{}, undefined],
])('finds the orders in %j', (reply, count) => {
  const known = { market: StockMarketCode.HK, rules: {} as FunctionsEligible };
  // Wrapped in a function so that expect can catch what it throws.
  const read = () => ordersIn(reply, 'A-1', known).orderDetails.length;
  if (count === undefined) expect(read).toThrow();
  else expect(read()).toBe(count);
});
