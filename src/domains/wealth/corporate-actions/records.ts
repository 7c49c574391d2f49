/** What the bank tells of questions that companies ask of those who hold their shares and bonds. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { BondRecord } from '../shared/bond-records';
import type { FundAccount } from '../shared/fund-records';

export type SecurityType = 'Equities' | 'Bonds';

/** "buyBack": the issuer would pay a bond back early. "consent": he wants its terms to change. */
export type ActionType = 'rights' | 'dividend' | 'buyBack' | 'consent';

export interface EntitlementEntry {
  readonly entitlementNumber: string;
  readonly securityType: SecurityType;
  readonly actionType: ActionType;
  readonly oldSecurityName: string;
  /** The last day for a reply. */
  readonly responseDate: Day;
  /** Holds the security. */
  readonly account: FundAccount;
  /** The option that he has chosen; missing until he has replied. */
  readonly responseSequenceNumber?: number;
}

export interface EntitlementDocument {
  readonly documentName: string;
  readonly documentUrl: string;
}

export interface EntitlementOption {
  readonly optionSequenceNumber: number;
  readonly optionDescription: string;
  /** "Y": the customer says for how much of what he holds. */
  readonly optionPartialIndicator: 'Y' | 'N';
  /** In which it is paid, where there are several. */
  readonly optionCurrencyCode?: string;
}

/** Amounts are the nominal of a bond, or a number of shares. */
export interface EntitlementDetails
  extends EntitlementEntry, Partial<Pick<BondRecord, 'securitySubtype' | 'couponRate' | 'maturityDate'>> {
  readonly description: string;
  readonly oldSecurityCurrencyCode: string;
  /** Of a bond. */
  readonly isinCode?: string;
  /** Of a share. */
  readonly marketName?: string;
  readonly currentHoldings: Decimal;
  /** For so much he can reply, in steps of `lotSize`. */
  readonly nominalAmount: Decimal;
  readonly lotSize: Decimal;
  readonly options: readonly EntitlementOption[];
  readonly doc: readonly EntitlementDocument[];
  /** Of his reply, where he has said for how much. */
  readonly responseQuantity?: Decimal;
  readonly remarks?: string;
}
