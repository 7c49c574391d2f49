/*
 * Makes the password pages known to the app, by template, record, link and menu, while their code
 * is imported only on demand. A reply to a sign-on leads through signonResetPasswordView to the
 * reset page; the link entry and the menu item both lead through openChange to the change page.
 */
import type { FormReply } from '#base/flow';
import { extendRecord, KT } from '#legacy/record/record';
import { addTemplates } from '#legacy/toolkit/templates';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { entryTexts } from './entry-texts';
import resetShell from './reset-shell.hbs';
import shell from './shell.hbs';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** For the reply to a sign-on that asks for a new password. */
    signonResetPasswordView: typeof signonResetPasswordView;
  }
}

const changePage = 'changepassword-redirect';

const withReset = onDemand(() => holdPageFor(import('./reset')));

/**
 * Keeps the reply for both views, so a caller picks one later without passing it again.
 */
const signonResetPasswordView = (reply: FormReply) => ({
  showSignonResetPasswordView: (): void => withReset(({ begin }) => begin(reply)),
  showResetPasswordSuccess: (): void => withReset(({ showSuccess }) => showSuccess(reply)),
});

const withChange = onDemand(() => import('./change'));
const openChange = (): void => withChange(({ open }) => void open());

addTemplates({ 'kettro-resetPassword': resetShell, [changePage]: shell });
extendRecord({ signonResetPasswordView });
addEntries({ CHANGEPASSWORD: openChange }, changePage);
// The setting is text, and just "true" adds the menu item. The link entry above is there either
// way.
if (KT.getChangePWDEnabled() === 'true')
  addMenuItems({
    url: 'changePassword',
    group: 'settings',
    label: entryTexts.changePassword,
    open: openChange,
  });
