/** Whom customers pay by the Faster Payment System, under what conditions, and what the bank is asked and told. */
import Big from 'big.js';
import type { Day } from '#base/days';
import { type Decimal, decimalsOf } from '#base/money';
import { isRefusal } from '#core/calls/failure';
import type { Side } from '../shared/payment';
import type { ReceivingBank } from './receiving-bank';
import type { Proxy } from './proxies';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever sends much money to somebody new is warned. */
    showAmountBasedFraudAlert: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly fpsPaymentRule?: {
      /** The names of the texts on limits: for saved payees, and for all others. */
      readonly fps?: {
        readonly detailsPage?: {
          readonly transferLimitTooltip?: string;
          readonly transferLimitTooltip1?: string;
        };
      };
      /** Currencies in which accounts pay whole amounts only. */
      readonly feeReviewData?: { readonly fields?: { readonly allowNumericIfRequired?: readonly string[] } };
      /** The names of the texts that say why the bank has refused, by its codes. */
      readonly searchErrorList?: readonly { readonly errorCode: string; readonly headerText: string }[];
    };
  }
}

export interface Payee extends Proxy {
  readonly accountName: string;
  readonly isSuspicious?: boolean;
  /** A company wants to know which bill is paid, in so many characters at least. Others have none, or 0. */
  readonly billRefMinLength?: number;
}

/**
 * With what the bank says of him once it knows where he is to get the money: a warning, and perhaps another's name.
 * Whom the customer has saved he knows by the name that he has chosen. His list need not say who wants a reference.
 */
export const withNews = (payee: Payee, found: Payee, isAdhoc: boolean): Payee => ({
  ...payee,
  accountName: isAdhoc && found.accountName !== found.regNo ? found.accountName : payee.accountName,
  isSuspicious: payee.isSuspicious || found.isSuspicious,
  billRefMinLength: found.billRefMinLength ?? payee.billRefMinLength,
});

export interface SourceAccount {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly accountNumber: string;
  readonly currencyCode: string;
  readonly availableBalance?: Decimal;
}

export interface Purpose {
  readonly key: string;
  readonly value: string;
}

export interface TransferDetails {
  /** Nothing where the bank lists them, and names none. */
  readonly payeeAccounts?: readonly Payee[];
  readonly sourceAccounts: readonly SourceAccount[];
  /** In which payees can get money. */
  readonly currencies: readonly string[];
  readonly purposes: readonly Purpose[];
}

export interface ReceivingBanks {
  readonly popularBanks: readonly ReceivingBank[];
  readonly otherBanks: readonly ReceivingBank[];
}

export interface Target {
  readonly sourceAccountId: string;
  readonly payee: Proxy;
  /** Where the payee is to get it, if not at his usual bank. */
  readonly bankCode?: string;
  readonly destinationCurrency: string;
}

export interface Wish extends Target {
  readonly amount: Decimal;
  readonly transferCurrencyIndicator: Side;
}

export interface Recurrence {
  readonly frequency: 'weekly' | 'monthly';
  /** Without it, it goes on until the customer stops it. */
  readonly untilDate?: Day;
}

export interface Order extends Target {
  /** What the payee gets. */
  readonly amount: Decimal;
  /** Where money is exchanged. */
  readonly quoteId?: string;
  /** Sent as a gift, in one envelope or two. */
  readonly isAngbao: boolean;
  readonly isInPairs: boolean;
  /** Of a payment that is made later. */
  readonly transferDate?: Day;
  readonly recurrence?: Recurrence;
  readonly purpose?: string;
  /** The message, or the reference of the bill. */
  readonly remarks: string;
}

export interface Receipt {
  readonly transactionReferenceId?: string;
  /** Why the bank hasn't sent the money yet. */
  readonly confirmationErrorCode?: string;
}

/** The amount with a banknote laid on top: its cents stay as they are. */
export const withNote = (amount: Decimal | undefined, note: number): Decimal =>
  (amount ? new Big(amount).plus(note).toFixed(decimalsOf(amount)) : String(note)) as Decimal;

/** What is in each of two envelopes. Nothing where a cent would be left over. */
export function halfOf(amount: Decimal): Decimal | undefined {
  const half = new Big(amount).div(2);
  return half.round(2).eq(half) ? (half.toFixed(2) as Decimal) : undefined;
}

export const isAbove = (amount: Decimal | undefined, least: string | number): boolean =>
  amount !== undefined && new Big(amount).gt(least);

/** The bank's noes to what is wanted, not to the moment: asked again, it would say the same. */
const lasting: readonly string[] = [
  'beneBankNotAvailableOnFast',
  'INVALID_CURRENCY',
  'MerchantFPSNotRegistered',
  'NOT_REGISTERED',
  'TOO_LITTLE',
];

export const isLasting = (why: unknown): boolean => isRefusal(why) && lasting.includes(why.customCode);

/** The bank's noes with which a payment is over. All others can be mended on the review. */
export const finalRefusals: readonly string[] = ['FX_BLOCKED', 'CHAT_FIRST'];

/** What a company can have as the number of a bill. */
export const billRefRegexCheck = (typed: string): string => typed.replace(/[^A-Za-z\d]/g, '').slice(0, 35);
