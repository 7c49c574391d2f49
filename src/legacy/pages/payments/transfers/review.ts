/** A last look at the payment, and what may still stand in its way. */
import type { Day } from '#base/days';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import type { Refusal } from '#legacy/runtime/flow/form-flow';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { askToAuthorise, showNewFacts } from '#legacy/runtime/steps/authorise';
import { showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { commonTexts } from '#legacy/runtime/texts';
import { money } from '../shared/money';
import { backToSetUp, stopPayment } from '../shared/stops';
import { paymentTexts } from '../shared/texts';
import { exchanged, exchangeRate, factsOf, type Review, toSign } from './facts';
import { page, road, setUpStep } from './road';
import { clearFields, paymentData, setDate } from './set-up';
import { texts } from './texts';

type Stopped = Refusal &
  Review & {
    /** The next day on which the payment can be sent. */
    readonly cutOffDate?: Day;
  };

/** What the customer has entered, as the bank understands it. */
export const verify = (): Promise<void> =>
  follow(
    road.state.flow.ask({
      event: 'verify',
      fields: paymentData(),
      viewmode: 'popup',
      screenName: 'ktro_pnt_verify',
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
      whereToLook: paymentTexts.whereToLook,
    },
    done: showDone,
    refuse: stop,
  });
}

/** By the reply's `transID`: what the customer can do about it. */
const stops: Readonly<Record<string, (why: Stopped) => void>> = {
  cutOffDate: cutoffSureCancel,
  pastCutOff: recalculateForCutOff,
  newRate: showNewRate,
};

function stop(refusal: Refusal): void {
  const answer = stops[refusal.transID ?? ''];
  if (answer) answer(refusal);
  else stopPayment(refusal, { step: setUpStep, clear: clearFields });
}

/** The customer takes the next day, and the bank hears of it. */
function acceptCutOff(cutOffDate: Day): void {
  setDate(cutOffDate);
  const accepting = road.state.flow.ask({
    event: 'cutoff',
    fields: paymentData(),
    viewmode: 'popup',
    screenName: 'ktro_pnt_cutoffYesClick',
  });
  void follow(accepting, () => backToSetUp(setUpStep));
}

/** He can choose another one by himself, too. */
function cutoffSureCancel({ errorMsg, cutOffDate }: Stopped): void {
  showPopup({
    popupid: 'cutOffPopupCont',
    heading: KT.DateErrorPopHeaderLabel(),
    content: errorMsg,
    rightLabel: KT.RegConfirmOKLabel() ?? KT.getOKLbl(),
    rightBtnFunc: () => cancelPopup(() => cutOffDate && acceptCutOff(cutOffDate)),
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
    leftBtnFunc: () => cancelPopup(() => backToSetUp(setUpStep)),
  });
}

/** Whoever doesn't want the new rate goes back: the old one is gone. */
function showNewRate(review: Stopped): void {
  const arriving = exchanged(review);
  const content = fillIn(arriving ? texts.newRateArrives : texts.newRateLeaves, {
    rate: exchangeRate(review) ?? '',
    amount: money(arriving ?? review.debit) ?? '',
  });
  showPopup({
    popupid: 'exchangeRatePopup',
    heading: texts.newRate,
    content,
    rightLabel: texts.acceptRate,
    rightBtnFunc: () => cancelPopup(() => showNewFacts(factsOf(review))),
    leftLabel: commonTexts.cancel,
    leftBtnFunc: () => cancelPopup(() => backToSetUp(setUpStep)),
  });
}

/** What the customer has entered and confirmed gives way to the result, so no tap sends it again. */
function showDone(review: Review): void {
  // The details of the account show what is planned.
  KT.viewSchedule.l3refNum = review.l3refNum;
  showResult(page, {
    id: 'PT-Confirm',
    ...outcomeOf(review),
    facts: factsOf(review),
    button: 'pnt-done',
    links: [{ id: 'make_another_payment', label: texts.another }],
  });
}

function outcomeOf({ isToday, isToOther, paymentdate = '' }: Review) {
  if (isToday) return { text: isToOther ? texts.paid : texts.moved };
  return { title: paymentTexts.isPlanned, text: fillIn(texts.planned, { day: dayLabel(paymentdate) }) };
}
