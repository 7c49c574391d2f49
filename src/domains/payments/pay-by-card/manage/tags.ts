/** What the bank's analytics hear of payments by card that are looked at or cancelled. */
import type { Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

/**
 * Each page name below begins with this, and further levels are added after a bar.
 */
const feature = 'MobileApp|R47 Core|Payments&Transfer|Zorv Tollway';
/**
 * Start and completion of a cancellation carry this same text, which lets reports match the two.
 */
const cancelling = 'Payment &Transfer:Tollway-Cancel Payment Instruction:Non-Financial';

/**
 * Shared by the detail page and the tap on its cancel link, so that both count for the same page.
 */
const details = `${feature}|Manage Payment|Payment Instruction Detail`;

export const { tollwaymanage100, tollwaymanage110, tollwaymanage700 } = addTags({
  tollwaymanage100: { pageName: `${feature}|Manage Payment` },
  tollwaymanage110: { pageName: details },
  tollwaymanage700: { pageName: `${feature}|Manage Payment|Payment Instruction Cancelled` },
});

/**
 * The variables to send are listed by name in linkTrackVars; a value whose name isn't there would
 * not go along with a link event.
 */
export const notLoaded: Tag = {
  linkTrackVars: 'contextData.cust_error,contextData.pagename,contextData.evarPageName',
  cust_error: 'Tollway:UnabletoLoad',
  evarPageName: feature,
};

/**
 * Goes out both as page_inter and as the label in the returned pair.
 */
const cancelLink = 'Tollway:Cancel Payment Instruction link Clicked';

/** With its label. */
export const cancelTapped = (detail: string): [Tag, string] => [
  {
    linkTrackVars:
      'contextData.page_inter,contextData.pagename,contextData.evarPageName,contextData.self_serv_type,contextData.self_serv,contextData.self_serv_type_detail',
    page_inter: cancelLink,
    evarPageName: details,
    self_serv_type: cancelling,
    self_serv_type_detail: detail,
    self_serv: 'start',
  },
  cancelLink,
];

export const cancelDone = (detail: string): Tag => ({
  self_serv: 'complete',
  self_serv_type: cancelling,
  self_serv_type_details: detail,
});
