/** What the bank's analytics hear of savings plans. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, dataLayer, pageView, withCountryCode } from '#lumora/builders';
import { heldFundPage, heldFundTap } from '../shared/fund-tags';
import { fundsName as flow } from './texts';

/**
 * Without application, the third argument is undefined, so no empty application object goes along.
 */
const lumoraPage = (name: string, application?: Readonly<Record<string, string>>): SiteCatalystData =>
  dataLayer(
    `post-login:lumora:investments:${flow}:${name}`,
    { pageCategory: 'post-login account page', user: { loginStatus: 'customer' } },
    application && { application },
  );

export const accountsShown = lumoraPage('account selection');

/**
 * Both values are built from the shared flow name, so they change together with the page name when
 * that text changes.
 */
export const editShown = lumoraPage('view rsp:edit rsp', {
  flowStep: `1 - ${flow}:view rsp:edit rsp`,
  journeyName: `${flow}:edit rsp`,
});

/**
 * Ends in a bar because callers append the page name directly.
 */
const managing = withCountryCode('MobileApp|Lumora|Wealth Management|Mutual Funds|');

export const planPage = (name: string): SiteCatalystData =>
  pageView(managing + name, { flow_name: 'Mutual Funds' });

/**
 * The action repeats the page path, and only the label tells two taps on one page apart.
 */
export const planTap = (name: string, label: string): SiteCatalystData =>
  click(managing + name, label, { action: managing + name });

export const editTapped = heldFundTap('RSP Details', 'Edit');
export const cancelTapped = heldFundTap('RSP Details', 'Cancel this plan');

/** The name of the page is that of the action, too. */
const ofCancelling = (button: string): SiteCatalystData => {
  // The shared tag is spread first, so that the action below replaces the one it may bring. In the
  // other order, the dashboard path would be lost.
  const tag = heldFundTap('Cancel SIP', button);
  return {
    ...tag,
    action: withCountryCode('MobileApp|Lumora|QJV Investment Dashboard|Mutual Fund|Cancel SIP'),
  };
};

export const cancellingLeft = ofCancelling('Back');
export const cancellingConfirmed = ofCancelling('Yes, cancel');

/**
 * Describes a failure that is fixed in advance, whatever the actual reason was.
 */
export const hindered = heldFundPage('Error Scenarios', 'Error Scenarios', {
  pagecat: 'wesl error',
  error_message: 'Unable to proceed',
  cust_error: 'Investment Mutual Fund|Unable to proceed',
  error_type: 'BUSINESSERR',
});
