/** What the bank's analytics hear of the road to an insurance bundle. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { withCountryCode } from '#lumora/builders';

const app = 'MobileApp|';
const lumora = `${app}Lumora|`;

/** The place of the road: below the customer's dashboard. */
const below = (dashboardName: string) => withCountryCode(`${lumora}${dashboardName}|`);

export const view = (
  dashboardName: string,
  step: string,
  more?: SiteCatalystData['overwriteData'],
): SiteCatalystData => ({
  overwriteData: {
    pageName: `${below(dashboardName)}Insurance|${step}`,
    site_name: 'Investments',
    site_section1: withCountryCode(app),
    site_section2: withCountryCode(lumora),
    site_section3: below(dashboardName),
    pagecat: 'wesl account services',
    flow_name: 'Insurance Questionnaire',
    flow_step_num: step,
    ...more,
  },
});

/** A click on a button of the footer. `leadsTo` is the step that follows, where the tag names it. */
export function click(dashboardName: string, step: string, name: string, leadsTo = step): SiteCatalystData {
  const pageOf = (one: string) => `${below(dashboardName)}Insurance|${one}`;
  return {
    overwriteData: {
      evarPageName: pageOf(step),
      site_name: 'Investment',
      cta_name: name,
      cta_type: 'Button',
      cta_position: 'Footer',
      cta_clicks: 'Click',
      page_inter: `${name}|Button|Footer`,
    },
    action: pageOf(leadsTo),
  };
}
