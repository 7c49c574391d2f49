import type { Decimal } from '#base/money';
import type { AnalystConsensus, StockChart } from '#domains/wealth/shared/stock-records';
import type { ChartRule } from '#domains/wealth/shared/stock-rules';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { opinionOf } from '#stand-ins/bank/books/analysts';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import { chartOf } from '#stand-ins/bank/books/stock-quotes';
import { type Stock, stockOf } from '#stand-ins/bank/books/stocks';
import { partnerPage } from '#stand-ins/bank/partner-page';
import { Refusal } from '#stand-ins/bank/refusal';
import { priceText } from '#stand-ins/bank/stock-rows';

/** The intervals that go with each span, the usual one first. */
const charts: readonly ChartRule[] = [
  { contentLable: 'ONE_DAY', durationApiValue: ['MINUTE_5', 'MINUTE_15'] },
  { contentLable: 'ONE_MONTH', durationApiValue: ['DAY_1', 'MINUTE_60'] },
  { contentLable: 'ONE_YEAR', durationApiValue: ['WEEK_1'] },
  { contentLable: 'FIVE_YEARS', durationApiValue: ['MONTH_1'] },
];

/** Only for who knows where the market's data come from. */
function shareIn({ customer: { books }, uri: [code] }: ServiceCall): Stock {
  if (!agreementsOf(books).knowsSource)
    throw new Refusal('AGREEMENT_MISSING', 'Please agree to the terms of the data first.');
  return stockOf(code);
}

function chart(call: ServiceCall): StockChart {
  const stock = shareIn(call);
  const { stockActivityDuration: span, stockActivityFrequency: interval } = call.body;
  const found = charts.find(({ contentLable }) => contentLable === span);
  const step = found?.durationApiValue.find((one) => one === interval);
  if (!found || !step) throw new Refusal('NO_SUCH_CHART', 'There is no such chart.');
  return {
    prices: chartOf(stock, found.contentLable, step).map(({ time, price }) => ({
      time,
      price: priceText(stock, price),
    })),
  };
}

function consensus(call: ServiceCall): AnalystConsensus {
  const stock = shareIn(call);
  const opinion = opinionOf(stock);
  if (!opinion) return { noOfAnalysts: 0, ratings: [], history: [], peers: [] };
  const { high, low, mean } = opinion.target;
  return {
    noOfAnalysts: opinion.analysts,
    averageRating: opinion.average.toFixed(1) as Decimal,
    ratings: opinion.ratings,
    targetPrice: { high: priceText(stock, high), low: priceText(stock, low), mean: priceText(stock, mean) },
    closingPrice: stock.price as Decimal,
    history: opinion.history.map(({ day, average }) => ({
      day,
      averageRating: average.toFixed(1) as Decimal,
    })),
    peers: opinion.peers.map(({ name, now, onew, onem, threem, sixm }) => ({
      peers: name,
      now: now.toFixed(1) as Decimal,
      onew: onew.toFixed(1) as Decimal,
      onem: onem.toFixed(1) as Decimal,
      threem: threem.toFixed(1) as Decimal,
      sixm: sixm.toFixed(1) as Decimal,
    })),
  };
}

const atProvider = (text: string) => () => partnerPage('Tidewell Market Data', text);

/** What there is to know of one share. */
export const stockDetails: Answers = {
  rules: {
    lumora: { functionsEligible: { eBrokerageLumoraRule: { eBrkChartTimeIntervalSpan: charts } } },
  },
  markets: {
    SG: {
      lumora: {
        functionsEligible: { eBrokerageLumoraRule: { switch: { stockDetailSwitchToDelayQuote: true } } },
      },
    },
  },
  ways: [
    {
      ...{ group: 'Wealth', label: 'Look at a share', key: 'LVQ_STOCKSERVICES_STOCKDETAIL' },
      ...{ params: { stockCode: '00721' }, shows: 'Harbour Ferries' },
    },
  ],
  documents: {
    '/market-data/charts': atProvider('Here you can compare shares, and draw lines on their charts.'),
    '/market-data/commentary': atProvider('Few shares were traded this morning. Most prices have held.'),
    '/market-data/cbbcs': atProvider('Here you can look for bull and bear contracts on any share.'),
    '/market-data/warrants': atProvider('Here you can look for warrants on any share.'),
  },
  services: {
    'ebrokerage/retrieveStockChart': chart,
    'ebrokerage/retrieveAnalystConsensus': consensus,
  },
};
