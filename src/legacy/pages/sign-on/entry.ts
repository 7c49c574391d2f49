import { extendRecord } from '../../record/record';
import { reloadWith } from '../../runtime/launch/answers';
import { addBundle, loadSplitMinJS } from '../../runtime/page/bundles';
import { onDemand } from '../../runtime/page/on-demand';
import { listen } from '../../toolkit/elements';
import { addTemplates } from '../../toolkit/templates';
import { signOnPage, userListPage } from './signon';
import shell from './sign-on-shell.hbs';
import { rememberUserIdList } from './users';
import { addDeepDropFields, leaveSignOn } from './wishes';

declare module '../../record/added-later' {
  interface Signon {
    /** The phone's answer to a change of language. */
    changeLangLaunchUrl: typeof reloadWith;
  }
}

extendRecord({
  signon: { userId: '', signonVariables: { pushNativeCall: false }, changeLangLaunchUrl: reloadWith },
  rememberUserIdList,
});
Object.assign(globalThis, { preLoginDudivezo: false });

addDeepDropFields();
addTemplates({ [signOnPage]: shell });

const load = () => import('./pages');

addBundle('signon', async () => {
  const { record, globals } = await load();
  extendRecord(record);
  Object.assign(globalThis, globals);
});

/** The other families around the sign-on come along: the page shows what they offer. */
const withPages = onDemand(() => loadSplitMinJS('signon').then(load));

listen(document, 'pagebeforeshow', `#${signOnPage}`, () => withPages(({ drawSignOn }) => drawSignOn()));
listen(document, 'pagehide', `#${signOnPage}`, leaveSignOn);
listen(document, 'pagebeforeshow', `#${userListPage}`, () =>
  withPages(({ savedUsers }) => savedUsers.callUserPageContent()),
);
