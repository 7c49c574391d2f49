/** What the bank says of a payment, as the customer reads it. */
import type { DescribedField } from '#base/described-field';
import type { Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import { accountLabel } from '#base/text';
import { dayLabel } from '#legacy/runtime/fields/dates';
import type { Account } from '#legacy/runtime/profile/profile';
import type { ToSign } from '#legacy/runtime/steps/signature';
import { type Money, money } from '../shared/money';
import { payeeTypeFor } from '../shared/payee-types';
import { paymentTexts } from '../shared/texts';
import { texts } from './texts';

interface SelectedPayee {
  /** The name, ":" and the account. */
  readonly payeeDesc?: string;
  readonly payeeName?: string;
  readonly payeeAccount?: string;
}

/** What the bank says of a payment, before and after it is sent. */
export interface Review extends FlowReply {
  readonly source?: Account;
  readonly selectedPayee?: SelectedPayee;
  readonly beneficiary?: string;
  readonly payment?: Money;
  /** With the fee. */
  readonly debit?: Money;
  /** Where the other account is in another currency. */
  readonly received?: Money;
  readonly fee?: Money;
  readonly fieldType?: readonly DescribedField[];
  readonly paymentdate?: Day;
  readonly isToday?: boolean;
  /** Not to one of the customer's own accounts. */
  readonly isToOther?: boolean;
  /** "Every month". */
  readonly repeats?: string;
  readonly charges?: string;
  readonly message?: string;
  readonly email?: string;
  readonly asks?: readonly ('password' | 'pin')[];
  readonly isAdHocPayeeFlow?: boolean;
  /** The kind of payment. 0 is none that is signed. */
  readonly appRatingSubappId?: number;
  readonly referenceNo?: string;
  /** Of what is planned now. */
  readonly l3refNum?: string;
}

export const exchangeRate = ({ fieldType = [] }: Review) =>
  fieldType.find(({ fieldKey, fieldValue }) => fieldKey === 'EXCHANGERATE' && fieldValue)?.fieldValue;

/** What arrives, where the customer has not said so himself. */
export const exchanged = ({ payment, received }: Review) =>
  received?.currency === payment?.currency ? undefined : received;

export function factsOf(review: Review) {
  const { source, beneficiary, payment, debit, fee, paymentdate, referenceNo } = review;
  const isSame = debit?.amount === payment?.amount && debit?.currency === payment?.currency;
  return [
    { label: paymentTexts.amount, value: money(payment) },
    { label: paymentTexts.from, value: accountLabel(source) },
    { label: paymentTexts.to, value: beneficiary },
    { label: paymentTexts.exchangeRate, value: exchangeRate(review) },
    { label: paymentTexts.arrives, value: money(exchanged(review)) },
    { label: paymentTexts.fee, value: Number(fee?.amount) > 0 ? money(fee) : undefined },
    { label: texts.leavesAccount, value: isSame ? undefined : money(debit) },
    { label: texts.charges, value: review.charges },
    { label: paymentTexts.date, value: paymentdate && dayLabel(paymentdate) },
    { label: texts.repeats, value: review.repeats },
    { label: texts.message, value: review.message },
    { label: texts.email, value: review.email },
    { label: paymentTexts.reference, value: referenceNo },
  ];
}

/** Name and account as the payee's own fields have them: a name may have a ":" in it. */
export function toSign(review: Review): ToSign | undefined {
  const { isAdHocPayeeFlow, appRatingSubappId, payment, selectedPayee = {} } = review;
  if (!isAdHocPayeeFlow || !appRatingSubappId) return undefined;
  const [name = '', account = ''] = (selectedPayee.payeeDesc ?? '').split(':');
  return {
    amount: payment?.amount,
    payeeType: payeeTypeFor(appRatingSubappId),
    payeeName: (selectedPayee.payeeName ?? name).trim(),
    beneficiaryAccountId: (selectedPayee.payeeAccount ?? account).trim(),
  };
}
