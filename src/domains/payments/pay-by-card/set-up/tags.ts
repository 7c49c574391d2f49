import type { Tag } from '#core/analytics/analytics-engine';

/** What the analytics hear of a step that has failed. */
export const failed = (page: string, cust_error = 'Tollway:UnabletoLoad'): Tag => ({
  linkTrackVars: 'contextData.cust_error,contextData.pagename,contextData.evarPageName',
  cust_error,
  evarPageName: `MobileApp|R47 Core|Payments&Transfer|Zorv Tollway|${page}`,
});
