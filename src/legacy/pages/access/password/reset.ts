/** For customers who have to choose a new password before the bank lets them in. */
import '#legacy/runtime/steps/steps';
import type { FormReply } from '#base/flow';
import { session } from '#base/session';
import { sealPassword } from '#legacy/runtime/crypto/secret';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { tellUnknown } from '#legacy/runtime/flow/unknown';
import { goToSignonPage } from '#legacy/runtime/navigation/sign-off';
import { bind, elementWithId, fieldValue } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import { showView } from '#legacy/runtime/flow/views';
import { browserFunc } from '#legacy/runtime/page/address';
import { unblockUI } from '#legacy/runtime/page/loader';
import { showRefusal } from '#legacy/runtime/steps/send';
import { hasTerms } from '../shared/sites';
import renderForm from './reset.hbs';
import renderDone from './reset-done.hbs';
import { regexArray } from './rules';
import { texts } from './texts';

const page = 'kettro-resetPassword';

/** Where each template goes. One of them shows. */
const places = {
  resetPasswordTemplate: 'resetPasswordTarget',
  resetPasswordSuccessTemplate: 'resetPasswordSuccessTarget',
} as const;

addTemplates({
  resetPasswordTemplate: () => renderForm({ tips: regexArray().slice(0, -1), hasTerms: hasTerms() }),
  resetPasswordSuccessTemplate: renderDone,
});

const road = new Road([page], (): { flow?: FormFlow<'resetPassword'> } => ({}));

/** Asks for the new password. The bank has taken the old one: however the customer leaves the page, he has to sign on anew. */
export function begin(reply: FormReply): void {
  show('resetPasswordTemplate', reply);
  // The browser's back button then leads to the sign-on page, and not out of the app.
  browserFunc.setHashValue('resetPassword');
  session.beginSignOn();
  road.state.flow = new FormFlow('resetPassword', road.scope, reply);
  // Not in the middle of the change of page that ends the road.
  road.scope.onEnd(() => queueMicrotask(() => session.state === 'signingOn' && void goToSignonPage()));
}

export const showSuccess = (reply: FormReply): void => show('resetPasswordSuccessTemplate', reply);

function show(name: keyof typeof places, reply: FormReply): void {
  unblockUI();
  for (const place of Object.values(places)) document.getElementById(place)?.replaceChildren();
  const templates = [{ name, target: places[name] }];
  showView({ name, view: page, templates, animation: 'slide' }, reply, { isPopup: false });
}

async function save(): Promise<void> {
  const password = fieldValue('signonNewPassword');
  const step = bankStep('resetPassword/ktro_password_resetPassword', 'submit', {}, async () => ({
    newPassword: await sealPassword(password),
  }));
  const { flow } = road.state;
  if (!flow) return leave();
  const outcome = await flow.submit({ ...step, whereToLook: texts.whereToLook });
  if (outcome.kind === 'done') showSuccess(outcome.reply);
  else if (outcome.kind === 'refused' && outcome.why.errorMsg) showRefusal(outcome.why);
  else if (outcome.kind === 'unknown') {
    leave();
    // The popup has gone with the half-made sign-on.
    tellUnknown(texts.whereToLook);
  }
}

const leave = () => void goToSignonPage();

const tips = () => elementWithId('resetPasswordtipsOverlay', HTMLDialogElement);

bind(document, {
  'tap #resetPassword': () => void save(),
  'tap #resetPasswordTips': () => tips()?.showModal(),
  'tap #closeSortPopup': () => tips()?.close(),
  'tap .resetPasswordTemplateBack, #resetPassLoginNow': leave,
});
