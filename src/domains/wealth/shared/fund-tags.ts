/** What the bank's analytics hear of design-system pages for funds that a customer holds or buys. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { siteOf, withCountryCode } from '#lumora/builders';

const dashboard = 'MobileApp|Lumora|QJV Investment Dashboard|Mutual Fund|';

type Fields = SiteCatalystData['overwriteData'];

export const heldFundPage = (name: string, flow_step_num: string, more?: Fields): SiteCatalystData => ({
  overwriteData: {
    pageName: withCountryCode(dashboard + name),
    ...siteOf(withCountryCode(dashboard)),
    site_name: 'Investment',
    pagecat: 'wesl account services',
    flow_name: 'Investment Mutual Fund',
    flow_step_num,
    ...more,
  },
});

/** A button in the footer of the page with this name. */
export function heldFundTap(name: string, button: string): SiteCatalystData {
  const cta_name = `${name.split('|').at(-1) ?? ''}:${button}`;
  return {
    overwriteData: {
      evarPageName: withCountryCode(dashboard + name),
      site_name: 'Investment',
      cta_name,
      cta_type: 'Button',
      cta_position: 'Footer',
      cta_clicks: 'Click',
      page_inter: `${cta_name}|Button|Footer`,
    },
  };
}
