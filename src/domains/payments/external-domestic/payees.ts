/** Paying people at other banks of the United Kingdom: what the bank is asked and told. */
import type { BodyOf } from '#bank/calls';
import type { Decimal } from '#base/money';
import type { Destination, Source } from '../shared/payment';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly externalDomesticRule?: {
      readonly amountEntryPage: {
        /** What a single payment can be, and the names of the texts for what can't. */
        readonly amount: {
          readonly minAmtValue: Decimal;
          readonly maxAmtValue: Decimal;
          readonly minErr?: string;
          readonly maxErr?: string;
          readonly inSuffFundA?: string;
        };
      };
      readonly landingPage?: { readonly payeeValueDelimiter?: string };
      /** The name of what stands before a masked number. */
      readonly constants?: { readonly PAYEE_ACC_MASKING?: string };
    };
  }
}

export interface SavedPayee {
  readonly payeeId: string;
  readonly payeeName: string;
  readonly payeeNickName: string;
  readonly bankDetails: { readonly bankName: string };
  /** Masked. */
  readonly displayPayeeAccountNumber: string;
  /** What payments to him say. */
  readonly billRefNumber?: string;
}

export interface ExternalAccounts {
  readonly sourceAccounts: readonly (Source & {
    /** The most that it pays to somebody who isn't saved, in its own currency. */
    readonly creditLimitAmount?: Decimal;
  })[];
  /** Nothing where the bank doesn't list them: somebody new can be paid all the same. */
  readonly payees?: readonly SavedPayee[];
  readonly transferPurposes: readonly { readonly value: string; readonly title: string }[];
}

export type AccountType = 'Personal' | 'Business';

export type NewPayee = BodyOf<'payments/externalDomesticSavePayee'>;

/** Somebody new, with what his bank has said to the name, as the customer has read and accepted it. */
export interface CheckedPayee {
  readonly payee: NewPayee;
  readonly adhocReasonCode: string;
}

export interface Receiver extends Destination {
  /** As his bank knows him. */
  readonly payeeName: string;
  readonly bankName: string;
  /** Of somebody who isn't saved. */
  readonly adhoc?: CheckedPayee;
}

export interface Particulars {
  readonly transferPurpose?: string;
  /** The name under which somebody new is saved, once he is paid. */
  readonly savePayeeAs?: string;
}
