/** What can stand in the way of any payment, and what the customer can do about it. */
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { dayLabel } from '#legacy/runtime/fields/dates';
import type { Refusal } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { authorizeBtnClick, forgetTyped, refuseInStep } from '#legacy/runtime/steps/authorise';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { commonTexts } from '#legacy/runtime/texts';
import { paymentTexts } from './texts';

/** What the customer says to a payment like an earlier one. */
export interface Answer {
  readonly continueTransaction?: 'true';
}

interface SetUp {
  /** The step in which the payment was entered. */
  readonly step: string;
  /** Lets the customer enter everything anew. */
  readonly clear: () => void;
  /** How it goes on although there is one like it. Without this, what stands in the last look is sent. */
  readonly goOn?: (answer: Answer) => void;
}

type Stopped = Refusal & { readonly errorPopUpHeader?: string; readonly cutOffDate?: string };

/** What has stopped the payment: in our words where the bank has called that a success, and has none. */
export const wordsOf = ({ errorMsg }: Refusal, ours: string): string =>
  errorMsg === KT.getErrorMsg().TempDelay.message ? ours : errorMsg;

export function backToSetUp(step: string): void {
  forgetTyped();
  goToStep(step, 'reverse');
}

/** By the reply's `transID`. */
const stops: Readonly<Record<string, (why: Stopped, setUp: SetUp) => void>> = {
  similarPayment: verifySureCancel,
  duplicateTransaction: duplicateTransForBarcodeFlow,
  exceededLimits: showExceededLimits,
  cutOffDate: tellTooLate,
  pastCutOff: tellTooLate,
};

/** For refusals that a payment gets. Those that its own family knows an answer to come first. */
export function stopPayment(refusal: Refusal, setUp: SetUp): void {
  const answer = stops[refusal.transID ?? ''];
  if (answer) answer(refusal, setUp);
  else if ((refusal as Stopped).errorPopUpHeader) commonErrorPopupDisplay(refusal);
  else refuseInStep(refusal);
}

/** Today, or until the day that the bank names. */
export const tooLate = (refusal: Stopped): string =>
  wordsOf(refusal, fillIn(paymentTexts.tooLate, { day: dayLabel(refusal.cutOffDate) }));

function tellTooLate(refusal: Stopped): void {
  refuseInStep({ ...refusal, errorMsg: tooLate(refusal) });
}

function verifySureCancel(refusal: Stopped, { clear, goOn = continueTransactionBtnClick }: SetUp): void {
  showPopup({
    popupid: 'verifyPopup',
    heading: KT.SimilarPayNotifyLabel(),
    content: wordsOf(refusal, paymentTexts.similarPayment),
    rightLabel: KT.duplicatePTPOpupOkLabel() ?? commonTexts.yes,
    // For this payment only: the next one like it is asked about again.
    rightBtnFunc: () => cancelPopup(() => goOn({ continueTransaction: 'true' })),
    leftLabel: KT.duplicatePTPOpupCancelLabel() ?? commonTexts.no,
    leftBtnFunc: () => {
      forgetTyped();
      cancelPopup(clear);
    },
  });
}

const continueTransactionBtnClick = (answer: Answer): void => void authorizeBtnClick({ ...answer }, 'error');

/** A bill is paid once. */
function duplicateTransForBarcodeFlow(_why: Stopped, { step }: SetUp): void {
  showPopup({
    popupid: 'duplicateTransactionPop',
    heading: KT.getscanDuplicateTransheader(),
    content: KT.getbarCodeErrorTrans() ?? '',
    leftLabel: KT.getPnt_OK() ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(() => backToSetUp(step)),
  });
}

function showExceededLimits(refusal: Stopped): void {
  showPopup({
    popupid: 'getExceededMaxLimits_popup',
    content: wordsOf(refusal, paymentTexts.exceededLimits),
    leftLabel: KT.RewardsPopupOKLabel() ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(leaveAfterLimits),
  });
}

function leaveAfterLimits(): void {
  KT.signOffdata = 'getExceededMaxLimits_popup_user_was_signedoff ||pntCommonErrorPopup';
  void KT.globalNav.goToSignonPage();
}

function commonErrorPopupDisplay({ errorMsg, errorPopUpHeader }: Stopped): void {
  showPopup({
    popupid: 'commonErrorPopupBlock',
    heading: errorPopUpHeader,
    content: errorMsg,
    leftLabel: KT.RewardsPopupOKLabel() ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(() => KT.presignon.getIsT58App() && KT.presignon.closeWebViewInT58()),
  });
}
