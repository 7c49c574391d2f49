/** What the bank's analytics hear of the rewards. The reports know these names with a blank before each. */
import type { AnalyticsEngine } from '#core/analytics/analytics-engine';

const PAGENAME = ' MobileApp|R47 Core|Setting|Debit Rewards|';

const defaults = {
  site_section1: ' MobileApp|',
  site_section2: ' MobileApp|R47 Core|',
  site_section3: ' MobileApp|R47 Core|Setting|',
  site_section4: PAGENAME,
  pagecat: ' kesl account services',
};

export const tellPrograms = (analytics: AnalyticsEngine, programs: 'Active' | 'Past'): void =>
  analytics.openPage({ ...defaults, pageName: `${PAGENAME} ${programs} Programs` });

/** How far he is with adding some. */
export const tellAddition = (analytics: AnalyticsEngine, step: 'start' | 'step2' | 'complete'): void =>
  analytics.openPage(
    { ...defaults, pageName: `${PAGENAME} Active Programs` },
    { self_serv: ` ${step}`, self_serv_type: ' Account Services:Debit Rewards:Non Financial' },
  );
