/** What the bank's analytics hear of customers who look at the shares that they hold. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, dataLayer } from '#lumora/builders';
import type { NamedStock } from '../shared/stock-records';

const list = 'MobileApp|Lumora|Stock Services|Stock Holdings';
const details = 'post-login:lumora:stock services:stock holdings:details';
const pageCategory = 'post-login account page';

const tap = (label: string): SiteCatalystData =>
  click(list, `Stock Holdings:${label}`, { pagecat: 'wesl account services' });

export const left = tap('Back');
export const refreshed = tap('Refresh');
/** By the words of the choice. */
export const arrangedBy = tap;

/** `label`: code and market of the share. */
const productOf = (label: string) => ({
  productFamily: 'investment',
  productType: 'stocks',
  productSubCategory: label,
});

export const holdingTapped = (market: string, { stockCode, stockName }: NamedStock): SiteCatalystData => ({
  overwriteData: {
    eventLabel: `${market}:${stockCode}`,
    useraction: { ctaname: `${stockName}:${stockCode}`, ctatype: 'Link', ctaposition: 'Middle' },
  },
});

export const holdingShown = (label: string): SiteCatalystData =>
  dataLayer(details, { pageCategory, product: productOf(label) });

export const tradeTapped = (label: string): SiteCatalystData => ({
  overwriteData: {
    ...{ pageName: details, pageCategory, ...productOf(label) },
    ...{ eventCategory: 'interaction', eventAction: 'click', eventLabel: 'trade now' },
  },
});
