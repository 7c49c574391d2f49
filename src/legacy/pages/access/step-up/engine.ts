/** Codes that the DIGIPASS on this phone makes for the pending challenge. */
import type { Scope } from '#base/scope';
import { perSession } from '#base/session';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { elementWithId, fieldValue } from '#legacy/toolkit/elements';
import { commonLogger } from '#legacy/runtime/log/log';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { tellFlow } from './answer';
import { clearMfaPassword, showError } from './messages';
import { state } from './router';

declare module '#legacy/record/added-later' {
  interface DigiPass {
    /** The page of the flow that the last signature was for. */
    MfaErrorPage: string | undefined;
  }
}

/** Milliseconds. */
const patience = 20_000;

const phone = perSession((): { wait?: Scope } => ({}));

/** Signs the challenge that the page shows. */
export function digipassRegContinue(): void {
  const challenge = elementWithId('txsChallengeCode', HTMLInputElement)?.getAttribute('data-qusId') ?? '';
  KT.DigiPass.MfaErrorPage = state().challenge?.reply.errorPage;
  ask(() => bridge.callVascoGenerateOtpForTransactionSignOn?.(challenge, fieldValue('digiPassMfacode')));
}

/** Has a code made with the customer's unlock code. */
export const generateCode = (unlockCode: string): void =>
  ask(() => bridge.callR47VascoGenerateOtp?.(unlockCode, '', otpGenerateSuccess, otpGenerateFailure));

/** The phone may refuse, break or never answer: the customer can try again in any case. */
function ask(request: () => void): void {
  blockPage();
  stopWaiting();
  // A code that comes late is no answer to the next challenge.
  phone().wait = state().challenge?.scope.child();
  phone().wait?.after(patience, otpGenerateFailure);
  try {
    request();
  } catch (error) {
    commonLogger(error);
    otpGenerateFailure();
  }
}

export function otpGenerateSuccess(code: string): void {
  if (stopWaiting()) void tellFlow('submit', { code });
}

export function otpGenerateFailure(): void {
  if (!stopWaiting()) return;
  unblockUI();
  clearMfaPassword();
  showError(KT.wrongFailureMessage().wrongPin || KT.getOtpPopupErrMsg());
}

/** Answers whether someone still waited. */
function stopWaiting(): boolean {
  const { wait } = phone();
  const wasWaiting = wait?.hasEnded === false;
  wait?.end();
  return wasWaiting;
}
