/*
 * Makes the recovery page reachable while its code loads only when it is needed. The shell, the
 * link and the record's `forgotCredLinkCall` are registered at once, and both ways in run `open`,
 * which fetches the 'signon' bundle and then the pages before it hands over.
 */
import '../../runtime/steps/steps';
import { extendRecord } from '../../record/record';
import { addEntries } from '../../runtime/links/entries';
import { addBundle, loadSplitMinJS } from '../../runtime/page/bundles';
import { blockPage, unblockUIDeepPage } from '../../runtime/page/loader';
import { onDemand } from '../../runtime/page/on-demand';
import { listen } from '../../toolkit/elements';
import { addTemplates } from '../../toolkit/templates';
import shell from './shell.hbs';

const recoveryPage = 'kettro-userDecission';

const load = () => import('./pages');
type Pages = Awaited<ReturnType<typeof load>>;

declare module '../../record/added-later' {
  interface AddedLater {
    /** There once the pages around the sign-on are. */
    forgotCredentials: Pages['forgotCredentials'];
  }
}

const withPages = onDemand(() => loadSplitMinJS('signon').then(load));

addTemplates({ [recoveryPage]: shell });
addBundle('signon', async () => extendRecord({ forgotCredentials: (await load()).forgotCredentials }));

function open(forgotten?: 'userId' | 'password'): void {
  blockPage();
  withPages((pages) => pages.open(forgotten));
}

extendRecord({ signon: { forgotCredLinkCall: open } });
// The wrapper keeps whatever the link passes from being taken for `forgotten`.
addEntries({ forgetUserCredentials: () => open() }, recoveryPage);
listen(document, 'pageshow', `#${recoveryPage}`, unblockUIDeepPage);
