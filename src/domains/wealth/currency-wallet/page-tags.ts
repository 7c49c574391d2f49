/** What the analytics hear of customers on the wallet's pages. Their names go without the market's. */
import { cta, pageView, withoutEvent } from '#lumora/builders';

/**
 * The bar at the end belongs to the name, since what follows is simply appended.
 */
const place = 'MobileApp|Lumora|';
const exchange = `${place}Foreign Exchange|`;
const site = { ...withoutEvent, site_name: 'Banking' } as const;

/**
 * Unless told otherwise, the action repeats the page's name, and the link counts as standing in
 * the middle.
 */
const clickOn = (page: string, name: string, action = page, position = 'Middle') =>
  cta(page, [name, 'Link', position], { ...site, action });

/** By what he taps on the wallet's first page, and on that of a currency. */
const dashboardClicks = {
  add: 'Add Currency',
  details: 'Details',
  buy: 'Buy Now',
  futureOrder: 'Buy at Target Rate',
  priceAlert: 'Alert Added at Target Rate',
  orders: 'View Alerts and Orders',
} as const;

/**
 * Taken from the keys of the table, so a click without a label doesn't compile.
 */
export type DashboardClick = keyof typeof dashboardClicks;

/**
 * @param customer "Retail" or "QJV".
 * @param name of the account, or of the product for its orders and alerts.
 */
export function dashboardClick(customer: string, click: DashboardClick, name = '') {
  // Two examples: ('Retail', 'details', 'Travel') reports the page "MobileApp|Lumora|Retail
  // Dashboard:Travel", while 'buy' with the same name reports "MobileApp|Lumora|Retail Foreign
  // Dashboard:Travel". The action starts with the plain dashboard in both cases, as in "Retail
  // Dashboard:Buy Now:Link Clicked".
  const dashboard = `${customer} Dashboard`;
  // Only these two clicks have a page of their own, and the others fall back to ofCurrency.
  const page = { add: dashboard, details: `${dashboard}:${name}` };
  const ofCurrency = `${customer} Foreign Dashboard:${name}`;
  const label = dashboardClicks[click];
  return clickOn(
    place + (click in page ? page[click as keyof typeof page] : ofCurrency),
    label,
    `${dashboard}:${label}:Link Clicked`,
  );
}

const pages = {
  ...site,
  site_section1: 'MobileApp|',
  site_section2: place,
  pagecat: 'wesl account services',
};

export const dashboardView = (customer: string) =>
  pageView(`${place}${customer} Dashboard`, {
    ...pages,
    site_section3: '',
    site_section4: '',
    site_section5: '',
    page_type: 'Lumora',
    dynamic_content_appr: `${customer} Dashboard:  Nomara`,
    action: `${place}${customer} Dashboard: Nomara`,
  });

/**
 * The extra fields are spread last, so they can add to the ones above or replace them.
 */
const viewOf = (pageName: string, site_section3: string, step: string, more = {}) =>
  pageView(pageName, {
    ...pages,
    site_section3,
    flow_name: 'Foreign Exchange',
    flow_step_num: step,
    drawer_direction: 'Bottom',
    action: pageName,
    ...more,
  });

/**
 * Views and clicks take their page names from these constants, so that a click is reported under
 * the same name as the view it belongs to.
 */
const benefitsName = `${place}QJV Dashboard|Foreign Exchange Landing`;
const selectName = `${exchange}Select Currency to Add`;
const addedName = `${exchange}Currency Added Success`;
const ofDashboard = `${place}QJV Dashboard|`;

/**
 * These views are built once, when the module loads, as none of them depends on who the customer
 * is. dashboardView does, and is therefore a function.
 */
export const benefitsView = viewOf(benefitsName, ofDashboard, 'Foreign Exchange Landing');
export const selectView = viewOf(selectName, ofDashboard, 'Select Currency to Add');
export const addedView = viewOf(addedName, exchange, 'Currency Added Success', {
  service_name: 'Add Currency',
  service_type: 'Foreign Exchange:Add Currency:Non-Financial',
  self_serv: 'complete',
});

const benefitsClick = (name: string) =>
  cta(benefitsName, [name, 'Link', 'Middle'], { ...site, cta_clicks: 'clicks', action: benefitsName });
export const startClick = benefitsClick('Lets Start');
export const gotItClick = benefitsClick('Got It');
export const currencyClick = (currency: string) => clickOn(selectName, currency);
/**
 * The action is spelled out only because the position after it differs from the default.
 */
export const fundClick = clickOn(addedName, 'Fund currency', addedName, 'Footer');
