/** What the bank's analytics hear of the consents that exchanges ask for. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, dataLayer, pageView, siteOf } from '#lumora/builders';
import type { MarketKey } from './consents';

const services = 'MobileApp|Lumora|Profile & Settings|';
/**
 * The name set here comes after the spread, so it wins over one that siteOf may give.
 */
const site = { ...siteOf(services), site_name: 'Investment' };
/**
 * For "Error Scenarios" this gives "MobileApp|Lumora|Profile & Settings|Investment Services|Error
 * Scenarios". The first part already ends in a separator, so none is added between the two.
 */
const pageName = (name: string) => `${services}Investment Services|${name}`;

/**
 * The satisfies clause makes the compiler demand an entry for each market, while "as const" keeps
 * the exact wording in the types. For HK the page and the flow differ by the prefix; for CN they
 * are the same.
 */
const names = {
  HK: {
    landing: 'hong kong investor identification consent',
    page: 'HK Investor Identification Regime Client Consent',
    flow: 'Investor Identification Regime Client Consent',
  },
  CN: {
    landing: 'china trading services consent',
    page: 'China Connect Securities Trading Services Consent',
    flow: 'China Connect Securities Trading Services Consent',
  },
} as const satisfies Readonly<Record<MarketKey, object>>;

/**
 * For HK the page is called "post-login:lumora:hong kong investor identification consent".
 */
export const landing = (market: MarketKey): SiteCatalystData =>
  dataLayer(`post-login:lumora:${names[market].landing}`, { pageCategory: 'post-login other pages' });

export function doItLater(market: MarketKey): SiteCatalystData {
  const { page, flow } = names[market];
  // For CN this reads "China Connect Securities Trading Services Consent:Do it later". It is
  // reported three times over: as the click itself, as cta_name and as page_inter.
  const cta_name = `${flow}:Do it later`;
  return click(page, cta_name, { cta_name, page_inter: cta_name });
}

/** "Withdrawal": he had agreed, and does so no longer. */
export function kept(market: MarketKey, outcome: 'Submitted' | 'Withdrawal'): SiteCatalystData {
  const { page, flow } = names[market];
  // The outcome ends the page name and is also the step of the flow, so for HK the name ends in
  // "HK Investor Identification Regime Client Consent|Withdrawal" and the step is "Withdrawal".
  return pageView(pageName(`${page}|${outcome}`), {
    ...site,
    pagecat: 'wesl account services',
    flow_name: flow,
    flow_step_num: outcome,
    service_name: flow,
    service_type: `Account Services:${flow}:Non-Financial`,
    self_serv: 'complete',
  });
}

/** By the code of the bank's refusal. */
const messages: Readonly<Partial<Record<string, string>>> = { OPEN_ORDERS: 'Open Orders In {0}' };

export function failure(market: MarketKey, code: string): SiteCatalystData {
  const known = messages[code];
  // OPEN_ORDERS on the market CN becomes "Open Orders In CN" and counts as a business error. A
  // code that the table lacks gets the general message and counts as a technical one.
  const error_message = known?.replace('{0}', market) ?? 'Something Went Wrong';
  return pageView(pageName('Error Scenarios'), {
    ...site,
    pagecat: 'wesl error',
    flow_name: names.HK.flow,
    flow_step_num: 'Error Scenarios',
    error_message,
    cust_error: `Investments|${error_message}`,
    error_type: known ? 'BUSINESSERR' : 'TECHERR',
  });
}
