import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addBundle, loadSplitMinJS } from '#legacy/runtime/page/bundles';
import { blockPage } from '#legacy/runtime/page/loader';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';

const registrationPage = 'kettro-regform';

const load = () => import('./pages');
type Pages = Awaited<ReturnType<typeof load>>;

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** There once the pages around the sign-on are. */
    reg: Pages['reg'];
  }
}

addTemplates({ [registrationPage]: shell });
addBundle('signon', async () => extendRecord({ reg: (await load()).reg }));

const withPages = onDemand(() => loadSplitMinJS('signon').then(load));
function register(): void {
  blockPage();
  withPages((pages) => pages.register());
}

extendRecord({ signon: { registerLinkCall: register } });
addEntries({ REGISTERLINK: register }, registrationPage);
