/** A last look at what is sent, and its end. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { browserFunc } from '#legacy/runtime/page/address';
import { askToAuthorise } from '#legacy/runtime/steps/authorise';
import { showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { stopPayment } from '../../shared/stops';
import { paymentTexts } from '../../shared/texts';
import { factsOf } from '../facts';
import { type Activity, page, road } from '../road';
import { texts } from '../texts';
import { setUpStep } from './draft';
import { clearSetUp, paymentData } from './set-up';

interface Review extends FlowReply, Activity {
  readonly fee: string;
  /** It takes the place of a planned payment. */
  readonly isChange: boolean;
  readonly referenceNo?: string;
}

const pagename = 'popmoneyquick';

export const verify = (): Promise<void> =>
  follow(
    road.state.flow.ask({
      pagename,
      event: 'verify',
      fields: paymentData(),
      viewmode: 'popup',
      screenName: 'ktro_popmoney_verify',
    }),
    (reply) => showReview(reply as Review),
  );

const showReview = (review: Review): void =>
  askToAuthorise({
    page,
    flow: road.state.flow,
    title: paymentTexts.review,
    back: 'pop-to-setup',
    cancel: 'verify-popmony-details-cancel-btn',
    action: review.activityType === 'scheduled' ? texts.plan : texts.sendNow,
    facts: factsOf(review),
    submission: {
      pagename,
      event: 'confirm',
      viewmode: 'popup',
      screenName: 'ktro_popmoney_confirm',
      whereToLook: paymentTexts.whereToLook,
    },
    // What was confirmed counts, whatever the bank leaves out when it is done.
    done: (reply) => showDone({ ...review, ...reply }),
    refuse: (refusal) => stopPayment(refusal, { step: setUpStep, clear: clearSetUp }),
  });

function showDone(review: Review): void {
  road.state.previousSelection = review.activityType;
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
function outcomeOf({ activityType, isChange, paymentInfo: { date } = {} }: Review) {
  if (activityType === 'sent') return { text: texts.onItsWay };
  if (isChange) return { text: texts.paymentChanged };
  return { title: paymentTexts.isPlanned, text: fillIn(texts.sentLater, { day: dayLabel(date) }) };
}
