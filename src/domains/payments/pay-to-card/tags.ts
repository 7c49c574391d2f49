import type { Tag } from '#core/analytics/analytics-engine';

const pageTags = (page: string) => {
  const pagename = `MobileApp|R47|Cards|Card Payment|${page}`;
  return { pagename, evarPageName: pagename };
};

/** The tag of something that the customer does on a page of the road, and the label that it is known by. */
export function tagFor(page: string, page_inter: string): [Tag, string] {
  const linkTrackVars = 'contextData.page_inter,contextData.pagename,contextData.evarPageName';
  return [{ linkTrackVars, ...pageTags(page), page_inter }, page_inter];
}

/** The tag of a question or message that has come in his way. */
export function errorTagFor(page: string, text: string): [Tag, string] {
  const linkTrackVars = 'contextData.pagename,contextData.evarPageName,contextData.cust_error';
  const cust_error = `Card Payment|${text}`;
  return [{ linkTrackVars, ...pageTags(page), cust_error }, cust_error];
}
