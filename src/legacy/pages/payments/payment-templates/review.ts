/** A last look at the payment or the template, and what comes of it. */
import type { DescribedField } from '#base/described-field';
import type { FlowReply } from '#base/flow';
import { accountLabel } from '#base/text';
import { KT } from '#legacy/record/record';
import type { Fields } from '#legacy/runtime/calls/post';
import { describedFacts } from '#legacy/runtime/forms/described-fields';
import type { Account } from '#legacy/runtime/profile/profile';
import { askToAuthorise, forgetTyped } from '#legacy/runtime/steps/authorise';
import { showResult } from '#legacy/runtime/steps/result';
import { follow, inPlace } from '#legacy/runtime/steps/send';
import { type Money, money } from '../shared/money';
import { payeeTypeFor } from '../shared/payee-types';
import { stopPayment } from '../shared/stops';
import { paymentTexts } from '../shared/texts';
import { page, road } from './road';
import { texts } from './texts';

/** What the bank has understood, before and after it is done. */
interface Review extends FlowReply {
  readonly source?: Account;
  readonly beneficiary?: string;
  /** As the customer reads it. */
  readonly beneficiaryNumber?: string;
  readonly payeeAccount?: string;
  readonly payeeName?: string;
  readonly payment?: Money;
  /** What leaves the account, and what arrives in one of the customer's own. */
  readonly debit?: Money;
  readonly received?: Money;
  readonly purpose?: string;
  readonly templateName?: string;
  readonly ordinanceNumber?: string;
  readonly fieldType?: readonly DescribedField[];
  /** Money moves now. Else a template is saved, and no more. */
  readonly isPayment?: boolean;
  readonly isAdHocPayeeFlow?: boolean;
  readonly isToOther?: boolean;
  readonly asks?: readonly 'password'[];
  readonly referenceNo?: string;
}

function factsOf(review: Review) {
  const { source, payment, debit, received, isPayment, ordinanceNumber } = review;
  const elsewhere = (sum?: Money) => (sum?.currency === payment?.currency ? undefined : money(sum));
  return [
    { label: texts.template, value: review.templateName },
    { label: paymentTexts.amount, value: money(payment) },
    { label: paymentTexts.from, value: accountLabel(source) },
    { label: paymentTexts.to, value: review.beneficiary },
    { label: ordinanceNumber ? texts.chargeNumber : texts.number, value: review.beneficiaryNumber },
    { label: texts.purpose, value: review.purpose },
    { label: texts.leavesAccount, value: isPayment ? elsewhere(debit) : undefined },
    { label: paymentTexts.arrives, value: elsewhere(received) },
    ...describedFacts(review.fieldType ?? []),
    { label: paymentTexts.reference, value: review.referenceNo },
  ];
}

interface Entered {
  readonly event: string;
  readonly fields: Fields;
  /** The step in which it was entered. */
  readonly from: string;
  /** Leads back there, to enter it anew. */
  readonly clear: () => void;
}

/** Shows the customer what the bank makes of that, for him to confirm. */
export function verify({ event, fields, from, clear }: Entered): Promise<void> {
  const { flow, flowData } = road.state;
  flowData.frompage = from;
  return follow(flow.ask({ ...inPlace, event, fields }), (review: Review) =>
    askToAuthorise({
      page,
      flow,
      title: paymentTexts.review,
      back: 'pntt-toEntered',
      action: actionOf(review),
      facts: factsOf(review),
      asks: review.asks,
      toSign: toSign(review),
      submission: {
        ...inPlace,
        event: 'authorize',
        whereToLook: review.isPayment ? paymentTexts.whereToLook : texts.whereToLookTemplates,
      },
      done: showDone,
      refuse: (refusal) =>
        stopPayment(refusal, {
          step: from,
          clear: () => {
            forgetTyped();
            clear();
          },
        }),
    }),
  );
}

function actionOf({ isPayment, isToOther }: Review): string {
  if (!isPayment) return texts.saveTemplate;
  return isToOther ? paymentTexts.pay : texts.transfer;
}

/** Whoever is paid by a template, or by the state's own number, is known. */
const toSign = ({ isAdHocPayeeFlow, payment, payeeName = '', payeeAccount = '' }: Review) =>
  isAdHocPayeeFlow
    ? {
        amount: payment?.amount,
        payeeType: payeeTypeFor(2),
        payeeName,
        beneficiaryAccountId: payeeAccount,
      }
    : undefined;

/** What was entered and confirmed gives way to the result, so no tap sends it again. */
function showDone(review: Review): void {
  const { ordinanceNumber } = review;
  if (ordinanceNumber) KT.paidFinesTaxesList = [...KT.paidFinesTaxesList, ordinanceNumber];
  const wayBack = ordinanceNumber
    ? { id: 'pntt-toCharges', label: texts.backToCharges }
    : { id: 'pntt-again', label: texts.backToTemplates };
  showResult(page, {
    id: 'pntt-tempCreate-confirm-target',
    text: outcomeOf(review),
    facts: factsOf(review),
    button: 'pntt-done',
    links: [wayBack],
  });
}

function outcomeOf({ isPayment, isToOther, templateName }: Review): string {
  if (!isPayment) return texts.saved;
  if (!isToOther) return texts.moved;
  return templateName ? texts.savedAndPaid : texts.paid;
}
