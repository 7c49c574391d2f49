/*
 * Makes the registration reachable from a link and from the record's `registerLinkCall`, while its
 * pages load only on demand. Both ways run `register`, which blocks the page before it fetches the
 * 'signon' bundle and the pages.
 */
import '../../runtime/steps/steps';
import { extendRecord } from '../../record/record';
import { addEntries } from '../../runtime/links/entries';
import { addBundle, loadSplitMinJS } from '../../runtime/page/bundles';
import { blockPage } from '../../runtime/page/loader';
import { onDemand } from '../../runtime/page/on-demand';
import { addTemplates } from '../../toolkit/templates';
import shell from './shell.hbs';

const registrationPage = 'kettro-regform';

const load = () => import('./pages');
type Pages = Awaited<ReturnType<typeof load>>;

declare module '../../record/added-later' {
  interface AddedLater {
    /** There once the pages around the sign-on are. */
    reg: Pages['reg'];
  }
}

addTemplates({ [registrationPage]: shell });
// Loading the bundle also puts `reg` on the record, so code that uses it earlier must allow for
// its absence.
addBundle('signon', async () => extendRecord({ reg: (await load()).reg }));

const withPages = onDemand(() => loadSplitMinJS('signon').then(load));
function register(): void {
  blockPage();
  withPages((pages) => pages.register());
}

extendRecord({ signon: { registerLinkCall: register } });
addEntries({ REGISTERLINK: register }, registrationPage);
