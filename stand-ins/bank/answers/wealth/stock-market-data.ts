/*
 * Answers calls about many shares at once: search, quotes, rankings, news, agreements, watchlists
 * and exchange rates. Handlers that read a body check it with a valibot schema first, and
 * `v.parse` throws before anything in the books is touched. Market names are translated at the
 * edges: `marketIn` and `marketsIn` turn what was sent into the names used inside, and `placeOf`
 * gives the code for replies. Agreements and watchlists live in the customer's books, so what one
 * call changes the next one reads.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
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
import { Refusal } from '#stand-ins/bank/refusal';
import { exchangeOf, pricesOf, quoted, shortText } from '#stand-ins/bank/stock-rows';

/** Markets are joined by "|"; without any, all are meant. */
const marketsIn = (sent: string | null): readonly string[] =>
  sent ? sent.split('|').map(marketIn) : Object.keys(marketNames);

/**
 * Looks for the text anywhere in the name or the code, without regard to case or outer spaces: '
 * 072' finds the code '00721'. Blank text would match every share, as each string includes the
 * empty one, so callers must rule it out first.
 */
const isCalled =
  (text: string) =>
  ({ name, code }: Stock): boolean =>
    [name, code].some((one) => one.toLowerCase().includes(text.trim().toLowerCase()));

/**
 * Matches come in the order of `stocks`, not by how well they fit, and end after 20.
 */
function search({ query }: ServiceCall): Answer<'ebrokerage/predictiveSearch'> {
  const markets = marketsIn(query.get('stockMarket'));
  const text = query.get('stockNameContains') ?? '';
  // Blank or missing text finds nothing, which keeps `isCalled` from matching the whole market.
  const found = text.trim()
    ? stocks.filter((stock) => markets.includes(stock.market) && isCalled(text)(stock))
    : [];
  return {
    stockList: found.slice(0, 20).map((stock) => ({
      stockCode: stock.code,
      stockName: stock.name,
      stockExchangeCode: exchangeOf(stock),
    })),
  };
}

/** As rankings name the exchanges. */
const ranked: Readonly<Record<string, string>> = {
  HONGKONG_STOCK_EXCHANGE: 'HK',
  NASDAQ: 'US',
  SINGAPORE_STOCK_EXCHANGE: 'SG',
  SHANGHAI_STOCK_EXCHANGE: 'SH',
  SHENZHEN_STOCK_EXCHANGE: 'SZ',
};

/**
 * Each function gives a number where more means higher in the ranking, and `topTen` relies on that
 * for both its filter and its order. Losses are therefore negated: a change of -2.5 counts as 2.5
 * and stands above -1, which counts as 1.
 */
const rankings: Readonly<Record<string, (stock: Stock) => Big>> = {
  VOLUME: (stock) => new Big(volumeOf(stock)),
  TURNOVER: (stock) => new Big(stock.price).times(volumeOf(stock)),
  PERCENTAGE_GAIN: (stock) => new Big(changeOf(stock)),
  PERCENTAGE_LOSS: (stock) => new Big(changeOf(stock)).neg(),
  DOLLAR_GAIN: (stock) => quoteOf(stock).change,
  DOLLAR_LOSS: (stock) => quoteOf(stock).change.neg(),
};

/**
 * Keeps the unlinked shares of one market whose figure is above zero, the greatest first. A share
 * that has not moved is thus in neither the gains nor the losses, and the list may hold fewer than
 * ten.
 */
function topTen({ query }: ServiceCall): Answer<'ebrokerage/topTenHoldings'> {
  const by = rankings[query.get('rankingCriteria') ?? ''];
  const market = ranked[query.get('stockExchangeCode') ?? ''];
  // A missing parameter becomes an empty string, which is a key in neither table, so it is refused
  // just like an unknown criterion or exchange.
  if (!by || !market) throw new Refusal('NO_SUCH_RANKING', 'The bank has no such ranking.');
  return {
    securitiesProduct: stocks
      .filter((stock) => stock.market === market && !stock.linked && by(stock).gt(0))
      .toSorted((one, other) => by(other).cmp(by(one)))
      .slice(0, 10)
      .map((stock) => ({
        stockId: stock.code,
        stockName: stock.name,
        stockMarket: placeOf(market).code,
        stockExchange: exchangeOf(stock),
        transactionVolume: shortText(volumeOf(stock)),
      })),
  };
}

/** As the bank's replies name the subjects of its news. */
const subjects: Readonly<Record<string, readonly [code: string, phrase: string]>> = {
  Markets: ['MKTRPT', 'Market report'],
  Companies: ['BIZ', 'Business news'],
  Economy: ['ECONOMY', 'Economy'],
};

function headline({ id, headline: text, category, day, time }: Story) {
  // A category that `subjects` lacks gives an empty array, so code and phrase are both undefined
  // and the story is still listed.
  const [newsCategoryCode, newsCategoryPhrase] = subjects[category] ?? [];
  return { storyId: id, newsHeadline: text, newsCategoryCode, newsCategoryPhrase, date: day, time };
}

/**
 * Page and size arrive as text. The defaults stand in for missing values only, and give the first
 * ten headlines.
 */
const wish = v.object({
  stockMarket: v.optional(v.string()),
  stockCode: v.optional(v.string()),
  newsCategoryCode: v.optional(v.string()),
  pageNumber: v.optional(v.string(), '1'),
  numberOfRecords: v.optional(v.string(), '10'),
});

/**
 * Filters first and cuts the page afterwards, so that the page count speaks of the stories that
 * fit the request. Each headline carries the page number and the count; an empty page therefore
 * tells neither.
 */
function headlines({ body, market }: ServiceCall): Answer<'ebrokerage/retrieveStockNewsHeadlines'> {
  const { stockMarket, stockCode, newsCategoryCode, ...page } = v.parse(wish, body);
  const [size, pageNumber] = [Number(page.numberOfRecords), Number(page.pageNumber)];
  const markets = marketsIn(stockMarket ?? null);
  // A missing share or subject does not narrow the search. The subject is compared by its code in
  // replies, such as 'BIZ', and not by the category's own name, 'Companies'.
  const found = stories(market.name).filter(
    (story) =>
      markets.includes(story.market) &&
      (!stockCode || story.stockCode === stockCode) &&
      (!newsCategoryCode || subjects[story.category]?.[0] === newsCategoryCode),
  );
  // Rounded up so that a last, partly filled page counts: 23 stories at 10 a page make 3 pages,
  // and page 3 takes the slice from 20 to 30, which holds the last 3.
  const totalPageCount = Math.ceil(found.length / size);
  return {
    newsHeadlines: found
      .slice((pageNumber - 1) * size, pageNumber * size)
      .map((story) => ({ ...headline(story), pageNumber, totalPageCount })),
  };
}

/**
 * Searches `stories()` without a market name, unlike the list of headlines. The reply shares
 * `headline` with that list, so a story shows the same title, subject and date in both.
 */
function story({ query }: ServiceCall): Answer<'ebrokerage/retrieveStockNewsHeadlinesDetails'> {
  const found = stories().find(({ id }) => id === query.get('storyId'));
  if (!found) throw new Refusal('NO_STORY', 'This story is no longer there.');
  return {
    newsStory: { ...headline(found), newsDetail: found.text.map((text) => `<p>${text}</p>`).join('') },
  };
}

/**
 * Lists every market of `marketNames`, agreed or not, so the reader need not treat a missing
 * market as a refusal.
 */
const agreement = ({ customer: { books } }: ServiceCall): Answer<'ebrokerage/retrieveCustomerAgreement'> => {
  const { knowsSource, markets } = agreementsOf(books);
  return {
    thirdPartyAgreementFlag: knowsSource,
    marketAgreementDetails: Object.keys(marketNames).map((market) => ({
      stockMarket: placeOf(market).code,
      marketAgreementFlag: markets.has(market),
    })),
  };
};

/**
 * Only true is accepted for a market, as agreements can be given here but not taken back. The list
 * itself is required, though it may be empty when only the flag for the data's source is sent.
 */
const agreed = v.object({
  thirdPartyAgreementFlag: v.optional(v.boolean()),
  marketAgreementDetails: v.array(
    v.object({ stockMarket: v.string(), marketAgreementFlag: v.literal(true) }),
  ),
});

/**
 * Shared by both schemas for changes. Codes that are left out become an empty list, so renaming or
 * deleting needs none.
 */
const codes = v.optional(v.array(v.string()), []);
const listChange = v.object({
  actionCode: v.picklist(['CREATE', 'RENAME', 'DELETE']),
  watchListName: v.string(),
  newWatchListName: v.optional(v.string(), ''),
  stockCodes: codes,
});
const stockChange = v.object({
  actionCode: v.picklist(['ADD', 'DELETE']),
  watchListName: v.string(),
  stockCodes: codes,
});
/**
 * Without `stockCodeOnlyRequired` the full rows with prices are returned.
 */
const asked = v.object({
  watchListName: v.string(),
  stockMarket: v.optional(v.string()),
  stockCodeOnlyRequired: v.optional(v.boolean(), false),
});

/** An empty list stands under the first market. */
const watchlists = ({ customer: { books } }: ServiceCall): Answer<'ebrokerage/getWatchLists'> => ({
  marketIdList: Object.keys(marketNames).flatMap((market, place) => {
    // The default list is left out. A list with shares on two markets is named under both, since
    // one share on a market is enough.
    const watchList = watchlistsOf(books)
      .filter(({ isDefault }) => !isDefault)
      .filter(({ stocks: on }) => (on.length ? on.some((stock) => stock.market === market) : place === 0))
      .map(({ name: watchListName }) => ({ watchListName }));
    // `flatMap` drops the empty array, so a market without lists does not appear in the reply at
    // all.
    return watchList.length ? [{ stockMarket: placeOf(market).code, watchList }] : [];
  }),
});

/**
 * Reads one list by its name and keeps the shares on the markets asked for; without a market, the
 * whole list stays.
 */
function watched({ customer: { books }, body }: ServiceCall): Answer<'ebrokerage/getStockWatchList'> {
  const { watchListName, stockMarket, stockCodeOnlyRequired } = v.parse(asked, body);
  const markets = marketsIn(stockMarket ?? null);
  const found = watchlistOf(books, watchListName).stocks.filter(({ market }) => markets.includes(market));
  // Returns before any prices are worked out. This short form also leaves out
  // `thirdPartyDataFlag`.
  if (stockCodeOnlyRequired) return { watchLists: found.map(({ code: stockId }) => ({ stockId })) };
  return {
    watchLists: found.map((stock) => {
      const prices = pricesOf(books, stock);
      return {
        stockId: stock.code,
        stockName: stock.name,
        stockExchangeCode: exchangeOf(stock),
        latestPrice: prices.lastTradedPrice,
        changeInPrice: prices.absoluteChange,
        priceChangePercentage: prices.percentageChange,
        currencyCode: stock.currency,
      };
    }),
    thirdPartyDataFlag: agreementsOf(books).knowsSource,
  };
}

/**
 * Amounts come as text and go to Big as they are, so they never pass through a floating-point
 * number. The reply keeps the order of this list, one entry for each pair.
 */
const pairs = v.object({
  fxList: v.array(
    v.object({ fromCurrencyCode: v.string(), toCurrencyCode: v.string(), fromAmount: v.string() }),
  ),
});

/** Dearer money is told by its rate; of cheaper money the rate is that of the way back. */
function rates({ body }: ServiceCall): Answer<'ebrokerage/getBulkRatesForEbrkStkHoldings'> {
  return {
    bulkFxRate: v
      .parse(pairs, body)
      .fxList.map(({ fromCurrencyCode: from, toCurrencyCode: to, fromAmount }) => {
        const rate = rateBetween(from, to);
        const isDirect = rate.gte(1);
        return {
          fromCurrency: from,
          toCurrency: to,
          toAmount: (isDirect ? new Big(fromAmount).div(rate) : rate.times(fromAmount)).round(6).toFixed(),
          foreignExchangeRate: (isDirect ? rate : rateBetween(to, from)).round(6).toFixed(),
          directRateIndicator: isDirect,
        };
      }),
  };
}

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
    texts: {
      stockservice: {
        StockDetails: {
          Txt_StockDetails_Delay_NoticeInfo:
            'Prices come from the exchange and are at least 15 minutes old. Your order may be carried out at another price.',
        },
      },
    },
  },
  markets: { SG: { featureRules: { isStockServicesEnabledV2: true } } },
  services: {
    'ebrokerage/predictiveSearch': search,
    'ebrokerage/retrieveQuotationProcedure': ({ query, customer: { books } }) => ({
      stockCodes: (query.get('stockCode') ?? '').split('|').map((code) => {
        // Counts once for each code, not for each request: '00721|00005' counts two. The delayed
        // quote below returns the same kind of row without counting.
        countLivePrice(books);
        return quoted(books, stockOf(code, query.get('stockMarket')));
      }),
    }),
    'ebrokerage/retrieveQuotationProcedureForDelayStock': ({ query, uri: [code], customer: { books } }) => ({
      stockCodes: [quoted(books, stockOf(code, query.get('stockMarket')))],
    }),
    'ebrokerage/getETFstocks': ({ query }) => {
      const { isEtf } = stockOf(query.get('stockCode'), query.get('stockMarket'));
      // An empty object stands for a fund, an explicit null for any other share.
      return isEtf ? {} : { RetrieveETFStockResponse: null };
    },
    'ebrokerage/topTenHoldings': topTen,
    'ebrokerage/retrieveStockNewsHeadlines': headlines,
    'ebrokerage/retrieveStockNewsHeadlinesDetails': story,
    'ebrokerage/retrieveCustomerAgreement': agreement,
    'ebrokerage/updateCustomerAgreement': ({ customer: { books }, body }) => {
      const { thirdPartyAgreementFlag, marketAgreementDetails } = v.parse(agreed, body);
      const known = agreementsOf(books);
      // Once true, the flag stays true: a later request with false, or without the flag, changes
      // nothing. `known` is altered in place and not written back, so this depends on
      // `agreementsOf` handing out the object that the books keep.
      known.knowsSource ||= thirdPartyAgreementFlag === true;
      for (const { stockMarket } of marketAgreementDetails) known.markets.add(marketIn(stockMarket));
      return {};
    },
    'ebrokerage/getCoverageStatusReminderFlag': ({ customer }) => {
      const { isCovered, hasToAsk } = coverageOf(customer);
      return { policyCoverageFlag: isCovered, preClearanceStockTradingFlag: hasToAsk };
    },
    'ebrokerage/getBulkRatesForEbrkStkHoldings': rates,
    'ebrokerage/getWatchLists': watchlists,
    'ebrokerage/getStockWatchList': watched,
    'ebrokerage/updateWatchLists': ({ customer: { books }, body }) => {
      const { actionCode, watchListName, newWatchListName, stockCodes } = v.parse(listChange, body);
      // Each action uses its own part of the request: codes count only for CREATE, the new name
      // only for RENAME. The schema admits just three actions, so the last branch can only be
      // DELETE.
      if (actionCode === 'CREATE') createWatchlist(books, watchListName, stockCodes);
      else if (actionCode === 'RENAME') renameWatchlist(books, watchListName, newWatchListName);
      else deleteWatchlist(books, watchListName);
      return {};
    },
    'ebrokerage/updateStockWatchList': ({ customer: { books }, body }) => {
      const { actionCode, watchListName, stockCodes } = v.parse(stockChange, body);
      // The action picks the name of the property: ADD sends `{ add: stockCodes }`, DELETE sends
      // `{ remove: stockCodes }`. DELETE here takes shares off a list and leaves the list itself
      // in place.
      changeWatchlist(books, watchListName, { [actionCode === 'ADD' ? 'add' : 'remove']: stockCodes });
      return {};
    },
  },
};
