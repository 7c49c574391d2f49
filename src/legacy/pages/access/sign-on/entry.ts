import { setGlobals } from '#base/page-globals';
import { addGlobals, extendRecord } from '#legacy/record/record';
import { clearField } from '#legacy/runtime/fields/field';
import { reloadWith } from '#legacy/runtime/launch/answers';
import { addEntries } from '#legacy/runtime/links/entries';
import { openSignonPage } from '#legacy/runtime/navigation/sign-off';
import { addBundle, loadSplitMinJS } from '#legacy/runtime/page/bundles';
import { drawOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { listen } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import languagesShell from './languages-shell.hbs';
import { languagePage, signOnPage, userListPage } from './signon';
import shell from './sign-on-shell.hbs';
import { rememberUserIdList } from './users';
import { addDeepDropFields, leaveSignOn } from './wishes';

declare global {
  interface Window {
    /** The registration of a DudiVezo was begun before the sign-on, and goes on after it. */
    preLoginDudivezo?: boolean;
  }
}

declare module '#legacy/record/added-later' {
  interface Signon {
    /** The phone's answer to a change of language. */
    changeLangLaunchUrl: typeof reloadWith;
  }
}

extendRecord({
  signon: { userId: '', signonVariables: { pushNativeCall: false }, changeLangLaunchUrl: reloadWith },
  rememberUserIdList,
});
addGlobals({ preLoginDudivezo: false });

addDeepDropFields();
addTemplates({ [signOnPage]: shell, [languagePage]: languagesShell });
addEntries({ SIGNONLINK: () => openSignonPage() }, signOnPage);

const load = () => import('./pages');

addBundle('signon', async () => {
  const { record, globals } = await load();
  extendRecord(record);
  setGlobals(globals);
});

/** The other families around the sign-on come along: the page shows what they offer. */
const withPages = onDemand(() => loadSplitMinJS('signon').then(load));

listen(
  document,
  'pagebeforeshow',
  `#${signOnPage}`,
  drawOnDemand(withPages, ({ drawSignOn }) => drawSignOn()),
);
listen(document, 'pagehide', `#${signOnPage}`, (page) => {
  leaveSignOn();
  page.querySelectorAll<HTMLInputElement>('input[type=password]').forEach(clearField);
});
listen(
  document,
  'pagebeforeshow',
  `#${userListPage}`,
  drawOnDemand(withPages, ({ savedUsers }) => savedUsers.callUserPageContent()),
);
listen(
  document,
  'pagebeforeshow',
  `#${languagePage}`,
  drawOnDemand(withPages, ({ drawLanguages }, page) => drawLanguages(page)),
);
