import { settings } from '#base/settings';
import { fillIn, joined } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import type { Texts } from './texts';

/** By which its texts are named. */
type Reason =
  | keyof {
      [Key in keyof Texts['PayBill_300'] as Key extends `Err_PayBill${infer Name}Header` ? Name : never]: 1;
    }
  | 'JomPayInvalidBillType';

export interface Refusal {
  readonly reason: Reason;
  /** Where the customer can mend it. */
  readonly field?: 'source' | 'amount' | 'reference' | 'billType' | 'date';
}

/** What the bank says no to where the customer stands. Anything else leads away from there. */
const refusals: Readonly<Record<string, Refusal>> = {
  CHALLENGE_OVER: { reason: 'StepUpLost' },
  invalidBill: { reason: 'InvalidBill' },
  noOutstandingAmount: { reason: 'NoOutstandingBal' },
  invalidMerchantNumber: { reason: 'InvalidRequest', field: 'billType' },
  serverUnavailable: { reason: 'GenerieErr' },
  invalidRequest: { reason: 'GenerieErr' },
  insufficientFund: { reason: 'InsufficientAmt', field: 'source' },
  invalidSourceAccount: { reason: 'InvalidAcctType', field: 'source' },
  highRiskMerchant: { reason: 'HighRiskMerchant' },
  invalidTransactionAmount: { reason: 'JomPayInvalidTxnAmt', field: 'amount' },
  invalidPaymentAmount: { reason: 'JomPayInvalidTxnAmt', field: 'amount' },
  dailyTransactionAmountLimitReached: { reason: 'DailyTfrLimitExceed', field: 'amount' },
  NO_ESIGNATURE: { reason: 'NoESignature', field: 'amount' },
  invalidCustomerMerchantReferenceNumber: { reason: 'JomPayInvalidRefNo', field: 'reference' },
  invalidMerchantAndBillTypeCombination: { reason: 'InvalidBillType', field: 'billType' },
  exceededBillPaymentDateTimeLimit: { reason: 'JomPayPastPmtDueDate', field: 'date' },
  invalidPaymentDate: { reason: 'JomPayPastPmtDueDate', field: 'date' },
  paymentOverdue: { reason: 'JomPayPastPmtDueDate', field: 'date' },
  transactionAmountBelowLimit: { reason: 'TxnAmtBelowLimit', field: 'amount' },
  transactionAmountBelowMinimum: { reason: 'TxnAmtBelowLimit', field: 'amount' },
  transactionAmountExceedsMaximum: { reason: 'TxnAmtExeedMax', field: 'amount' },
  invalidMerchant: { reason: 'JomPayInvalidBillType', field: 'reference' },
};

/** Without a status the request has not reached the bank, and nothing has been paid. */
export const refusalOf = ({ status, customCode }: CallFailure): Refusal | undefined =>
  status === null ? { reason: 'Offline' } : refusals[customCode];

/** A company that the scheme doesn't know has the heading of a bill that doesn't fit. */
export const refusalTitle = ({ reason }: Refusal, texts: Texts['PayBill_300']): string =>
  texts[`Err_PayBill${reason === 'JomPayInvalidBillType' ? 'InvalidBillType' : reason}Header`];

/** Their texts come in six pieces around the number to call. */
type ToBeCalled = 'InvalidRequest' | 'InvalidBillType' | 'JomPayInvalidBillType';

const isToBeCalled = (reason: Reason): reason is ToBeCalled =>
  reason === 'InvalidRequest' || reason === 'InvalidBillType' || reason === 'JomPayInvalidBillType';

const plainText = (reason: Exclude<Reason, ToBeCalled>, texts: Texts['PayBill_300']): string =>
  reason === 'HighRiskMerchant' ? texts.Err_PayBillHighRiskMerchantDes1 : texts[`Err_PayBill${reason}Desc1`];

/** Why, and what he can do, where there is no room for markup. */
export const refusalReason = (refusal: Refusal, texts: Texts['PayBill_300']): string =>
  joined(
    '. ',
    refusalTitle(refusal, texts),
    isToBeCalled(refusal.reason) ? undefined : plainText(refusal.reason, texts),
  );

/** As markup. */
export function refusalText({ reason }: Refusal, texts: Texts['PayBill_300']): string {
  if (!isToBeCalled(reason)) return plainText(reason, texts);
  const name = reason === 'InvalidRequest' ? (`${reason}Des` as const) : (`${reason}Desc` as const);
  const phone = fillIn(texts[`Err_PayBill${name}5`], { phone: settings.links.customerService });
  const link = `<a href="tel:${phone.replaceAll(' ', '')}">${texts[`Err_PayBill${name}2`]}</a>`;
  return (
    `${texts[`Err_PayBill${name}1`]} ${link}${texts[`Err_PayBill${name}3`]} ` +
    `${texts[`Err_PayBill${name}4`]} <strong>${phone}</strong>${texts[`Err_PayBill${name}6`]}`
  );
}
