/** The tag of a click on a page of offers. */
import type { SiteCatalystData } from '#core/domains/meta-event';

/**
 * What is in `more` is spread last, so it replaces any field of the same name. `page_inter` is
 * joined from the three arguments beforehand: another `cta_name` in `more` doesn't change it.
 */
export const offerClick = (
  page: string,
  [name, type, position]: readonly [name: string, type: string, position: string],
  more: SiteCatalystData['overwriteData'] = {},
): SiteCatalystData => ({
  overwriteData: {
    evarPageName: page,
    eVarPageName: page,
    action: page,
    site_name: 'Offer',
    cta_name: name,
    cta_type: type,
    cta_position: position,
    cta_clicks: 'click',
    page_inter: `${name}|${type}|${position}`,
    ...more,
  },
});
