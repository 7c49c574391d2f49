/** What the customer answers, and what the flow says to it. */
import { type FormReply, isRefused } from '#base/flow';
import { KT } from '#legacy/record/record';
import type { Deed } from '#legacy/runtime/flow/form-flow';
import { commonTexts } from '#legacy/runtime/texts';
import { setClass } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { mfaPage } from './cover';
import { answerOf, keepKeys } from './form';
import { clearMfaPassword, showRefusal } from './messages';
import { answer, type Challenge, follow, leave, state } from './router';
import { mfaText } from './texts';

interface Details {
  readonly code?: string;
  /** Of a popup over the page: it goes in place of what the page holds. */
  readonly form?: URLSearchParams;
  readonly callback?: (reply: FormReply, challenge: Challenge) => void;
}

const systemDown = 'N3000';
const wrongCode = '1018';

/** Tells the flow that asks what the customer did, with all that he has entered. */
export async function tellFlow(deed: Deed, details: Details = {}): Promise<void> {
  const { challenge } = state();
  if (!challenge) return;
  const { code, form, callback = heard } = details;
  const proof = form ?? answerOf(challenge.formName);
  if (code) proof.set('otpQuestionText', code);
  const reply = await answer(challenge, deed, () => Promise.resolve(proof), form !== undefined);
  if (!reply) return;
  keepKeys(reply);
  if (reply.errorCode === systemDown) offerRetry(reply, () => void tellFlow(deed, details));
  else callback(reply, challenge);
}

/** Answers with the form in which the customer has authorised a PIN of his soft token. It names what the PIN is for. */
export function ajaxAuthentication(form: URLSearchParams): void {
  const waiting = answerOf(state().challenge?.formName);
  const subject = {
    uuidfield: waiting.get('uuidfield'),
    refNum: waiting.get('refNum') || waiting.get('levelThreeReferenceNo'),
  };
  for (const [name, value] of Object.entries(subject)) if (value) form.set(name, value);
  void tellFlow('submit', { form });
}

/** The flow's reply to an answer: the customer may try again, or the flow goes on or is over. */
export function heard(reply: FormReply, { call, reply: asked }: Challenge): void {
  if (isRefused(reply)) setClass('#Signonerrordiv', 'displayNone', true);
  // As long as the flow goes on, a wrong code need not name the page anew.
  const isWrongCode = reply.errorCode === wrongCode && !reply.transID && Boolean(reply.fek);
  const asksAgain = isWrongCode || (isRefused(reply) && reply.transID === asked.transID);
  if (!asksAgain || pages.activePage?.id !== mfaPage) return follow(reply, call);
  clearMfaPassword();
  showRefusal(reply);
}

const offerRetry = (reply: FormReply, retry: () => void) =>
  showPopup({
    popupid: 'sysDownTrypopup',
    content: reply.errorMsg || (KT.getmfaErrorCode().mfaErrorData?.[systemDown] ?? ''),
    leftLabel: mfaText('phrases.TryAgainNoLink'),
    rightLabel: mfaText('phrases.TryAgainLink'),
    rightBtnFunc: () => cancelPopup(retry),
  });

/** Lets the customer leave the challenge, and with it what he was about to do. */
export const cancel = (): void =>
  showPopup({
    popupid: 'mfaPopupCont',
    content: mfaText('phrases.CancelSecurityCheckLabel'),
    leftLabel: mfaText('phrases.NoLabel'),
    rightLabel: KT.YesBtnLabel() ?? commonTexts.yes,
    rightBtnFunc: () => cancelPopup(() => void giveUp()),
  });

export async function giveUp(): Promise<void> {
  const { challenge } = state();
  if (challenge) await leave(challenge);
}
