/*
 * Answers the calls about one share: chart prices, the opinion of analysts, and the token and
 * addresses for the data provider's pages. The chart and the consensus both begin in `shareIn`,
 * which checks the customer's agreement before it finds the share, and then turn figures from the
 * books into the text that replies carry. The table `charts` serves twice: it is sent out as a
 * rule, and it decides which requests for a chart are accepted.
 */
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { opinionOf } from '#stand-ins/bank/books/analysts';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import { chartOf } from '#stand-ins/bank/books/stock-quotes';
import { type Stock, stockOf } from '#stand-ins/bank/books/stocks';
import { partnerPage } from '#stand-ins/bank/partner-page';
import { Refusal } from '#stand-ins/bank/refusal';
import { priceText } from '#stand-ins/bank/stock-rows';

/** The intervals that go with each span, the usual one first. */
const charts = [
  { contentLable: 'ONE_DAY', durationApiValue: ['MINUTE_5', 'MINUTE_15'] },
  { contentLable: 'ONE_MONTH', durationApiValue: ['DAY_1', 'MINUTE_60'] },
  { contentLable: 'ONE_YEAR', durationApiValue: ['WEEK_1'] },
  { contentLable: 'FIVE_YEARS', durationApiValue: ['MONTH_1'] },
] as const;

/** Only for who knows where the market's data come from. */
function shareIn({ customer: { books }, uri: [code] }: ServiceCall): Stock {
  // The flag is the one that 'ebrokerage/updateCustomerAgreement' sets in the same books. The
  // check comes before the lookup, so without the agreement the customer gets this refusal
  // whatever code was sent.
  if (!agreementsOf(books).knowsSource)
    throw new Refusal('AGREEMENT_MISSING', 'Please agree to the terms of the data first.');
  return stockOf(code);
}

/**
 * Gives time and price for each point that `chartOf` returns, with prices written by `priceText`
 * for this share.
 */
function chart(call: ServiceCall): Answer<'ebrokerage/retrieveStockChart'> {
  const stock = shareIn(call);
  const { stockActivityDuration: span, stockActivityFrequency: interval } = call.body;
  const found = charts.find(({ contentLable }) => contentLable === span);
  // The interval must belong to the span that was found: ONE_MONTH with DAY_1 passes, ONE_YEAR
  // with DAY_1 does not. Taking the values from the table, and not from the request, also gives
  // `chartOf` the narrow literal types.
  const step = found?.durationApiValue.find((one) => one === interval);
  if (!found || !step) throw new Refusal('NO_SUCH_CHART', 'There is no such chart.');
  return {
    prices: chartOf(stock, found.contentLable, step).map(({ time, price }) => ({
      time,
      price: priceText(stock, price),
    })),
  };
}

/**
 * Averages are written with one decimal, so 4 becomes "4.0", while target prices go through
 * `priceText`. The closing price is the share's own `price`, passed on as it stands.
 */
function consensus(call: ServiceCall): Answer<'ebrokerage/retrieveAnalystConsensus'> {
  const stock = shareIn(call);
  const opinion = opinionOf(stock);
  // A share without an opinion is no error: the reply holds a count of zero and none of the other
  // fields, so whoever reads them must look at the count first.
  if (!opinion) return { noOfAnalysts: 0 };
  const { high, low, mean } = opinion.target;
  return {
    noOfAnalysts: opinion.analysts,
    average_rating_point: opinion.average.toFixed(1),
    ratings: opinion.ratings,
    target_price: { high: priceText(stock, high), low: priceText(stock, low), mean: priceText(stock, mean) },
    closing_price: stock.price,
    history: opinion.history.map(({ day: date, average }) => ({
      date,
      average_rating_point: average.toFixed(1),
    })),
    peers: opinion.peers.map(({ name, now, onew, onem, threem, sixm }) => ({
      peers: name,
      now: now.toFixed(1),
      onew: onew.toFixed(1),
      onem: onem.toFixed(1),
      threem: threem.toFixed(1),
      sixm: sixm.toFixed(1),
    })),
  };
}

/**
 * Binds the text now and builds the page only when the returned function is called.
 */
const atProvider = (text: string) => () => partnerPage('Tidewell Market Data', text);

/** What there is to know of one share. */
export const stockDetails: Answers = {
  rules: {
    lumora: {
      functionsEligible: {
        eBrokerageLumoraRule: {
          eBrkChartTimeIntervalSpan: charts,
          switch: { stockDetailSwitchToRealAccordianQuote: true },
        },
      },
    },
  },
  markets: {
    TW: {
      featureRules: { isStockServicesNewPosFieldsSupported: true },
      lumora: {
        functionsEligible: {
          eBrokerageLumoraRule: {
            switch: { stockDetailSwitchToRealAccordianQuote: false },
            importantNoticeShowAsLinkFlag: true,
          },
        },
      },
    },
    SG: {
      lumora: {
        functionsEligible: { eBrokerageLumoraRule: { switch: { stockDetailSwitchToDelayQuote: true } } },
      },
    },
  },
  ways: [
    {
      group: 'Wealth',
      label: 'Look at a share',
      key: 'LVQ_STOCKSERVICES_STOCKDETAIL',
      params: { stockCode: '00721' },
      shows: 'Harbour Ferries',
    },
  ],
  documents: {
    '/market-data/charts': atProvider('Here you can compare shares, and draw lines on their charts.'),
    '/market-data/commentary': atProvider('Few shares were traded this morning. Most prices have held.'),
    '/market-data/cbbcs': atProvider('Here you can look for bull and bear contracts on any share.'),
    '/market-data/warrants': atProvider('Here you can look for warrants on any share.'),
  },
  services: {
    'ebrokerage/getTrToken': ({ uri: [code] }) =>
      Response.json({
        trToken: `${Buffer.from(stockOf(code).name).toString('base64')}\n`,
        trHostURL: '/market-data/charts',
        trChannelId: 'QUENLO',
        trId: stockOf(code).code,
        trRegion: stockOf(code).market,
      }),
    'ebrokerage/retrieveStockChart': chart,
    'ebrokerage/retrieveAnalystConsensus': consensus,
  },
};
