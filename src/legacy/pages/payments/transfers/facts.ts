/** What the bank says of a payment, as the customer reads it. */
import type { StepReply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { numberIn } from '#base/told';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { describedIn } from '#legacy/runtime/forms/described-fields';
import { type Account, labelOf } from '#legacy/runtime/profile/profile';
import type { Fact } from '#legacy/runtime/steps/result';
import type { ToSign } from '#legacy/runtime/steps/signature';
import { type Money, money } from '../shared/money';
import { payeeTypeFor } from '../shared/payee-types';
import { paymentTexts } from '../shared/texts';
import { texts } from './texts';

/** What the bank says of a payment, before and after it is sent. */
export type Review = Omit<Told, Sum | 'source'> & { readonly [Name in Sum]?: Money } & {
  readonly source?: Account;
  /** What else the customer has entered. The bank's review has no place for it. */
  readonly others?: readonly Fact[];
};

type Told = StepReply<'PNT_Flow/ktro_pnt_authorize', 'authorize'>;
type Sum = 'payment' | 'debit' | 'received' | 'fee';

export const exchangeRate = ({ fieldType }: Review) =>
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
