/*
 * Puts the recovery page's shell and the ways into it in place, and loads the pages behind it on
 * demand. Opening blocks the page first, and its pageshow event lifts the block.
 */
import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { loadSplitMinJS } from '#legacy/runtime/page/bundles';
import { blockPage, unblockUIDeepPage } from '#legacy/runtime/page/loader';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { listen } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';

const recoveryPage = 'kettro-userDecission';

const load = async () => {
  const pages = await import('./pages');
  // Joins the record before the pages are handed on, so it is there when open runs.
  extendRecord({ forgotCredentials: pages.forgotCredentials });
  return pages;
};
type Pages = Awaited<ReturnType<typeof load>>;

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** There once its pages are. */
    forgotCredentials: Pages['forgotCredentials'];
  }
}

/**
 * The signon bundle has to arrive before the pages are imported.
 */
const withPages = onDemand(() => loadSplitMinJS('signon').then(load));

addTemplates({ [recoveryPage]: shell });

function open(forgotten?: 'userId' | 'password'): void {
  blockPage();
  withPages((pages) => pages.open(forgotten));
}

extendRecord({ signon: { forgotCredLinkCall: open } });
// The arrow drops any arguments, so this way in never names what was forgotten.
addEntries({ forgetUserCredentials: () => open() }, recoveryPage);
listen(document, 'pageshow', `#${recoveryPage}`, unblockUIDeepPage);
