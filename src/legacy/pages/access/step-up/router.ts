/** Stands between the replies of the bank's flows and the pages, and asks the customer for what the bank wants. */
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { listen } from '#legacy/toolkit/elements';
import { isRefused } from '#legacy/runtime/flow/call-flow';
import { findFlowPage } from '#legacy/runtime/flow/state-map';
import { unblockUI } from '#legacy/runtime/page/loader';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import type { Use } from '#legacy/runtime/page/on-demand';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { returnToCardActivation } from './card-activation';
import { mfaPage, uncover } from './cover';
import { keepKeys, nameForms } from './form';
import { isChallenge, type MfaReply } from './reply';

/** How a page hears what becomes of its flow. */
interface Interrupted {
  /**
   * Gets the reply that asks for nothing more, a refusal too: at once, or after the customer's proof. Where the reply
   * leads to a view of its own, that one shows already.
   */
  readonly goOn?: (reply: FlowReply) => void;
  /** The customer has given up, and the flow knows; or the bank has blocked him, and he knows. */
  readonly cancel?: () => void;
}

interface Challenge extends Interrupted {
  /** The flow's page that asks. It takes the answer, too. */
  readonly flowPage: string;
  readonly formName?: string;
  readonly reply: MfaReply;
}

const tooManyTries = '1883';

let withPages: Use<{ show(reply: MfaReply): void; blockAccess(): void }>;

/** The pages send the bank's replies back here, so it is the entry that brings the two together. */
export function askOn(pages: typeof withPages): void {
  withPages = pages;
}

export const state: {
  challenge?: Challenge;
  /** Stays when the challenge is over. */
  lastReply?: MfaReply;
} = {};

listen(document, 'pageremove', `#${mfaPage}`, end);

/** Where interrupted flows go on that left no word, by the page global `currentPage`. */
export const goTomfaInterdictedPage: Record<string, (reply: FlowReply) => void> = {
  crdaFlow: returnToCardActivation,
};

/**
 * Every reply of a flow that may be interrupted passes here, a failed one after the page has shown its message. What
 * asks for a proof is shown to the customer; anything else lets the flow go on.
 */
export function mfaUserFlowChecks(reply: FlowReply, flow: Interrupted = {}): void {
  const { hrtEligibility, mfaInterdictedPage } = reply;
  if (hrtEligibility) KT.touchIdHrt?.setHrtAvailability(hrtEligibility);
  const authenticating = document.querySelector('#otp_authentication.fade.in');
  authenticating?.classList.remove('fade', 'in');
  authenticating?.classList.add('noDisplay');
  if (KT.mfa && typeof mfaInterdictedPage === 'string') KT.mfa.prevMfaInterdictedPage = mfaInterdictedPage;

  const flowPage = KT.ltPageName ?? '';
  const pending = state.challenge?.flowPage === flowPage ? state.challenge : undefined;
  const waiting = { ...pending, ...flow };
  if (isChallenge(reply)) ask({ ...waiting, flowPage, formName: formNameOf(flowPage), reply });
  else proceed(reply, waiting, Boolean(pending));
}

const formNameOf = (flowPage: string) =>
  KT.stateMapJSON && flowPage ? findFlowPage(KT.stateMapJSON, flowPage).form_name : undefined;

function ask(challenge: Challenge): void {
  state.challenge = challenge;
  state.lastReply = challenge.reply;
  nameForms(challenge.formName);
  keepKeys(challenge.reply);
  if (challenge.reply.transID === 'highRiskTransaction') KT.touchIdHrt?.showHrt();
  else withPages(({ show }) => show(challenge.reply));
}

function proceed(reply: FlowReply, { goOn, cancel }: Interrupted, wasAsked: boolean): void {
  if (reply.errorCode === tooManyTries && !isSignedOn())
    return withPages(({ blockAccess }) => {
      blockAccess();
      cancel?.();
    });
  if (wasAsked) mfaFadeOutActivePage();
  if (goOn) return goOn(reply);
  unblockUI();
  if (!wasAsked) return;
  if (isRefused(reply)) showAjaxErrorPopup('', reply.errorMsg);
  else goTomfaInterdictedPage[window.currentPage]?.(reply);
}

/** The challenge is over, however it ended. Nothing that the customer has typed stays. */
function end(): void {
  state.challenge = undefined;
  if (KT.mfa) KT.mfa.accountDeepDrop = false;
  for (const field of document.querySelectorAll<HTMLInputElement>(`#${mfaPage} input`)) field.value = '';
  nameForms();
}

/** Ends the challenge. The page behind it shows again, unless the flow has gone on to another. */
export function mfaFadeOutActivePage(): void {
  end();
  uncover();
}

/** Takes the page that asks out of the document. */
export function clearMFAPages(): void {
  mfaFadeOutActivePage();
  document.getElementById(mfaPage)?.remove();
}
