import Big from 'big.js';
import * as v from 'valibot';
import type {
  CustomerAgreement,
  NewsHeadline,
  NewsStory,
  RankingCriterion,
} from '#domains/wealth/shared/stock-records';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { rateBetween } from '#stand-ins/bank/books/prices';
import { countLivePrice } from '#stand-ins/bank/books/market-data-usage';
import { stories, type Story } from '#stand-ins/bank/books/market-news';
import { agreementsOf, coverageOf } from '#stand-ins/bank/books/stock-agreements';
import { quoteOf, volumeOf } from '#stand-ins/bank/books/stock-quotes';
import {
  createWatchlist,
  changeWatchlist,
  deleteWatchlist,
  most,
  renameWatchlist,
  watchlistOf,
  watchlistsOf,
} from '#stand-ins/bank/books/stock-watchlists';
import {
  changeOf,
  marketIn,
  marketNames,
  placeOf,
  type Stock,
  stockOf,
  stocks,
} from '#stand-ins/bank/books/stocks';
import { paged } from '#stand-ins/bank/paged';
import { Refusal } from '#stand-ins/bank/refusal';
import { named, priced, quoted, ranked } from '#stand-ins/bank/stock-rows';

/** Markets are joined by "|"; without any, all are meant. */
const marketsIn = (sent: string | null): readonly string[] =>
  sent ? sent.split('|').map(marketIn) : Object.keys(marketNames);

const isCalled =
  (text: string) =>
  ({ name, code }: Stock): boolean =>
    [name, code].some((one) => one.toLowerCase().includes(text.trim().toLowerCase()));

function search({ query }: ServiceCall): object {
  const markets = marketsIn(query.get('stockMarket'));
  const text = query.get('stockNameContains') ?? '';
  const found = text.trim()
    ? stocks.filter((stock) => markets.includes(stock.market) && isCalled(text)(stock))
    : [];
  return { stockList: found.slice(0, Number(query.get('numberOfRecords') ?? 20)).map(named) };
}

const rankings: Readonly<Record<RankingCriterion, (stock: Stock) => Big>> = {
  VOLUME: (stock) => new Big(volumeOf(stock)),
  TURNOVER: (stock) => new Big(stock.price).times(volumeOf(stock)),
  PERCENTAGE_GAIN: (stock) => new Big(changeOf(stock)),
  PERCENTAGE_LOSS: (stock) => new Big(changeOf(stock)).neg(),
  DOLLAR_GAIN: (stock) => quoteOf(stock).change,
  DOLLAR_LOSS: (stock) => quoteOf(stock).change.neg(),
};

function topTen({ query, customer: { books } }: ServiceCall): object {
  const by = rankings[query.get('rankingCriteria') as RankingCriterion];
  const [market] = marketsIn(query.get('stockMarket'));
  return {
    securitiesProduct: stocks
      .filter((stock) => stock.market === market && !stock.linked && by(stock).gt(0))
      .toSorted((one, other) => by(other).cmp(by(one)))
      .slice(0, 10)
      .map((stock) => ranked(books, stock)),
  };
}

const headline = ({ id, headline: text, category, market, day, time }: Story): NewsHeadline => ({
  storyId: id,
  newsHeadline: text,
  newsCategory: category,
  stockMarket: placeOf(market).code,
  date: day,
  time,
});

function headlines({ query }: ServiceCall): object {
  const markets = marketsIn(query.get('stockMarket'));
  const stockCode = query.get('stockCode');
  const category = query.get('newsCategory');
  const found = stories().filter(
    (story) =>
      markets.includes(story.market) &&
      (!stockCode || story.stockCode === stockCode) &&
      (!category || story.category === category),
  );
  return paged('newsHeadlines', found.map(headline), query, Number(query.get('numberOfRecords') ?? 10));
}

function story({ query }: ServiceCall): { readonly newsStory: NewsStory } {
  const found = stories().find(({ id }) => id === query.get('storyId'));
  if (!found) throw new Refusal('NO_STORY', 'This story is no longer there.');
  return { newsStory: { ...headline(found), paragraphs: found.text } };
}

const agreement = ({ customer: { books } }: ServiceCall): CustomerAgreement => {
  const { knowsSource, markets } = agreementsOf(books);
  return {
    thirdPartyAgreementFlag: knowsSource,
    marketAgreementDetails: Object.keys(marketNames).map((market) => ({
      stockMarket: placeOf(market).code,
      marketAgreementFlag: markets.has(market),
    })),
  };
};

const agreed = v.object({
  thirdPartyAgreementFlag: v.optional(v.boolean()),
  stockMarkets: v.optional(v.array(v.string()), []),
});

function agree(call: ServiceCall): CustomerAgreement {
  const { thirdPartyAgreementFlag, stockMarkets } = v.parse(agreed, call.body);
  const known = agreementsOf(call.customer.books);
  known.knowsSource ||= thirdPartyAgreementFlag === true;
  for (const market of stockMarkets.map(marketIn)) known.markets.add(market);
  return agreement(call);
}

const codes = v.optional(v.array(v.string()), []);
const list = v.object({ watchlistId: v.string() });
const created = v.object({ watchlistName: v.string(), stockCodes: codes });
const renamed = v.object({ watchlistId: v.string(), watchlistName: v.string() });
const changed = v.object({ watchlistId: v.string(), add: codes, remove: codes });

const watchlists = ({ customer: { books } }: ServiceCall): object => ({
  watchlists: watchlistsOf(books).map(({ id, name, isDefault = false, stocks: watched }) => ({
    watchlistId: id,
    watchlistName: name,
    defaultWatchlistFlag: isDefault,
    stockCodes: watched.map(({ code }) => code),
  })),
});

function watched({ customer: { books }, query }: ServiceCall): object {
  const markets = marketsIn(query.get('stockMarket'));
  const found = watchlistOf(books, query.get('watchlistId')).stocks.filter((stock) =>
    markets.includes(stock.market),
  );
  return { watchLists: found.map((stock) => priced(books, stock)) };
}

const pairs = v.object({
  fxList: v.array(v.object({ fromCurrencyCode: v.string(), toCurrencyCode: v.string() })),
});

/** What the bank tells of shares and their markets, and on which of them customers keep an eye. */
export const stockMarketData: Answers = {
  ways: [
    { group: 'Wealth', label: 'Stock watchlists', key: 'WATCHLIST', shows: 'Stock watchlists' },
    {
      group: 'Wealth',
      label: 'Shares to watch',
      key: 'LUMORA_STOCKWATCHLISTS',
      shows: 'Stock watchlists',
    },
  ],
  rules: {
    lumora: {
      functionsEligible: {
        eBrokerageLumoraRule: { watchListNameReg: `^[\\p{L}\\p{N} ]{1,${most.letters}}$` },
      },
    },
  },
  markets: { SG: { featureRules: { isStockServicesEnabledV2: true } } },
  services: {
    'ebrokerage/predictiveSearch': search,
    'ebrokerage/retrieveQuotationProcedure': ({ query, customer: { books } }) => ({
      stockCodes: (query.get('stockCode') ?? '').split('|').map((code) => {
        countLivePrice(books);
        return quoted(books, stockOf(code));
      }),
    }),
    'ebrokerage/topTenHoldings': topTen,
    'ebrokerage/retrieveStockNewsHeadlines': headlines,
    'ebrokerage/retrieveStockNewsHeadlinesDetails': story,
    'ebrokerage/retrieveCustomerAgreement': agreement,
    'ebrokerage/updateCustomerAgreement': agree,
    'ebrokerage/coverageStatus': ({ customer }) => {
      const { isCovered, hasToAsk } = coverageOf(customer);
      return { policyCoverageFlag: isCovered, preClearanceStockTradingFlag: hasToAsk };
    },
    'ebrokerage/bulkFxRates': ({ body }) => ({
      bulkFxRate: v.parse(pairs, body).fxList.map(({ fromCurrencyCode: from, toCurrencyCode: to }) => ({
        fromCurrency: from,
        toCurrency: to,
        foreignExchangeRate: rateBetween(from, to).round(6).toFixed(),
      })),
    }),
    'ebrokerage/getWatchLists': watchlists,
    'ebrokerage/getStockWatchList': watched,
    'ebrokerage/createWatchList': ({ customer: { books }, body }) => {
      const { watchlistName, stockCodes } = v.parse(created, body);
      return { watchlistId: createWatchlist(books, watchlistName, stockCodes).id };
    },
    'ebrokerage/renameWatchList': ({ customer: { books }, body }) => {
      const { watchlistId, watchlistName } = v.parse(renamed, body);
      renameWatchlist(books, watchlistId, watchlistName);
      return {};
    },
    'ebrokerage/updateStockWatchList': ({ customer: { books }, body }) => {
      const { watchlistId, ...change } = v.parse(changed, body);
      changeWatchlist(books, watchlistId, change);
      return {};
    },
    'ebrokerage/deleteWatchList': ({ customer: { books }, body }) => {
      deleteWatchlist(books, v.parse(list, body).watchlistId);
      return {};
    },
  },
};
