/** A last look at the bill, and its payment. */
import type { FlowReply } from '#base/flow';
import { accountLabel } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import type { Account } from '#legacy/runtime/profile/profile';
import { askToAuthorise } from '#legacy/runtime/steps/authorise';
import { showResult } from '#legacy/runtime/steps/result';
import { follow, inPlace } from '#legacy/runtime/steps/send';
import { stopPayment } from '../shared/stops';
import { paymentTexts } from '../shared/texts';
import { showLanding } from './landing';
import { form, landing, page, road } from './road';
import { texts } from './texts';

interface Review extends FlowReply {
  readonly source?: Account;
  readonly beneficiary?: string;
  readonly amount?: string;
  readonly currency?: string;
  readonly billNumber?: string;
  readonly referenceNo?: string;
}

const factsOf = ({ source, beneficiary, amount, currency = '', billNumber, referenceNo }: Review) => [
  { label: paymentTexts.amount, value: showMoney(amount, currency) },
  { label: paymentTexts.from, value: accountLabel(source) },
  { label: paymentTexts.to, value: beneficiary },
  { label: texts.billNumber, value: billNumber },
  { label: paymentTexts.reference, value: referenceNo },
];

/** What the customer has entered, as the bank understands it. */
export function verify(): Promise<void> {
  const fields = fieldsOfForms(form);
  fields.set('payeeInstanceID', road.state.payee?.payeeInstanceID ?? '');
  const asking = road.state.flow.ask({ ...inPlace, event: 'verify', fields });
  return follow(asking, (review: Review) =>
    askToAuthorise({
      page,
      flow: road.state.flow,
      title: paymentTexts.review,
      back: 'obp-toLanding',
      action: paymentTexts.pay,
      facts: factsOf(review),
      asks: ['password'],
      submission: {
        ...inPlace,
        event: 'authorize',
        whereToLook: paymentTexts.whereToLook,
      },
      done: showDone,
      refuse: (refusal) =>
        stopPayment(refusal, { step: landing, clear: () => showLanding(road.state.setUp) }),
    }),
  );
}

/** The bill gives way to the result, so no tap sends it again. */
function showDone(review: Review): void {
  showResult(page, {
    id: 'obp-done',
    text: texts.paid,
    facts: factsOf(review),
    button: 'obp-doneBtn',
    links: [{ id: 'obp-another', label: texts.another }],
  });
}
