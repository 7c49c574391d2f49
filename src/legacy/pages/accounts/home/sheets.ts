/** What lies over the accounts for those who want to know: whom to call, and what the balances mean. */
import { type Markup, safeMarkup } from '#base/markup';
import { perSession } from '#base/session';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { asCallFailure } from '#legacy/runtime/calls/failure';
import { getText } from '#legacy/runtime/calls/request';
import { reportFailure } from '#legacy/runtime/flow/report-failure';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { openSheet } from '#legacy/runtime/page/sheets';
import render from './sheet.hbs';
import { texts } from './texts';

/** The bank is asked once. */
const known = perSession((): { contacts?: string } => ({}));

/**
 * Records the visit first, so it counts even if the call then fails.
 */
export async function _openOverLay(): Promise<void> {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.accountSummaryContacts);
  const address = `/${KT.getContextRoot() ?? ''}/QXZ/as/helpContent.action`;
  try {
    // A failed call assigns nothing, so the next tap asks again. Any text that did arrive, even an
    // empty one, is kept and spares the call.
    known().contacts ??= await holdPageFor(getText(address));
  } catch (error) {
    // Leaves before show(), so no sheet opens without its content.
    return reportFailure(asCallFailure(error));
  }
  show('accountSummaryContacts', texts.contacts, safeMarkup(known().contacts, 'content'));
}

export const showDisclaimer = (): void =>
  show('accountSummaryDisclaimerContainer', texts.aboutBalances, safeMarkup(texts.disclaimer, 'content'));

/**
 * The sheet gets its id only after openSheet has returned it; the two callers differ in id, title
 * and content alone.
 */
const show = (id: string, title: string, content: Markup): void =>
  void Object.assign(openSheet(title, render({ content })), { id });
