import type { Tag } from '#core/analytics/analytics-engine';

/** The tag of something that the customer does on a page of the road, and the label that it is known by. */
export function tagFor(page: string, page_inter: string): [Tag, string] {
  const pagename = `MobileApp|R47|Cards|Card Payment|${page}`;
  const linkTrackVars = 'contextData.page_inter,contextData.pagename,contextData.evarPageName';
  return [{ linkTrackVars, pagename, evarPageName: pagename, page_inter }, page_inter];
}
