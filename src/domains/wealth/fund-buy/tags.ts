/*
 * Names the pages and taps of a fund purchase for analytics and sends them. Small builders put the
 * tags together once, when the module loads; the tell functions pick one by the kind of fund, the
 * outcome or the key given, and add what only the order knows. Pages go out through openPage and
 * taps through triggerSiteCatalyst. Tags made by krqPage hold a placeholder and have to pass
 * through openKrqPage, which fills it.
 */
import type { AnalyticsEngine, Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';
import type { OrderResult } from '../shared/fund-purchase';
import { type FundOrder, isMoneyMarket } from './road';

const buying = 'MobileApp|R47|Investment|Mutual Fund|Buy';
/**
 * Ends in a bar, unlike buying, to which page adds one itself. A name is joined to this directly.
 */
const readiness = 'MobileApp|Lumora|Castavel|Financial Readiness|';
const firstInvestment = `${readiness}Challenges|First Investment|`;

/**
 * The name goes out under both spellings. more comes last and so wins: with it a page can add keys
 * or replace the ones above.
 */
const page = (name: string, more: Tag = {}): Tag => ({
  pageName: `${buying}|${name}`,
  pagename: `${buying}|${name}`,
  site_section1: 'Investment',
  site_section2: 'Mutual Fund',
  site_section3: 'Buy',
  pagecat: 'transaction',
  self_serv_type: 'Buy',
  ...more,
});

const krqPage = (name: string): Tag => ({
  pageName: `MobileApp|R47|KRQ|<<ModuleName>>|Buy|${name}`,
  site_section3: 'Investment|<<ModuleName>>',
});

/**
 * With the defaults, 'Confirmation:Done' gives a page_inter of 'Confirmation:Done|Button|Footer'.
 */
const tap = (
  evarPageName: string,
  site_name: string,
  cta_name: string,
  type = 'Button',
  place = 'Footer',
) => ({
  evarPageName,
  site_name,
  cta_name,
  cta_type: type,
  cta_position: place,
  cta_clicks: 'click',
  page_inter: `${cta_name}|${type}|${place}`,
});

/** These two pages don't count where the customer has found the fund. */
const fromMenu = { self_serv_type_detail: 'Menu' };

/**
 * The keys are more than labels: tellKrqResult builds two of them from the outcome, and tellPage
 * accepts four. Renaming one means changing it there too.
 */
const tags = addTags({
  'mf-200-relationship': page('Select Relationship', {
    site_name: 'Investment',
    flow_name: 'Mutual Fund Buy',
    flow_step_num: '1',
  }),
  macTrade300InvestNow: page('Enter Investment Amount', { self_serv: 'start', ...fromMenu }),
  mac600TopUp: page('Top Up Required'),
  'mac-search-to-buy-600': page('Review Investment Order', { self_serv: 'step2', ...fromMenu }),
  'mac-search-to-buy-600-krq-insufficientfund': krqPage('Error|Insufficient Funds'),
  'mac-search-to-buy-700': page('Confirmation', { self_serv: 'complete' }),
  'mac-search-to-buy-700-krq-unsuccess': krqPage('Unsuccessful'),
  'mac-search-to-buy-700-krq-partialsuccess': krqPage('Partially Successful'),
  'mac-search-to-buy-700-krq-tq': {
    pageName: `${firstInvestment}Way to go`,
    site_name: 'Castavel',
    site_section4: readiness,
    site_section5: `${readiness}Challenges|`,
    product_type: 'Investment',
    product_category: 'Retail',
    flow_name: 'Castavel Financial Readiness',
    flow_step_num: 'Way to go',
  },
  mfFundBuyNo: tap(`${buying}|Confirmation`, 'Investment', 'Confirmation:Done'),
  mfFundShowSummaryYes: tap(buying, 'Investment', 'Confirmation:Show Summary', 'Link', 'Body'),
  mfFundShowSummaryNo: tap(buying, 'Investment', 'Confirmation:Hide Summary', 'Link', 'Body'),
});

const moneyMarketBuy = {
  flow_name: 'Castavel',
  service_type: 'Castavel Buy',
  service_name: 'MMF:Product:Financial',
  product_category: 'Retail',
} as const;

const taps = {
  relationship: tap(
    'MobileApp|Lumora|Invetments|Mutual Fund|Select Relationship',
    'Investment',
    'Select Relationship:Next',
  ),
  buyMoneyMarket: tap('MobileApp|Lumora|MMF|Review and Confirm', 'Investment', 'Review and Confirm:Buy fund'),
  amountsKrq: tap('MobileApp|R47|KRQ|Investment|Mutual Fund|Buy|Invest Now', 'Investment', 'Invest Now:Next'),
  backToReadiness: tap(`${firstInvestment}Way to go`, 'Credit Card', 'Way to go:Back to Financial Readiness'),
  doneInReadiness: tap(`${firstInvestment}Suceess`, 'Credit Card', 'Success:Done'),
  leave: tags.mfFundBuyNo,
} as const;

export const tellTap = (analytics: AnalyticsEngine, name: keyof typeof taps): void =>
  analytics.triggerSiteCatalyst('ACTION', taps[name], String(taps[name]['page_inter']));

/**
 * The tag is spread after the entry point and wins: the pages with fromMenu say 'Menu' whatever
 * the order holds, and the others keep the order's entryPoint.
 */
export const tellPage = (
  analytics: AnalyticsEngine,
  name: 'mf-200-relationship' | 'macTrade300InvestNow' | 'mac-search-to-buy-600' | 'mac-search-to-buy-700',
  { entryPoint }: FundOrder,
): void => analytics.openPage({ self_serv_type_detail: entryPoint, ...tags[name] });

/** @param product what the market calls money-market funds there. Else they are counted by their names. */
export function tellReview(analytics: AnalyticsEngine, order: FundOrder, product: string): void {
  if (!isMoneyMarket(order)) return tellPage(analytics, 'mac-search-to-buy-600', order);
  // An empty product falls back to the fund's own name, since || passes over the empty string as
  // well as undefined.
  analytics.openPage({
    ...moneyMarketBuy,
    pageName: 'MobileApp|Lumora|MMF|Review and Confirm',
    flow_step_num: 'Review and Confirm',
    flow_step: 'step5',
    product_name: product || order.fund?.fundName,
  });
}

export function tellSummary(analytics: AnalyticsEngine, isShown: boolean, isOnlyMonthly: boolean): void {
  const tag = isShown ? tags.mfFundShowSummaryYes : tags.mfFundShowSummaryNo;
  // An order with both halves comes in with isOnlyMonthly false and is counted as 'One Time'.
  const pageName = `${buying}|Confirmation|${isOnlyMonthly ? 'Regular Savings Plan' : 'One Time'}`;
  analytics.triggerSiteCatalyst('ACTION', { ...tag, pageName });
}

const moduleOf = (order: FundOrder) => (isMoneyMarket(order) ? 'Coffrel' : 'Mutual Fund');

function openKrqPage(analytics: AnalyticsEngine, tag: Tag, order: FundOrder, page_type: string): void {
  // Fills the placeholder in each value, so that site_section3 becomes 'Investment|Mutual Fund'
  // for a fund outside the money market. The entries go into a new object, because the shared tag
  // must keep its placeholder for the next order. String turns other kinds of value into text on
  // the way.
  const named = Object.entries(tag).map(([name, value]) => [
    name,
    String(value).replaceAll('<<ModuleName>>', moduleOf(order)),
  ]);
  analytics.openPage(Object.fromEntries(named) as Tag, { page_type, cust_type: 'KRQ' });
}

export const tellLowFunds = (analytics: AnalyticsEngine, order: FundOrder): void =>
  openKrqPage(analytics, tags['mac-search-to-buy-600-krq-insufficientfund'], order, 'bottom drawer');

export const tellTopUp = (analytics: AnalyticsEngine, { entryPoint }: FundOrder): void =>
  analytics.openPage({ ...tags.mac600TopUp, self_serv_type_detail: entryPoint });

export function tellLowerAmount(analytics: AnalyticsEngine, order: FundOrder): void {
  const name = moduleOf(order);
  const pagename = `MobileApp|R47|${name}|Portfolio|Error|Insufficient Funds`;
  const page_inter = `${name}:Portfolio Fund:Error:Insufficient Funds:Lower Investment Amount Button Clicked`;
  // Lists the four values sent beside it, so this text and the tag below have to be kept in step.
  const linkTrackVars =
    'contextData.pagename,contextData.evarPageName,contextData.page_inter,contextData.cust_type';
  analytics.triggerSiteCatalyst(
    'ACTION',
    { linkTrackVars, pagename, evarPageName: pagename, page_inter, cust_type: 'KRQ' },
    page_inter,
  );
}

/** What a result in digital wealth is counted as. */
export function tellKrqResult(
  analytics: AnalyticsEngine,
  order: FundOrder,
  result: OrderResult,
  isChallenge: boolean,
  product: string,
): void {
  // The order of the checks counts. A failed or partial order is counted as such before anything
  // else, and with 'Successful' ruled out, whatever isn't 'Unsuccessful' is partial.
  if (result !== 'Successful') {
    const kind = result === 'Unsuccessful' ? 'unsuccess' : 'partialsuccess';
    return openKrqPage(analytics, tags[`mac-search-to-buy-700-krq-${kind}`], order, 'page');
  }
  // A challenge comes before the kind of fund, so a money-market buy within one is counted as the
  // challenge's page.
  if (isChallenge) return analytics.openPage(tags['mac-search-to-buy-700-krq-tq']);
  if (isMoneyMarket(order))
    return analytics.openPage({
      ...moneyMarketBuy,
      pageName: 'MobileApp|Lumora|MMF|Success',
      flow_step_num: 'Success',
      self_serv: 'complete',
      product_name: product || order.fund?.fundName,
    });
  // What is left is a full success with another fund, counted like one outside KRQ and without a
  // cust_type.
  tellPage(analytics, 'mac-search-to-buy-700', order);
}
