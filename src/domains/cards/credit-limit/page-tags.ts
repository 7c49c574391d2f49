/*
 * Builds the names and data under which the screens of a limit increase are counted. The pages
 * append their own part to `name`, as in `|Review`, while `landing` puts the card's name into the
 * path.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { milestone, siteOf, withCountryCode } from '#lumora/builders';

export const name = withCountryCode('MobileApp|Lumora|Permanent Credit Limit Increase');
export const flow = { pagecat: 'wesl account services', flow_name: 'Permanent Credit Limit Increase' };

/** It is counted to the card for which the limit is raised. */
export function landing(cardName: string): SiteCatalystData {
  const page = withCountryCode(`MobileApp|Lumora|Cards|${cardName}|${flow.flow_name}`);
  const more = { ...siteOf(`${page}|`), ...flow, product_name: cardName };
  return milestone(page, ['service', 'start', flow.flow_name], more);
}
