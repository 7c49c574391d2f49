/** What the bank's analytics hear of customers who deal in currencies. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { cta, pageView, siteOf, withCountryCode, withoutEvent } from '#lumora/builders';

/**
 * The closing bar lets a page name follow directly: `section + 'Buy and Sell'` is
 * "MobileApp|Lumora|Foreign Exchange|Buy and Sell". Views and taps both build on it, so a change
 * here renames all of them together.
 */
const section = 'MobileApp|Lumora|Foreign Exchange|';

interface Shown {
  /** Within the whole of foreign exchange. */
  readonly flow?: string;
  /**
   * Either `true` or left out. Without it, `shown` writes no `drawer_direction` at all.
   */
  readonly isDrawer?: true;
  /** What begins or is completed there. */
  readonly service?: readonly [name: string, kind: 'Financial' | 'Non-Financial', at: 'start' | 'complete'];
}

/**
 * Merges the general fields with those of one page. The order counts: what stands further down
 * replaces a field of the same name from `withoutEvent` or `siteOf`. For "Cancel Order" in the
 * flow "View Orders", `flow_name` becomes "Foreign Exchange:View Orders", and without a service
 * the three service fields are absent.
 */
function shown(page: string, { flow, isDrawer, service }: Shown = {}): SiteCatalystData {
  // All three are undefined where a page has no service, which is why they are spread in below
  // only if there is one. Otherwise `service_type` would be joined from nothing. With one it
  // reads, for instance, "Foreign Exchange:Buy and Sell:Financial".
  const [service_name, kind, self_serv] = service ?? [];
  return pageView(section + page, {
    ...withoutEvent,
    ...siteOf(section),
    pagecat: 'wesl account services',
    flow_name: flow ? `Foreign Exchange:${flow}` : 'Foreign Exchange',
    flow_step_num: page,
    ...(isDrawer && { drawer_direction: 'Bottom' }),
    ...(service && {
      service_name,
      service_type: ['Foreign Exchange', service_name, kind].join(':'),
      self_serv,
    }),
    action: section + page,
  });
}

/**
 * Shared by the first and the last page of an order, so that both report the same `flow_name`,
 * "Foreign Exchange:Future Order".
 */
const future = { flow: 'Future Order' };
const exchange = { flow: 'Buy and Sell' };
const alert = { flow: 'Add Price Alert' };

/**
 * Built once, when the module is loaded, so nothing here can depend on what the customer has
 * entered. Where a service has both a start and a complete page, its name and kind have to be the
 * same on both, as `service_type` is made of them.
 */
export const views = {
  performance: shown('Currency Performance Detail', {
    isDrawer: true,
    service: ['Add Currency', 'Non-Financial', 'start'],
  }),
  buySell: shown('Buy and Sell', { ...exchange, service: ['Buy and Sell', 'Financial', 'start'] }),
  exchanged: shown('Buy and Sell Confirmation', {
    ...exchange,
    isDrawer: true,
    service: ['Buy and Sell', 'Financial', 'complete'],
  }),
  futureOrder: shown('Set Future Order', { ...future, service: ['Future Order', 'Financial', 'start'] }),
  ordered: shown('Order Placed', {
    ...future,
    isDrawer: true,
    service: ['Future Order', 'Financial', 'complete'],
  }),
  sellingFrom: shown('Selling From Account', { isDrawer: true }),
  buyingTo: shown('Buying To Account', { isDrawer: true }),
  currencyToBuy: shown('Currency to Buy', { isDrawer: true }),
  currencyToSell: shown('Currency to Sell', { isDrawer: true }),
  priceAlert: shown('Add Price Alert', {
    ...alert,
    isDrawer: true,
    service: ['Price Alert', 'Non-Financial', 'start'],
  }),
  alertAdded: shown('Alert Added', {
    ...alert,
    isDrawer: true,
    service: ['Price Alert', 'Non-Financial', 'complete'],
  }),
  cancelOrder: shown('Cancel Order', { flow: 'View Orders', isDrawer: true }),
  deleteAlert: shown('Delete Price Alert', { flow: 'View Alerts', isDrawer: true }),
} as const;

/** On either tab. */
export const tabShown = (tab: 'Orders' | 'Alerts'): SiteCatalystData =>
  shown(`View ${tab}`, { flow: `View ${tab}`, isDrawer: true });

/**
 * The page is the one on which the customer taps, spelled as in `views`, so that both carry the
 * same `action`. Unless told otherwise, it is a button in the footer.
 */
const tap = (page: string, name: string, type = 'Button', position = 'Footer'): SiteCatalystData =>
  cta(section + page, [name, type, position], {
    ...withoutEvent,
    site_name: 'Banking',
    action: section + page,
  });

/**
 * Only the type is given, so the position stays "Footer".
 */
const terms = (page: string) => tap(page, 'Terms and Conditions', 'Link');

/**
 * The first argument is where the tap happens, not where it leads: `ordersAfterOrder` belongs to
 * "Order Placed", though it opens the orders. Labels go out exactly as written here, including
 * their capitals.
 */
export const taps = {
  addAlert: tap('Currency Performance Detail', 'Add price alert', 'Link', 'Top'),
  setOrder: tap('Currency Performance Detail', 'Set future order'),
  addCurrency: tap('Currency Performance Detail', 'Add currency'),
  futureTerms: terms('Set Future Order'),
  confirmOrder: tap('Set Future Order', 'Confirm'),
  ordersAfterOrder: tap('Order Placed', 'View orders'),
  // The one tap that names its page as a page does.
  exchangeTerms: cta(`${section}Buy and Sell`, ['Terms and Conditions', 'Link', 'Footer'], {
    ...withoutEvent,
    site_name: 'Banking',
    pageName: `${section}Buy and Sell`,
    evarPageName: undefined,
    action: `${section}Buy and Sell`,
  }),
  exchangeDone: tap('Buy and Sell Confirmation', 'Done'),
  ordersAfterExchange: tap('Buy and Sell Confirmation', 'View orders'),
  alertTerms: terms('Add Price Alert'),
  cancelAlert: tap('Add Price Alert', 'Cancel'),
  saveAlert: tap('Add Price Alert', 'Add now'),
  alertsAfterAlert: tap('Alert Added', 'View Alerts'),
  cancelOrder: tap('Cancel Order', 'Cancel Order'),
  orderFromTab: tap('View Orders', 'Set Future Order'),
  alertFromTab: tap('View Alerts', 'Add price alert'),
  deleteAlert: tap('Delete Price Alert', 'Delete Alert'),
} as const;

/**
 * Without a closing bar, unlike `section`, because it is a page name itself. Whatever needs a
 * deeper level adds the bar.
 */
const enquiry = 'MobileApp|Lumora|Fx Rate Enquiry';

/**
 * `further` comes after the common fields and can add to them or replace them, but not `action`,
 * which is set last.
 */
function enquiryShown(name: string, step: string, further?: SiteCatalystData['overwriteData']) {
  // Made once and used twice, so that the page name and `action` stay equal.
  const pageName = withCountryCode(name);
  return pageView(pageName, {
    ...withoutEvent,
    site_name: 'Banking',
    site_section1: withCountryCode('MobileApp|'),
    site_section2: withCountryCode('MobileApp|Lumora|'),
    // With spaces that don't break.
    pagecat: 'wesl\u00a0account\u00a0services',
    flow_name: 'Fx Rates',
    flow_step_num: step,
    ...further,
    action: pageName,
  });
}

/**
 * Only the page for the instrument lies one level deeper, and so it alone names a third section.
 */
export const enquiryViews = {
  rates: enquiryShown(enquiry, 'Fx Rate Enquiry'),
  instrument: enquiryShown(`${enquiry}|Choose an Instrument Type`, 'Choose an Instrument Type', {
    site_section3: withCountryCode(`${enquiry}|`),
  }),
} as const;
