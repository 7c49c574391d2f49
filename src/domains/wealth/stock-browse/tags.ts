/** What the bank's analytics hear of customers who look around on the markets. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, dataLayer, pageView } from '#lumora/builders';
import { browseText } from './texts';

const services = 'MobileApp|Lumora|Stock Services';
const category = { pagecat: 'wesl account services', flow_name: 'eBrokerage' } as const;

const view = (name: string, more?: Readonly<Record<string, string>>): SiteCatalystData =>
  pageView(`${services}|${name}`, { ...category, ...more });
const tap = (page: string, label: string): SiteCatalystData =>
  click(`${services}|${page}`, label, { pagecat: category.pagecat });

export const shown = {
  browse: view('Browse'),
  topTraded: view('Browse|Top Traded Stocks'),
  infoCenter: view('Info Center'),
  faq: view('Info Center|FAQ'),
  videos: view('Info Center|Demo'),
  notices: view('Info Center|Important Notices'),
} as const;

export const listShown = (name: string): SiteCatalystData => tap('Browse', name);
export const seeAllTapped = listShown(browseText.Lbl_Browse_TopRank);

export const newsLeft = tap('Browse|Market News', 'Market News:Back');
export const infoCenterLeft = tap('Info Center', 'Info Center:Back');

/** The news of a market, or on a subject. */
export const newsShown = (of: string): SiteCatalystData =>
  dataLayer(`post-login:lumora:stock services:news:${of.toLowerCase()}`, {
    pageCategory: 'post-login other pages',
    product: { productFamily: 'investment', productType: 'stocks' },
  });

const storyNames: Readonly<Record<string, string>> = { MKTRPT: 'Market Report', BIZ: 'Business News' };

export const storyShown = (newsCategory: string): SiteCatalystData =>
  view(`Browse|${storyNames[newsCategory] ?? newsCategory}`, { flow_step_num: 'News Story' });
