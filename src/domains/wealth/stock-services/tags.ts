/** What the bank's analytics hear of customers who order shares on pages. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, dataLayer, pageView } from '#lumora/builders';
import type { StockSide } from '../shared/stock-records';

const services = 'MobileApp|Lumora|Stock Services';
const tradeNow = `${services}|Trade Now`;
const action = 'Page Event Track Action';

export const menuShown = pageView(services);
export const notNow = click(`${services}|Stock Account Required`, 'Not now', { action });

export const taps = {
  edit: click(tradeNow, 'Trade Now:stock:Edit', { action }),
  refresh: click(tradeNow, 'Trade Now:Last Price:Refresh', { action }),
  details: click(tradeNow, 'Trade Now:More about this share', { action }),
  covered: click('MobileApp|Lumora|Brokerage|Trade Now', 'Trade Now:Covered Persons Reminder:Tooltip', {
    action,
  }),
} as const;

const shares = { productFamily: 'investment', productType: 'stocks' } as const;
const trading = 'post-login:lumora:stock services:trade now';

/** `label`: code and market of the share, if he has chosen one. */
export const orderShown = (label = ''): SiteCatalystData =>
  dataLayer(
    trading,
    {
      pageCategory: 'post-login transaction page',
      product: { ...shares, productSubCategory: label },
    },
    { adobeEvent: { eventCategory: 'transaction', eventAction: 'start', eventLabel: '' } },
  );

export const agreementGiven = (eventLabel: string): SiteCatalystData => ({
  overwriteData: { eventLabel, pageName: 'post-login:lumora:stock services:agreement' },
});

// The review. `side` is "Buy" or "Sell", as the customer has read it.

export const feesOpened = (side: string, total: string): SiteCatalystData => ({
  overwriteData: {
    pageName: `${trading}:review ${side} order`,
    eventLabel: total.replace(/ \(.*/, '').replaceAll('&', 'and').toLowerCase(),
  },
});

export const preClearanceOpened = (side: string): SiteCatalystData =>
  click(
    `MobileApp|Lumora|Brokerage|Trade Now|${side} Review Order`,
    `${side} Review Order:Pre Clearance Required`,
    { action },
  );

const funds = 'MobileApp|Lumora|Wealth Management|Stock Services|Trade Brokerage & ETF';

const inOrder = (side: string, page: string, label: string): SiteCatalystData =>
  click(`${funds}|${side}|${page}`, `${side}:${page}:${label}`, { action });

export const factsRead = (side: string, label: string): SiteCatalystData =>
  inOrder(side, 'Keyfact Statement', label);

export const paperOpened = (side: string, label: string): SiteCatalystData =>
  inOrder(side, 'Review Order', `${label}:Confirm ${side} Order`);

export const placedTapped = (
  side: StockSide,
  eventLabel: string,
  productSubCategory: string,
): SiteCatalystData => ({
  overwriteData: {
    pageName: `${trading}:${side.toLowerCase()} order success`,
    eventLabel,
    productSubCategory,
  },
});
