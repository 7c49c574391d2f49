/** What the bank's analytics hear of customers who look at a share. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer, pageView, withCountryCode } from '#lumora/builders';
import { siteSection } from '../shared/site-catalyst';
import type { ChartInterval, NamedStock, StockSide } from '../shared/stock-records';

/** `isOrdering`, `isWatched`: he has come from his order for it, or from a watchlist. */
export interface Viewed {
  /**
   * Made by `stockLabel` in StockProvider, and sent as the product's sub category.
   */
  readonly label: string;
  /**
   * Puts the page under 'trade now' and not under 'browse'.
   */
  readonly isOrdering: boolean;
  /**
   * Read by `detailsShown` alone, where it goes before `isOrdering`.
   */
  readonly isWatched: boolean;
}

/**
 * Ends in a colon, so what follows is put straight behind it.
 */
const services = 'post-login:lumora:stock services:';
const details = siteSection('Stock_detail');

/**
 * Ends without a colon, so its callers start with one: `from(true)` and ':stock details' give
 * 'post-login:lumora:stock services:trade now:stock details'.
 */
const from = (isOrdering: boolean): string => `${services}${isOrdering ? 'trade now' : 'browse'}`;

/**
 * `tap` takes these fields spread among its own, while `dataLayer` gets them as one `product`. The
 * label may be left out, as for the price queue, which has no share to name.
 */
const productOf = (label = '') => ({
  productFamily: 'investment',
  productType: 'stocks',
  productSubCategory: label,
});

/** These stand side by side, and not in groups. */
const tap = (
  pageName: string,
  pageCategory: string,
  eventLabel: string,
  more?: object,
): SiteCatalystData => ({
  overwriteData: {
    pageName,
    pageCategory,
    eventCategory: 'interaction',
    eventAction: 'click',
    eventLabel,
    ...more,
  },
});

/**
 * A watchlist wins: with both flags set, the page ends in 'watchlists:details:stock details' and
 * nothing is said of the order.
 */
export const detailsShown = ({ label, isOrdering, isWatched }: Viewed): SiteCatalystData =>
  dataLayer(`${isWatched ? `${services}watchlists:details` : from(isOrdering)}:stock details`, {
    pageCategory: isWatched ? 'post-login service page' : 'post-login other pages',
    product: productOf(label),
  });

/**
 * BUY is told as 'buy', and whatever else comes as 'sell'.
 */
export const sideChosen = ({ label, isOrdering }: Viewed, side: StockSide): SiteCatalystData =>
  tap(
    `${from(isOrdering)}:stock details`,
    'post-login other pages',
    side === 'BUY' ? 'buy' : 'sell',
    productOf(label),
  );

/**
 * Of the interval just the part behind its first underscore is told: 'A_B' with the name 'C'
 * becomes 'interval-B:C'. Without an underscore that part is empty, and the label still goes out.
 */
export const intervalChosen = (
  { isOrdering }: Viewed,
  interval: ChartInterval,
  name: string,
): SiteCatalystData =>
  tap(
    `${from(isOrdering)}:stock details`,
    isOrdering ? 'post-login transaction page' : 'post-login other pages',
    `interval-${interval.split('_')[1] ?? ''}:${name}`,
  );

/** The buttons of the details, by their words. */
export const buttonTapped = (name: string): SiteCatalystData =>
  details.tapped([details.level(2)], `${details.level(2)}:${name}`);

/**
 * A plain value and not a function, as it tells nothing of the share.
 */
export const pageShown: SiteCatalystData = details.shown([details.level(2)]);

export const quoteShown = ({ label, isOrdering }: Viewed): SiteCatalystData =>
  dataLayer(`${services}${isOrdering ? 'trade now:stock details' : 'browse'}:quote info`, {
    pageCategory: isOrdering ? 'post-login other pages' : 'post-login service page',
    product: { productSubCategory: isOrdering ? '' : label },
  });

/** More of a quote opens. */
export const sectionOpened = ({ isOrdering }: Viewed, eventLabel: string): SiteCatalystData => ({
  overwriteData: {
    pageName: `${services}${isOrdering ? 'trade now:stock details' : 'browse'}:quote info`,
    pageCategory: isOrdering ? 'post-login other pages' : 'post-login service page',
    eventLabel,
  },
});

export const quoteRefreshed = ({ label }: Viewed): SiteCatalystData =>
  tap(`${services}browse:quote info`, 'post-login service page', 'refresh', productOf(label));

export const queueRefreshed: SiteCatalystData = tap(
  `${services}price queue`,
  'post-login other pages',
  'price queue - refresh',
  productOf(),
);

/**
 * The page name itself carries the share's name and code, so the product goes without a sub
 * category.
 */
export const storyShown = ({ stockName, stockCode }: NamedStock): SiteCatalystData =>
  pageView(
    withCountryCode(
      `:KESL:Lumora:Wealth Management:Stock Services:Browse:${stockName}:${stockCode}:News Story`,
    ),
    { productFamily: 'investment', productType: 'stocks' },
  );
