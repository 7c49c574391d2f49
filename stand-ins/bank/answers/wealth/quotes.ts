/*
 * Serves the share search, quick quotes and price charts of the legacy trading pages. Search and
 * quote both start from the stocks that tradedFor allows, so the account and market in the form
 * bound what can be found. Charts take two calls: the first remembers the stock code for the flow,
 * and the second reads it back and needs only a chart id. Prices leave as plain decimal text.
 */
import Big from 'big.js';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { depthOf, pastPrices, quoteOf } from '#stand-ins/bank/books/stock-quotes';
import { changeOf, marketsOf, type Stock, stocks } from '#stand-ins/bank/books/stocks';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** What the account can trade in on this market. */
function tradedFor({ customer: { books }, fields }: FormCall): readonly Stock[] {
  // The account must be able to trade on the market, and the stock must be listed there; a market
  // outside the account's own gives an empty list.
  const markets = marketsOf(books.account(fields['accountUuid']));
  return stocks.filter(({ market }) => market === fields['marketId'] && markets.includes(market));
}

function search(call: FormCall) {
  // Without a name all stocks of the market are listed, since the search text is then empty and
  // every string includes it.
  const text = (call.fields['stockName'] ?? '').trim().toLowerCase();
  return {
    stockDetailsList: tradedFor(call)
      .filter(({ name, code }) => [name, code].some((one) => one.toLowerCase().includes(text)))
      .map(({ name, code, currency }) => ({ stockName: name, stockCode: code, stockCurrency: currency })),
  };
}

/**
 * Without a number of places, toFixed keeps all digits and avoids exponents: 0.0000001 becomes
 * '0.0000001' and not '1e-7'.
 */
const value = (price: Big | string) => ({ value: new Big(price).toFixed() });

/**
 * The direction picks the side: quote passes -1 for the bids and 1 for the asks.
 */
const depth = (stock: Stock, direction: 1 | -1) =>
  depthOf(stock, direction).map(({ price, quantity }) => ({
    price: price.toFixed(),
    quantity: String(quantity),
  }));

function quote(call: FormCall) {
  // The code is trimmed and put in upper case before it is compared, so ' abc ' finds ABC.
  const wanted = call.fields['stockCode']?.trim().toUpperCase();
  const stock = tradedFor(call).find(({ code }) => code === wanted);
  if (!stock)
    throw new Refusal(
      'invalidStock',
      'No share on this market has this code. You can look for it by its name.',
      {
        details: { transID: 'invalidStock' },
      },
    );
  const { bid, ask, before, high, low } = quoteOf(stock);
  return {
    stockName: stock.name,
    stockCode: stock.code,
    stockCurrency: stock.currency,
    lastValue: value(stock.price),
    change: changeOf(stock),
    bidValue: value(bid),
    askValue: value(ask),
    closeValue: value(before),
    highValue: value(high),
    lowValue: value(low),
    lotSize: { value: stock.lot ? String(stock.lot) : '' },
    ...(stock.market === 'HK' && { bidTable: depth(stock, -1), askTable: depth(stock, 1) }),
  };
}

/** Days between two of the points of each chart. */
const periods = { '1W': 1, '1M': 4, '1Y': 52 } as const;

/** Whose charts the customer looks at. */
const charted = remember((_flow: object): { code?: string } => ({}));

function charts({ flow, fields }: FormCall) {
  // chart depends on this line: unless charts has run in the same flow, it finds no code and
  // refuses.
  charted(flow).code = fields['stockCode'];
  return {
    chartList: [
      { chartId: '1W', chartName: '1 week' },
      { chartId: '1M', chartName: '1 month' },
      { chartId: '1Y', chartName: '1 year' },
    ],
  };
}

function chart({ flow, fields }: FormCall) {
  const stock = stocks.find(({ code }) => code === charted(flow).code);
  // A chart id that periods doesn't list gives undefined, which is refused below; '1M' gives
  // points 4 days apart.
  const days = periods[fields['chartId'] as keyof typeof periods];
  if (!stock || !days) throw new Refusal('eBrk_Error', 'There is no such chart.');
  return {
    chartPoints: pastPrices(stock, days).map(({ day, price }) => ({ day, price: price.toFixed() })),
  };
}

/** What shares cost. */
export const quotes: Answers = {
  ways: [
    { group: 'Wealth', label: 'Quick quote', key: 'EBRK_QuickQuote', isLegacy: true, shows: 'Quick Quote' },
  ],
  forms: {
    'ebrkstockList/ktro_ebrk_tradesetupstocklist': { getStockDetails: search },
    'ebrkQuoteList/ktro_ebrk_quickquoteresult': { getStockDetails: quote },
    'ebrkQuoteListrefresh/ktro_ebrk_quickquoterefresh': { getQuickQuoteDetails: quote },
    'ebrkChartDetailsQuote/ktro_ebrk_marketnewsresult': { retrieveCharts: charts },
    'ebrkretrivechart/ktro_ebrk_quickquoteresult': { getQuoteChart: chart },
  },
  pages: {
    ebrkstockList: { action: 'EBRK/stockList/flow.action' },
    ebrkQuoteList: { action: 'EBRK/quote/flow.action' },
    ebrkQuoteListrefresh: { action: 'EBRK/quoteRefresh/flow.action' },
    ebrkChartDetailsQuote: { action: 'EBRK/charts/flow.action' },
    ebrkretrivechart: { action: 'EBRK/chart/flow.action' },
  },
};
