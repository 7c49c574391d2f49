/*
 * Keeps the analytics tags of the money-market screens and sends them. Page views go through
 * `tellPage`, which lays a caller's additions, such as the result of `productOf`, over the fixed
 * tag. Taps are built by `tap` and leave through `send`, whether they are fixed ones named in
 * `tellTap` or the one that `tellNext` makes on the spot.
 */
import type { AnalyticsEngine, Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';
import type { CommonService } from '#core/market/common-service';
import type { SortOrder } from './money-market';

/**
 * Spread at the start of three page tags below, so a field that a page sets itself would win.
 */
const castavel = {
  flow_name: 'Castavel',
  service_type: 'Castavel Buy',
  service_name: 'MMF:Product:Financial',
  product_category: 'Retail',
} as const;

/** The names in angle brackets are sent as they stand. */
const calculator = {
  flow_name: 'Castavel',
  product_name: '<product name>',
  product_category: '<product family>',
} as const;

/**
 * The keys are the names that screens pass to `tellPage`; renaming one means changing its callers
 * too.
 */
const pages = addTags({
  'mss-200-krq': { ...castavel, flow_step_num: 'Listing and fund details', flow_step: 'step2' },
  'mss-FAQ-200-krq': {
    ...castavel,
    pageName: 'MobileApp|Lumora|MMF|Frequently asked question',
    flow_step_num: 'Frequently asked question',
  },
  maximizeInterestCalculator: {
    ...calculator,
    flow_step_num: 'Invest Your Cash',
    service_type: 'Maximize Cash',
    service_name: '<product family>',
    flow_step: 'step2',
  },
  howMuchToInvestCalculator: { ...calculator, flow_step_num: 'Calculate How Much To Invest' },
  'cfs-FAQ-200-krq': {
    ...castavel,
    pageName: 'MobileApp|Lumora|MMF|Buy Fund',
    flow_step_num: 'Buy Fund',
    flow_step: 'step4',
  },
  'coffrel-sell-200': {
    pagename: 'MobileApp|R47|KRQ|Investment|Money Market Fund|Sell|Units to sell',
    site_section1: 'Investment',
    site_section2: 'Money Market Fund',
    site_section3: 'Sell',
    pagecat: 'transaction',
    self_serv_type: 'Sell',
    self_serv: 'step2',
  },
});

/**
 * Builds a new object each time, so additions never stay in the shared tag. For `mss-200-krq`
 * sorted by `YIELD_RANGE` the fixed fields go out with `product_name` set to `HighestReturn`.
 */
export const tellPage = (analytics: AnalyticsEngine, name: keyof typeof pages, more?: Tag): void =>
  analytics.openPage({ ...pages[name], ...more });

/** Lists and their questions are counted by what the customer has sorted them for. */
export const productOf = (sortBy: SortOrder): Tag => ({
  product_name: sortBy === 'YIELD_RANGE' ? 'HighestReturn' : 'QuickerSettlement',
});

/**
 * Derives `page_inter` from the other parts, for example `Invest Now:Next|Button|Footer`. As
 * `more` is spread last, it can replace any field, this one included.
 */
const tap = (site_name: string, cta_name: string, type: string, more: Tag): Tag => ({
  site_name,
  cta_name,
  cta_type: type,
  cta_position: 'Footer',
  cta_clicks: 'click',
  page_inter: `${cta_name}|${type}|Footer`,
  ...more,
});

const taps = {
  proceed: tap('Investment', 'Proceed to select a fund', 'Button', {
    evarPageName: 'MobileApp|R47|Castavel|Invest Your Cash',
    service_type: 'Maximize Cash',
    service_name: 'Castavel:Maximize Cash:Financial',
    self_serv: 'complete',
  }),
  allFunds: tap('Investment', 'View all list of mutual funds', 'Link', {
    eVarPageName: 'MobileApp|Lumora|MMF|Listing and fund details',
  }),
  riskProfile: tap('Credit Card', 'Money Market Fund:Complete risk profile', 'Button', {
    evarPageName:
      'MobileApp|Lumora|Castavel|Financial Readiness|Challenges|First Investment|Money Market Fund',
  }),
} as const;

/**
 * The third argument repeats the tag's `page_inter`, so a tag sent this way should come from
 * `tap`, which sets it.
 */
const send = (analytics: AnalyticsEngine, tag: Tag): void =>
  analytics.triggerSiteCatalyst('ACTION', tag, String(tag['page_inter']));

export const tellTap = (analytics: AnalyticsEngine, name: keyof typeof taps): void =>
  send(analytics, taps[name]);

/** The customer goes on from his amounts. Only here does the market stand in front of the page's name. */
export function tellNext(analytics: AnalyticsEngine, common: Pick<CommonService, 'withCountryCode'>): void {
  // Made at the time of the call, because the prefix comes from the service; that is why this tag
  // does not stand among the fixed `taps`.
  const evarPageName = common.withCountryCode('MobileApp|R47|KRQ|Investment|Mutual Fund|Buy|Invest Now');
  send(analytics, tap('Investment', 'Invest Now:Next', 'Button', { evarPageName }));
}
