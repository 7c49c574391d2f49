/*
 * Builds what analytics is told about orders in the corner. The three steps, from opening an order
 * to confirming a decision, share one builder and differ in wording and step; the completed page
 * has a tag of its own shape.
 */
import type { Tag } from '#core/analytics/analytics-engine';

const evarPageName = 'MobileApp|Authorization Corner|Review & Approve';
/**
 * Becomes one string joined by commas: "contextData.page_inter,contextData.pagename" and so on.
 */
const linkTrackVars = [
  'page_inter',
  'pagename',
  'evarPageName',
  'self_serv_type',
  'self_serv',
  'self_serv_type_detail',
]
  .map((name) => `contextData.${name}`)
  .join();

const typeOf = (description: string) => `Account Services:Authorization Corner-${description}:Non-Financial`;

/**
 * A pair, so that callers can spread it after "ACTION". The interaction's name is both in the tag
 * and beside it.
 */
const action = (
  page_inter: string,
  description: string,
  self_serv: 'step1' | 'step2' | 'step3',
  self_serv_type_detail: string,
): [Tag, string] => [
  {
    linkTrackVars,
    evarPageName,
    page_inter,
    self_serv_type: typeOf(description),
    self_serv_type_detail,
    self_serv,
  },
  page_inter,
];

/** What the customer does with an order, which goes by its description. */
export const tags = {
  opened: (description: string) =>
    action(`Authorization Corner:${description} Clicked`, description, 'step1', 'Open'),
  pressed: (description: string, button: 'Approve' | 'Decline') =>
    action(`Pending Approval:${description}-${button} Button Clicked`, description, 'step2', button),
  confirmed: (description: string, button: 'Yes,approve' | 'Yes,decline', detail: 'Approve' | 'Decline') =>
    action(
      `Pending Approval Confirmation Popup:${description}-${button} Button Clicked`,
      description,
      'step3',
      detail,
    ),
  // A bare tag, not a pair: it goes with "PAGELOAD", which is given no name beside it.
  completed: (description: string, self_serv_type_detail: 'Approve' | 'Decline'): Tag => ({
    evarPageName: 'MobileApp|Authorization Corner|Pending Approval completed',
    site_section1: 'MobileApp|',
    site_section2: 'MobileApp|Authorization Corner|',
    pagecat: 'kesl account services',
    self_serv_type: typeOf(description),
    self_serv_type_detail,
    self_serv: 'complete',
  }),
};
