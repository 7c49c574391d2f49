import '../../runtime/steps/steps';
import { extendRecord } from '../../record/record';
import { addEntries } from '../../runtime/links/entries';
import { addBundle, loadSplitMinJS } from '../../runtime/page/bundles';
import { unblockUI } from '../../runtime/page/loader';
import { showNetErrPopup } from '../../runtime/page/network';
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
addBundle('signon', async () => extendRecord({ reg: (await load()).reg }));

const register = (): void =>
  void loadSplitMinJS('signon')
    .then(load)
    .then(
      (pages) => pages.register(),
      () => {
        unblockUI();
        showNetErrPopup();
      },
    );

extendRecord({ signon: { registerLinkCall: register } });
addEntries({ REGISTERLINK: register }, registrationPage);
