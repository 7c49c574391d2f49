import { amount, flag, id, maybe, number, text } from '../fields';
import { share } from '../records/legacy-stocks';
import type { FormRows } from '../rows';

const priced = { value: amount };

/** How many want the share at this price, or offer it. */
const offer = { price: amount, quantity: amount };

const quote = {
  /** With a refusal: "invalidStock" for a code that no share has, "eBrk_Error" for all else. */
  transID: text,
  ...share,
  lastValue: priced,
  bidValue: priced,
  askValue: priced,
  /** Yesterday's last price, and what has become of it since, in percent. */
  closeValue: priced,
  change: amount,
  highValue: priced,
  lowValue: priced,
  /** The share is traded in multiples of this. Empty or missing: in any number. */
  lotSize: priced,
  /** Only some markets tell. */
  bidTable: [offer],
  askTable: [offer],
};

const news = {
  ebrkMarketNewsItemList: [{ storyId: id, headline: text, newsDate: text }],
  /** Pages count from 0. */
  lastPageId: number,
};

const ofStock = {
  fetchMarketNewsItems: {
    fields: { stockCode: text, marketId: text, marketName: text, isNewsBasedOnStock: flag, pageId: text },
    reply: news,
  },
} as const;

/** What shares cost and what is told of them, in the legacy pages. */
export const shareQuotes = {
  /** What a share costs now. */
  'ebrkQuoteList/ktro_ebrk_quickquoteresult': {
    getStockDetails: {
      fields: {
        accountUuid: text,
        marketId: text,
        stockCode: text,
        /** Where the customer wants the quote for its own sake. */
        pageId: maybe(text),
      },
      reply: quote,
    },
  },
  /** What the share that the customer looks at costs by now. */
  'ebrkQuoteListrefresh/ktro_ebrk_quickquoterefresh': {
    getQuickQuoteDetails: { fields: { accountUuid: text, marketId: text, stockCode: text }, reply: quote },
  },
  'ebrkChartDetailsQuote/ktro_ebrk_marketnewsresult': {
    /** The periods of which the share has charts. */
    retrieveCharts: {
      fields: { stockCode: text, marketId: text, pageId: text },
      reply: { transID: text, chartList: [{ chartId: id, chartName: text }] },
    },
  },
  'ebrkretrivechart/ktro_ebrk_quickquoteresult': {
    /** How the price has moved, for the share whose periods the flow has asked for last. */
    getQuoteChart: { fields: { chartId: text }, reply: { chartPoints: [{ day: text, price: amount }] } },
  },
  /** What is told of one share. */
  'ebrkStockNewsFromQuote/ktro_ebrk_marketnewsresult': ofStock,
  /** All pages of it but the first. */
  'ebrkStockNewsFromQuote/ktro_ebrk_marketnewsreload': ofStock,
  /** What is told of a market, one category at a time. */
  'ebrkMarketNews/ktro_ebrk_marketnewslanding': {
    getMarketNews: {
      fields: {
        /** Its id. */
        marketName: maybe(text),
        /** Without one, the first that the market has. */
        categoryName: maybe(text),
        pageId: maybe(text),
      },
      reply: news,
    },
  },
  /** What the news of another market is about. */
  'ebrkMarketNews/ktro_ebrk_marketnewscategory': {
    getMarketNewsCategory: {
      /** Both are the market's id. */
      fields: { marketName: text, marketId: text },
      /** Nothing where those of the market before hold. */
      reply: { ebrkMarketNewsCategoryList: [text] },
    },
  },
  /** One story, whole. */
  'ebrkMarketNews/ktro_ebrk_marketnewsresult': {
    fetchMarketNewsDetails: {
      fields: { storyID: text },
      reply: { headline: text, newsDate: text, paragraphs: [text] },
    },
  },
} as const satisfies FormRows;
