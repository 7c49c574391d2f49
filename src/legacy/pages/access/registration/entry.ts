/*
 * Makes the registration reachable before its pages are there. The sign-on's link, the
 * REGISTERLINK entry and the call from the card activation all go through withPages, which loads
 * the signon bundle and then ./pages. The `reg` of those pages joins the record before the waiting
 * call is run with them.
 */
import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { loadSplitMinJS } from '#legacy/runtime/page/bundles';
import { blockPage, holdPageFor } from '#legacy/runtime/page/loader';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';

const registrationPage = 'kettro-regform';

const load = async () => {
  const pages = await import('./pages');
  extendRecord({ reg: pages.reg });
  return pages;
};
type Pages = Awaited<ReturnType<typeof load>>;

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** All but `regUserPwdProcessFromCrda` are there once its pages are. */
    reg: Pages['reg'];
  }
}

addTemplates({ [registrationPage]: shell });

const withPages = onDemand(() => holdPageFor(loadSplitMinJS('signon').then(load)));
function register(): void {
  blockPage();
  withPages((pages) => pages.register());
}

extendRecord({
  signon: { registerLinkCall: register },
  reg: {
    regUserPwdProcessFromCrda: (reply) => withPages(({ reg }) => reg.regUserPwdProcessFromCrda(reply)),
  },
});
addEntries({ REGISTERLINK: register }, registrationPage);
