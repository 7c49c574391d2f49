import { amount, id, loose, maybe, text, word } from '../fields';
import { stockQuote } from '../records/stocks';
import type { ServiceRows } from '../rows';

const option = { option: id, show: text };

/** A fund that is traded like a share, as the list has it. Without prices, neither performance nor turnover is there. */
const fund = {
  stockCode: id,
  stockName: text,
  stockMarket: text,
  stockExchange: text,
  currencyCode: text,
  lastTradedPrice: amount,
  absoluteChange: amount,
  percentageChange: amount,
  thirdPartyDataFlag: loose,
  issuer: text,
  /** Over three months, in percent. */
  performance: amount,
  /** Of today, in its own currency: "12.4M". */
  turnover: text,
};

/** From the lowest to the highest. */
const limits = {
  pricemin: amount,
  pricemax: amount,
  volumemin: amount,
  volumemax: amount,
  ratiomin: amount,
  ratiomax: amount,
};

const wishedLimits = {
  pricemin: maybe(text),
  pricemax: maybe(text),
  volumemin: maybe(text),
  volumemax: maybe(text),
  ratiomin: maybe(text),
  ratiomax: maybe(text),
};

/** A fund goes by both: its ticker can stand for another fund elsewhere. */
const key = { market: text, ticker: text };

/** Funds that are traded like shares. */
export const etfScreener = {
  /** By what the funds can be narrowed down. */
  'etfScreener/getRange': {
    body: { dataToken: { country: text } },
    reply: {
      regions: [option],
      assetClasses: [option],
      issuers: [option],
      exchanges: [option],
      currencies: [option],
      /** Funds of all currencies are compared in this one. */
      priceCurrency: text,
      ...limits,
      /** Why there are no limits: the customer sees no prices. */
      error: text,
    },
  },

  /** One page of the funds. */
  'etfScreener/getData': {
    body: {
      dataToken: { country: text },
      regions: [text],
      assetClasses: [text],
      issuers: [text],
      exchanges: [text],
      currencies: [text],
      ...wishedLimits,
      sortOption: maybe(word('Performance', 'Turnover', 'Gain')),
      sortOrder: word('DESC', 'ASC'),
      /** Missing: on all. */
      market: maybe(word('US', 'HK', 'SG')),
      /** What he doesn't want to see. */
      removed: [key],
      nextStartIndex: maybe(text),
    },
    reply: { funds: [fund], total: loose, nextStartIndex: text },
  },

  /** One fund with its price, what it costs to hold, and how it ranks. */
  'etfScreener/getFundInfo': {
    body: key,
    reply: {
      ...stockQuote,
      ...fund,
      /** What it costs a year, in percent. */
      ratio: amount,
      /** Among the ten of all that have gained most, or have been traded most. */
      pc_3m_top10: loose,
      turnover_top10: loose,
    },
  },

  /** What a fund has cost over so many months. */
  'etfScreener/getCourse': {
    body: { ...key, months: text },
    reply: { prices: [{ day: text, price: amount }] },
  },
} as const satisfies ServiceRows;
