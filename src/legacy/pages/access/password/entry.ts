import { extendRecord, KT } from '#legacy/record/record';
import { addTemplates } from '#legacy/toolkit/templates';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addBundle } from '#legacy/runtime/page/bundles';
import { onDemand } from '#legacy/runtime/page/on-demand';
import resetShell from './reset-shell.hbs';
import shell from './shell.hbs';
import { texts } from './texts';

const loadReset = () => import('./reset');

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** There once the pages around the sign-on are. */
    signonResetPasswordView: Awaited<ReturnType<typeof loadReset>>['signonResetPasswordView'];
  }
}

const changePage = 'changepassword-redirect';

const withChange = onDemand(() => import('./change'));
const openChange = (): void => withChange(({ open }) => void open());

addTemplates({ 'kettro-resetPassword': resetShell, [changePage]: shell });
addBundle('signon', async () =>
  extendRecord({ signonResetPasswordView: (await loadReset()).signonResetPasswordView }),
);
addEntries({ CHANGEPASSWORD: openChange }, changePage);
if (KT.getChangePWDEnabled() === 'true')
  addMenuItems({ url: 'changePassword', group: 'settings', label: texts.changePassword, open: openChange });
