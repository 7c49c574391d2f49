/** News by market and category. */
import type { FlowReply } from '#base/flow';
import { textIn } from '#legacy/runtime/fields/field';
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
} from '../frame/frame';
import { showNews } from '../news/news';
import renderNews from './news.hbs';
import { texts } from './texts';

interface Categories extends FlowReply {
  /** None where those of the market before hold. */
  readonly ebrkMarketNewsCategoryList?: readonly string[] | null;
}

const pagename = 'ebrkMarketNews';
const categoryField = 'newsCategoryName';
const newsPlace = 'ebrkNewsList';

export const open = (): void =>
  openLanding(() => {
    const category = { id: categoryField, label: texts.category, isPicker: true };
    showSteps(page, renderNews({ choice: [marketField('ebrkNews'), category] }));
    offerMarkets('ebrkNewsMarket', allMarkets(), showMarket);
    showMarket();
  });

/** The news of Singapore stand with those of the first market. */
function source(): string {
  const { marketId } = marketIn(allMarkets());
  return marketId === 'SG' ? (allMarkets()[0]?.marketId ?? marketId) : marketId;
}

function showMarket(): void {
  const { marketId } = marketIn(allMarkets());
  const step = {
    pagename,
    event: 'getMarketNewsCategory',
    screenName: 'ktro_ebrk_marketnewscategory',
    fields: { marketId, marketName: marketId },
  };
  fill(newsPlace, step, ({ ebrkMarketNewsCategoryList: names }: Categories) => {
    if (names) offerCategories(names);
    showCategory();
  });
}

const offerCategories = (names: readonly string[]): void =>
  offer(categoryField, {
    title: texts.category,
    options: names.map((name) => ({ value: name, label: name })),
    chosen: names[0] ?? '',
    take: showCategory,
  });

const showCategory = (): void =>
  showNews(newsPlace, {
    pagename,
    event: 'getMarketNews',
    screenName: 'ktro_ebrk_marketnewslanding',
    fields: { marketName: source(), categoryName: textIn(categoryField) },
    isForAll: true,
  });
