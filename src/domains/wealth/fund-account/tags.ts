/*
 * Reports to analytics what happens while a fund account is opened: the page, the papers read, the
 * tap on the button and the new account. The screens call the tell functions without asking which
 * flow they are in; these pick the tag by isKrqFlow. Where a flow doesn't count an event, there is
 * no tag and nothing is sent.
 */
import type { AnalyticsEngine, Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

/** What the customer was about to buy. */
export type Ordered = 'fund' | 'moneyMarket' | 'portfolio';
export type Paper = 'terms' | 'notice';

const standardPage = 'MobileApp|R47|Investment|Mutual Fund|Buy|New Mutual Funds Account';
const krqPage = 'MobileApp|R47|KRQ|Investment|Mutual Fund|Buy|Account Opening';
const opening = 'Mutual Fund Buy:Account Opening:';

/**
 * Describes a tap on a page and joins its name, type and position into page_inter. A name "X" with
 * the defaults gives "X|Link|Footer".
 */
const tap = (evarPageName: string, cta_name: string, cta_type = 'Link', cta_position = 'Footer') => ({
  evarPageName,
  site_name: 'Investment',
  cta_name,
  cta_type,
  cta_position,
  cta_clicks: 'click',
  page_inter: `${cta_name}|${cta_type}|${cta_position}`,
});

const tags = addTags({
  macAccountOpening200: {
    pageName: standardPage,
    site_section1: 'Investment',
    site_section2: 'Mutual Fund',
    site_section3: 'Buy',
    pagecat: 'transaction',
    self_serv_type: 'Buy',
  },
});

/** The blank is the analytics' own. */
const productVars =
  'contextData.pagename,contextData.evarPageName,contextData.site_name,contextData.cta_name,contextData.cta_type,contextData.cta_position,contextData.cta_clicks,contextData.product_name, contextData.product_category,contextData.page_inter';

/**
 * Spreads the tap first and adds the product's fields to it; one name serves as both product and
 * category. "Important Document" gives the page_inter "Important Document|Link|Content Block".
 */
const ofProduct = (name: string): Tag => ({
  ...tap(krqPage, name, 'Link', 'Content Block'),
  linkTrackVars: productVars,
  pageName: krqPage,
  product_name: name,
  product_category: name,
});

/**
 * Shared by funds and the money market, so a change here alters both.
 */
const krqTerms = tap(krqPage, `${opening}Terms and Conditions`);

/** Digital wealth doesn't count all of them. */
const krqPapers: Readonly<Record<Ordered, Readonly<Partial<Record<Paper, Tag>>>>> = {
  fund: { terms: krqTerms, notice: tap(krqPage, `${opening}Import Document`) },
  moneyMarket: { terms: krqTerms, notice: ofProduct(`${opening}Important Document`) },
  portfolio: { notice: ofProduct('Important Document') },
};

/**
 * Has a page name of its own: its parts differ from those of krqPage, so the constant can't be
 * used here.
 */
const krqOpen = tap(
  'MobileApp|R47|KRQ|Mutual Fund|Buy|Account Opening',
  'Account Opening:Open Account',
  'Button',
);

const opened = {
  linkTrackVars:
    'contextData.page_inter,contextData.pagename,s.contextData.bank_app_events,contextData.evarPageName',
  page_inter: 'MAC:Next Button Clicked',
  evarPageName: standardPage,
  bank_app_events: 'account open success',
};

/**
 * An undefined tag ends here without a call, which lets the tables and callers leave out what
 * isn't counted. The page_inter also goes along as the third argument, made a string because a tag
 * is read by key.
 */
const tell = (analytics: AnalyticsEngine, tag: Tag | undefined) =>
  tag && analytics.triggerSiteCatalyst('ACTION', tag, String(tag['page_inter']));

/**
 * The flow's page name has to follow the shared tag, since the later spread wins. All other fields
 * are the same in both flows.
 */
export const tellPage = (analytics: AnalyticsEngine, isKrqFlow: boolean, entryPoint?: string): void =>
  analytics.openPage({
    ...tags.macAccountOpening200,
    ...(isKrqFlow && { pageName: krqPage }),
    self_serv_type_detail: entryPoint,
  });

export const tellPaper = (
  analytics: AnalyticsEngine,
  paper: Paper,
  { title, ordered, isKrqFlow }: { title: string; ordered: Ordered; isKrqFlow: boolean },
): void => {
  // In this flow the title plays no part, and a portfolio's terms have no tag, so nothing is sent
  // for them. In the other flow the tag is built from the title that the customer sees, so a
  // changed text changes what is reported.
  if (isKrqFlow) tell(analytics, krqPapers[ordered][paper]);
  // Known by the page's name.
  else analytics.triggerSiteCatalyst('ACTION', tap(standardPage, opening + title));
};

/** Digital wealth counts the tap, and all others the new account. */
export const tellOpen = (analytics: AnalyticsEngine, isKrqFlow: boolean): void =>
  tell(analytics, isKrqFlow ? krqOpen : undefined);
export const tellOpened = (analytics: AnalyticsEngine, isKrqFlow: boolean): void =>
  tell(analytics, isKrqFlow ? undefined : opened);
