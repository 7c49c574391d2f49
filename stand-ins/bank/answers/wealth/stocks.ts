import { randomUUID } from 'node:crypto';
import Big from 'big.js';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import { exchange } from '#stand-ins/bank/books/prices';
import { notYours } from '#stand-ins/bank/books/books';
import type { Account } from '#stand-ins/bank/books/records';
import {
  openOrder,
  type OrderStatus,
  ordersIn,
  sellableIn,
  type Stock,
  type StockOrder,
  stockOf,
  stocks,
  stocksIn,
} from '#stand-ins/bank/books/stocks';
import { paged } from '#stand-ins/bank/paged';
import { Refusal } from '#stand-ins/bank/refusal';

type Row = Readonly<Record<string, string>>;

function accountIn({ customer: { books }, uri: [id] }: ServiceCall): Account {
  const account = books.account(id);
  if (account.kind !== 'investment') throw notYours();
  return account;
}

/** Whatever the request leaves open fits. */
const isWanted = (asked: string | null, has: string) => !asked || asked === has;

const holdingsOf = ({ customer: { books } }: ServiceCall, account: Account, market: string | null) =>
  stocksIn(books, account)
    .filter((stock) => isWanted(market, stock.market))
    .map((stock) => ({
      stockCode: stock.code,
      stockName: stock.name,
      stockNameInEnglish: stock.name,
      stockMarket: stock.market,
      stockExchange: stock.market,
      securityCurrencyCode: stock.currency,
      sellableQuantity: sellableIn(books, account, stock).toFixed(),
    }));

function holdings(call: ServiceCall): object {
  const all = holdingsOf(call, accountIn(call), call.query.get('stockMarket'));
  return paged('brokerageHoldings', all, call.query);
}

const describe = ({ reference, stock, side, date, price, status }: StockOrder) => ({
  orderReferenceNumber: reference,
  stockCode: stock.code,
  stockName: stock.name,
  originMarket: stock.market,
  stockCurrencyCode: stock.currency,
  price: price.toFixed(),
  securityBrokerageTradeType: side,
  securitiesBrokerageOrderStatus: status,
  orderDate: date,
});

const withStatus = ({ customer: { books } }: ServiceCall, account: Account, status: OrderStatus) =>
  ordersIn(books, account).filter((order) => order.status === status);

const openOrders = (call: ServiceCall): object =>
  paged('orderDetails', withStatus(call, accountIn(call), 'PENDING').map(describe), call.query);

const historyOf = (call: ServiceCall, account: Account, query: URLSearchParams) =>
  withStatus(call, account, 'EXECUTED')
    .filter(
      ({ stock, side, date }) =>
        isWanted(query.get('stockMarket'), stock.market) &&
        isWanted(query.get('stockCode'), stock.code) &&
        isWanted(query.get('securityBrokerageTradeType'), side) &&
        date >= (query.get('orderFromDate') ?? '') &&
        date <= (query.get('orderToDate') || '9999'),
    )
    .map(describe)
    .filter((order) =>
      isWanted(query.get('securitiesBrokerageOrderStatus'), order.securitiesBrokerageOrderStatus),
    );

const history = (call: ServiceCall): object =>
  paged('orderDetails', historyOf(call, accountIn(call), call.query), call.query);

/** Spreadsheets name accounts and markets by their places in the customer's lists. */
function placed({ customer: { books }, query }: ServiceCall) {
  const account = books.accounts('investment')[Number(query.get('selectedAccountIndex'))];
  if (!account) throw notYours();
  const markets = [...new Set(stocks.map(({ market }) => market))];
  return { account, market: markets[Number(query.get('selectedMarketIndex'))] ?? null };
}

function sheet(rows: readonly Row[]): Response {
  const lines = [Object.keys(rows[0] ?? {}), ...rows.map((row) => Object.values(row))];
  return new Response(lines.map((line) => line.join('\t')).join('\n'), {
    headers: { 'content-type': 'application/vnd.ms-excel' },
  });
}

/** What an order would come to, and whether the account could pay it. */
function preview(call: ServiceCall, stock: Stock, account: Account, before?: StockOrder): object {
  const quantity = plainDecimal(call.body['unitCount'], 0);
  const amount = new Big(stock.price).times(quantity);
  if (call.body['securityBrokerageTradeType'] === 'SELL') {
    if (quantity.gt(sellableIn(call.customer.books, account, stock, before)))
      throw new Refusal('NOT_HELD', 'You hold less than you want to sell.');
  } else {
    const [payer] = call.customer.books.accounts('current');
    if (!payer) throw new Refusal('NO_ACCOUNT', 'You have no account to pay from.');
    call.customer.books.checkFunds(payer, exchange(amount, stock.currency, payer.currency));
  }
  return {
    controlFlowId: randomUUID(),
    stockCode: stock.code,
    unitCount: quantity.toFixed(),
    totalAmount: decimalText(amount, stock.currency),
    currencyCode: stock.currency,
  };
}

function previewOfChange(call: ServiceCall): object {
  const account = accountIn(call);
  const { orderReferenceNumber } = call.body;
  const order = openOrder(call.customer.books, account, orderReferenceNumber);
  return { ...preview(call, order.stock, account, order), orderReferenceNumber };
}

/** The prices of a day, as a picture of the size that the page has for it. */
function chart({ uri: [code], body }: ServiceCall): object {
  const { price } = stockOf(code);
  const [width, height] = [Number(body['chartWidth']), Number(body['chartHeight'])];
  const points = [0.4, 0.5, 0.45, 0.6, 0.55, 0.7].map(
    (share, place) => `${(width * place) / 5},${height * (1 - share)}`,
  );
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><polyline fill="none" stroke="#056dae" points="${points.join(' ')}"/></svg>`;
  return { stockCode: code, lastPrice: price, chartImage: Buffer.from(picture).toString('base64') };
}

/** Shares: what the customer holds, has ordered and could order. The phone's screens have names of their own. */
export const stockTrading: Answers = {
  services: {
    'ebrokerage/getStockHoldings': holdings,
    'ebrokerage/brokerageRetrieveCustomerStockHoldings': holdings,
    'ebrokerage/getTradeStatusList': openOrders,
    'ebrokerage/brokerageTradeStatus': openOrders,
    'ebrokerage/getTransactionHistory': history,
    'ebrokerage/brokerageStockTransactionHistory': history,
    'ebrokerage/postOrderPreprocess': (call) =>
      preview(call, stockOf(call.body['stockCode']), accountIn(call)),
    'ebrokerage/brokerageEquityOrderPreprocess': previewOfChange,
    'ebrokerage/retrieveStockChart': chart,
  },
  downloads: {
    'ebrokerage/getStockHoldingsExcel': (call) => {
      const { account, market } = placed(call);
      return sheet(holdingsOf(call, account, market));
    },
    'ebrokerage/getStockHistroyExcel': (call) => {
      const { account, market } = placed(call);
      const { query } = call;
      const wanted = new URLSearchParams({
        stockMarket: market ?? '',
        stockCode: query.get('txtSymbol') ?? '',
        orderFromDate: query.get('startDate') ?? '',
        orderToDate: query.get('endDate') ?? '',
      });
      return sheet(historyOf(call, account, wanted));
    },
  },
};
