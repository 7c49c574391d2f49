/*
 * Builds the analytics data of the sale screens and passes it to the engine. Page views come from
 * a table of tags that is registered once, when the module loads, and is looked up by name. Taps
 * are put together when they happen, all through tellTap, so that their fields agree.
 */
import type { AnalyticsEngine, Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

const selling = 'MobileApp|R47|Investment|Mutual Fund|Sell|';
const krqSelling = 'MobileApp|R47|KRQ|Investment|Mutual Fund|Sell|';

/**
 * What a page adds is spread last, so it wins over the common fields if both have the same key.
 */
const page = (name: string, more: Tag): Tag => ({
  pageName: selling + name,
  site_name: 'Investment',
  site_section1: 'Investment',
  site_section2: 'Mutual Fund',
  site_section3: 'Sell',
  pagecat: 'transaction',
  ...more,
});

const step = (flow_step_num: string): Tag => ({
  flow_name: 'Mutual Fund Sell',
  flow_step_num,
  dynamic_cont_appr: 'no',
});

const tags = addTags({
  'mf-sell-200': page('Units', step('1')),
  'mf-sell-600': page('Review and Confirm', step('2')),
  'mutual-fund-sell-600-change-account': page('Select Account to Credit', {
    pagename: `${selling}Select Account to Credit`,
    self_serv_type: 'Sell',
    self_serv: 'step4',
  }),
});

/**
 * The name is limited to the keys of the table, so a page without a tag is already a type error.
 */
export const tellPage = (analytics: AnalyticsEngine, name: keyof typeof tags): void =>
  analytics.openPage(tags[name]);

/** In digital wealth, the first page names the fund. */
export const tellKrqUnits = (analytics: AnalyticsEngine, fundName: string): void =>
  analytics.openPage({ ...tags['mf-sell-200'], pageName: `${krqSelling}Units`, product_name: fundName });

/**
 * Name and place are joined for the interaction: tellNext gives 'Units:Next|Button|Footer'. The
 * same string goes into the data and is passed as the last argument, so it is built once.
 */
function tellTap(analytics: AnalyticsEngine, evarPageName: string, name: string, place = 'Footer'): void {
  const page_inter = `${name}|Button|${place}`;
  const tap = { cta_name: name, cta_type: 'Button', cta_position: place, cta_clicks: 'click', page_inter };
  analytics.triggerSiteCatalyst('ACTION', { evarPageName, site_name: 'Investment', ...tap }, page_inter);
}

export const tellNext = (analytics: AnalyticsEngine): void =>
  tellTap(analytics, `${krqSelling}Units`, 'Units:Next');

/** Such as "Confirm", or what the document that is opened counts as. */
export const tellReview = (analytics: AnalyticsEngine, control: string): void =>
  tellTap(analytics, `${krqSelling}Review and Confirm`, `Review and Confirm:${control}`);

/**
 * The button stands within the page, so the place is given instead of the default and the
 * interaction ends in 'Middle'.
 */
export const tellSummary = (analytics: AnalyticsEngine, countryCode: string): void =>
  tellTap(
    analytics,
    `${countryCode} MobileApp|KRQ|Investment|Mutual Fund|Sell|Success`,
    'Sell Success:Show Summary',
    'Middle',
  );
