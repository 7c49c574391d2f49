/*
 * Serves a screener for exchange-traded funds. One call gives the options and limits to filter by,
 * the next filters, sorts and pages the funds, and two more describe a single fund and the course
 * of its price. They read the same list of funds, and a fund is identified by market and ticker
 * together. Limits, performance, turnover and the year's range are sent only once the customer's
 * agreements cover their source, while names and prices do not depend on that.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import type { Books } from '#stand-ins/bank/books/books';
import {
  assetClasses,
  common,
  courseOf,
  type Etf,
  etfs,
  isInTopTen,
  measures,
  performanceOf,
  regions,
  turnoverOf,
} from '#stand-ins/bank/books/etfs';
import { exchange } from '#stand-ins/bank/books/prices';
import { agreementsOf } from '#stand-ins/bank/books/stock-agreements';
import { rangeOf } from '#stand-ins/bank/books/stock-quotes';
import { changeOf } from '#stand-ins/bank/books/stocks';
import { paged } from '#stand-ins/bank/paged';
import { Refusal } from '#stand-ins/bank/refusal';
import { exchangeOf, named, pricesOf, priceText, quoted, shortText } from '#stand-ins/bank/stock-rows';

/** Of all funds, once each. */
const optionsOf = (read: (etf: Etf) => string, names: Readonly<Record<string, string>> = {}) =>
  [...new Set(etfs.map(read))].sort().map((option) => ({ option, show: names[option] ?? option }));

/**
 * The keys must be codes that `exchangeOf` returns. A code without a name here is shown as it is.
 */
const exchanges = { HKEX: 'Hong Kong', SGX: 'Singapore' };

/** The lowest and the highest value of all funds. */
function limits(): Readonly<Record<string, string>> {
  // Each measure yields two keys, so `price` gives `pricemin` and `pricemax`, the names under
  // which `wanted` takes them back. `toFixed()` without an argument never writes an exponent,
  // which `v.decimal()` would not accept on the way back.
  const ends = Object.entries(measures).flatMap(([name, measure]) => {
    const sorted = etfs.map(measure).toSorted((one, other) => one.cmp(other));
    return [
      [`${name}min`, sorted[0]?.toFixed()],
      [`${name}max`, sorted.at(-1)?.toFixed()],
    ];
  });
  // The cast holds as long as there is at least one fund. With none, the ends would be undefined.
  return Object.fromEntries(ends) as Readonly<Record<string, string>>;
}

/**
 * The options are sent in any case. Without the agreement an error code takes the place of the
 * limits, and the rest of the answer is unchanged.
 */
function getRange({ customer: { books } }: ServiceCall): Answer<'etfScreener/getRange'> {
  return {
    regions: optionsOf(({ region }) => region, regions),
    assetClasses: optionsOf(({ assets }) => assets, assetClasses),
    issuers: optionsOf(({ issuer }) => issuer),
    exchanges: optionsOf(exchangeOf, exchanges),
    currencies: optionsOf(({ currency }) => currency),
    priceCurrency: common,
    ...(agreementsOf(books).knowsSource ? limits() : { error: 'AGREEMENT_MISSING' }),
  };
}

const chosen = v.array(v.string());
const key = v.object({ market: v.string(), ticker: v.string() });

const isSame = (etf: Etf, { market, ticker }: v.InferOutput<typeof key>): boolean =>
  etf.market === market && etf.code === ticker;

/**
 * The limit stays text after the check and goes to Big as it is, so no decimals are lost in a
 * float.
 */
const limit = v.optional(v.pipe(v.string(), v.decimal()));

/**
 * The names of the limits are built from those of `measures` in `isWanted`, so a new measure there
 * needs its two fields here.
 */
const wanted = v.object({
  regions: chosen,
  assetClasses: chosen,
  issuers: chosen,
  exchanges: chosen,
  currencies: chosen,
  pricemin: limit,
  pricemax: limit,
  volumemin: limit,
  volumemax: limit,
  ratiomin: limit,
  ratiomax: limit,
  sortOption: v.optional(v.picklist(['Performance', 'Turnover', 'Gain'])),
  sortOrder: v.picklist(['DESC', 'ASC']),
  market: v.optional(v.string()),
  removed: v.array(key),
  nextStartIndex: v.optional(v.string(), '0'),
});

type Wanted = v.InferOutput<typeof wanted>;

/**
 * An empty choice means no filter, not that nothing fits.
 */
const isOneOf = (codes: readonly string[], code: string): boolean => !codes.length || codes.includes(code);

function isWanted(etf: Etf, wish: Wanted): boolean {
  // Both ends count as within: limits of '10' and '20' keep a fund at exactly 10 or 20. A missing
  // lower limit is 0 and a missing upper one is the largest safe integer.
  const isWithin = (name: keyof typeof measures) =>
    measures[name](etf).gte(wish[`${name}min`] ?? 0) &&
    measures[name](etf).lte(wish[`${name}max`] ?? Number.MAX_SAFE_INTEGER);
  // Without a market in the wish, the fund's own market is compared with itself, which lets it
  // through.
  return (
    isOneOf(wish.regions, etf.region) &&
    isOneOf(wish.assetClasses, etf.assets) &&
    isOneOf(wish.issuers, etf.issuer) &&
    isOneOf(wish.exchanges, exchangeOf(etf)) &&
    isOneOf(wish.currencies, etf.currency) &&
    (wish.market ?? etf.market) === etf.market &&
    !wish.removed.some((one) => isSame(etf, one)) &&
    isWithin('price') &&
    isWithin('volume') &&
    isWithin('ratio')
  );
}

/**
 * Funds trade in different currencies, so turnovers are brought into one before they are compared.
 * The rows still show each in the fund's own.
 */
const commonTurnover = (etf: Etf): Big => exchange(turnoverOf(etf), etf.currency, common);

/**
 * The keys are the sort options that `wanted` allows, and each function has to return a Big,
 * because sorting relies on `cmp`.
 */
const rankings = {
  Performance: performanceOf,
  Turnover: commonTurnover,
  Gain: (etf: Etf) => new Big(changeOf(etf)),
};

const rowOf = (books: Books, etf: Etf) => ({
  ...named(etf),
  ...pricesOf(books, etf),
  issuer: etf.issuer,
  ...(agreementsOf(books).knowsSource && {
    performance: performanceOf(etf).toFixed(2),
    turnover: shortText(turnoverOf(etf).toNumber()),
  }),
});

function getData({ customer: { books }, body }: ServiceCall): Answer<'etfScreener/getData'> {
  const wish = v.parse(wanted, body);
  const { sortOption, sortOrder, nextStartIndex } = wish;
  const found = etfs.filter((etf) => isWanted(etf, wish));
  const sign = sortOrder === 'ASC' ? 1 : -1;
  const by = sortOption && rankings[sortOption];
  // Without a sort option the funds go by name from A to Z, and the sort order has no effect. With
  // DESC, comparing 3 with 5 gives -1 times -1, so 5 comes first.
  const sorted = found.toSorted((one, other) =>
    by ? by(one).cmp(by(other)) * sign : one.name.localeCompare(other.name),
  );
  // The start index arrives in the body, and is wrapped as query parameters because `paged` reads
  // it from there. `total` counts the funds found on all pages, while rows are built for this page
  // only.
  const { funds, ...page } = paged('funds', sorted, new URLSearchParams({ nextStartIndex }));
  return { ...page, total: found.length, funds: funds.map((etf) => rowOf(books, etf)) };
}

/**
 * Reads market and ticker and ignores the rest of the body, so `getCourse` can take its months
 * from the same request.
 */
function etfOf(body: unknown): Etf {
  const wanted = v.parse(key, body);
  const etf = etfs.find((one) => isSame(one, wanted));
  if (!etf) throw new Refusal('STOCK_NOT_FOUND', 'This fund is not traded here.');
  return etf;
}

function getFund({ customer: { books }, body }: ServiceCall): Answer<'etfScreener/getFundInfo'> {
  const etf = etfOf(body);
  const charted = courseOf(etf, 12).map(({ price }) => price);
  // The year's high and low are drawn from the same twelve months of prices that the chart uses.
  const year = rangeOf(etf, charted);
  return {
    ...quoted(books, etf),
    ...rowOf(books, etf),
    ...(agreementsOf(books).knowsSource && {
      yearHighPrice: priceText(etf, year.high),
      yearLowPrice: priceText(etf, year.low),
    }),
    ratio: etf.ratio,
    pc_3m_top10: isInTopTen(etf, performanceOf),
    turnover_top10: isInTopTen(etf, commonTurnover),
  };
}

/**
 * The span comes as text and must be one of four, so turning it into a number afterwards can not
 * fail.
 */
function getCourse({ body }: ServiceCall): Answer<'etfScreener/getCourse'> {
  const { months } = v.parse(v.object({ months: v.picklist(['6', '12', '36', '60']) }), body);
  const etf = etfOf(body);
  return {
    prices: courseOf(etf, Number(months)).map(({ day, price }) => ({ day, price: priceText(etf, price) })),
  };
}

/** Funds that are traded like shares: what there is of them, and how each does. */
export const etfScreener: Answers = {
  ways: [
    { group: 'Wealth', label: 'Exchange-traded funds', key: 'ETFSCREENER', shows: 'Exchange-traded funds' },
  ],
  services: {
    'etfScreener/getRange': getRange,
    'etfScreener/getData': getData,
    'etfScreener/getFundInfo': getFund,
    'etfScreener/getCourse': getCourse,
  },
};
