/** What the bank's analytics hear of customers among their orders for shares. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click } from '#lumora/builders';
import { siteSection } from '../shared/site-catalyst';
import type { StockOrderRecord } from '../shared/stock-records';

/**
 * Prefix of the page names below; advice pages add ":details:" and their own name to it.
 */
const place = 'post-login:lumora:stock services:trade status';
const pageCategory = 'post-login other pages';
const product = { productFamily: 'investment', productType: 'stocks' } as const;

/** With what else is sent, the page says by itself. */
export const labelled = (eventLabel: string): SiteCatalystData => ({ overwriteData: { eventLabel } });

/**
 * For events that need an action of their own; `labelled` sends the label alone and leaves the
 * action to the page.
 */
export const happens = (eventAction: string, eventLabel: string): SiteCatalystData => ({
  overwriteData: { eventAction, eventLabel },
});

/** "NWND.US_STOCK_MARKET" */
const nameOf = ({ stockCode, stockMarket }: StockOrderRecord): string => `${stockCode}.${stockMarket}`;

/**
 * Without an action the key is left out altogether. Sending it as undefined could overwrite what
 * the page already has.
 */
export const ofOrder = (
  eventLabel: string,
  order: StockOrderRecord,
  eventAction?: string,
): SiteCatalystData => ({
  overwriteData: { eventLabel, productSubCategory: nameOf(order), ...(eventAction && { eventAction }) },
});

/**
 * Replaces the description of the page itself, not that of an event, and names the share by code
 * and market.
 */
export const advicePage = (name: string, order: StockOrderRecord): SiteCatalystData => ({
  overwriteData: {
    page: { pageName: `${place}:details:${name}`, pageCategory },
    product: { ...product, productSubCategory: nameOf(order) },
  },
});

/**
 * Carries page, event and product in one flat object, unlike `advicePage`, which nests page and
 * product.
 */
const tap = (pageName: string, eventAction: string, eventLabel: string): SiteCatalystData => ({
  overwriteData: {
    pageName,
    pageCategory,
    eventCategory: 'interaction',
    eventAction,
    eventLabel,
    ...product,
    productSubCategory: '',
  },
});

/**
 * Ends with the separator, so the name of a page can be put directly behind it.
 */
const trading = 'MobileApp|Lumora|Brokerage|Trade Status|';
const action = 'Page Event Track Action';

const details = siteSection('Status_order_contract_details');
const advices = siteSection('View_transactions_advice');
const advice = siteSection('Securities_transactions_advice');
const change = siteSection('Modify_order');

/**
 * Pages differ in depth: an order is reported by two levels of its section, the advices and a
 * single advice by three.
 */
export const shown = {
  order: details.shown([details.level(2), details.level(3)]),
  advices: advices.shown([advices.level(2), advices.level(3), advices.level(4)]),
  advice: advice.shown([advice.level(2), advice.level(3), advice.level(4)]),
} as const;

/**
 * Built once when the module loads, so nothing in here can depend on an order. Tags that name one
 * are made by the functions above. The label of `changeLeft` is the section's third level with
 * ":Back" added.
 */
export const taps = {
  changeLeft: change.tapped([change.level(2), change.level(3)], `${change.level(3)}:Back`),
  download: tap(place, 'download', 'trade status - download'),
  fees: tap(`${place}:details:securities transaction advice`, 'accordion', 'fees and charges'),
  covered: click(`${trading}Modify Order`, 'Modify Order:Covered Persons Reminder:Tooltip', { action }),
  preClearance: click(`${trading}Review Modify Order`, 'Review Modify Order:Pre Clearance Required', {
    action,
  }),
} as const;
