/** For customers who have to choose a new password before the bank lets them in. */
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { bind, elementWithId, fieldValue } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import { isRefused } from '#legacy/runtime/flow/call-flow';
import { showView } from '#legacy/runtime/flow/views';
import { unblockUI } from '#legacy/runtime/page/loader';
import { showRefusal } from '#legacy/runtime/steps/send';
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
  resetPasswordTemplate: () =>
    renderForm({ tips: regexArray().slice(0, -1), hasTerms: Boolean(KT.getTAndCRuleKeys()?.thirdPartyURL) }),
  resetPasswordSuccessTemplate: renderDone,
});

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

async function save(): Promise<void> {
  const reply = await sendPasswords('resetPassword', { newPassword: fieldValue('signonNewPassword') });
  if (!reply) return;
  if (isRefused(reply)) showRefusal(reply);
  else signonResetPasswordView(reply).showResetPasswordSuccess();
}

const leave = () => KT.presignon?.presignonFlowNavigation();

const tips = () => elementWithId('resetPasswordtipsOverlay', HTMLDialogElement);

bind(document, {
  'tap #resetPassword': () => void save(),
  'tap #resetPasswordTips': () => tips()?.showModal(),
  'tap #closeSortPopup': () => tips()?.close(),
  'tap .resetPasswordTemplateBack, #resetPassLoginNow': leave,
});
