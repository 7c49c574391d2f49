/** A bill as it is confirmed, in the words of the bank and of the phone that signs it. */
import Big from 'big.js';
import type { Request } from '#bank/calls';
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

export const isLater = ({ date }: Pick<Order, 'date'>): boolean => date > today();

/** Nothing for a payment that is made today. */
const laterDay = (order: Order) =>
  isLater(order) &&
  ({ paymentScheduleType: 'FUTURE_DATE', futureDatedTransaction: { scheduleDate: order.date } } as const);

export function registeredBill(
  order: Order,
  features: FunctionsEligible,
): Request<'payments/billPaymentPreprocess'>['body'] {
  const { recipient, source, amount, note, terms } = order;
  const isReferenceSent = isJomPay(recipient) || features.custRefNumberReq || features.editableRefNumber;
  return {
    sourceAccountId: source.sourceAccountId,
    transferCurrencyIndicator: 'SOURCE_ACCOUNT_CURRENCY',
    transactionAmount: amount,
    payeeId: recipient.id,
    remarks: note.trim(),
    ...(isReferenceSent && { customerReferenceNumber: recipient.refNo1 }),
    ...(isJomPay(recipient) && { additionalBillReferenceNumber: recipient.refNo2 }),
    ...(features.displaybillType && { billTypeCode: recipient.billType }),
    ...(terms && {
      billTypeCode: recipient.billType,
      paymentScheduleType: 'IMMEDIATE',
      paymentMethod: 'FAST_PAYMENT',
      standingInstruction: terms.recurrence,
      transactionCurrencyCode: terms.currency,
      anticipatoryPaymentFlag: false,
      quoteId: terms.quoteId,
    }),
    ...laterDay(order),
  };
}

/** Only accounts in the currency of the payment can pay it. */
export function typedInBill(
  order: Order,
  features: FunctionsEligible,
): Request<'payments/adhocBillPaymentPreprocess'>['body'] {
  const { recipient, source, amount, note } = order;
  const isKept = recipient.payeeType === 'new';
  return {
    billPaymentPayee: { payeeEnrollmentFlag: isKept, payeeNickName: isKept ? recipient.nickName : '' },
    sourceAccountId: source.sourceAccountId,
    transactionCurrencyCode: source.sourceAccountCurrencyCode,
    transactionAmount: amount,
    merchantNumber: recipient.id,
    remarks: note.trim(),
    ...(features.displaybillType && { billTypeCode: recipient.billType }),
    customerMerchantReferenceId: recipient.refNo1,
    paymentScheduleType: 'IMMEDIATE',
    ...laterDay(order),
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
