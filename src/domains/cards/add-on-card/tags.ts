/*
 * Names the add-on card's pages and milestones for analytics. Both builders put the same step into
 * the page name and into the flow data, so the two agree.
 */
import { milestone, pageView, siteOf, withCountryCode } from '#lumora/builders';

const name = withCountryCode('MobileApp|Lumora|Supplementary Card');
const flow_name = 'Supplementary Card';

const flow = (flow_step_num: string) => ({
  ...siteOf('MobileApp|Lumora|'),
  pagecat: 'wesl application',
  flow_name,
  flow_step_num,
});

export const view = (step: string) => pageView(`${name}|${step}`, flow(step));

export const stage = (step: string, event: 'start' | 'complete') =>
  milestone(`${name}|${step}`, ['service', event, flow_name], flow(step));
