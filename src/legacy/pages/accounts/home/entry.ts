import { session } from '#base/session';
import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { commonLogger } from '#legacy/runtime/log/log';
import { home, HomeIconClick } from '#legacy/runtime/navigation/home';
import { homeItem } from '#legacy/runtime/navigation/menu';
import { loadSplitMinJS } from '#legacy/runtime/page/bundles';
import { drawOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { listen } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    accsummary: typeof accsummary;
  }
}

const withPage = onDemand(() => import('./home'));

const accsummary = {
  /**
   * Asks and tells the customer what he has yet to hear. Whoever signed on in the container has not met the pages
   * around the sign-on, which have a part in it. Nobody waits for this: without a network it comes another time.
   */
  showOptionalUpgrade(): void {
    const prompts = loadSplitMinJS('signon').then(() => import('./prompts'));
    session.scope.during(prompts).then((loaded) => loaded.showOptionalUpgrade(), commonLogger);
  },
};

addTemplates({ [home]: shell });
addEntries({ ACCOUNTSUMMARY: HomeIconClick }, home);
extendRecord({ accsummary });

listen(document, 'pagebeforeshow', `#${home}`, () => (window.selectedMenu = homeItem.url));
listen(
  document,
  'pageinit',
  `#${home}`,
  drawOnDemand(withPage, ({ fill }, shown) => fill(shown)),
);
// The page that a sign-on leads to shows before that is through.
listen(document, 'pageshow', `#${home}`, () => isSignedOn() && accsummary.showOptionalUpgrade());
