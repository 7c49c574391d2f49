/*
 * Answers the pages for market news with stories from the news book. Stories are filtered either
 * by market and category or by stock code, and both filters hand what they find to one function
 * that cuts out a page and renames the fields. A single story is looked up by its id instead and
 * brings its full text.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { categories, stories, type Story } from '#stand-ins/bank/books/market-news';
import { numberedPage } from '#stand-ins/bank/paged';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Whatever numberedPage returns besides the items goes into the answer unchanged, so the fields
 * that tell the place in the list come from there.
 */
function listed({ fields }: FormCall, found: readonly Story[]) {
  const { items, ...place } = numberedPage(found, fields, 5);
  return {
    ebrkMarketNewsItemList: items.map(({ id, headline, day }) => ({ storyId: id, headline, newsDate: day })),
    ...place,
  };
}

function ofMarket(call: FormCall) {
  // The first category stands in only when categoryName is missing; an empty text is compared as
  // it is. A market or category that no story has leaves an empty selection, not a refusal.
  const { marketName, categoryName = categories[0] } = call.fields;
  return listed(
    call,
    stories().filter(({ market, category }) => market === marketName && category === categoryName),
  );
}

const ofStock = (call: FormCall) =>
  listed(
    call,
    stories().filter(({ stockCode }) => stockCode === call.fields['stockCode']),
  );

function story({ fields }: FormCall) {
  // The request spells the field storyID, while the lists give the same id out as storyId.
  const found = stories().find(({ id }) => id === fields['storyID']);
  if (!found) throw new Refusal('NO_STORY', 'This story is no longer there.');
  const { headline, day, text } = found;
  return { headline, newsDate: day, paragraphs: text };
}

/** News of the markets, and of single shares. */
export const marketNews: Answers = {
  ways: [
    { group: 'Wealth', label: 'Market news', key: 'EBRK_MarketNews', isLegacy: true, shows: 'Market News' },
  ],
  forms: {
    'ebrkMarketNews/ktro_ebrk_marketnewscategory': {
      getMarketNewsCategory: () => ({ ebrkMarketNewsCategoryList: categories }),
    },
    'ebrkMarketNews/ktro_ebrk_marketnewslanding': { getMarketNews: ofMarket },
    'ebrkMarketNews/ktro_ebrk_marketnewsresult': { fetchMarketNewsDetails: story },
    'ebrkStockNewsFromQuote/ktro_ebrk_marketnewsresult': { fetchMarketNewsItems: ofStock },
    'ebrkStockNewsFromQuote/ktro_ebrk_marketnewsreload': { fetchMarketNewsItems: ofStock },
  },
  pages: {
    ebrkMarketNews: { action: 'EBRK/marketNews/flow.action' },
    ebrkStockNewsFromQuote: { action: 'EBRK/stockNews/flow.action' },
  },
};
