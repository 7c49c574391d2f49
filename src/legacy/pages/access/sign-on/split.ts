/** The sign-on of markets where the customer number comes first, and then the access key. */
import type { StepReply } from '#bank/calls';
import type { FormReply } from '#base/flow';
import { perSession, session } from '#base/session';
import { KT } from '#legacy/record/record';
import { inputEventBinding } from '#legacy/runtime/fields/controls';
import { commonValidator, updateErrorMsg } from '#legacy/runtime/fields/validation';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import { blockPage } from '#legacy/runtime/page/loader';
import { follow } from '#legacy/runtime/steps/send';
import { elementWithId, fieldValue } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { hasTerms } from '../shared/sites';
import render from './access-key.hbs';
import { addDetails, authenticate, catchUpOnSignOff } from './authenticate';
import { hideMessages, showExpiry, showMobileSignonErrorPanel, showRefusal } from './messages';
import type { SignOnFlow } from './reply';
import { signon } from './signon';

const part = (id: 'signonPageContent' | 'signonPagePwdContent') => elementWithId(id, HTMLElement);

/** The first access key goes on with the flow that the customer number has begun. */
const begun = perSession((): { flow?: SignOnFlow } => ({}));

const screen = 'halvCustNoLogin/ktro_signonauthenticate';

export async function halvSignonContBtnClick(event: Event): Promise<void> {
  event.preventDefault();
  hideMessages();
  if (!commonValidator('customerNo')) return;
  signon.userId = fieldValue('customerNo').trim();
  blockPage();
  // The form sends what the field holds: pasted spaces leave it with that.
  await addDetails(signon.userId);
  const flow: SignOnFlow = new FormFlow('halvCustNoLogin', session.scope);
  begun().flow = flow;
  const fields = Object.fromEntries(fieldsOfForms('authenticateForm'));
  const sending = flow.ask({
    ...bankStep(screen, '', fields, () => catchUpOnSignOff().then(() => ({}))),
    viewmode: 'page',
    pagetransition: 'none',
    errCallback: showMobileSignonErrorPanel,
  });
  void follow(sending, splitSignonCustNoCallback, ({ errorMsg }) => showRefusal(errorMsg));
}

/** A forgotten access key and a locked account are mended in the same way. */
export const halvaroUnlockAcc = (): void => signon.forgotCredLinkCall('password');

function splitSignonCustNoCallback(reply: FormReply & StepReply<typeof screen, ''>): void {
  const panel = part('signonPagePwdContent');
  if (!panel) return;
  const minLength = KT.getSignonRules().uidRules.passwordMinLength;
  showMarkup(panel, render({ ...reply, minLength, hasTerms: hasTerms() }));
  inputEventBinding({ inputType: 'input', scrollEle: `#${panel.id}` });
  show(true);
  showExpiry(reply.errorMsg);
}

function show(isCustomerKnown: boolean): void {
  part('signonPageContent')?.toggleAttribute('hidden', isCustomerKnown);
  part('signonPagePwdContent')?.toggleAttribute('hidden', !isCustomerKnown);
  document.getElementById(isCustomerKnown ? 'accesskey' : 'customerNo')?.focus();
}

export function halvaroPswdBckClick(): void {
  hideMessages();
  part('signonPagePwdContent')?.replaceChildren();
  show(false);
}

export function halvSignonBtnClick(event: Event): void {
  event.preventDefault();
  const accessKey = elementWithId('accesskey', HTMLInputElement);
  if (!accessKey || !isComplete(accessKey)) return;
  const { flow } = begun();
  begun().flow = undefined;
  void authenticate(signon.userId ?? '', accessKey, flow);
}

export const accessKeyBlur = (field: HTMLElement): void =>
  void (field instanceof HTMLInputElement && isComplete(field));

function isComplete({ id, value, minLength }: HTMLInputElement): boolean {
  if (value && value.length >= minLength) return true;
  updateErrorMsg(id, null, null, null, value ? KT.getSplitPwdMinError() : KT.getSplitPwdEmptyError());
  document.getElementById('spltPwdMinVal')?.replaceChildren(String(minLength));
  return false;
}
