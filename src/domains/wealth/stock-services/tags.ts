/** What the bank's analytics hear of customers who order shares on pages. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, dataLayer, pageView, withCountryCode } from '#lumora/builders';
import { siteSection } from '../shared/site-catalyst';
import type { NamedStock, StockSide } from '../shared/stock-records';
import type content from './texts/stockservice.en.json';
import { noAccountText, tradeText } from './texts';

const tradeNow = siteSection('tradeNow');
/**
 * Shared by the three taps below that `tradeNow` builds, so they are all counted under the same
 * page level.
 */
const order = [tradeNow.level(2)];
const action = 'Page Event Track Action';

export const menuShown = siteSection('menuList').shown();
/**
 * The label is the button's own text, so a change in the content also changes what analytics
 * receive.
 */
export const notNow = click('Stock Account Required', noAccountText.Btn_Applyforstockaccount_Notnow, {
  action,
});

/**
 * Only the type comes from the English content. Callers hand in the words themselves, and a key
 * renamed there stops this from compiling.
 */
type Words = Readonly<
  Pick<(typeof content)['TradeNow'], 'Lbl_TradeNow_Point' | 'List_TradeNow_Market_Mapping'>
>;

/** The share of an order or of its quote: "00721.Hong Kong". */
export const orderLabel = (
  { stockCode, stockMarket }: Pick<NamedStock, 'stockCode' | 'stockMarket'>,
  { Lbl_TradeNow_Point: point, List_TradeNow_Market_Mapping: markets }: Words,
): string => `${stockCode}${point}${markets[stockMarket]}`;

/**
 * Nothing here depends on the order in hand, so these are built once, when the module loads.
 * Events that vary with the order are functions further down.
 */
export const taps = {
  edit: tradeNow.tapped(order, `${tradeNow.level(2)}:stock:Edit`),
  refresh: tradeNow.tapped(order, `${tradeNow.level(2)}:Last Price:Refresh`),
  details: tradeNow.tapped(order, tradeText.Txt_TradeNow_Stock_Detail),
  covered: click('MobileApp|Lumora|Brokerage|Trade Now', 'Trade Now:Covered Persons Reminder:Tooltip', {
    action,
  }),
} as const;

/**
 * Goes into the `product` of `orderShown`, next to the label of the share.
 */
const shares = { productFamily: 'investment', productType: 'stocks' } as const;
/**
 * Stands alone as the name of the order page and begins those of later steps: with "Buy", the
 * review becomes "post-login:lumora:stock services:trade now:review Buy order".
 */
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

/** The buttons below an order, by their words. */
export const orderLeft = (label: string, side: StockSide): SiteCatalystData => ({
  overwriteData: { eventLabel: `${label}:${side.toLowerCase()}` },
});

/** The button that places it. */
export const orderConfirmed = (eventLabel: string): SiteCatalystData => ({ overwriteData: { eventLabel } });

/** Without a fresh review of what he knows of investing, the bank takes no order. */
const reviewRequired = withCountryCode('MobileApp|Lumora|Brokerage|Trade Now|CAR Renewal Require');
/**
 * Page view and tap carry the same name with its country code, which ties the tap to the page it
 * was made on.
 */
export const renewal = {
  shown: pageView(reviewRequired, {
    pagecat: 'wesl account services',
    flow_step_num: 'STP',
    flow_name: 'STP eBrokerage',
  }),
  tapped: click(reviewRequired, 'Update Form', { action: 'Update Form' }),
} as const;

/**
 * Replaces the page name as well as the label, so the event is reported under the agreement page.
 */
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

/**
 * The side appears in both the first and the second argument: "Buy" gives "Buy Review Order" at
 * the end of one and at the start of the other.
 */
export const preClearanceOpened = (side: string): SiteCatalystData =>
  click(
    `MobileApp|Lumora|Brokerage|Trade Now|${side} Review Order`,
    `${side} Review Order:Pre Clearance Required`,
    { action },
  );

const funds = 'MobileApp|Lumora|Wealth Management|Stock Services|Trade Brokerage & ETF';

/**
 * Joins the same parts twice, with bars for the first argument and with colons for the second.
 * "Buy", "Keyfact Statement" and "Read" end in "|Buy|Keyfact Statement" and "Buy:Keyfact
 * Statement:Read".
 */
const inOrder = (side: string, page: string, label: string): SiteCatalystData =>
  click(`${funds}|${side}|${page}`, `${side}:${page}:${label}`, { action });

export const factsRead = (side: string, label: string): SiteCatalystData =>
  inOrder(side, 'Keyfact Statement', label);

/**
 * Names the side twice: "Fees" for "Buy" becomes "Buy:Review Order:Fees:Confirm Buy Order".
 */
export const paperOpened = (side: string, label: string): SiteCatalystData =>
  inOrder(side, 'Review Order', `${label}:Confirm ${side} Order`);

/**
 * Takes the side as the order holds it, "BUY" or "SELL", and not as the customer reads it. Lower
 * case makes the page name end in "buy order success".
 */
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
