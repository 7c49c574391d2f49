import Big from 'big.js';
import type { Answers, FormCall, FormStep } from '#stand-ins/bank/answer';
import { bidAndAsk, changeOf, marketsOf, type Stock, stocks } from '#stand-ins/bank/books/stocks';
import { Refusal } from '#stand-ins/bank/refusal';
import { stepsBy } from '#stand-ins/bank/steps';
import { addDays, today } from '#base/days';

/** What the account can trade in on this market. */
function tradedFor({ customer: { books }, fields }: FormCall): readonly Stock[] {
  const markets = marketsOf(books.account(fields['accountUuid']));
  return stocks.filter(({ market }) => market === fields['marketId'] && markets.includes(market));
}

const search: FormStep = (call) => {
  const text = (call.fields['stockName'] ?? '').trim().toLowerCase();
  return {
    transID: 'ebrkStockList',
    stockDetailsList: tradedFor(call)
      .filter(({ name, code }) => [name, code].some((one) => one.toLowerCase().includes(text)))
      .map(({ name, code, currency }) => ({ stockName: name, stockCode: code, stockCurrency: currency })),
  };
};

const value = (price: Big | string) => ({ value: new Big(price).toFixed() });

/** How many want to buy, and to sell, at which prices. */
function depthOf({ price, lot = 100 }: Stock, direction: 1 | -1) {
  const step = new Big(price).lt(1) ? '0.005' : '0.05';
  return [1, 2, 3].map((place) => ({
    price: new Big(price).plus(new Big(step).times(place * direction)).toFixed(),
    quantity: String(lot * (7 - place)),
  }));
}

const quote: FormStep = (call) => {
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
  const { bid, ask } = bidAndAsk(stock);
  const price = new Big(stock.price);
  const before = price.div(new Big(changeOf(stock)).div(100).plus(1));
  const places = stock.price.split('.')[1]?.length ?? 0;
  return {
    transID: 'ebrkQuote',
    stockName: stock.name,
    stockCode: stock.code,
    stockCurrency: stock.currency,
    lastValue: value(stock.price),
    change: changeOf(stock),
    bidValue: value(bid),
    askValue: value(ask),
    closeValue: value(before.round(places)),
    highValue: value(price.times('1.01').round(places, Big.roundUp)),
    lowValue: value(price.times('0.98').round(places, Big.roundDown)),
    lotSize: { value: stock.lot ? String(stock.lot) : '' },
    ...(stock.market === 'HK' && { bidTable: depthOf(stock, -1), askTable: depthOf(stock, 1) }),
  };
};

/** Days between two of the points of each chart. */
const periods = { '1W': 1, '1M': 4, '1Y': 52 } as const;

const chart: FormStep = ({ fields }) => {
  const stock = stocks.find(({ code }) => code === fields['stockCode']);
  const days = periods[fields['chartId'] as keyof typeof periods];
  if (!stock || !days) throw new Refusal('eBrk_Error', 'There is no such chart.');
  const steps = [-3, -3.5, -1, -2, 0.5, 1, -0.5, 0];
  const places = new Big(stock.price).lt(1) ? 3 : 2;
  return {
    transID: 'ebrkChart',
    chartPoints: steps.map((percent, place) => ({
      day: addDays(today(), -days * (steps.length - 1 - place)),
      price: new Big(stock.price)
        .times(new Big(percent).times(Math.sqrt(days)).div(100).plus(1))
        .round(places)
        .toFixed(),
    })),
  };
};

/** What shares cost. */
export const quotes: Answers = {
  ways: [
    { group: 'Wealth', label: 'Quick quote', key: 'EBRK_QuickQuote', isLegacy: true, shows: 'Quick quote' },
  ],
  pages: {
    ebrkstockList: { action: 'EBRK/stockList/flow.action', step: stepsBy({ getStockDetails: search }) },
    ebrkQuoteList: { action: 'EBRK/quote/flow.action', step: stepsBy({ getStockDetails: quote }) },
    ebrkQuoteListrefresh: {
      action: 'EBRK/quoteRefresh/flow.action',
      step: stepsBy({ getQuickQuoteDetails: quote }),
    },
    ebrkChartDetailsQuote: {
      action: 'EBRK/charts/flow.action',
      step: stepsBy({
        retrieveCharts: () => ({
          transID: 'ebrkCharts',
          chartList: [
            { chartId: '1W', chartName: '1 week' },
            { chartId: '1M', chartName: '1 month' },
            { chartId: '1Y', chartName: '1 year' },
          ],
        }),
      }),
    },
    ebrkretrivechart: { action: 'EBRK/chart/flow.action', step: stepsBy({ getQuoteChart: chart }) },
  },
};
