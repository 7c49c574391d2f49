/** What the bank's analytics hear of design-system pages for funds that a customer holds or buys. */
import type { CallFailure } from '#core/calls/failure';
import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer, siteOf, withCountryCode } from '#lumora/builders';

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

/** By the bank, or by what the app has found out. */
export type Refusal = Pick<CallFailure, 'customCode' | 'customMessage'>;

const errorType = 'BUSINESSERR';

/** An order for funds can't go on. */
export const refusalShown = (
  { customCode: errorCode, customMessage: errorMessage }: Refusal,
  user: { readonly customerType?: string; readonly cCSID?: string },
): SiteCatalystData =>
  dataLayer(
    'post-login:lumora:  :error',
    {
      pageCategory: 'post-login other pages',
      user: { loginStatus: 'customer', audienceManagerID: '', adobeID: '', authState: '', ...user },
    },
    {
      error: { errorMessage, errorCode, errorType },
      adobeEvent: { eventCategory: 'error', eventAction: errorCode, eventLabel: errorType },
    },
  );
