import type { Answers, FormCall, FormStep } from '#stand-ins/bank/answer';
import { categories, stories, type Story } from '#stand-ins/bank/books/market-news';
import { numberedPage } from '#stand-ins/bank/paged';
import { Refusal } from '#stand-ins/bank/refusal';
import { stepsBy } from '#stand-ins/bank/steps';

function listed({ fields }: FormCall, found: readonly Story[]): object {
  const { items, ...place } = numberedPage(found, fields, 5);
  return {
    ebrkMarketNewsItemList: items.map(({ id, headline, day }) => ({ storyId: id, headline, newsDate: day })),
    ...place,
  };
}

const ofMarket: FormStep = (call) => {
  const { marketName, categoryName } = call.fields;
  return listed(
    call,
    stories().filter(({ market, category }) => market === marketName && category === categoryName),
  );
};

const ofStock: FormStep = (call) =>
  listed(
    call,
    stories().filter(({ stockCode }) => stockCode === call.fields['stockCode']),
  );

const story: FormStep = ({ fields }) => {
  const found = stories().find(({ id }) => id === fields['storyID']);
  if (!found) throw new Refusal('NO_STORY', 'This story is no longer there.');
  const { headline, day, text } = found;
  return { headline, newsDate: day, paragraphs: text };
};

/** News of the markets, and of single shares. */
export const marketNews: Answers = {
  ways: [
    { group: 'Wealth', label: 'Market news', key: 'EBRK_MarketNews', isLegacy: true, shows: 'Market News' },
  ],
  pages: {
    ebrkMarketNews: {
      action: 'EBRK/marketNews/flow.action',
      step: stepsBy({
        getMarketNewsCategory: () => ({
          ebrkMarketNewsCategoryList: categories,
        }),
        getMarketNews: ofMarket,
        fetchMarketNewsDetails: story,
      }),
    },
    ebrkStockNewsFromQuote: {
      action: 'EBRK/stockNews/flow.action',
      step: stepsBy({ fetchMarketNewsItems: ofStock }),
    },
  },
};
