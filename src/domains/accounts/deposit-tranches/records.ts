import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { FormReply } from '#core/calls/reply';

/** A certificate of deposit that the customer has. */
export interface Certificate {
  readonly uuid: string;
  readonly accountName: string;
  /** Masked. */
  readonly accountNo: string;
  readonly currencyCode: string;
  readonly balance: Decimal;
  /** Percent a year. */
  readonly interestRate: string;
  /** In the customer's language: see `FeatureRules`. */
  readonly interestPaymentFrequency: string;
  readonly valueDate: Day;
  readonly maturityDate: Day;
}

export interface CertificateList extends FormReply {
  readonly codAccountInfo: readonly Certificate[];
}

/** What the bank offers for a fixed time, as long as there is room. */
export interface Tranche {
  readonly trancheId: string;
  /** In months. */
  readonly tenor: number;
  readonly interestRate: string;
  readonly interestPaymentFrequency: string;
  readonly currencyCode: string;
  readonly minimumAmount: Decimal;
  readonly remainingTranchBar: Decimal;
  readonly muiltipleUnitOfBookAmount: Decimal;
}

/** An account that can pay for a certificate. */
export interface SourceAccount {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  readonly currentBalanceAmount: Decimal;
  /** Only money that has come from elsewhere lately will do: so much. */
  readonly freshFundAmount: Decimal;
}

export interface TrancheList extends FormReply {
  readonly codTranchInfo: readonly Tranche[];
  readonly sourceAccounts: readonly SourceAccount[];
}

/** "tenor": in months. "maturityDate": a day. */
export type FieldName = 'depositAmount' | 'tenor' | 'maturityDate';

/** A certificate before and after its booking. */
export interface FieldList extends FormReply {
  readonly fieldInfoList: readonly { readonly fieldName: FieldName; readonly fieldValue: string }[];
}

export interface BookedCertificate extends FieldList {
  /** Its last part, after an "X", is the reference. */
  readonly headerData: string;
}

/** What can be taken out of a certificate before it is due: all, or so much that enough stays. */
export interface EarlyBreak extends FormReply {
  readonly principal: Decimal;
  readonly mostInPart: Decimal;
  /** Gets the money. */
  readonly paidTo: string;
}

/** What comes of it. */
export interface EarlyBreakRecap extends FormReply {
  readonly principalWithdrawalAmount: Decimal;
  readonly interestAmount: Decimal;
  readonly totalAmount: Decimal;
}

export interface Withdrawal extends FormReply {
  readonly selectedSrcAcct: { readonly currSymbol: string; readonly trancheName: string };
  readonly principalWithdrawalAmount: Decimal;
  readonly headerData: string;
}
