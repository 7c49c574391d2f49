/*
 * Builds the analytics tags for the transaction search and for the question whether to cancel a
 * transaction. What the exports give is a pair of tag and label, in the order in which a tracking
 * call takes them, so that the sheet can spread it.
 */
import { actionVars, type Tag } from '#core/analytics/analytics-engine';

const page = 'MobileApp|R47|Cards|Dashboard|Transactions';
const details = 'MobileApp|Lumora|Dashboard|Transactions|Transactions Details';
const overlay = `${details}|Cancel This Transaction Overlay`;

/** The tag, and the label that it is known by. */
export function searchTag(deed: string): [Tag, string] {
  const page_inter = `Search & Filter:${deed}`;
  return [{ linkTrackVars: actionVars, site_name: 'Banking', evarPageName: page, page_inter }, page_inter];
}

const click = (evarPageName: string, text: string): Tag => ({
  pageEvent: `${evarPageName}_e:interaction-click`,
  evarPageName,
  cta_name: text,
  eventLabel: text,
  cta_type: 'Button',
  eventCategory: 'interaction',
  eventAction: 'click',
});

/** Around the question whether a transaction is to be cancelled. */
export const cancelTags = {
  // This click is booked under the details page, where the button stands; the one in declined
  // belongs to the overlay that lies over it by then.
  asked: (text: string): [Tag, string] => [click(details, text), 'Cancel this transaction button clicked'],
  shown: [
    { pageEvent: overlay, pageName: overlay, pagecat: 'wesl account services', flow_name: 'Transactions' },
    'Cancel This Transaction Overlay',
  ] as [Tag, string],
  declined: (text: string): [Tag, string] => [click(overlay, text), 'No button clicked'],
};
