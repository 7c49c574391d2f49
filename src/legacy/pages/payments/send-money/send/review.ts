/** A last look at what is sent, and its end. */
import { today } from '#base/days';
import type { BankAmount } from '#base/money';
import type { StepReply } from '#bank/calls';
import { fillIn } from '#base/text';
import { dayIn, dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { browserFunc } from '#legacy/runtime/page/address';
import { askToAuthorise } from '#legacy/runtime/steps/authorise';
import { showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { stopPayment } from '../../shared/stops';
import { paymentTexts } from '../../shared/texts';
import { factsOf } from '../facts';
import { type Activity, page, renewedBy, road, typeOf } from '../road';
import { texts } from '../texts';
import { draft, setUpStep } from './draft';
import { clearSetUp, enteredPayment, paymentData } from './set-up';

interface Review extends Activity {
  readonly fee?: BankAmount;
  /** It takes the place of a planned payment. */
  readonly isChange: boolean;
  readonly referenceNo?: string;
}

export async function verify(): Promise<void> {
  // Undefined while the contact, the target or the amount is missing. The bank is then not asked
  // at all.
  const payment = paymentData();
  if (!payment) return;
  const step = bankStep('popmoneyquick/ktro_popmoney_verify', 'verify', payment);
  await follow(road.state.flow.ask({ ...step, viewmode: 'popup' }), (reply) => {
    // The default holds only where the reply doesn't say: a draft with a planned payment in it is
    // then a change.
    const { fee, isChange = draft().edited !== undefined } = reply;
    showReview({ ...confirmedBy(reply, enteredPayment()), fee, isChange });
  });
}

type Told = StepReply<'popmoneyquick/ktro_popmoney_verify', 'verify'>;

/** What was entered counts, whatever the bank leaves out. It may move the day, and say no more than that. */
function confirmedBy(told: Told, known: Activity): Activity {
  const moved = dayIn(told.paymentInfo?.date);
  // A day after today makes the payment scheduled, today or an earlier one makes it sent. Without
  // a day in the reply no type is worked out here.
  const activityType = moved && (moved > today() ? 'scheduled' : 'sent');
  // The reply is spread last, so that a type which it names itself wins over the one worked out
  // from the day. What is still missing comes from the known payment.
  return renewedBy({ activities: [{ ...(moved && { activityType }), ...told }] }, known);
}

function showReview(review: Review): void {
  // The day decides before the change does. A planned payment moved to today gets the button for
  // sending now, not the one for saving a change.
  const isPlanned = review.activityType === 'scheduled';
  askToAuthorise({
    page,
    flow: road.state.flow,
    back: 'pop-to-setup',
    cancel: 'verify-popmony-details-cancel-btn',
    action: isPlanned ? (review.isChange ? paymentTexts.saveChange : paymentTexts.plan) : texts.sendNow,
    facts: factsOf(review),
    submission: {
      ...bankStep('popmoneyquick/ktro_popmoney_confirm', 'confirm', {}),
      whereToLook: isPlanned ? paymentTexts.whereToLookPlanned : paymentTexts.whereToLook,
    },
    // The second reply is laid over the reviewed payment just as the first was over the entered
    // one, so that a day moved on confirming still counts. The fee and isChange stay as reviewed,
    // and the reference number comes from this reply.
    done: (reply) => showDone({ ...review, ...confirmedBy(reply, review), referenceNo: reply.referenceNo }),
    refuse: (refusal) => stopPayment(refusal, { step: setUpStep, clear: clearSetUp }),
  });
}

function showDone(review: Review): void {
  // Taken from the payment as confirmed, so a day that the bank has moved is already accounted
  // for.
  road.state.previousSelection = typeOf(review);
  showResult(page, {
    id: 'popmny-sendmny-complete',
    ...outcomeOf(review),
    facts: factsOf(review),
    button: 'popmny-done',
    links: [{ id: 'popmny-another', label: texts.sendMore }],
  });
  browserFunc.setHashValue('PopMoneyConfirm');
}

/** A planned payment may have been moved to today: then the money has left. */
function outcomeOf(review: Review) {
  const { isChange, paymentInfo: { date } = {} } = review;
  // This has to be asked before isChange, or a change that falls on today would be reported as
  // changed only, though the money has left.
  if (typeOf(review) === 'sent') return { text: texts.onItsWay };
  if (isChange) return { text: texts.paymentChanged };
  // Only a new payment for a later day gets here, the one case whose text names the day.
  return { title: paymentTexts.isPlanned, text: fillIn(texts.sentLater, { day: dayLabel(date) }) };
}
