/** What a step tells the bank's flow, and what comes of it. */
import type { EventOf, FormName, PageOf, StepReply } from '#bank/calls';
import type { FormReply } from '#base/flow';
import { KT } from '../../record/record';
import { bind } from '../../toolkit/elements';
import { pages } from '../../toolkit/pages';
import { sealAll, type Secret } from '../crypto/secret';
import { clearField } from '../fields/field';
import { commonValidatorRemove } from '../fields/validation';
import { bankStep, type FlowOutcome, type Refusal, type RowStep } from '../flow/form-flow';
import { fieldsOfForms } from '../flow/sent-forms';
import { showAjaxErrorPopup } from '../page/network';
import { isSignedOn } from '../session/mode';
import { commonTexts } from '../texts';
import { goToStep, shownStep } from './go-to-step';

type Take<Reply> = (reply: Reply) => void;

/** All that the customer has entered into the form. A field that bears `data-secret`, with its kind, is sealed. */
export function enteredIn(formName: string) {
  const fields = fieldsOfForms(formName);
  const secrets = [...document.querySelectorAll<HTMLInputElement>(`form[name='${formName}'] [data-secret]`)]
    .filter(({ name }) => fields.get(name))
    .map(({ name, value, dataset }) => [name, value, dataset['secret']] as Secret);
  for (const [name] of secrets) fields.delete(name);
  return { fields: Object.fromEntries(fields), secrets: () => sealAll(secrets) };
}

/** A step with all that the customer has entered into the form. What a form holds, only the bank can hold to its row. */
export const formStep = <Name extends FormName, Event extends EventOf<Name>>(
  name: Name,
  event: Event,
  formName: string,
): RowStep<PageOf<Name>, FormReply & StepReply<Name, Event>> => {
  const { fields, secrets } = enteredIn(formName);
  return { ...bankStep(name, event, fields as never), secrets };
};

/**
 * Follows a step that a `FormFlow` sends. What the bank has against it is for `refuse`. After an unknown outcome the
 * customer finds himself among his accounts, or on a visitor's first page.
 */
export async function follow<Reply = FormReply>(
  sending: Promise<FlowOutcome<Reply>>,
  goOn: Take<Reply>,
  refuse: Take<Refusal> = showRefusal,
): Promise<void> {
  clearRefusal();
  const outcome = await sending;
  if (outcome.kind === 'done') goOn(outcome.reply);
  else if (outcome.kind === 'refused' && outcome.why.errorMsg) refuse(outcome.why);
  else if (outcome.kind === 'unknown') leaveRoad();
}

/** Back to his accounts, or to a visitor's first page. */
export const leaveRoad = (): void =>
  isSignedOn() ? KT.globalNav.returnToAccounts() : KT.presignon.presignonFlowNavigation();

/** The place for messages in the step that shows. */
const currentArea = () => document.getElementById(`${shownStep(pages.activePage)?.id}Error`);

/** The customer tries again, or changes what he has entered: what was wrong before may be right now. */
export const clearRefusal = (): void => currentArea()?.classList.add('displayNone');

bind(document, { 'input .step': clearRefusal });

/** For replies that lack what the next step is made of: another try brings no more. */
export const notPossibleHere = (): Refusal => ({
  status: 'error',
  errorCode: '',
  errorMsg: commonTexts.notPossibleHere,
});

const passwords = '[autocomplete$=-password]';

/** Says in the step what is wrong, or in a popup while there is none. Passwords have to be typed anew. */
export function showRefusal({ errorMsg }: Partial<FormReply>, area = currentArea()): void {
  if (!area) return showAjaxErrorPopup('', errorMsg);
  // First, since a change to the form takes the message away.
  emptyFields(area.closest('.steps'), passwords);
  area.replaceChildren(errorMsg || KT.getErrorMsg().TempDelay.message);
  area.classList.remove('displayNone');
  area.closest('.step')?.querySelector<HTMLElement>(passwords)?.focus({ preventScroll: true });
  // Last, since a field that gets the focus comes into view.
  scrollTo(0, 0);
}

/**
 * For a no that may mean that something has changed by itself, such as money. The customer reads why not above what
 * `renew` shows.
 */
export const lookAgain =
  (renew: () => Promise<void>) =>
  (refusal: Refusal): void =>
    void renew().then(() => showRefusal(refusal));

/**
 * For the confirmation of what was reviewed. Where the bank has forgotten that with its no, the customer finds himself in
 * the step in which he entered it, and can send it once more.
 */
export const refuseReviewed =
  (flow: { readonly hasLostReview: boolean }, entered: string) =>
  (refusal: Refusal): void => {
    if (flow.hasLostReview) goToStep(entered, 'reverse');
    showRefusal(refusal);
  };

/** Empties fields, all that can be typed into unless told otherwise, and lets the buttons of their steps know. */
export function emptyFields(
  steps: Element | null,
  selector = 'input:not([type=radio], [type=checkbox])',
): void {
  for (const field of steps?.querySelectorAll<HTMLInputElement>(selector) ?? []) {
    clearField(field);
    commonValidatorRemove(field.id);
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
}
