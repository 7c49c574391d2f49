/*
 * Answers the bank's calls for share trading out of the customer's books: holdings, order lists,
 * spreadsheets, and the placing, changing and cancelling of orders. The map of services at the end
 * ties each path to a function, and most of these first find the investment account, then filter
 * and reshape what the books hold. An order takes two calls. The first builds a draft, checks it,
 * prices it and parks it in `reviewed` under a `controlFlowId`; the second takes it out again and
 * only then touches the books. A change goes the same way, but carries the existing order along
 * with the draft.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Given } from '#bank/fields';
import type { placedStockOrder } from '#bank/records/stocks';
import { holdsWords } from '#base/text';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, plainDecimal, sum } from '#stand-ins/bank/books/amounts';
import { type Books, oneOf } from '#stand-ins/bank/books/books';
import { settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import { vcStatusOf } from '#stand-ins/bank/books/investor-status';
import { learn } from '#stand-ins/bank/books/knowledge';
import { marketDataUsageOf } from '#stand-ins/bank/books/market-data-usage';
import { exchange, rateBetween } from '#stand-ins/bank/books/prices';
import type { Account } from '#stand-ins/bank/books/records';
import { isKeptForLoan } from '#stand-ins/bank/books/securities-credit';
import { checkAgreements } from '#stand-ins/bank/books/stock-agreements';
import { tradingDays } from '#stand-ins/bank/books/stock-quotes';
import {
  askedPrice,
  cancelOrder,
  changeOrder,
  checkOrder,
  type Draft,
  feesOf,
  homeFirst,
  isKeptOnceSold,
  isPriced,
  marketIn,
  marketsOf,
  openOrder,
  orderTypes,
  ordersIn,
  placeOf,
  placeOrder,
  sellableIn,
  statusCodeOf,
  type StockOrder,
  type StockOrderType,
  stockOf,
  stocksIn,
  tradedAt,
  tradesOf,
  typeCodeOf,
  worthOf,
} from '#stand-ins/bank/books/stocks';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { fieldLost, Refusal } from '#stand-ins/bank/refusal';
import { askedText, named, pricesOf, priceText } from '#stand-ins/bank/stock-rows';

/**
 * The account comes from the path here. Calls that name it in the query look it up themselves,
 * likewise through `oneOf` among the investment accounts.
 */
const accountIn = ({ customer: { books }, uri: [id] }: ServiceCall): Account =>
  oneOf(books.accounts('investment'), id);

/** Whatever the request leaves open fits. */
const isWanted = (asked: string | null, has: string) => !asked || asked === has;

/** What is on its way into it. */
const receivableIn = (books: Books, account: Account) =>
  sum(
    books
      .postings(account)
      .filter((posting) => posting.isPending && posting.amount.gt(0) && !isKeptForLoan(posting))
      .map(({ amount }) => amount),
  );

/**
 * Money on its way is listed apart from the buying power. Of pending postings of +500 and -200
 * only the 500 counts, as outgoing ones are left out. When nothing is coming in, the list is empty
 * rather than holding a row of zero.
 */
function settlementView({ customer: { books } }: Call, account: Account) {
  const { currency: currencyCode } = account;
  const receivable = receivableIn(books, account);
  return {
    settlementAccountId: account.id,
    displayAccountNumber: masked(account),
    currencyCode,
    totalBuyingPower: decimalText(books.available(account), currencyCode),
    receivableFundDetails: receivable.gt(0)
      ? [{ currencyCode, receivableFunds: decimalText(receivable, currencyCode) }]
      : [],
  };
}

/** On one market, or on all. */
function accounts(call: ServiceCall): Answer<'ebrokerage/getBrokerageEquitySettlementAccounts'> {
  // Without a market in the query `wanted` stays undefined, and an account passes as soon as it
  // has one market. With a market, only accounts that trade there remain. The usage of market data
  // is added for HK alone: spreading `false` adds no field.
  const { query, customer, market: home } = call;
  const sent = query.get('stockMarket');
  const wanted = sent ? marketIn(sent) : undefined;
  return {
    brokerageAccounts: customer.books
      .accounts('investment')
      .filter((account) => marketsOf(account).some((market) => !wanted || market === wanted))
      .map((account) => {
        // The account chosen for this market moves to the front: for it the comparison gives 0 - 1
        // = -1, while two others give 0 and keep their order. With no market asked for, or none
        // chosen, `usual` is undefined and nothing moves. The match is by identity, so the
        // settlement must be the very object that `settlementAccounts` lists.
        const usual = wanted && account.settlement?.[wanted];
        return {
          accountId: account.id,
          displayAccountNumber: masked(account),
          relationshipId: account.relationship.id,
          stockDetails: homeFirst(home.name, marketsOf(account)).map((market) => ({
            stockMarket: placeOf(market).code,
            stockMarketCode: market,
          })),
          settlementAccounts: settlementAccounts(call)
            .toSorted((one, other) => Number(other === usual) - Number(one === usual))
            .map((one) => settlementView(call, one)),
        };
      }),
    ...(wanted === 'HK' && marketDataUsageOf(customer.books)),
  };
}

/**
 * `market` is the code from `placeOf`, not the short name such as HK, and null lets all markets
 * pass. The paged list, the look-up of one share and the spreadsheet all build on these rows, so a
 * renamed field here reaches all three.
 */
function holdingsOf({ customer: { books } }: ServiceCall, account: Account, market: string | null) {
  return stocksIn(books, account)
    .filter((stock) => isWanted(market, placeOf(stock.market).code))
    .map((stock) => {
      // The value of a holding is given only where `pricesOf` sets `thirdPartyDataFlag`; otherwise
      // the field is missing altogether. With the flag, 100 units at 2.5 come to 250 in the
      // share's own currency.
      const { stockCode, stockName, stockMarket, stockExchange } = named(stock);
      const prices = pricesOf(books, stock);
      return {
        stockCode,
        stockName,
        stockMarket,
        stockExchange,
        securityCurrencyCode: stock.currency,
        ...prices,
        unitCount: stock.quantity.toFixed(),
        sellableQuantity: sellableIn(books, account, stock).toFixed(),
        ...(prices.thirdPartyDataFlag && {
          marketValueAmount: decimalText(stock.quantity.times(stock.price), stock.currency),
        }),
      };
    });
}

/**
 * Filtering comes before paging, so the pages count only the holdings on the market asked for.
 */
const holdings = (call: ServiceCall): Answer<'ebrokerage/getStockHoldings'> =>
  paged('brokerageHoldings', holdingsOf(call, accountIn(call), call.query.get('stockMarket')), call.query);

/** Of one share. */
function held(call: ServiceCall): Answer<'ebrokerage/brokerageEquityHoldingsMiniDetailsInquiry'> {
  // The query names the account here. `get` gives null for a missing parameter, which is turned
  // into undefined before `oneOf` sees it.
  const { books } = call.customer;
  const account = oneOf(books.accounts('investment'), call.query.get('accountId') ?? undefined);
  // The market may be left open, but the share may not: a missing `stockCode` is null, equals no
  // code, and leaves the list empty.
  const found = holdingsOf(call, account, call.query.get('stockMarket')).filter(
    ({ stockCode }) => stockCode === call.query.get('stockCode'),
  );
  // Customers of the SG bank get another shape: three renamed fields for each holding, and the
  // account repeated in each row instead of once at the top.
  if (call.market.name === 'SG')
    return {
      holdingDetails: found.map(({ stockCode: securityCode, sellableQuantity: availableUnitsCount }) => ({
        accountId: account.id,
        securityCode,
        availableUnitsCount,
      })),
    };
  // Taking `stockName` out of the row before spreading the rest makes it leave under its new name
  // only.
  return {
    accountId: account.id,
    displayAccountId: masked(account),
    brokerageHoldings: found.map(({ stockName: stockNameInEnglish, ...one }) => ({
      ...one,
      stockNameInEnglish,
    })),
  };
}

/**
 * An order without a channel counts as ordered online. The view, the filter and the spreadsheet
 * all ask here, so that they agree on it.
 */
const channelOf = ({ channel = 'ONLINE' }: StockOrder) => channel;

/**
 * Orders are carried out whole or not at all. One for 300 shows 300 traded and 0 left once
 * executed, and in any other state 0 traded and 300 left. A price is shown only if `isPriced` says
 * the order has one, and type S gives it as `minimumPrice`, the name under which `pricesIn` also
 * accepts it.
 */
function orderView(order: StockOrder): Given<typeof placedStockOrder> {
  const { stock, quantity, price, trigger, status, type } = order;
  const isDone = status === 'EXECUTED';
  const { stockCode, stockName, stockMarket, stockExchange } = named(stock);
  const asked = isPriced(order) ? askedText(stock, price) : undefined;
  return {
    stockCode,
    stockName,
    stockMarket,
    stockExchange,
    stockCurrencyCode: stock.currency,
    orderReferenceNumber: order.reference,
    securityBrokerageOrderType: typeCodeOf(order),
    securityBrokerageTradeType: order.side,
    securitiesBrokerageOrderStatus: statusCodeOf(order),
    orderChannel: channelOf(order),
    orderDate: order.date,
    orderValidityDate: order.goodTill,
    unitCount: quantity.toFixed(),
    tradeQuantity: isDone ? quantity.toFixed() : '0',
    balanceQuantity: isDone ? '0' : quantity.toFixed(),
    ...(type === 'S' ? { minimumPrice: asked } : { price: asked }),
    stopLossPrice: trigger && askedText(stock, trigger),
    averageExecutedPrice: isDone ? priceText(stock, tradedAt(order)) : undefined,
    settlementAccountId: order.cash.id,
  };
}

/**
 * This one test splits the orders in two: the trade status takes those that pass, the history
 * those that don't, so no order shows up in both.
 */
const waits = ({ status }: StockOrder): boolean => status === 'PENDING';

/** Whatever the query leaves open fits. */
const ordersBy = (
  call: ServiceCall,
  account: Account,
  isMeant: (order: StockOrder) => boolean,
  query = call.query,
) =>
  ordersIn(call.customer.books, account).filter(
    (order) =>
      isMeant(order) &&
      isWanted(query.get('stockMarket'), placeOf(order.stock.market).code) &&
      isWanted(query.get('stockCode'), order.stock.code) &&
      isWanted(query.get('securityBrokerageTradeType'), order.side) &&
      (query.get('securitiesBrokerageOrderStatus') || statusCodeOf(order))
        .split('|')
        .includes(statusCodeOf(order)) &&
      isWanted(query.get('orderChannel'), channelOf(order)) &&
      order.date >= (query.get('orderFromDate') ?? '') &&
      order.date <= (query.get('orderToDate') || '9999'),
  );

/**
 * Takes the test that sets one list apart and gives back the service for it. `ordersBy` then
 * narrows the list by the query: several statuses may come joined, as in FILLED|CANCELLED, and
 * dates are compared as text, so an open start is the empty string, below every date, and an open
 * end is 9999, above them.
 */
const orderPage =
  (isMeant: (order: StockOrder) => boolean) =>
  (call: ServiceCall): Answer<'ebrokerage/getTradeStatusList'> =>
    paged('orderDetails', ordersBy(call, accountIn(call), isMeant).map(orderView), call.query);

/**
 * The order is sought only within the account of the path, so one from another account is refused
 * just like an unknown reference. An order without `tradedOn` takes its own date as the day of
 * trade. All its trades share one price, while quantity and fees belong to each: 200 shares at 1.5
 * make 300 before fees.
 */
function advice(call: ServiceCall): Answer<'ebrokerage/getTransactionAdvice'> {
  const reference = call.query.get('orderReferenceNumber');
  const order = ordersIn(call.customer.books, accountIn(call)).find((one) => one.reference === reference);
  if (!order) throw new Refusal('NO_SUCH_ORDER', 'You have no such order.');
  const { stock, cash, date, tradedOn: tradeDate = date } = order;
  const price = tradedAt(order);
  return {
    tradeAdvices: tradesOf(order).map(({ reference: tradeReferenceNumber, quantity, fees }) => ({
      tradeReferenceNumber,
      tradeDate,
      tradeQuantity: quantity.toFixed(),
      tradePrice: priceText(stock, price),
      securityCurrencyTransactionAmount: decimalText(price.times(quantity), stock.currency),
      fees: feeRows(fees, cash),
      totalTransactionAmount: totalOf(order, price.times(quantity), fees),
    })),
  };
}

/**
 * The keys of the first row become the headings, and the values follow by position. So all rows
 * need the same keys in the same order. Without rows there are no headings either, and the body is
 * empty.
 */
function sheet(rows: readonly Readonly<Record<string, string>>[]): Response {
  const lines = [Object.keys(rows[0] ?? {}), ...rows.map((row) => Object.values(row))];
  return new Response(lines.map((line) => line.join('\t')).join('\n'), {
    headers: { 'content-type': 'application/vnd.ms-excel' },
  });
}

/**
 * A new order and a change both send these. Numbers stay text here and are turned into decimals
 * later, by `plainDecimal` and `askedPrice`.
 */
const terms = {
  unitCount: v.string(),
  price: v.optional(v.string()),
  stopLossPrice: v.optional(v.string()),
  minimumPrice: v.optional(v.string()),
};

/**
 * What doesn't fit makes `v.parse` throw before a draft comes about. The order types are the keys
 * of `orderTypes`, so the look-up in `draftOf` finds an entry for each one let through. Days in
 * ISO form sort as text, which is why `>=` is enough, and today itself still passes.
 */
const sent = v.object({
  ...terms,
  stockCode: v.string(),
  stockMarket: v.string(),
  securityBrokerageTradeType: v.picklist(['BUY', 'SELL']),
  securityBrokerageOrderType: v.picklist(Object.keys(orderTypes) as StockOrderType[]),
  orderValidityDate: v.pipe(
    v.string(),
    v.isoDate(),
    v.check((day) => day >= today()),
  ),
  settlementAccountId: v.string(),
  oddLotFlag: v.optional(v.boolean(), false),
});

type Asked = Partial<Record<'price' | 'stopLossPrice' | 'minimumPrice', string>>;

/**
 * Where a loss is to be limited, the price comes as the lowest. Where the market sets it, the last one serves to tell what
 * it will come to.
 */
function pricesIn({ minimumPrice, price = minimumPrice, stopLossPrice }: Asked, last: Big) {
  // The price is the first one there is of `price`, `minimumPrice`, the trigger and the last
  // price. With only a `stopLossPrice` of 9.50, price and trigger are both 9.5. With nothing sent
  // and a last price of 10, the price is 10 and there is no trigger.
  const trigger = stopLossPrice === undefined ? undefined : askedPrice(stopLossPrice);
  return { price: price === undefined ? (trigger ?? last) : askedPrice(price), trigger };
}

/**
 * Account and cash account are both picked from lists of the customer's own, so an id from
 * elsewhere is not simply taken over. The draft keeps the code as sent next to the type that
 * `orderTypes` gives for it.
 */
function draftOf(call: ServiceCall): Draft {
  const wanted = v.parse(sent, call.body);
  const stock = stockOf(wanted.stockCode, wanted.stockMarket);
  const code = wanted.securityBrokerageOrderType;
  const { price, trigger } = pricesIn(wanted, new Big(stock.price));
  return {
    account: accountIn(call),
    stock,
    side: wanted.securityBrokerageTradeType,
    type: orderTypes[code],
    code,
    quantity: plainDecimal(wanted.unitCount, 0),
    price,
    trigger,
    goodTill: wanted.orderValidityDate,
    cash: oneOf(settlementAccounts(call), wanted.settlementAccountId),
    isOdd: wanted.oddLotFlag,
  };
}

/** With the fees, in the share's currency. */
function totalOf(
  { stock: { currency }, side, cash }: Pick<Draft, 'stock' | 'side' | 'cash'>,
  worth: Big,
  fees: ReturnType<typeof feesOf>,
): string {
  // Fees are in the currency of the cash account and must be exchanged before they meet the worth.
  // A worth of 1000 with fees of 20 after the exchange makes 1020 for a buyer, who pays them on
  // top, and 980 for a seller, who gets that much less.
  const all = exchange(sum(fees.map(({ amount }) => amount)), cash.currency, currency);
  return decimalText(side === 'BUY' ? worth.plus(all) : worth.minus(all), currency);
}

/**
 * Nothing is exchanged here, so the account passed in has to be the one whose currency the fees
 * are already in.
 */
const feeRows = (fees: ReturnType<typeof feesOf>, { currency }: Account) =>
  fees.map(({ code, amount }) => ({
    securityBrokerageFeeType: code,
    feeAmount: decimalText(amount, currency),
    feeCurrencyCode: currency,
  }));

/** What the order comes to at this price. Its fees are the same at any. */
function costsOf(draft: Draft, price = draft.price) {
  // The same worth is given twice, in the share's currency and in that of the cash account. The
  // rate is rounded to six places for show only, so 0.1280004 reads 0.128; the local amount comes
  // from `worthOf` and not from this text.
  const { stock, quantity, cash, side } = draft;
  const fees = feesOf(draft);
  return {
    tradeOrder: {
      securityCurrencyCode: stock.currency,
      securityCurrencyTransactionAmount: decimalText(price.times(quantity), stock.currency),
      localCurrencyCode: cash.currency,
      localCurrencyTransactionAmount: decimalText(worthOf({ stock, quantity, price, cash }), cash.currency),
      fxRate: rateBetween(stock.currency, cash.currency).round(6).toFixed(),
    },
    fees: feeRows(fees, cash),
    totalTransactionAmount: totalOf({ stock, side, cash }, price.times(quantity), fees),
  };
}

/** A new order, or one as it is to be changed. */
const reviewed = orders<{ readonly draft: Draft; readonly before?: StockOrder }>();

/**
 * The check stands first, so that a draft it refuses gets no `controlFlowId` and can't be
 * confirmed. `before` is undefined for a new order, and that is how `confirm` later tells the two
 * apart.
 */
function review(call: ServiceCall, draft: Draft, before?: StockOrder) {
  const { books } = call.customer;
  checkOrder(books, draft, before);
  return {
    ...costsOf(draft),
    insufficientCollateralFlag: isKeptOnceSold(books, draft),
    vcStatus: vcStatusOf(call.customer),
    controlFlowId: reviewed.review(call, { draft, before }),
  };
}

/**
 * Agreements are looked at only for new orders; `preprocessChange` goes to the review without
 * them.
 */
function preprocess(call: ServiceCall): Answer<'ebrokerage/postOrderPreprocess'> {
  const draft = draftOf(call);
  checkAgreements(call.customer, draft);
  return review(call, draft);
}

/**
 * Only quantity and prices can change: share, side, account, cash and last day are copied from the
 * order. Its old price stands in for the last price, so it stays when no price is sent. An order
 * with a trigger must send one again, as the draft would otherwise lose it, and one of type L must
 * name its price instead of silently keeping the old one.
 */
function preprocessChange(call: ServiceCall): Answer<'ebrokerage/brokerageEquityOrderPreprocess'> {
  const wanted = v.parse(v.object({ ...terms, orderReferenceNumber: v.string() }), call.body);
  const before = openOrder(call.customer.books, accountIn(call), wanted.orderReferenceNumber);
  const { price, trigger } = pricesIn(wanted, before.price);
  if (before.trigger && !trigger) throw fieldLost('stopLossPrice');
  if (before.type === 'L' && !wanted.price) throw fieldLost('price');
  const draft: Draft = {
    ...before,
    quantity: plainDecimal(wanted.unitCount, 0),
    price,
    trigger,
  };
  return review(call, draft, before);
}

/**
 * Registered behind `protect`, so the proof for `authentication/tradeNow` comes into play before
 * this runs. What is carried out is the parked draft, not anything from the body of this call.
 */
const confirm = (call: ServiceCall): Answer<'ebrokerage/brokerageEquityOrderConfirmation'> =>
  reviewed.confirm(call, ({ draft, before }) => {
    // For a change the answer is read from `before` after `changeOrder` has run. It shows the new
    // status only because the order is altered in place, not replaced. Costs are added only if the
    // order was executed at once, and then at the share's present price instead of the one asked
    // for.
    const { books } = call.customer;
    if (before) changeOrder(books, before, draft);
    const order = before ?? placeOrder(books, draft);
    return {
      orderReferenceNumber: order.reference,
      securitiesBrokerageOrderStatus: statusCodeOf(order),
      ...(order.status === 'EXECUTED' && costsOf(order, new Big(order.stock.price))),
    };
  });

/**
 * One call can ask for several code lists. Each TRADENOW_ODDLOT adds the three rows of `lots`, and
 * any other index adds none, without a refusal.
 */
const coded = v.object({ codedValue: v.array(v.object({ codeIndex: v.string() })) });

/** In Hong Kong they differ from share to share. */
const lots = Object.entries({ SG: 100, SH: 100, SZ: 100 }).map(([market, lot]) => ({
  codeIndex: 'TRADENOW_ODDLOT',
  codeValue: placeOf(market).code,
  codeDescription: String(lot),
}));

/**
 * Both flags must be true and at least one product must be named. A product sent with a false flag
 * fails the whole call, so nothing is learnt from it.
 */
const derivatives = v.object({
  sourceOfDerivative: v.picklist(['TRAINING', 'WORK', 'TRADING']),
  products: v.pipe(
    v.array(
      v.object({
        productClass: v.picklist(['ETF', 'STRUCTURE']),
        knowledgeFlag: v.literal(true),
        experienceFlag: v.literal(true),
      }),
    ),
    v.nonEmpty(),
  ),
});

/** In the order in which customers choose among them. */
const sides = ['BUY', 'SELL'];
/**
 * The spreadsheet's query sends a position in this list, so 1 means PHONE. Moving an entry changes
 * what the numbers mean.
 */
const channels = ['ONLINE', 'PHONE', 'BRANCH'];
/**
 * Also chosen by position. The words have to match what `statusCodeOf` gives, because `ordersBy`
 * compares the two.
 */
const pastStatuses = ['FILLED', 'CANCELLED', 'UNSUCCESSFUL'];

/** How spreadsheets name the markets. */
const seMarketMapping: Readonly<Record<string, number>> = { ALL: 0, HK: 1, US: 2, SG: 3, SH: 4, SZ: 5 };

/** The account and the market of a spreadsheet. */
function placed({ customer: { books }, query }: ServiceCall) {
  // The market comes as a number and is looked up backwards: 3 finds SG. A missing or unknown
  // number finds nothing and is refused. 0 finds ALL, which becomes null, the value that the
  // filters take as open; other names become the code that the filters compare with.
  const index = query.get('selectedMarketIndex');
  const market = Object.keys(seMarketMapping).find((one) => String(seMarketMapping[one]) === index);
  if (!market) throw new Refusal('NO_SUCH_MARKET', 'The bank does not trade on this market.');
  return {
    account: oneOf(books.accounts('investment'), query.get('selectedAccountIndex') ?? undefined),
    market: market === 'ALL' ? null : placeOf(market).code,
  };
}

/** A rule for each way of ordering: it can wait for so many days. */
const waiting = (goodTilDays: number, ...types: readonly string[]) =>
  types.map((orderType) => ({ orderType, goodTilDays }));

/**
 * `waiting(30, 'Limit', 'StopLoss')` makes two rules of 30 days each, and 0 days stands for orders
 * that can't wait. SH and SZ share one template and differ only in `isKRQSupported`.
 */
const marketRules = [
  {
    market: 'HK',
    isKRQSupported: true,
    isNonKRQSupported: true,
    supportedOrderTypes: [
      ...waiting(30, 'EnhancedLimit', 'StopLoss'),
      ...waiting(0, 'AuctionLimit', 'AuctionLimitMarket'),
    ],
  },
  {
    market: 'US',
    isKRQSupported: true,
    isNonKRQSupported: true,
    decimalPoints: 2,
    dpForPriceLessThan1: 4,
    dpForPriceNotLessThan1: 2,
    supportedOrderTypes: [...waiting(30, 'Limit', 'StopLoss', 'StopLossMarket'), ...waiting(0, 'Market')],
  },
  {
    market: 'SG',
    isKRQSupported: true,
    isNonKRQSupported: true,
    supportedOrderTypes: waiting(30, 'Limit'),
  },
  ...(['SH', 'SZ'] as const).map((market) => ({
    market,
    isKRQSupported: market === 'SH',
    isNonKRQSupported: true,
    supportedOrderTypes: waiting(0, 'Limit'),
  })),
];

/**
 * Kept in one place because two of the texts below quote it.
 */
const phone = '5555 0142';

/** What the bank alone can say of numbers, fees and delays. */
const TradeNow = {
  Txt_NoAccount: 'It holds the shares that you buy. You open it in a few minutes.',
  Txt_CallHotLine_Text1: 'You can also order by telephone: call ',
  Txt_CallHotLine_Number: phone,
  Txt_CallHotLine_Text2: ', at any time.',
  Txt_MarginCheck_Msg: `What you get for these shares will be pledged against your Gantrevo Facility. Please call us if you have questions:<br>${phone}`,
  Txt_TradeNow_Buy_AdditionalContent: 'We take a fee for each order. The present ones hold',
  Description_text_With_effect_from: ' until further notice.',
};

/** Shares: what customers hold, order and have ordered. */
export const stockTrading: Answers = {
  ways: [{ group: 'Wealth', label: 'Buy and sell shares', key: 'TRADENOW', shows: 'Buy and sell shares' }],
  services: {
    'ebrokerage/getBrokerageEquitySettlementAccounts': accounts,
    'ebrokerage/getStockHoldings': holdings,
    'ebrokerage/brokerageRetrieveCustomerStockHoldings': holdings,
    'ebrokerage/brokerageEquityHoldingsMiniDetailsInquiry': held,
    'ebrokerage/getTradeStatusList': orderPage(waits),
    'ebrokerage/brokerageTradeStatus': orderPage(waits),
    'ebrokerage/getTransactionHistory': orderPage((order) => !waits(order)),
    'ebrokerage/brokerageStockTransactionHistory': orderPage((order) => !waits(order)),
    'ebrokerage/getStockHoldingsExcel': (call) => {
      // Takes all holdings without paging. The keys chosen here become the headings of the
      // columns, in this order.
      const { account, market } = placed(call);
      return sheet(
        holdingsOf(call, account, market).map((held) => ({
          stockCode: held.stockCode,
          stockName: held.stockName,
          currencyCode: held.securityCurrencyCode,
          quantity: held.unitCount,
        })),
      );
    },
    'ebrokerage/getStockHistroyExcel': (call) => {
      // Account and market both come from the query here, as the path names no account for a
      // spreadsheet.
      const { account, market } = placed(call);
      const { query } = call;
      // Puts the positions that the page sends into the names and words that `ordersBy` reads, so
      // that one filter serves lists and spreadsheets. A status of 1 becomes CANCELLED, while a
      // number beyond the list gives the empty string, which leaves that point open.
      const wanted = new URLSearchParams({
        stockMarket: market ?? '',
        securityBrokerageTradeType: sides[Number(query.get('selectedTradeActionIndex'))] ?? '',
        securitiesBrokerageOrderStatus: pastStatuses[Number(query.get('selectedFilterIndex'))] ?? '',
        orderChannel: channels[Number(query.get('selectedChannelIndex'))] ?? '',
        orderFromDate: query.get('startDate') ?? '',
        orderToDate: query.get('endDate') ?? '',
      });
      // Name, code and reference are searched as one text, so the customer can type any of them
      // into the same field.
      const isMeant = ({ stock, reference }: StockOrder) =>
        holdsWords(`${stock.name} ${stock.code} ${reference}`, query.get('txtSymbol') ?? '');
      // `wanted` takes the place of the call's own query, whose parameters have other names.
      // Orders that still wait are left out, as in the history on the page.
      const found = ordersBy(call, account, (order) => !waits(order) && isMeant(order), wanted);
      return sheet(
        found.map((order) => ({
          orderReferenceNumber: order.reference,
          orderDate: order.date,
          stockCode: order.stock.code,
          side: order.side,
          unitCount: order.quantity.toFixed(),
          channel: channelOf(order),
          status: statusCodeOf(order),
        })),
      );
    },
    'ebrokerage/getStockTradeModification': (call) =>
      orderView(openOrder(call.customer.books, accountIn(call), call.query.get('orderReferenceNumber'))),
    'ebrokerage/getTransactionAdvice': advice,
    'ebrokerage/inquireTradingDates': ({ query }) => {
      // The result of `marketIn` is dropped: it is called for its check of the market alone. The
      // days themselves don't depend on the market.
      marketIn(query.get('stockMarket'));
      return { tradingDates: tradingDays() };
    },
    'ebrokerage/getBrokerageMultipleRetrieve': ({ body }) => ({
      codedValue: v
        .parse(coded, body)
        .codedValue.flatMap(({ codeIndex }) => (codeIndex === 'TRADENOW_ODDLOT' ? lots : [])),
    }),
    'ebrokerage/postOrderPreprocess': preprocess,
    'ebrokerage/brokerageEquityOrderPreprocess': preprocessChange,
    'ebrokerage/brokerageEquityOrderConfirmation': protect('authentication/tradeNow', confirm),
    'ebrokerage/brokerageStockDelete': (call) => {
      // The order is found through `openOrder`, as it is for viewing and changing, so all three
      // accept the same orders.
      const reference = call.query.get('orderReferenceNumber');
      cancelOrder(openOrder(call.customer.books, accountIn(call), reference));
      return {};
    },
    'ebrokerage/updateKnowledgeAndExperience': (call) => {
      // Knowledge is recorded for the relationship that the account belongs to. Each product class
      // other than ETF, here only STRUCTURE, counts as a derivative.
      const { sourceOfDerivative, products } = v.parse(derivatives, call.body);
      const kinds = products.map(({ productClass }) => (productClass === 'ETF' ? 'etf' : 'derivative'));
      learn(call.customer, accountIn(call).relationship, kinds, sourceOfDerivative);
      return {};
    },
  },
  rules: {
    featureRules: { isOddLotValidationEnabled: true, isEBRKAOPRestrictTEnable: true },
    functionsEligible: { eBrokerageRule: { eBrkTransactionType: marketRules } },
    lumora: { functionsEligible: { eBrokerageLumoraRule: { seMarketMapping } } },
    texts: { stockservice: { TradeNow } },
  },
  markets: {
    HK: { featureRules: { isCoveredEmployeeSupported: true, isPreclearanceReminderSupported: true } },
  },
};
