import Big from 'big.js';
import * as v from 'valibot';
import { today } from '#base/days';
import type { Decimal } from '#base/money';
import { holdsWords } from '#base/text';
import type {
  BrokerageAccount,
  BrokerageSettlementAccount,
  PlacedStockOrder,
  ReviewedStockOrder,
  StockFee,
  StockHolding,
  StockHoldings,
  StockOrderChannel,
  StockOrderCosts,
  StockOrderList,
  StockOrderRecord,
  StockOrderType,
  StockTradeAdvice,
} from '#domains/wealth/shared/stock-records';
import type { MarketRule } from '#domains/wealth/shared/stock-rules';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, plainDecimal, sum } from '#stand-ins/bank/books/amounts';
import type { Books } from '#stand-ins/bank/books/books';
import { oneOf, settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import { erodesMargin } from '#stand-ins/bank/books/fund-orders';
import { vcStatusOf } from '#stand-ins/bank/books/investor-status';
import { learn } from '#stand-ins/bank/books/knowledge';
import { marketDataUsageOf } from '#stand-ins/bank/books/market-data-usage';
import { rateBetween } from '#stand-ins/bank/books/prices';
import type { Account } from '#stand-ins/bank/books/records';
import { checkAgreements } from '#stand-ins/bank/books/stock-agreements';
import { decimalsOf } from '#stand-ins/bank/books/stock-quotes';
import {
  cancelOrder,
  changeOrder,
  checkOrder,
  type Draft,
  feesOf,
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
import { Refusal } from '#stand-ins/bank/refusal';
import { named, priced, priceText } from '#stand-ins/bank/stock-rows';

const accountIn = ({ customer: { books }, uri: [id] }: ServiceCall): Account =>
  oneOf(books.accounts('investment'), id);

/** Whatever the request leaves open fits. */
const isWanted = (asked: string | null, has: string) => !asked || asked === has;

/** What is on its way into it. */
const receivableIn = (books: Books, account: Account) =>
  sum(
    books
      .postings(account)
      .filter(({ amount, isPending }) => isPending && amount.gt(0))
      .map(({ amount }) => amount),
  );

function settlementView({ customer: { books } }: Call, account: Account): BrokerageSettlementAccount {
  const { name: accountName, currency: currencyCode } = account;
  const text = (amount: Big) => decimalText(amount, currencyCode) as Decimal;
  const receivable = receivableIn(books, account);
  return {
    settlementAccountId: account.id,
    accountName,
    displayAccountNumber: masked(account),
    currencyCode,
    totalBuyingPower: text(books.available(account)),
    ...(receivable.gt(0) && { receivableFunds: text(receivable) }),
  };
}

/** On one market, or on all. */
function accounts(call: ServiceCall): { readonly brokerageAccounts: readonly BrokerageAccount[] } {
  const { query, customer } = call;
  const sent = query.get('stockMarket');
  const wanted = sent ? marketIn(sent) : undefined;
  return {
    brokerageAccounts: customer.books
      .accounts('investment')
      .filter((account) => marketsOf(account).some((market) => !wanted || market === wanted))
      .map((account) => {
        const usual = wanted && account.settlement?.[wanted];
        return {
          accountId: account.id,
          accountName: account.name,
          displayAccountId: masked(account),
          relationshipId: account.relationship.id,
          stockDetails: marketsOf(account).map((market) => ({ stockMarket: placeOf(market).code })),
          settlementAccounts: settlementAccounts(call)
            .toSorted((one, other) => Number(other === usual) - Number(one === usual))
            .map((one) => settlementView(call, one)),
          ...(wanted === 'HK' && { marketDataUsage: marketDataUsageOf(customer.books) }),
        };
      }),
  };
}

function holdingsOf({ customer: { books } }: ServiceCall, account: Account, market: string | null) {
  return stocksIn(books, account)
    .filter((stock) => isWanted(market, placeOf(stock.market).code))
    .map((stock) => {
      const row = priced(books, stock);
      return {
        ...row,
        accountId: account.id,
        quantity: stock.quantity.toFixed(),
        sellableQuantity: sellableIn(books, account, stock).toFixed(),
        ...(row.thirdPartyDataFlag && {
          marketValue: decimalText(stock.quantity.times(stock.price), stock.currency) as Decimal,
        }),
      } satisfies StockHolding;
    });
}

const holdings = (call: ServiceCall): StockHoldings =>
  paged(
    'brokerageHoldings',
    holdingsOf(call, accountIn(call), call.query.get('stockMarket')).filter(({ stockCode }) =>
      isWanted(call.query.get('stockCode'), stockCode),
    ),
    call.query,
  );

const channelOf = ({ channel = 'ONLINE' }: StockOrder): StockOrderChannel => channel;

function orderView(call: ServiceCall, order: StockOrder): StockOrderRecord {
  const { stock, quantity, price, trigger, status, type, code } = order;
  const isDone = status === 'EXECUTED';
  const isPriced = type !== 'M' && !code?.endsWith('_MARKET_ORDER');
  return {
    ...named(stock),
    orderReferenceNumber: order.reference,
    accountId: order.account.id,
    securityBrokerageOrderType: typeCodeOf(order),
    securityBrokerageTradeType: order.side,
    securitiesBrokerageOrderStatus: statusCodeOf(order),
    orderChannel: channelOf(order),
    orderDate: order.date,
    orderValidityDate: order.goodTill,
    unitCount: quantity.toFixed(),
    tradeQuantity: isDone ? quantity.toFixed() : '0',
    balanceQuantity: isDone ? '0' : quantity.toFixed(),
    price: isPriced ? priceText(stock, price) : undefined,
    stopLossPrice: trigger && priceText(stock, trigger),
    averageExecutedPrice: isDone ? priceText(stock, tradedAt(order)) : undefined,
    settlementAccount: settlementView(call, order.cash),
    lotSize: order.isOdd ? 1 : (stock.lot ?? 1),
    priceDecimals: decimalsOf(stock),
  };
}

/** Those that still wait, or those that don't. */
const ordersBy = (call: ServiceCall, account: Account, waits: boolean, query = call.query) =>
  ordersIn(call.customer.books, account)
    .filter(
      (order) =>
        (order.status === 'PENDING') === waits &&
        isWanted(query.get('stockMarket'), placeOf(order.stock.market).code) &&
        isWanted(query.get('stockCode'), order.stock.code) &&
        isWanted(query.get('securityBrokerageTradeType'), order.side) &&
        isWanted(query.get('securitiesBrokerageOrderStatus'), statusCodeOf(order)) &&
        isWanted(query.get('securityBrokerageOrderType'), typeCodeOf(order)) &&
        isWanted(query.get('orderChannel'), channelOf(order)) &&
        isWanted(query.get('orderDuration'), order.goodTill > order.date ? 'GOOD_TILL_DATE' : 'DAY') &&
        order.date >= (query.get('orderFromDate') ?? '') &&
        order.date <= (query.get('orderToDate') || '9999'),
    )
    .map((order) => orderView(call, order));

const openOrders = (call: ServiceCall): StockOrderList =>
  paged('orderDetails', ordersBy(call, accountIn(call), true), call.query);

const history = (call: ServiceCall): StockOrderList =>
  paged('orderDetails', ordersBy(call, accountIn(call), false), call.query);

function advice(call: ServiceCall): { readonly tradeAdvices: readonly StockTradeAdvice[] } {
  const reference = call.query.get('orderReferenceNumber');
  const order = ordersIn(call.customer.books, accountIn(call)).find((one) => one.reference === reference);
  if (!order) throw new Refusal('NO_SUCH_ORDER', 'You have no such order.');
  const { stock, side, cash, date, tradedOn: tradeDate = date } = order;
  const price = tradedAt(order);
  return {
    tradeAdvices: tradesOf(order).map(({ reference: tradeReferenceNumber, quantity, fees }) => {
      const all = sum(fees.map(({ amount }) => amount));
      const worth = worthOf({ stock, quantity, price, cash });
      return {
        tradeReferenceNumber,
        tradeDate,
        tradeQuantity: quantity.toFixed(),
        tradePrice: priceText(stock, price),
        securityCurrencyTransactionAmount: decimalText(price.times(quantity), stock.currency) as Decimal,
        fees: feeRows(fees, cash),
        totalTransactionAmount: decimalText(
          side === 'BUY' ? worth.plus(all) : worth.minus(all),
          cash.currency,
        ) as Decimal,
      };
    }),
  };
}

function sheet(rows: readonly Readonly<Record<string, string>>[]): Response {
  const lines = [Object.keys(rows[0] ?? {}), ...rows.map((row) => Object.values(row))];
  return new Response(lines.map((line) => line.join('\t')).join('\n'), {
    headers: { 'content-type': 'application/vnd.ms-excel' },
  });
}

const terms = {
  unitCount: v.string(),
  price: v.optional(v.string()),
  stopLossPrice: v.optional(v.string()),
};

const sent = v.object({
  ...terms,
  stockCode: v.string(),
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

/** Where the market sets the price, the last one serves to tell what it will come to. */
function pricesIn(
  {
    price,
    stopLossPrice,
  }: { readonly price?: string | undefined; readonly stopLossPrice?: string | undefined },
  last: Big,
) {
  const trigger = stopLossPrice === undefined ? undefined : plainDecimal(stopLossPrice, 3);
  return { price: price === undefined ? (trigger ?? last) : plainDecimal(price, 3), trigger };
}

function draftOf(call: ServiceCall): Draft {
  const wanted = v.parse(sent, call.body);
  const stock = stockOf(wanted.stockCode);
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
    ...(trigger && { trigger }),
    goodTill: wanted.orderValidityDate,
    cash: oneOf(settlementAccounts(call), wanted.settlementAccountId),
    isOdd: wanted.oddLotFlag,
  };
}

const feeRows = (fees: ReturnType<typeof feesOf>, { currency }: Account): readonly StockFee[] =>
  fees.map(({ code, amount }) => ({
    securityBrokerageFeeType: code,
    feeAmount: decimalText(amount, currency) as Decimal,
    feeCurrencyCode: currency,
  }));

/** What the order comes to at this price. Its fees are the same at any. */
function costsOf(draft: Draft, price = draft.price): StockOrderCosts {
  const { stock, quantity, cash, side } = draft;
  const text = (amount: Big, currency = cash.currency) => decimalText(amount, currency) as Decimal;
  const worth = worthOf({ stock, quantity, price, cash });
  const fees = feesOf(draft);
  const all = sum(fees.map(({ amount }) => amount));
  return {
    tradeOrder: {
      securityCurrencyCode: stock.currency,
      securityCurrencyTransactionAmount: text(price.times(quantity), stock.currency),
      localCurrencyCode: cash.currency,
      localCurrencyTransactionAmount: text(worth),
      fxRate: rateBetween(cash.currency, stock.currency).round(6).toFixed() as Decimal,
    },
    fees: feeRows(fees, cash),
    totalTransactionAmount: text(side === 'BUY' ? worth.plus(all) : worth.minus(all)),
  };
}

function reviewOf({ customer }: ServiceCall, draft: Draft): Omit<ReviewedStockOrder, 'controlFlowId'> {
  const { stock, quantity, side, account } = draft;
  return {
    ...costsOf(draft),
    insufficientCollateralFlag:
      side === 'SELL' && erodesMargin(customer.books, { account, fund: stock, units: quantity }),
    vcStatus: vcStatusOf(customer),
  };
}

/** A new order, or one as it is to be changed. */
const reviewed = orders<{ readonly draft: Draft; readonly before?: StockOrder }>();

function preprocess(call: ServiceCall): ReviewedStockOrder {
  const draft = draftOf(call);
  checkAgreements(call.customer, draft);
  checkOrder(call.customer.books, draft);
  return { ...reviewOf(call, draft), controlFlowId: reviewed.review(call, { draft }) };
}

function preprocessChange(call: ServiceCall): ReviewedStockOrder {
  const { books } = call.customer;
  const wanted = v.parse(v.object({ ...terms, orderReferenceNumber: v.string() }), call.body);
  const before = openOrder(books, accountIn(call), wanted.orderReferenceNumber);
  const { price, trigger = before.trigger } = pricesIn(wanted, before.price);
  const draft: Draft = {
    ...before,
    quantity: plainDecimal(wanted.unitCount, 0),
    price,
    ...(trigger && { trigger }),
  };
  checkOrder(books, draft, before);
  return { ...reviewOf(call, draft), controlFlowId: reviewed.review(call, { draft, before }) };
}

const confirm = (call: ServiceCall): PlacedStockOrder =>
  reviewed.confirm(call, ({ draft, before }) => {
    const { books } = call.customer;
    if (before) changeOrder(books, before, draft);
    const order = before ?? placeOrder(books, draft);
    return {
      orderReferenceNumber: order.reference,
      securitiesBrokerageOrderStatus: statusCodeOf(order),
      ...(order.status === 'EXECUTED' && costsOf(order, new Big(order.stock.price))),
    };
  });

const derivatives = v.object({
  sourceOfDerivative: v.picklist(['TRAINING', 'WORK', 'TRADING']),
  products: v.pipe(v.array(v.picklist(['ETF', 'STRUCTURE'])), v.nonEmpty()),
});

/** In the order in which customers choose among them. */
const sides = ['BUY', 'SELL'];
const channels = ['ONLINE', 'PHONE', 'BRANCH'];
const pastStatuses = ['FILLED', 'CANCELLED', 'UNSUCCESSFUL'];

/** Spreadsheets name the account and the market by their places in the customer's lists. */
function placed({ customer: { books }, query }: ServiceCall) {
  const account = books.accounts('investment')[Number(query.get('selectedAccountIndex'))];
  if (!account) throw new Refusal('NO_SUCH_ACCOUNT', 'You have no such account.');
  const market = marketsOf(account)[Number(query.get('selectedMarketIndex'))];
  return { account, market: market ? placeOf(market).code : null };
}

/** A rule for each way of ordering: it can wait for so many days. */
const waiting = (goodTilDays: number, ...types: readonly StockOrderType[]) =>
  types.map((orderType) => ({ orderType, goodTilDays }));

const marketRules: readonly MarketRule[] = [
  {
    market: 'HK',
    isKRQSupported: true,
    isNonKRQSupported: true,
    supportedOrderTypes: [
      ...waiting(30, 'ENHANCED_LIMIT_ORDER', 'STOP_LOSS_ORDER'),
      ...waiting(0, 'AT_AUCTION_LIMIT_ORDER', 'AT_AUCTION_MARKET_ORDER'),
    ],
  },
  {
    market: 'US',
    isKRQSupported: true,
    isNonKRQSupported: true,
    supportedOrderTypes: [
      ...waiting(30, 'NORMAL_LIMIT_ORDER', 'STOP_LOSS_ORDER', 'STOP_LOSS_MARKET_ORDER'),
      ...waiting(0, 'MARKET_ORDER'),
    ],
  },
  {
    market: 'SG',
    isKRQSupported: false,
    isNonKRQSupported: true,
    supportedOrderTypes: waiting(30, 'NORMAL_LIMIT_ORDER'),
  },
  ...(['SH', 'SZ'] as const).map((market) => ({
    market,
    isKRQSupported: false,
    isNonKRQSupported: true,
    supportedOrderTypes: waiting(0, 'NORMAL_LIMIT_ORDER'),
  })),
];

/** Shares: what customers hold, order and have ordered. */
export const stockTrading: Answers = {
  ways: [{ group: 'Wealth', label: 'Buy and sell shares', key: 'TRADENOW', shows: 'Buy and sell shares' }],
  services: {
    'ebrokerage/getBrokerageEquitySettlementAccounts': accounts,
    'ebrokerage/getStockHoldings': holdings,
    'ebrokerage/getTradeStatusList': openOrders,
    'ebrokerage/getTransactionHistory': history,
    'ebrokerage/getTransactionAdvice': advice,
    'ebrokerage/postOrderPreprocess': preprocess,
    'ebrokerage/brokerageEquityOrderPreprocess': preprocessChange,
    'ebrokerage/brokerageEquityOrderConfirmation': protect('authentication/tradeNow', confirm),
    'ebrokerage/brokerageStockDelete': (call) => {
      cancelOrder(openOrder(call.customer.books, accountIn(call), call.body['orderReferenceNumber']));
      return {};
    },
    'ebrokerage/updateKnowledgeAndExperience': (call) => {
      const { sourceOfDerivative, products } = v.parse(derivatives, call.body);
      const kinds = products.map((product) => (product === 'ETF' ? 'etf' : 'derivative'));
      learn(call.customer, accountIn(call).relationship, kinds, sourceOfDerivative);
      return {};
    },
  },
  rules: { functionsEligible: { eBrokerageRule: { eBrkTransactionType: marketRules } } },
  markets: {
    HK: { featureRules: { isCoveredEmployeeSupported: true, isPreclearanceReminderSupported: true } },
  },
  downloads: {
    'ebrokerage/getStockHoldingsExcel': (call) => {
      const { account, market } = placed(call);
      return sheet(
        holdingsOf(call, account, market).map(({ stockCode, stockName, currencyCode, quantity }) => ({
          stockCode,
          stockName,
          currencyCode,
          quantity,
        })),
      );
    },
    'ebrokerage/getStockHistroyExcel': (call) => {
      const { account, market } = placed(call);
      const { query } = call;
      const wanted = new URLSearchParams({
        stockMarket: market ?? '',
        securityBrokerageTradeType: sides[Number(query.get('selectedTradeActionIndex'))] ?? '',
        securitiesBrokerageOrderStatus: pastStatuses[Number(query.get('selectedFilterIndex'))] ?? '',
        securityBrokerageOrderType: query.get('securityBrokerageOrderType') ?? '',
        orderDuration: query.get('orderDuration') ?? '',
        orderChannel: channels[Number(query.get('selectedChannelIndex'))] ?? '',
        orderFromDate: query.get('startDate') ?? '',
        orderToDate: query.get('endDate') ?? '',
      });
      const isMeant = ({ stockName, stockCode, orderReferenceNumber }: StockOrderRecord) =>
        holdsWords(`${stockName} ${stockCode} ${orderReferenceNumber}`, query.get('txtSymbol') ?? '');
      const found = ordersBy(call, account, false, wanted).filter(isMeant);
      return sheet(
        found.map((order) => ({
          orderReferenceNumber: order.orderReferenceNumber,
          orderDate: order.orderDate,
          stockCode: order.stockCode,
          side: order.securityBrokerageTradeType,
          unitCount: order.unitCount,
          channel: order.orderChannel,
          status: order.securitiesBrokerageOrderStatus,
        })),
      );
    },
  },
};
