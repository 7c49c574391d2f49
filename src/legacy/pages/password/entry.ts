import { extendRecord, KT } from '../../record/record';
import { addTemplates } from '../../toolkit/templates';
import { addEntries } from '../../runtime/links/entries';
import { addMenuItems } from '../../runtime/navigation/menu';
import { addBundle } from '../../runtime/page/bundles';
import { unblockUI } from '../../runtime/page/loader';
import { showNetErrPopup } from '../../runtime/page/network';
import renderDone from './done.hbs';
import resetShell from './reset-shell.hbs';
import { regexArray } from './rules';
import shell from './shell.hbs';

const loadReset = () => import('./reset');

declare module '../../record/added-later' {
  interface AddedLater {
    password: typeof password;
    /** There once the pages around the sign-on are. */
    signonResetPasswordView: Awaited<ReturnType<typeof loadReset>>['signonResetPasswordView'];
  }
}

const changePage = 'changepassword-redirect';

const password = {
  get _regexArray() {
    return regexArray();
  },
};

const openChange = (): void =>
  void import('./change').then(
    ({ open }) => open(),
    () => {
      unblockUI();
      showNetErrPopup();
    },
  );

extendRecord({ password });
addTemplates({ 'password-done': renderDone, 'kettro-resetPassword': resetShell, [changePage]: shell });
addBundle('signon', async () =>
  extendRecord({ signonResetPasswordView: (await loadReset()).signonResetPasswordView }),
);
addEntries({ CHANGEPASSWORD: openChange }, changePage);
if (KT.getChangePWDEnabled() === 'true')
  addMenuItems({ url: 'changePassword', label: 'Change password', open: openChange });
