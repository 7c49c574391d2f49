/** For customers who have to choose a new password before the bank lets them in. */
import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { bind, elementWithId } from '../../toolkit/elements';
import { addTemplates } from '../../toolkit/templates';
import { showView } from '../../runtime/flow/views';
import { unblockUI } from '../../runtime/page/loader';
import { sendPasswords } from './flow';
import renderForm from './reset.hbs';
import renderDone from './reset-done.hbs';
import { regexArray } from './rules';

const page = 'kettro-resetPassword';

/** Where each template goes. One of them shows. */
const places = {
  resetPasswordTemplate: 'resetPasswordTarget',
  resetPasswordSuccessTemplate: 'resetPasswordSuccessTarget',
} as const;

addTemplates({
  resetPasswordTemplate: () => renderForm({ fields: fields(), tips: regexArray().slice(0, -1) }),
  resetPasswordSuccessTemplate: renderDone,
});

function fields() {
  const { label = 'New password', retypeLabel = 'New password again' } = KT.getRegPassword() ?? {};
  const input = { type: 'password', autocomplete: 'new-password', maxlength: 50 };
  const repetition = { 'data-repeats': 'newPassword', 'data-error': KT.getcommonRetypePasswordError() };
  return [
    { id: 'newPassword', label, check: 'password', input },
    { id: 'confirmPassword', label: retypeLabel, check: 'repeated', input: { ...input, ...repetition } },
  ];
}

/** Takes the reply that asks for the new password. */
export const signonResetPasswordView = (reply: FlowReply) => ({
  showSignonResetPasswordView: (): void => show('resetPasswordTemplate', reply),
  showResetPasswordSuccess: (): void => show('resetPasswordSuccessTemplate', reply),
});

function show(name: keyof typeof places, reply: FlowReply): void {
  unblockUI();
  for (const place of Object.values(places)) document.getElementById(place)?.replaceChildren();
  const templates = [{ name, target: places[name] }];
  showView({ name, view: page, templates, animation: 'slide' }, reply, { isPopup: false });
}

function save(): void {
  const newPassword = elementWithId('newPassword', HTMLInputElement)?.value ?? '';
  void sendPasswords('resetPassword', { newPassword }, (reply) => {
    if (reply.status === 'success') signonResetPasswordView(reply).showResetPasswordSuccess();
    else {
      KT.reg?._displayErrorMessages(reply, 'resetPasswordError');
      KT.reg?.enableDisableContinueBtn('resetPasswordStep', 'resetPassword');
    }
  });
}

const leave = () => KT.presignon?.presignonFlowNavigation();

const tips = () => elementWithId('resetPasswordtipsOverlay', HTMLDialogElement);

bind(document, {
  'tap #resetPassword': save,
  'tap #resetPasswordTips': () => tips()?.showModal(),
  'tap #closeSortPopup': () => tips()?.close(),
  'tap .resetPasswordTemplateBack, #resetPassLoginNow, #FCOSuccessClose': leave,
});
