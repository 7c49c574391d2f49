/** A last look at the payment or the template, and what comes of it. */
import type { StepReply } from '#bank/calls';
import { type Day, today } from '#base/days';
import { isMoreThan, readDecimal } from '#base/money';
import { fillIn } from '#base/text';
import { isSet } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { dayIn, dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep, type FlowOutcome } from '#legacy/runtime/flow/form-flow';
import { describedFacts, describedIn } from '#legacy/runtime/forms/described-fields';
import { type Account, currencyIn, labelOf } from '#legacy/runtime/profile/profile';
import { askToAuthorise, forgetTyped } from '#legacy/runtime/steps/authorise';
import { type Fact, showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { type Money, money, renewed } from '../shared/money';
import { payeeTypeFor } from '../shared/payee-types';
import { stopPayment } from '../shared/stops';
import { paymentTexts } from '../shared/texts';
import { page, road, screen, steps } from './road';
import { texts } from './texts';

type Told = StepReply<typeof screen, 'authorize'>;

/** What the bank has understood, before and after it is done. */
export interface Review extends Omit<
  Told,
  'source' | 'payment' | 'debit' | 'received' | 'paymentdate' | Flag
> {
  readonly source?: Account;
  readonly payment?: Money;
  readonly debit?: Money;
  readonly received?: Money;
  /** Nothing where neither the bank nor the customer has named a day: the money moves now. */
  readonly paymentdate?: Day;
  /** What else the customer has entered, where the bank doesn't repeat it. */
  readonly others?: readonly Fact[];
  readonly isPayment?: boolean;
  readonly isToOther?: boolean;
  readonly isAdHocPayeeFlow?: boolean;
}

type Flag = 'isPayment' | 'isToOther' | 'isAdHocPayeeFlow';

/** What was entered or reviewed before, with what the bank says of it now. */
const renewedBy = (told: Told, known: Review): Review => ({
  ...known,
  ...told,
  payment: renewed(known.payment, told.payment),
  debit: renewed(known.debit, told.debit, currencyIn(told.source ?? known.source)),
  received: renewed(known.received, told.received),
  paymentdate: dayIn(told.paymentdate) ?? known.paymentdate,
  isPayment: isSet(told.isPayment) ?? known.isPayment,
  isToOther: isSet(told.isToOther) ?? known.isToOther,
  isAdHocPayeeFlow: isSet(told.isAdHocPayeeFlow) ?? known.isAdHocPayeeFlow,
});

const isPlanned = ({ isPayment, paymentdate }: Review) =>
  isPayment === true && paymentdate !== undefined && paymentdate > today();

function factsOf(review: Review) {
  const { source, payment, debit, received, isPayment, ordinanceNumber, paymentdate } = review;
  const elsewhere = (sum?: Money) => (sum?.currency === payment?.currency ? undefined : money(sum));
  return [
    { label: texts.template, value: review.templateName },
    { label: paymentTexts.amount, value: money(payment) },
    { label: paymentTexts.from, value: labelOf(source) },
    { label: paymentTexts.to, value: review.beneficiary },
    { label: ordinanceNumber ? texts.chargeNumber : texts.number, value: review.beneficiaryNumber },
    { label: texts.purpose, value: review.purpose },
    { label: texts.leavesAccount, value: isPayment ? elsewhere(debit) : undefined },
    { label: paymentTexts.arrives, value: elsewhere(received) },
    { label: paymentTexts.date, value: paymentdate && dayLabel(paymentdate) },
    ...(review.fieldType ? describedFacts(describedIn(review.fieldType)) : (review.others ?? [])),
    { label: paymentTexts.reference, value: review.referenceNo },
  ];
}

interface Entered {
  /** What the bank makes of it. */
  readonly asking: Promise<FlowOutcome<Told>>;
  /** As the customer reads it, for what the bank doesn't repeat. */
  readonly entered: Review;
  /** The step in which it was entered. */
  readonly from: string;
  /** Leads back there, to enter it anew. */
  readonly clear: () => void;
}

/** Shows the customer what the bank makes of that, for him to confirm. */
export function verify({ asking, entered, from, clear }: Entered): Promise<void> {
  const { flow, flowData } = road.state;
  flowData.frompage = from;
  return follow(asking, (reply) => {
    const review = renewedBy(reply, entered);
    SiteCatalystAPI.pnttTransferType = review.isToOther ? 'Other Account' : 'Own Account';
    askToAuthorise({
      page,
      flow,
      back: 'pntt-toEntered',
      action: actionOf(review),
      facts: factsOf(review),
      asks: isPasswordAsked(review) ? ['password'] : [],
      toSign: toSign(review),
      submission: { ...bankStep(screen, 'authorize', {}), whereToLook: whereToLook(review) },
      done: (done) => showDone(renewedBy(done, review)),
      refuse: (refusal) =>
        stopPayment(refusal, {
          step: from,
          clear: () => {
            forgetTyped();
            clear();
          },
        }),
    });
  });
}

/** Where the bank doesn't say, whatever is for others needs it. */
const isPasswordAsked = ({ asks, isToOther }: Review) => (asks ? asks.includes('password') : isToOther);

function whereToLook(review: Review): string {
  if (!review.isPayment) return texts.whereToLookTemplates;
  return isPlanned(review) ? paymentTexts.whereToLookPlanned : paymentTexts.whereToLook;
}

function actionOf(review: Review): string {
  if (!review.isPayment) return texts.saveTemplate;
  if (isPlanned(review)) return paymentTexts.plan;
  return review.isToOther ? paymentTexts.pay : texts.transfer;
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
  if (ordinanceNumber && !isPart(review)) KT.paidFinesTaxesList = [...KT.paidFinesTaxesList, ordinanceNumber];
  showResult(page, {
    id: 'pntt-tempCreate-confirm-target',
    ...outcomeOf(review),
    facts: factsOf(review),
    button: 'pntt-done',
    links: [wayBack(review)],
  });
}

/** What is left of a charge can still be paid. */
function isPart({ payment }: Review): boolean {
  const { fieldType, charge } = road.state.flowData;
  const owed = fieldType.find(({ fieldKey }) => fieldKey === 'AMOUNT')?.fieldValue;
  const paid = { amount: readDecimal(payment?.amount), currency: payment?.currency };
  return isMoreThan({ amount: readDecimal(owed), currency: charge?.currency }, paid) === true;
}

function wayBack({ ordinanceNumber }: Review) {
  if (!ordinanceNumber) return { id: 'pntt-again', label: texts.backToTemplates };
  return road.state.flowData.createFormPage === steps.charges
    ? { id: 'pntt-toCharges', label: texts.backToCharges }
    : { id: 'pntt-toFines', label: texts.anotherCharge };
}

function outcomeOf(review: Review) {
  const { isPayment, isToOther, templateName, paymentdate } = review;
  if (!isPayment) return { text: texts.saved };
  if (isPlanned(review))
    return {
      title: paymentTexts.isPlanned,
      text: fillIn(paymentTexts.sentOn, { day: dayLabel(paymentdate) }),
    };
  if (!isToOther) return { text: texts.moved };
  return { text: templateName ? texts.savedAndPaid : texts.paid };
}
