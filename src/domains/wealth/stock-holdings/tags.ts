/** What the bank's analytics hear of customers who look at the shares that they hold. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer } from '#lumora/builders';
import { siteSection } from '../shared/site-catalyst';
import type { StockHolding } from '../shared/stock-records';

const list = siteSection('Stock_holding');
const details = 'post-login:lumora:stock services:stock holdings:details';
const pageCategory = 'post-login account page';

const tap = (label: string): SiteCatalystData => list.tapped([list.level(2)], `${list.level(2)}:${label}`);

export const left = tap('Back');
export const refreshed = tap('Refresh');
/** By the words of the choice. */
export const arrangedBy = tap;

/** Those that have gained or lost, by the market on which they are traded: "hong kong:Gains". */
export const movementChosen = (market: string, label: string): SiteCatalystData => ({
  overwriteData: { eventLabel: `${market.toLowerCase()}:${label.replaceAll('&', 'and')}` },
});

/** `label`: code and market of the share. */
const productOf = (label: string) => ({
  productFamily: 'investment',
  productType: 'stocks',
  productSubCategory: label,
});

export const holdingTapped = (
  market: string,
  { stockCode, stockName, stockNameInEnglish = stockName }: StockHolding,
): SiteCatalystData => ({
  overwriteData: {
    eventLabel: `${market}:${stockCode}`,
    useraction: { ctaname: `${stockNameInEnglish}:${stockCode}`, ctatype: 'Link', ctaposition: 'Middle' },
  },
});

export const holdingShown = (label: string): SiteCatalystData =>
  dataLayer(details, { pageCategory, product: productOf(label) });

export const tradeTapped = (label: string): SiteCatalystData => ({
  overwriteData: {
    pageName: details,
    pageCategory,
    ...productOf(label),
    eventCategory: 'interaction',
    eventAction: 'click',
    eventLabel: 'trade now',
  },
});
