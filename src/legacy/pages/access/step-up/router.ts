/** Stands between the replies of the bank's flows and the pages, and asks the customer for what the bank wants. */
import type { FormPage, StepUpReply } from '#bank/calls';
import { type FormReply, isRefused } from '#base/flow';
import { lifeOfPage, type Scope, scoped } from '#base/scope';
import { perSession, session } from '#base/session';
import { KT } from '#legacy/record/record';
import { emptyAll } from '#legacy/runtime/fields/field';
import { originOf } from '#legacy/runtime/flow/app-controller';
import { type Deed, FormFlow, type InterruptedCall, type Secrets } from '#legacy/runtime/flow/form-flow';
import type { Use } from '#legacy/runtime/page/on-demand';
import { bind } from '#legacy/toolkit/elements';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { pages } from '#legacy/toolkit/pages';
import { askingPages, mfaPage, uncover } from './cover';
import { answerOf, forgetProof, keepKeys, nameForms } from './form';
import { forgetMessage, tellOfProof } from './phone';
import { isChallenge, type MfaReply } from './reply';

/** How a caller of the page controller hears what becomes of its flow. */
type Waiting = Partial<Pick<InterruptedCall, 'goOn' | 'cancel'>>;

/** What the bank asks, and the one call that waits for the answer. */
export interface Challenge {
  readonly call: InterruptedCall;
  readonly scope: Scope;
  /** Forms of this name go along with the answer. A `FormFlow` has its own fields. */
  readonly formName?: string;
  reply: MfaReply;
  /** By method, the phone or the like that the customer has chosen. */
  readonly chosen: Map<string, string>;
  isTelling: boolean;
}

const tooManyTries = '1883';

type WithPages = Use<{ show(reply: MfaReply): void; blockAccess(): void }>;

/** How a reply gets to the pages. It stays when another customer signs on. */
const way = scoped(
  () => lifeOfPage,
  (): { toPages?: WithPages } => ({}),
);
const withPages: WithPages = (...use) => way().toPages?.(...use);

/** The pages send the bank's replies back here, so it is the entry that brings the two together. */
export function askOn(toPages: WithPages): void {
  way().toPages = toPages;
}

export const state = perSession(
  (): {
    challenge?: Challenge;
    /** Stays when the challenge is over. */
    lastReply?: MfaReply;
  } => ({}),
);

bind(document, {
  // Unless it is the answer that leads on, the customer has turned to something else.
  [`pagehide ${askingPages}`]: () => state().challenge?.isTelling || mfaFadeOutActivePage(),
  [`pageremove ${askingPages}`]: mfaFadeOutActivePage,
});

/**
 * Every reply of a flow that may be interrupted passes here, a failed one after the page has shown its message. What
 * asks for a proof is shown to the customer; anything else lets the flow go on.
 */
export function mfaUserFlowChecks(reply: FormReply, caller: InterruptedCall | Waiting = {}): void {
  if ('answer' in caller) return follow(reply, caller);
  const { page_name = '', form_name } = originOf(reply) ?? {};
  const { goOn = isChallenge(reply) ? tellRefusal : unblockUI, cancel = () => {} } = caller;
  follow(
    reply,
    new FormFlow(page_name as FormPage, session.scope, reply).interrupted({ goOn, cancel }),
    form_name,
  );
}

function tellRefusal(reply: FormReply): void {
  if (isRefused(reply)) showAjaxErrorPopup('', reply.errorMsg);
}

/** Takes a reply to this call, or to an answer that was given for it. */
export function follow(reply: FormReply & StepUpReply, call: InterruptedCall, formName?: string): void {
  const { hrtEligibility, mfaInterdictedPage } = reply;
  if (hrtEligibility) KT.touchIdHrt.setHrtAvailability(hrtEligibility);
  const authenticating = document.querySelector('#otp_authentication.fade.in');
  authenticating?.classList.remove('fade', 'in');
  authenticating?.classList.add('noDisplay');
  if (mfaInterdictedPage) KT.mfa.prevMfaInterdictedPage = mfaInterdictedPage;

  const { challenge } = state();
  const own = challenge?.call === call ? challenge : undefined;
  // That question comes first, and is the sign-on's own.
  const isElsewhere = reply.errorCode === 'MULTILOGINERROR';
  if (isChallenge(reply) && !isElsewhere) return ask(own ?? open(call, reply, formName), reply);
  own?.scope.end();
  if (own && !isRefused(reply)) tellOfProof(own.reply);
  const isBlocked =
    reply.errorCode === tooManyTries && pages.activePage?.querySelector('#accessBlockederrordiv');
  if (!isBlocked) return call.goOn(reply);
  withPages(
    ({ blockAccess }) => {
      blockAccess();
      call.cancel();
    },
    () => call.cancel(),
  );
}

/** One challenge shows at a time: the call of an earlier one hears that the customer has left it. */
function open(call: InterruptedCall, reply: MfaReply, formName?: string): Challenge {
  mfaFadeOutActivePage();
  const challenge: Challenge = {
    call,
    reply,
    formName,
    scope: call.scope.child(),
    chosen: new Map(),
    isTelling: false,
  };
  const [kept, visit] = [state(), session.scope];
  kept.challenge = challenge;
  nameForms(formName);
  challenge.scope.onEnd(() => {
    kept.challenge = undefined;
    KT.mfa.accountDeepDrop = false;
    document.querySelectorAll(`#${mfaPage}`).forEach(emptyAll);
    forgetProof();
    forgetMessage();
    if (!visit.hasEnded) uncover();
  });
  return challenge;
}

function ask(challenge: Challenge, reply: MfaReply): void {
  challenge.reply = state().lastReply = reply;
  keepKeys(reply);
  if (reply.transID === 'highRiskTransaction') return askForPassword(challenge);
  if (reply.transID === 'otpAuthenticate') return KT.aboutZVP.showAuthentication(reply);
  blockPage();
  withPages(({ show }) => (challenge.scope.hasEnded ? unblockUI() : show(reply)), mfaFadeOutActivePage);
}

const askForPassword = (challenge: Challenge) =>
  KT.touchIdHrt.showHrt({
    reply: challenge.reply,
    scope: challenge.scope,
    prove: (proof) =>
      void answer(challenge, 'submit', proof).then((reply) => reply && follow(reply, challenge.call)),
    giveUp: () => void leave(challenge),
  });

/** What comes while the flow still thinks about the last word is dropped: Enter and a tap are one answer. */
export async function answer(
  challenge: Challenge,
  deed: Deed,
  proof: Secrets,
  isFromPopup?: boolean,
): Promise<FormReply | undefined> {
  if (challenge.isTelling) return undefined;
  challenge.isTelling = true;
  const reply = await challenge.call.answer(deed, proof, isFromPopup);
  challenge.isTelling = false;
  unblockUI();
  return reply;
}

/** Tells the bank that the customer gives up, then the call. What is over by now stays as it has ended. */
export async function leave(challenge: Challenge): Promise<void> {
  if (challenge.isTelling || challenge.scope.hasEnded) return;
  await answer(challenge, 'cancel', () => Promise.resolve(answerOf(challenge.formName)));
  challenge.scope.end();
  challenge.call.cancel();
}

/** Ends the challenge without a word to the bank. The page behind it shows again, unless another does by now. */
export function mfaFadeOutActivePage(): void {
  const { challenge } = state();
  challenge?.scope.end();
  challenge?.call.cancel();
}

/** Takes the page that asks out of the document. */
export function clearMFAPages(): void {
  mfaFadeOutActivePage();
  uncover();
  document.getElementById(mfaPage)?.remove();
}
