/** A last look at the payment, and what may still stand in its way. */
import type { Day } from '#base/days';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import type { Refusal } from '#legacy/runtime/flow/form-flow';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { local } from '#legacy/runtime/log/storage';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { signOffAtBank } from '#legacy/runtime/session/bank';
import { endSession } from '#legacy/runtime/session/timer';
import {
  askToAuthorise,
  authorizeBtnClick,
  forgetTyped,
  refuseInStep,
  showNewFacts,
} from '#legacy/runtime/steps/authorise';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { commonTexts } from '#legacy/runtime/texts';
import { showMarkup } from '#legacy/toolkit/templates';
import { paymentTexts } from '../shared/texts';
import renderDone from './done.hbs';
import { exchangeRate, factsOf, money, type Review, toSign } from './facts';
import { form, page, road } from './road';
import { clearFields, paymentData, setDate } from './set-up';
import { texts } from './texts';

type Stopped = Refusal &
  Review & {
    /** The next day on which the payment can be sent. */
    readonly cutOffDate?: Day;
    readonly errorPopUpHeader?: string;
  };

function backToSetUp(): void {
  forgetTyped();
  goToStep('initPnT', 'reverse');
}

/** What the customer has entered, as the bank understands it. */
export const verify = (): Promise<void> =>
  follow(
    road.state.flow.ask({
      event: 'verify',
      fields: paymentData(),
      viewmode: 'popup',
      screenName: 'ktro_pnt_verify',
      expects: 'pntVerify',
    }),
    (reply) => showReview(reply),
    stop,
  );

function showReview(review: Review): void {
  const { asks = [] } = review;
  askToAuthorise({
    page,
    flow: road.state.flow,
    title: paymentTexts.review,
    back: 'pntBack1',
    cancel: 'pnt-cancel',
    action: review.isToOther ? paymentTexts.pay : texts.transfer,
    facts: factsOf(review),
    asks,
    toSign: toSign(review),
    submission: {
      event: 'authorize',
      viewmode: 'popup',
      screenName: 'ktro_pnt_authorize',
      expects: 'pntConfirmed',
      whereToLook: paymentTexts.whereToLook,
    },
    done: showResult,
    refuse: stop,
  });
}

/** By the reply's `transID`: what the customer can do about it. */
const stops: Readonly<Record<string, (why: Stopped) => void>> = {
  similarPayment: verifySureCancel,
  duplicateTransaction: duplicateTransForBarcodeFlow,
  cutOffDate: cutoffSureCancel,
  pastCutOff: recalculateForCutOff,
  newRate: showNewRate,
  exceededLimits: showExceededLimits,
};

function stop(refusal: Refusal): void {
  const answer = stops[refusal.transID ?? ''];
  if (answer) answer(refusal);
  else if ((refusal as Stopped).errorPopUpHeader) commonErrorPopupDisplay(refusal);
  else refuseInStep(refusal);
}

function verifySureCancel({ errorMsg }: Stopped): void {
  showPopup({
    popupid: 'verifyPopup',
    heading: KT.SimilarPayNotifyLabel(),
    content: errorMsg,
    rightLabel: KT.duplicatePTPOpupOkLabel() ?? commonTexts.yes,
    rightBtnFunc: () => cancelPopup(continueTransactionBtnClick),
    leftLabel: KT.duplicatePTPOpupCancelLabel() ?? commonTexts.no,
    leftBtnFunc: () => cancelPopup(clearFields),
  });
}

/** For this payment only: the next one like it is asked about again. */
const continueTransactionBtnClick = (): void =>
  void authorizeBtnClick({ continueTransaction: 'true' }, 'error');

/** A bill is paid once. */
function duplicateTransForBarcodeFlow(): void {
  showPopup({
    popupid: 'duplicateTransactionPop',
    heading: KT.getscanDuplicateTransheader(),
    content: KT.getbarCodeErrorTrans() ?? '',
    leftLabel: KT.getPnt_OK() ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(backToSetUp),
  });
}

/** The customer can take the next day, or choose another one by himself. */
function cutoffSureCancel({ errorMsg, cutOffDate }: Stopped): void {
  showPopup({
    popupid: 'cutOffPopupCont',
    heading: KT.DateErrorPopHeaderLabel(),
    content: errorMsg,
    rightLabel: KT.RegConfirmOKLabel() ?? KT.getOKLbl(),
    rightBtnFunc: () => cancelPopup(() => cutOffDate && setDate(cutOffDate)),
    leftLabel: KT.ManualEditTextLabel() ?? commonTexts.cancel,
  });
}

/** The day has ended while the customer was looking at the payment. */
function recalculateForCutOff({ errorMsg }: Stopped): void {
  const recap = () =>
    follow(
      road.state.flow.ask({
        event: 'cutoffTimeRecap',
        viewmode: 'popup',
        screenName: 'ktro_pnt_verify',
        expects: 'pntVerify',
      }),
      (reply) => showReview(reply),
      stop,
    );
  showPopup({
    popupid: 'cutOffRecapPopup',
    heading: KT.DateErrorPopHeaderLabel(),
    content: errorMsg,
    rightLabel: texts.sendLater,
    rightBtnFunc: () => cancelPopup(() => void recap()),
    leftLabel: KT.ManualEditTextLabel() ?? commonTexts.cancel,
    leftBtnFunc: () => cancelPopup(backToSetUp),
  });
}

/** Whoever doesn't want the new rate goes back: the old one is gone. */
function showNewRate(review: Stopped): void {
  const content = fillIn(texts.newRateText, {
    rate: exchangeRate(review) ?? '',
    amount: money(review.debit) ?? '',
  });
  showPopup({
    popupid: 'exchangeRatePopup',
    heading: texts.newRate,
    content,
    rightLabel: texts.acceptRate,
    rightBtnFunc: () => cancelPopup(() => showNewFacts(factsOf(review))),
    leftLabel: commonTexts.cancel,
    leftBtnFunc: () => cancelPopup(backToSetUp),
  });
}

function showExceededLimits({ errorMsg }: Stopped): void {
  showPopup({
    popupid: 'getExceededMaxLimits_popup',
    content: errorMsg,
    leftLabel: KT.RewardsPopupOKLabel() ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(() => void leaveAfterLimits()),
  });
}

/** Signed off, he finds the sign-on page where he has signed on. */
async function leaveAfterLimits(): Promise<void> {
  KT.signOffdata = 'getExceededMaxLimits_popup_user_was_signedoff ||pntCommonErrorPopup';
  const isFromContainer = local.storage.getItem('customerType') === 'CO' && KT.getEnableCOToggle() === 'true';
  if (KT.presignon.getIsT58App() || !isFromContainer) return KT.globalNav.goToSignonPage();
  endSession('signOff');
  await signOffAtBank();
  KT.presignon.redirectBackToR47('r47SignonPage');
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

/** What the customer has entered and confirmed gives way to the result, so no tap sends it again. */
function showResult(review: Review): void {
  const place = document.getElementById(form);
  if (place) showMarkup(place, renderDone({ text: outcomeText(review), facts: factsOf(review) }));
}

function outcomeText({ isToday, isToOther, paymentdate = '' }: Review): string {
  if (!isToday) return fillIn(texts.planned, { day: dayLabel(paymentdate) });
  return isToOther ? texts.paid : texts.moved;
}
