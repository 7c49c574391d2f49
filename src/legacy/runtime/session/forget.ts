import type { SessionEnd } from '#base/session';
import { local } from '#base/storage';
import { restoreBeginnings } from '../../record/beginnings';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { emptyAll } from '../fields/field';
import { unblockUI } from '../page/loader';
import { stopTimer } from './idle';
import { forgetStored } from './mode';
import { releaseTab } from './tabs';

/** Pages that belong to no customer. */
const lasting = '#kettro-launchPage, #kettro-quenlo, #kt-blank-view';

/**
 * Clears the places in which pages keep things without a scope: the document, session storage, `KT` and the page
 * globals. Calls, roads, dialogs, timers and listeners have gone with the session's scope by now.
 */
export function forgetCustomer(end: SessionEnd): void {
  const { by } = end;
  stopTimer();
  if (by === 'legacy') KT.getR47Flow().sessionExpired();
  if (by === 'legacy' || !pages.activePage?.matches(lasting)) KT.getR47Flow().renderBlankView();
  document.querySelectorAll(`[data-role='page']:not(${lasting})`).forEach(pages.remove);
  document.querySelectorAll('body > form').forEach(emptyAll);
  unblockUI();
  releaseTab(end);
  forgetStored();
  local.removeItem('tindrelEnrolled');
  restoreBeginnings();
}
