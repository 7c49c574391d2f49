/** What the customer answers, and what the flow says to it. */
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { fillFields, setClass } from '#legacy/toolkit/elements';
import { appController } from '#legacy/runtime/flow/app-controller';
import { isRefused } from '#legacy/runtime/flow/call-flow';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import { answerOf, fill, keepKeys } from './form';
import { clearMfaPassword, showRefusal } from './messages';
import { isChallenge } from './reply';
import { mfaFadeOutActivePage, mfaUserFlowChecks, state } from './router';
import { mfaText } from './texts';

/** What the customer did, as the flow is told. */
type Deed = 'submit' | 'generateOTP' | 'displaySecHint' | 'continue' | 'cancel';

interface Details {
  readonly code?: string;
  readonly callback?: (reply: FlowReply) => void;
}

const systemDown = 'N3000';

let isTelling = false;

/**
 * Tells the flow that asks what the customer did, with all that he has entered. What comes while the flow still thinks
 * about the last word is dropped: Enter and a tap are one answer. The promise settles however it ends.
 */
export async function tellFlow(deed: Deed, details: Details = {}): Promise<void> {
  const { challenge } = state;
  if (!challenge || isTelling) return;
  isTelling = true;
  blockPage();
  const { code, callback = heard } = details;
  if (code) fill('mfaOtpformparameters', [{ id: 'enterOTPFormInput', name: 'otpQuestionText', value: code }]);
  setEvent(deed);
  const call = appController({
    appname: 'kettro',
    pagename: challenge.flowPage,
    viewmode: 'page',
    formModel: answerOf(challenge.formName),
    screenName: 'ktro_common_noForm',
    callback(reply) {
      // Before the page hears it: that may block the customer again.
      isTelling = false;
      unblockUI();
      if (reply.errorCode !== systemDown) return callback(reply);
      keepKeys(reply);
      offerRetry(reply, () => void tellFlow(deed, details));
    },
  });
  // Both were for this call only.
  setEvent('');
  fill('mfaOtpformparameters', []);
  try {
    await call;
  } catch {
    // The customer has been told, and can go on.
    isTelling = false;
  }
}

function setEvent(deed: Deed | ''): void {
  const event = document.querySelector<HTMLInputElement>('#mfaformparameters #eiName');
  if (event) event.value = deed;
}

/** The flow's reply to an answer. */
export function heard(reply: FlowReply): void {
  const isElsewhere = isChallenge(reply) && reply.transID !== state.challenge?.reply.transID;
  if (isRefused(reply) && !isElsewhere) showMobileMfaJfxErrorPanel(reply);
  else mfaUserFlowChecks(reply);
}

/** The bank doesn't take the answer: the customer may try again, or the flow is over. */
function showMobileMfaJfxErrorPanel(reply: FlowReply): void {
  setClass('#Signonerrordiv', 'displayNone', true);
  if (isChallenge(reply)) {
    keepKeys(reply);
    clearMfaPassword();
    showRefusal(reply);
  } else mfaUserFlowChecks(reply);
  fillFields({ password: '' });
  unblockUI();
}

const offerRetry = (reply: FlowReply, retry: () => void) =>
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
  const { cancel } = state.challenge ?? {};
  await tellFlow('cancel', { callback() {} });
  mfaFadeOutActivePage();
  cancel?.();
}
