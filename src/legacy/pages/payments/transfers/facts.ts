/** What the bank says of a payment, as the customer reads it. */
import type { DescribedField } from '#base/described-field';
import type { Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import type { Account } from '#legacy/runtime/profile/profile';
import type { ToSign } from '#legacy/runtime/steps/signature';
import { payeeTypeFor } from '../shared/payee-types';
import { paymentTexts } from '../shared/texts';
import { texts } from './texts';

interface Money {
  readonly amount: string;
  readonly currency: string;
}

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

export const money = (sum?: Money) => sum && showMoney(sum.amount, sum.currency);

export const exchangeRate = ({ fieldType = [] }: Review) =>
  fieldType.find(({ fieldKey, fieldValue }) => fieldKey === 'EXCHANGERATE' && fieldValue)?.fieldValue;

export function factsOf(review: Review) {
  const { source = {}, beneficiary, payment, debit, received, fee, paymentdate, referenceNo } = review;
  const isSame = debit?.amount === payment?.amount && debit?.currency === payment?.currency;
  const rows: readonly (readonly [string, string | undefined])[] = [
    [paymentTexts.amount, money(payment)],
    [paymentTexts.from, `${source.accountName ?? ''} ${source.accountNumber ?? ''}`],
    [paymentTexts.to, beneficiary],
    [paymentTexts.exchangeRate, exchangeRate(review)],
    [paymentTexts.arrives, received?.currency === payment?.currency ? undefined : money(received)],
    [paymentTexts.fee, Number(fee?.amount) > 0 ? money(fee) : undefined],
    [texts.leavesAccount, isSame ? undefined : money(debit)],
    [texts.charges, review.charges],
    [paymentTexts.date, paymentdate && dayLabel(paymentdate)],
    [texts.repeats, review.repeats],
    [texts.message, review.message],
    [texts.email, review.email],
    [paymentTexts.reference, referenceNo],
  ];
  return rows.flatMap(([label, value]) => (value ? [{ label, value }] : []));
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
