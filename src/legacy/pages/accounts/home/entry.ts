import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { home, HomeIconClick } from '#legacy/runtime/navigation/home';
import { homeItem } from '#legacy/runtime/navigation/menu';
import { drawOnDemand, membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { listen } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** For whoever has signed the customer on and led him here. */
    accsummary: { showOptionalUpgrade(): void };
  }
}

const withPage = onDemand(() => import('./home'));
const withPrompts = onDemand(() => import('./prompts'));

addTemplates({ [home]: shell });
addEntries({ ACCOUNTSUMMARY: HomeIconClick }, home);
extendRecord({ accsummary: membersOnDemand(withPrompts, ['showOptionalUpgrade']) });

listen(document, 'pagebeforeshow', `#${home}`, () => (window.selectedMenu = homeItem.url));
listen(
  document,
  'pageinit',
  `#${home}`,
  drawOnDemand(withPage, ({ fill }, shown) => fill(shown)),
);
