/** What the bank says of a payment, as the customer reads it. */
import type { StepReply } from '#bank/calls';
import { type Day, today } from '#base/days';
import { readDecimal } from '#base/money';
import { isSet, numberIn } from '#base/told';
import { dayIn, dayLabel } from '#legacy/runtime/fields/dates';
import { describedIn } from '#legacy/runtime/forms/described-fields';
import { type Account, currencyIn, labelOf } from '#legacy/runtime/profile/profile';
import type { Fact } from '#legacy/runtime/steps/result';
import type { ToSign } from '#legacy/runtime/steps/signature';
import { type Money, money, renewed } from '../shared/money';
import { payeeTypeFor } from '../shared/payee-types';
import { paymentTexts } from '../shared/texts';
import { texts } from './texts';

/** What the bank says of a payment, before and after it is sent. */
export type Review = Omit<Told, Sum | Flag | 'source' | 'paymentdate'> & {
  readonly [Name in Sum]?: Money;
} & { readonly [Name in Flag]?: boolean } & {
  readonly source?: Account;
  /** Nothing while only the bank knows it. */
  readonly paymentdate?: Day;
  /** What else the customer has entered. The bank's review has no place for it. */
  readonly others?: readonly Fact[];
};

export type Told = StepReply<'PNT_Flow/ktro_pnt_authorize', 'authorize'>;
type Sum = 'payment' | 'debit' | 'received' | 'fee';
type Flag = 'isToday' | 'isToOther' | 'isAdHocPayeeFlow';

/** What was entered or reviewed before, with what the bank says of it now. */
export function renewedBy(told: Told, known: Review): Review {
  const source = told.source ?? known.source;
  const own = currencyIn(source);
  const paymentdate = dayIn(told.paymentdate) ?? known.paymentdate;
  // The bank may move the day, and say no more than that.
  const isDue = told.paymentdate && paymentdate ? paymentdate <= today() : known.isToday;
  return {
    ...known,
    ...told,
    source,
    payment: renewed(known.payment, told.payment),
    debit: renewed(known.debit, told.debit, own),
    received: renewed(known.received, told.received),
    fee: renewed(known.fee, told.fee, own),
    paymentdate,
    isToday: isSet(told.isToday) ?? isDue,
    isToOther: isSet(told.isToOther) ?? known.isToOther,
    isAdHocPayeeFlow: isSet(told.isAdHocPayeeFlow) ?? known.isAdHocPayeeFlow,
  };
}

export const exchangeRate = ({ fieldType }: Pick<Review, 'fieldType'>) =>
  describedIn(fieldType).find(({ fieldKey, fieldValue }) => fieldKey === 'EXCHANGERATE' && fieldValue)
    ?.fieldValue;

/** What arrives, where the customer has not said so himself. */
export const exchanged = ({ payment, received }: Review) =>
  received?.currency === payment?.currency ? undefined : received;

export function factsOf(review: Review) {
  const { source, beneficiary, payment, debit, fee, paymentdate, referenceNo } = review;
  const isSame =
    readDecimal(debit?.amount) === readDecimal(payment?.amount) && debit?.currency === payment?.currency;
  return [
    { label: paymentTexts.amount, value: money(payment) },
    { label: paymentTexts.from, value: labelOf(source) },
    { label: paymentTexts.to, value: beneficiary },
    { label: paymentTexts.exchangeRate, value: exchangeRate(review) },
    { label: paymentTexts.arrives, value: money(exchanged(review)) },
    { label: paymentTexts.fee, value: Number(readDecimal(fee?.amount)) > 0 ? money(fee) : undefined },
    { label: texts.leavesAccount, value: isSame ? undefined : money(debit) },
    { label: texts.charges, value: review.charges },
    { label: paymentTexts.date, value: paymentdate && dayLabel(paymentdate) },
    { label: texts.repeats, value: review.repeats },
    { label: texts.message, value: review.message },
    { label: texts.email, value: review.email },
    ...(review.others ?? []),
    { label: paymentTexts.reference, value: referenceNo },
  ];
}

/**
 * Name and account as the payee's own fields have them: a name may have a ":" in it. Only a kind of payment that the bank
 * counts as 0 needs no signature.
 */
export function toSign(review: Review): ToSign | undefined {
  const { isAdHocPayeeFlow, appRatingSubappId, payment, selectedPayee = {} } = review;
  const kind = numberIn(appRatingSubappId) ?? NaN;
  if (!isAdHocPayeeFlow || kind === 0) return undefined;
  const [name = '', account = ''] = (selectedPayee.payeeDesc ?? '').split(':');
  return {
    amount: payment?.amount,
    payeeType: payeeTypeFor(kind),
    payeeName: (selectedPayee.payeeName ?? name).trim(),
    beneficiaryAccountId: (selectedPayee.payeeAccount ?? account).trim(),
  };
}
