/** A last look at the payment, and what may still stand in its way. */
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { bankStep, type Refusal } from '#legacy/runtime/flow/form-flow';
import { dayIn, dayLabel } from '#legacy/runtime/fields/dates';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { askedOr, askToAuthorise, endLastLook, showNewFacts } from '#legacy/runtime/steps/authorise';
import { showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { commonTexts } from '#legacy/runtime/texts';
import { money } from '../shared/money';
import { type Answer, backToSetUp, stopPayment, tooLate, wordsOf } from '../shared/stops';
import { paymentTexts } from '../shared/texts';
import { enteredPayment, paymentData } from './entered';
import { exchanged, exchangeRate, factsOf, renewedBy, type Review, type Told, toSign } from './facts';
import { takeLaterDay } from './form';
import { companions } from './parties';
import { page, road, setUpStep } from './road';
import { clearFields } from './set-up';
import { texts } from './texts';

type Stopped = Refusal & Told;

/** What the customer has entered, as the bank understands it, and his answer to what has stopped it. */
export function verify(answer: Answer = {}): Promise<void> {
  endLastLook();
  const entered = enteredPayment();
  road.state.review = entered;
  const step = bankStep('PNT_Flow/ktro_pnt_verify', 'verify', { ...paymentData(), ...answer });
  return follow(
    road.state.flow.ask({ ...step, viewmode: 'popup' }),
    (reply) => showReview(renewedBy(reply, entered)),
    (refusal) => stop(refusal, (more) => void verify(more)),
  );
}

function actionOf({ isToday, isToOther }: Review): string {
  if (isToday) return isToOther ? paymentTexts.pay : texts.transfer;
  return road.state.setUp.planned ? paymentTexts.saveChange : paymentTexts.plan;
}

function showReview(review: Review): void {
  road.state.review = review;
  askToAuthorise({
    page,
    flow: road.state.flow,
    back: 'pntBack1',
    cancel: 'pnt-cancel',
    action: actionOf(review),
    facts: factsOf(review),
    asks: askedOr(review.asks, review.isToOther ? ['password'] : []),
    toSign: toSign(review),
    submission: {
      ...bankStep('PNT_Flow/ktro_pnt_authorize', 'authorize', companions()),
      whereToLook: review.isToday ? paymentTexts.whereToLook : paymentTexts.whereToLookPlanned,
    },
    done: (reply) => showDone(renewedBy(reply, road.state.review)),
    refuse: stop,
  });
}

/** Before there is a last look: asks the bank anew about what stands in the form. */
type Again = (answer: Answer) => void;

/** By the reply's `transID`: what the customer can do about it. One that offers another day may lack it. */
const stops: Readonly<Record<string, (why: Stopped, again?: Again) => void>> = {
  cutOffDate: cutoffSureCancel,
  pastCutOff: recalculateForCutOff,
  newRate: showNewRate,
};

function stop(refusal: Stopped, again?: Again): void {
  const answer = stops[refusal.transID ?? (refusal.cutOffDate ? 'cutOffDate' : '')];
  if (answer) answer(refusal, again);
  else stopPayment(refusal, { step: setUpStep, clear: clearFields, goOn: again });
}

/** The customer takes the next day, and the bank hears of it. Where it hasn't said which, its review does. */
function acceptCutOff(next?: string): void {
  takeLaterDay(dayIn(next));
  const step = bankStep('PNT_Flow/ktro_pnt_cutoffYesClick', 'cutoff', paymentData());
  void follow(road.state.flow.ask({ ...step, viewmode: 'popup' }), () => backToSetUp(setUpStep));
}

/** He can choose another one by himself, too. */
function cutoffSureCancel(refusal: Stopped): void {
  showPopup({
    popupid: 'cutOffPopupCont',
    heading: KT.DateErrorPopHeaderLabel(),
    content: tooLate(refusal),
    rightLabel: KT.RegConfirmOKLabel() ?? KT.getOKLbl(),
    rightBtnFunc: () => cancelPopup(() => acceptCutOff(refusal.cutOffDate)),
    leftLabel: KT.ManualEditTextLabel() ?? commonTexts.cancel,
  });
}

/** The day has ended while the customer was looking at the payment. */
function recalculateForCutOff(refusal: Stopped, again?: Again): void {
  const recap = () =>
    follow(
      road.state.flow.ask({
        ...bankStep('PNT_Flow/ktro_pnt_verify', 'cutoffTimeRecap', {}),
        viewmode: 'popup',
      }),
      (reply) => {
        // Which day it is now is for the bank to say.
        takeLaterDay(dayIn(reply.paymentdate));
        showReview(renewedBy(reply, { ...road.state.review, isToday: false, paymentdate: undefined }));
      },
      (why) => stop(why, again),
    );
  showPopup({
    popupid: 'cutOffRecapPopup',
    heading: KT.DateErrorPopHeaderLabel(),
    content: tooLate(refusal),
    rightLabel: texts.sendLater,
    rightBtnFunc: () => cancelPopup(() => void recap()),
    leftLabel: KT.ManualEditTextLabel() ?? commonTexts.cancel,
    leftBtnFunc: () => cancelPopup(() => backToSetUp(setUpStep)),
  });
}

/** Whoever doesn't want the new rate goes back: the old one is gone. */
function showNewRate(refusal: Stopped, again?: Again): void {
  const rate = exchangeRate(refusal);
  // What was reckoned at the old one is no longer so.
  const { received, debit, ...entered } = road.state.review;
  const { fieldType } = rate ? refusal : entered;
  const review = { ...renewedBy(refusal, entered), fieldType };
  const arriving = exchanged(review);
  const sum = money(arriving ?? review.debit);
  const sentence = arriving ? texts.newRateArrives : texts.newRateLeaves;
  const content = fillIn(sum ? sentence : texts.newRateNow, { rate, amount: sum }) || wordsOf(refusal, '');
  showPopup({
    popupid: 'exchangeRatePopup',
    heading: texts.newRate,
    content,
    rightLabel: texts.acceptRate,
    rightBtnFunc: () =>
      cancelPopup(() => {
        if (again) return again({});
        road.state.review = review;
        showNewFacts(factsOf(review));
      }),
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
  return { title: paymentTexts.isPlanned, text: fillIn(paymentTexts.sentOn, { day: dayLabel(paymentdate) }) };
}
