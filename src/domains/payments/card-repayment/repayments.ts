/** Cards that are paid by direct debit: from where, and how much of each statement. */
import type { BodyOf } from '#bank/calls';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';
import type { SourceAccount } from '../shared/source-account';

export interface Registration {
  readonly registrationReferenceId?: string;
  /** "PENDING": the other bank has not agreed yet. */
  readonly registrationStatus?: string;
}

/** A card, with how its direct debit stands if it has one. */
export interface Enrolment extends Registration {
  /** The card's id. */
  readonly accountId: string;
  /** By which the bank knows the card of a direct debit. It may name none. */
  readonly creditorId: string;
  readonly productName: string;
  readonly displayCardNumber: string;
  readonly currencyCode: string;
  readonly creditLimit?: Decimal;
}

interface DebitAccount extends SourceAccount {
  readonly currencyCode: string;
}

export interface Enrolments {
  readonly enrollList: readonly Enrolment[];
  /** Those that can pay. */
  readonly debitAccounts: readonly DebitAccount[];
}

/** In the order in which they are offered, with the ending of their texts' names. */
export const paymentOptions = {
  CURRENT_AMOUNT_DUE: 'FullPymnt',
  MINIMUM_DUE_AMOUNT: 'MinPymnt',
  STATEMENT_PERCENTAGE: 'PercntPymnt',
} as const;
export type PaymentOption = keyof typeof paymentOptions;

export interface PaymentPlan {
  readonly amountPaymentOption?: Heard<PaymentOption>;
  readonly paymentPercentage?: string;
}

export interface EnrolmentDetail extends Registration {
  readonly registrationReferenceId: string;
  readonly paymentPlan: PaymentPlan;
  /** Of an account at another bank there is neither. */
  readonly debitAccountId?: string;
  readonly maximumAmount?: Decimal;
  /** That account. */
  readonly otherBank?: {
    readonly bankIdentifierCode: string;
    readonly bankName: string;
    readonly accountNumber: string;
  };
}

export type RepaymentRequest = BodyOf<'eddaServices/directDebitSetup'>;

export const isPending = ({ registrationStatus }: Registration): boolean =>
  registrationStatus?.toUpperCase() === 'PENDING';

/** The text has the percentage's place in braces, and in them what stands there while there is none. */
export const planText = (text: string, percentage?: string): string =>
  text.replace(/\{(.*?)\}/, (_, words: string) => (percentage ? `${Number(percentage)}%` : words));

/** Whole percents, as the bank reads them. */
export const readPercentage = (typed: string): string | undefined =>
  /^\s*0*([1-9]\d?|100)\s*%?\s*$/.exec(typed)?.[1];
