/** A bill as it is confirmed, in the words of the bank and of the phone that signs it. */
import Big from 'big.js';
import { type Day, today } from '#base/days';
import type { Decimal } from '#base/money';
import type { FunctionsEligible } from '#core/stores/global-config';
import type { Recurrence } from '../shared/payment';
import { isJomPay, type Recipient } from './payees';
import type { SourceAccount } from './sources';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    transmitObj: SigningRule;
  }
}

interface SignedKind {
  readonly functionCode: string;
  readonly payeeType: string;
}

/** How bills are signed on the phone. */
export interface SigningRule {
  readonly isTrasmitEnabled: boolean;
  readonly adhoc: SignedKind;
  /** Payees are signed for from this amount on. */
  readonly nonadhoc: SignedKind & { readonly amount: number };
}

export interface Order {
  readonly recipient: Recipient;
  readonly source: SourceAccount;
  readonly amount: Decimal;
  readonly date: Day;
  readonly note: string;
  /** What only design-system pages let him choose. */
  readonly terms?: Terms;
}

interface Terms {
  /** The company's. */
  readonly currency: string;
  /** What it gets. */
  readonly received: Decimal;
  /** Where money is exchanged. */
  readonly quoteId?: string;
  readonly recurrence?: Recurrence;
}

const requestOf = ({ currency, quoteId, recurrence }: Terms) => ({
  paymentScheduleType: 'IMMEDIATE',
  paymentMethod: 'FAST_PAYMENT',
  futureDatedTransaction: null,
  standingInstruction: recurrence ?? null,
  transactionCurrencyCode: currency,
  anticipatoryPaymentFlag: false,
  quoteId,
});

export const isLater = ({ date }: Pick<Order, 'date'>): boolean => date > today();

export function requestFor(
  { recipient, source, amount, date, note, terms }: Order,
  features: FunctionsEligible,
  transactionCurrencyCode: string,
): object {
  const { payeeType, id, nickName, refNo1, refNo2, billType } = recipient;
  const shared = {
    sourceAccountId: source.sourceAccountId,
    transactionAmount: amount,
    remarks: note.trim(),
    ...(features.displaybillType && { billTypeCode: billType }),
    ...(isLater({ date }) && {
      paymentScheduleType: 'FUTURE_DATE',
      futureDatedTransaction: { scheduleDate: date },
    }),
  };
  if (payeeType !== 'existing') {
    const isKept = payeeType === 'new';
    return {
      paymentScheduleType: 'IMMEDIATE',
      ...shared,
      billPaymentPayee: { payeeEnrollmentFlag: isKept, payeeNickName: isKept ? nickName : '' },
      transactionCurrencyCode,
      merchantNumber: id,
      customerMerchantReferenceId: refNo1,
    };
  }
  const isReferenceSent = isJomPay(recipient) || features.custRefNumberReq || features.editableRefNumber;
  return {
    ...(terms && requestOf(terms)),
    ...shared,
    transferCurrencyIndicator: 'SOURCE_ACCOUNT_CURRENCY',
    payeeId: id,
    ...(isReferenceSent && { customerReferenceNumber: refNo1 }),
    ...(isJomPay(recipient) && { additionalBillReferenceNumber: refNo2 }),
  };
}

/** Payees whose fee the bank says first. */
export const hasFee = ({ payeeType }: Recipient, { billPaymentMPayFee }: FunctionsEligible): boolean =>
  payeeType === 'existing' && Boolean(billPaymentMPayFee);

/** What the step-up is for. */
export function transactionKindOf(recipient: Recipient, isEnhanced: boolean): string {
  if (isJomPay(recipient)) return 'JOMPAY';
  if (recipient.payeeType === 'existing') return 'BILLPAY';
  return recipient.payeeType === 'adhoc' && isEnhanced ? 'ADHOCBILLPAY_NORMAL' : 'BILLPAYADHOC';
}

/** Nothing for a bill that needs no signature. */
export function signedAs(
  { recipient, amount, terms }: Order,
  features: FunctionsEligible,
  rule?: SigningRule,
): SignedKind | undefined {
  if (!rule?.isTrasmitEnabled || hasFee(recipient, features)) return undefined;
  if (recipient.payeeType !== 'existing') return rule.adhoc;
  return new Big(terms?.received ?? amount).gte(rule.nonadhoc.amount) ? rule.nonadhoc : undefined;
}
