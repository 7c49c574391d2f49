/*
 * Makes card activation reachable: through the record, by the CRDA entry and from a menu row that
 * visitors see too. Each of these ways ends in one function, which blocks the page first and then
 * loads the step code on demand. The shell is registered beforehand, so it doesn't wait for that
 * code.
 */
import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { blockPage } from '#legacy/runtime/page/loader';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const activationPage = 'kettro-crda';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    crda: typeof crda;
  }
}

const withPages = onDemand(() => import('./pages'));

function open(accessPoint?: 'preNavMenu'): void {
  blockPage();
  withPages((pages) => pages.open(accessPoint));
}

const crda = {
  cardActivationInitCall: (_from: 'signon'): void => open(),
  /** A customer without a user id chooses one, now that his card is active. */
  isInAppLoadFromCrda: false,
};

extendRecord({ crda });
addTemplates({ [activationPage]: shell });
addEntries({ CRDA: () => open() }, activationPage);
addMenuItems({
  url: 'crda',
  group: 'cards',
  label: texts.menuRow,
  // Without an access point pages.open falls back to ''. For a visitor 'preNavMenu' makes wayBack
  // offer the menu instead of a way back, as long as no step is on the trail.
  open: () => open(isSignedOn() ? undefined : 'preNavMenu'),
  isForVisitors: true,
});
