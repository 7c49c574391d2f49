/** What the bank's analytics hear of customers who look at the shares that they hold. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, dataLayer } from '#lumora/builders';
import { marketIdOf, type NamedStock } from '../shared/stock-records';

const list = 'MobileApp|Lumora|Stock Services|Stock Holdings';
const details = 'post-login:lumora:stock services:stock holdings:details';
const pageCategory = 'post-login account page';

const tap = (label: string): SiteCatalystData =>
  click(list, `Stock Holdings:${label}`, { pagecat: 'wesl account services' });

export const left = tap('Back');
export const refreshed = tap('Refresh');
/** By the words of the choice. */
export const arrangedBy = tap;

const productOf = ({ stockCode, stockMarket }: NamedStock) => ({
  productFamily: 'investment',
  productType: 'stocks',
  productSubCategory: `${stockCode}.${marketIdOf(stockMarket) ?? ''}`,
});

export const holdingTapped = (market: string, { stockCode, stockName }: NamedStock): SiteCatalystData => ({
  overwriteData: {
    eventLabel: `${market}:${stockCode}`,
    useraction: { ctaname: `${stockName}:${stockCode}`, ctatype: 'Link', ctaposition: 'Middle' },
  },
});

export const holdingShown = (stock: NamedStock): SiteCatalystData =>
  dataLayer(details, { pageCategory, product: productOf(stock) });

export const tradeTapped = (stock: NamedStock): SiteCatalystData => ({
  overwriteData: {
    ...{ pageName: details, pageCategory, ...productOf(stock) },
    ...{ eventCategory: 'interaction', eventAction: 'click', eventLabel: 'trade now' },
  },
});
