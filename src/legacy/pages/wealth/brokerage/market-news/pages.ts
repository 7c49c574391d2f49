/** News by market and category. */
import { tab } from '#base/storage';
import { foremost } from '#base/told';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import {
  allMarkets,
  fill,
  marketField,
  marketIn,
  offer,
  offerMarkets,
  openLanding,
  page,
  road,
} from '../frame/frame';
import { showNews } from '../news/news';
import renderNews from './news.hbs';
import { texts } from './texts';

const categoryField = 'newsCategoryName';
/**
 * Shared by two requests in turn: showMarket asks for the categories into this place, then
 * showCategory puts the news there.
 */
const newsPlace = 'ebrkNewsList';

/**
 * Takes one of two ways. If the landing reply has categories and the first market is chosen, they
 * are offered at once; otherwise showMarket asks the bank for those of the chosen market.
 */
export const open = (): void =>
  openLanding(() => {
    const category = { id: categoryField, label: texts.category, isPicker: true };
    showSteps(page, renderNews({ choice: [marketField('ebrkNews'), category] }));
    offerMarkets('ebrkNewsMarket', allMarkets(), showMarket);
    const { newsCategories } = road.state.landing;
    // Those that come with the accounts are the first market's.
    if (!newsCategories || marketIn(allMarkets()) !== foremost(allMarkets())) return showMarket();
    offerCategories(newsCategories);
    showCategory();
  }, allMarkets);

/** The news of Singapore stand with those of the first market. */
function source(): string | undefined {
  // For SG the name stored under marketNewsDefault is used if there is one, otherwise SG itself.
  // Another market gives its own id, and an empty id becomes undefined.
  const { marketId } = marketIn(allMarkets());
  return (marketId === 'SG' && tab.getItem('marketNewsDefault')) || marketId || undefined;
}

function showMarket(): void {
  const { marketId } = marketIn(allMarkets());
  const step = bankStep('ebrkMarketNews/ktro_ebrk_marketnewscategory', 'getMarketNewsCategory', {
    marketId,
    marketName: marketId,
  });
  // Without categories in the reply the field stays as it is, and the news are asked for by the
  // text it holds, or by none if it is empty. With new ones that text would belong to the former
  // market, so no name is sent.
  fill(newsPlace, step, ({ ebrkMarketNewsCategoryList: names }) => {
    if (names) offerCategories(names);
    showCategory(names ? undefined : textIn(categoryField) || undefined);
  });
}

/**
 * Only sets the field: it shows the first name as chosen but loads nothing, so callers run
 * showCategory themselves. Later choices reach it through take.
 */
const offerCategories = (names: readonly string[]): void =>
  offer(categoryField, {
    title: texts.category,
    options: names.map((name) => ({ value: name, label: name })),
    chosen: names[0] ?? '',
    hash: 'ebrk-market-categorylist',
    take: showCategory,
  });

/** The bank begins with the first one by itself. */
const showCategory = (categoryName?: string): void =>
  showNews(newsPlace, (pageId) =>
    bankStep('ebrkMarketNews/ktro_ebrk_marketnewslanding', 'getMarketNews', {
      marketName: source(),
      categoryName,
      pageId: pageId === '0' ? undefined : pageId,
    }),
  );
