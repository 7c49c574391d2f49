import type { FormReply } from '#base/flow';
import type { Decimal } from '#base/money';

/** A certificate of deposit that the customer has. What the bank doesn't tell is left out. */
export interface Certificate {
  readonly uuid?: string;
  readonly accountName: string;
  /** Masked. */
  readonly accountNo: string;
  /** What stands in it, in the bank's words. */
  readonly balanceTitle?: string;
}

/** What tells a tranche from the others. The bank may leave its id out. */
export interface TrancheKey {
  readonly trancheId?: string;
  /** In months. */
  readonly tenor?: number;
  /** In the bank's words. */
  readonly interestPaymentFrequency?: string;
}

/** What the bank offers for a fixed time, as long as there is room. */
export interface Tranche extends TrancheKey {
  readonly interestRate?: Decimal;
  /** Of these three, a missing one is no limit. */
  readonly minimumAmount?: Decimal;
  readonly remainingTranchBar?: Decimal;
  readonly muiltipleUnitOfBookAmount?: Decimal;
}

/** An account that can pay for a certificate. */
export interface SourceAccount {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly accountNumber: string;
  /** Only money that has come from elsewhere lately will do: so much. */
  readonly freshFundAmount?: Decimal;
}

export interface TrancheList extends FormReply {
  readonly tranches: readonly Tranche[];
  readonly payers: readonly SourceAccount[];
}

/** A certificate before and after its booking, as far as the bank tells. */
export interface BookingFacts {
  readonly depositAmount?: string;
  /** In months. */
  readonly tenor?: string;
  /** A day. */
  readonly maturityDate?: string;
}

export interface BookedCertificate extends FormReply, BookingFacts {
  readonly reference?: string;
}

/** What can be taken out of a certificate before it is due: all, or so much that enough stays. */
export interface EarlyBreak extends FormReply {
  readonly currencyCode?: string;
  readonly principal?: Decimal;
  readonly mostInPart?: Decimal;
}

/** What comes of it. */
export interface EarlyBreakRecap extends FormReply {
  readonly uuid?: string;
  readonly principalWithdrawalAmount: Decimal;
  readonly interestAmount?: Decimal;
  readonly totalAmount?: Decimal;
  /** The account that gets the money. */
  readonly paidTo: string;
}

export interface Withdrawal extends FormReply {
  readonly currencyCode?: string;
  readonly principalWithdrawalAmount?: Decimal;
  readonly reference?: string;
}
