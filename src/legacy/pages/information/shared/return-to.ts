import { pages } from '#legacy/toolkit/pages';
import { leaveRoad } from '#legacy/runtime/steps/send';

/**
 * Leads from a page that bears `data-aside` back to the one from which it was opened. That stands as the customer has
 * left it, unless his session has ended meanwhile.
 */
export function returnTo(pageId: string): void {
  if (document.getElementById(pageId)) pages.change(pageId, { transition: 'slide', direction: 'reverse' });
  else leaveRoad();
}
