/**
 * How each road ends that moves money. The customer sees what the bank has understood, types his password and his PIN
 * where it asks for them, signs on his phone where his market wants that, and it is sent: once, whichever button or key
 * he takes.
 *
 *     askToAuthorise({
 *       page, flow: road.state.flow, back: 'mtu-back', action: texts.pay, facts, asks: ['pin'],
 *       submission: { event: 'confirm', whereToLook: texts.seeAccount },
 *       done: showResult,
 *     });
 */
import type { FormPage } from '#bank/calls';
import type { FormReply } from '#base/flow';
import { bind, fieldValue } from '../../toolkit/elements';
import { pages } from '../../toolkit/pages';
import { draw } from '../../toolkit/templates';
import { type Fields, parameters } from '../calls/post';
import { sealAll, type Secret } from '../crypto/secret';
import { fieldWithId } from '../fields/field';
import type { FormFlow, Refusal, Submission } from '../flow/form-flow';
import { commonTexts } from '../texts';
import render from './authorise.hbs';
import { captchaField, type CaptchaReply, type CaptchaScreen, refuseCaptcha, renewCaptcha } from './captcha';
import renderFacts from './facts.hbs';
import { goToStep, shownStep } from './go-to-step';
import { pinInput } from './pins';
import type { Fact } from './result';
import { emptyFields, follow, showRefusal } from './send';
import { showSteps } from './show-steps';
import { type ToSign, transmitEnableChk } from './signature';

type Asked = readonly ('password' | 'pin')[];

/** What the bank wants to have typed or, where it doesn't say, what it usually does. */
export const askedOr = (told: readonly string[] | undefined, usual: Asked): Asked =>
  told ? (['password', 'pin'] as const).filter((secret) => told.includes(secret)) : usual;

interface Order<Reply = FormReply> {
  /** Id of the page, whose steps this follows. */
  readonly page: string;
  readonly flow: FormFlow<FormPage>;
  /** Class of the button that leads back to what was entered. */
  readonly back: string;
  /** Class of a button that gives up the whole road, if there is one. */
  readonly cancel?: string;
  /** What the button does, in a word. */
  readonly action: string;
  /** As the bank has understood it, never what the page remembers. */
  readonly facts: readonly Fact[];
  /** What the customer has to type. It goes to the bank as `retype-password` and as `pin`. */
  readonly asks?: Asked;
  /** For a flow that takes the password under another name. */
  readonly passwordName?: string;
  /** What visitors copy from a picture, in place of a password. It goes to the bank under this id. */
  readonly captcha?: CaptchaReply & { readonly id: string; readonly screen: CaptchaScreen };
  readonly toSign?: ToSign;
  readonly submission: Omit<Submission<FormPage, Reply>, 'secrets' | 'viewmode'>;
  readonly done: (reply: Reply) => void;
  /** For refusals that have an answer, such as a similar payment. Others are for `refuseInStep`, which shows them. */
  readonly refuse?: (refusal: Refusal) => void;
}

const [review, pinStep] = ['verficationPnT', 'verifyPin'];

export const passwordField = {
  id: 'retype-password',
  label: commonTexts.passwordToConfirm,
  canShow: true,
  input: { type: 'password', autocomplete: 'current-password', minlength: 6, maxlength: 50 },
};
const pinField = {
  id: 'enterPinInput',
  label: commonTexts.pin,
  help: commonTexts.helpCardPin,
  input: pinInput,
};

/** By their first step, with which they go. */
const orders = new WeakMap<Element, Order>();

const currentOrder = () => {
  const step = document.getElementById(review);
  return step ? orders.get(step) : undefined;
};

/** Shows the steps, in place of those of an earlier order. */
export function askToAuthorise<Reply = FormReply>(order: Order<Reply>): void {
  // A PIN that is no longer asked for would still be sent.
  document.getElementById(pinStep)?.remove();
  const { asks = [], captcha } = order;
  const fields = {
    password: asks.includes('password') && passwordField,
    pin: asks.includes('pin') && pinField,
    captcha: captcha && captchaField(captcha.id, captcha),
  };
  const isWaiting = Boolean(fields.password || fields.captcha);
  showSteps(order.page, render({ ...order, ...fields, isWaiting }));
  const step = document.getElementById(review);
  if (step) orders.set(step, order as object as Order);
}

/** Takes back an earlier last look: what the customer says from now on is not for that order. */
export function endLastLook(): void {
  for (const id of [review, pinStep]) document.getElementById(id)?.remove();
}

/** The bank has reckoned anew, with a new rate say. The customer sees it before he goes on; what he has typed stays. */
export function showNewFacts(facts: readonly Fact[]): void {
  draw('kettro-verification', renderFacts(facts));
  goToStep(review, 'reverse');
}

/**
 * Sends the order. Both buttons come here, and Enter presses them. Whoever has asked the customer one more question
 * calls it with the answer, which is good for this time only, and the event by which the bank takes it.
 */
export async function authorizeBtnClick(answer: Fields = {}, event?: string): Promise<void> {
  const order = currentOrder();
  if (!order) return;
  const { flow, submission, toSign, done, captcha, refuse = refuseInStep } = order;
  const copied = captcha && { [captcha.id]: fieldValue(captcha.id) };
  const all = [submission.fields, answer, copied].map((given) => parameters(given ?? {}));
  const fields = new URLSearchParams(all.flatMap((given) => [...given]));
  const typedNow: readonly Secret[] = [
    [order.passwordName ?? passwordField.id, fieldValue(passwordField.id), 'pwd'],
    ['pin', fieldValue(pinField.id), 'pin'],
  ];
  const given = typedNow.filter(([, value]) => value);
  const secrets = async () => (!toSign || (await transmitEnableChk(toSign)) ? sealAll(given) : undefined);
  const sending = flow.submit({
    ...submission,
    viewmode: 'popup',
    event: event ?? submission.event,
    fields,
    secrets,
  });
  await follow(sending, done, refuse);
  returnToPassword();
}

/** For who turns back to what was entered. The back button does so by itself. */
export function forgetTyped(): void {
  for (const id of [review, pinStep]) emptyFields(document.getElementById(id));
}

/**
 * Says why in the step. Password and PIN have to be typed anew. Where the bank has forgotten the order with its no, only
 * what was entered can be sent to it again: the customer finds himself there, and sees what it makes of it before he pays.
 */
export function refuseInStep(refusal: Refusal): void {
  forgetTyped();
  if (currentOrder()?.flow.hasLostReview) {
    document.querySelector<HTMLElement>(`#${review} [data-back]`)?.click();
    return showRefusal(refusal);
  }
  returnToPassword();
  if (!refuseCaptcha(currentOrder()?.captcha?.id ?? '', refusal)) showRefusal(refusal);
}

/** From the PIN, which leads nowhere without the password. A broken line has emptied both. */
function returnToPassword(): void {
  const isEmpty = fieldWithId(passwordField.id)?.value === '';
  if (isEmpty && shownStep(pages.activePage)?.id === pinStep) goToStep(review, 'reverse');
}

bind(document, {
  'tap #pt-verification-authorize': () =>
    document.getElementById(pinStep) ? goToStep(pinStep) : void authorizeBtnClick(),
  'tap #pt-verifyEnterPinContinue': () => void authorizeBtnClick(),
  [`tap #${review} [data-back]`]: forgetTyped,
  'tap .authorise-back': () => goToStep(review, 'reverse'),
  [`tap #${review} [data-captcha]`]: () => {
    const { captcha, flow } = currentOrder() ?? {};
    if (captcha && flow) void renewCaptcha(captcha.id, flow, captcha.screen);
  },
});
