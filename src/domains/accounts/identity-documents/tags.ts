/** What the analytics are told of applicants who prove who they are. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { type HandOver, isHKVZQFlow } from './documents';

/**
 * These strings are sent as they stand, within page names and click labels, so rewording one
 * changes what the analytics receive.
 */
export type PageName =
  | 'HKID Capture'
  | 'Selfie Capture'
  | 'Pre Confirmation'
  | 'eVisa'
  | 'Address Proof'
  | 'Signature'
  | 'Asset or Income Proof'
  | 'Almost Done'
  | 'All Done';

/**
 * Pages on which files are sent. titleOf puts a word before them: 'eVisa' becomes 'Upload eVisa',
 * while 'Almost Done' stays as it is.
 */
const uploads: readonly PageName[] = ['eVisa', 'Address Proof', 'Signature', 'Asset or Income Proof'];

const mainland = 'HK MobileApp|Lumora|VZQ NTB|Account Opening|';

const titleOf = (page: PageName): string => (uploads.includes(page) ? `Upload ${page}` : page);

/**
 * For 'Signature' outside the VZQ flow this gives 'HK MobileApp|Lumora|NTB|Account Opening|Upload
 * Signature'; within it, 'VZQ NTB' takes the place of 'NTB'.
 */
const nameOf = (application: HandOver, page: PageName): string =>
  (isHKVZQFlow(application) ? mainland : 'HK MobileApp|Lumora|NTB|Account Opening|') + titleOf(page);

export function pageTag(application: HandOver, page: PageName): SiteCatalystData {
  const pageName = nameOf(application, page);
  return {
    overwriteData: {
      pageName,
      pageEvent: pageName,
      application_id: application.tradeAppnumber,
      product_type: application.productType === 'PCCD' ? 'bundle' : 'casa',
      product_sub_category: application.productPackageName,
    },
  };
}

/**
 * A click names its page in evarPageName and not in pageName, and its event is that name with a
 * suffix, which sets it apart from a page view.
 */
const clickOn = (evarPageName: string, eventLabel: string, action = '') => ({
  overwriteData: { evarPageName, pageEvent: `${evarPageName}_e:interaction-click`, eventLabel },
  action,
});

/** On the pages of most applicants the label begins with the page. */
export function click(application: HandOver, page: PageName, label: string): SiteCatalystData {
  const name = nameOf(application, page);
  // 'Skip for now' on 'eVisa' keeps its bare label and an empty action in the VZQ flow. Elsewhere
  // the label is 'Upload eVisa:Skip for now' and the action 'Skip for now|Button|Footer'.
  return isHKVZQFlow(application)
    ? clickOn(name, label)
    : clickOn(name, `${titleOf(page)}:${label}`, `${label}|Button|Footer`);
}

/** Of applicants from the mainland only the e-Visa has a label. */
export const paperClick = (application: HandOver, page: PageName, verb: 'Upload Another' | 'Confirm') =>
  click(application, page, isHKVZQFlow(application) && page !== 'eVisa' ? '' : `${verb} ${page}`);

export function moreOnEVisa({ tradeAppnumber }: HandOver): SiteCatalystData {
  const pageName = `${mainland}More on eVisa`;
  return { overwriteData: { pageName, pageEvent: pageName, application_id: tradeAppnumber } };
}

/** All applicants' errors are counted under one name. */
const error = (
  page: string,
  event: string,
  eventAction: string,
  eventLabel: string,
  error_type = eventAction,
  cust_error = '',
): SiteCatalystData => ({
  overwriteData: {
    pageName: mainland + page,
    pageEvent: `${mainland}${page}_e:error${event}`,
    eventAction,
    eventLabel,
    error_message: eventLabel,
    error_type,
    cust_error,
  },
});

export const notSupportedTag = error(
  'Device Not Supported',
  '-Device Not Supported',
  'Device not supported',
  'Thank You For Applying...',
  'Device  Not Supported',
);
/**
 * The undefined lets error_type fall back to the event action, so that the last argument can still
 * set cust_error.
 */
export const invalidCardTag = error(
  'Something Went Wrong',
  '-Sorry something went wrong',
  'Sorry something went wrong',
  'We are unable to proceed, please visit branch for your account opening',
  undefined,
  'invalidCard',
);
export const failedTag = error(
  'Something Went Wrong',
  '',
  'Something Went Wrong',
  'Please tap Ok and try again',
);

/**
 * Shared by the page view and the clicks below, so that both are counted under the same page.
 */
const timeoutPage = `${mainland}Would Like to Book an Appointment`;

export const timeoutTag: SiteCatalystData = {
  overwriteData: { pageName: timeoutPage, pageEvent: timeoutPage },
};
/** Applicants from the mainland show another card or a permit, which have labels of their own. */
export const timeoutClick = (
  application: HandOver,
  label: 'Book an Appointment' | 'Retry',
): SiteCatalystData => {
  if (!isHKVZQFlow(application)) return clickOn(timeoutPage, label);
  // Retry gives 'EEPID Timeout:Retry' for the flow type EEPID and 'CNID Timeout:Retry' for any
  // other, an absent one included.
  const own = `${application.flowType === 'EEPID' ? 'EEPID' : 'CNID'} Timeout:${label}`;
  return clickOn(timeoutPage, own, `${own}|Button|Footer`);
};
