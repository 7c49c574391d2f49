/** What companies ask of those who hold their shares and bonds. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';

export type SecurityType = 'Equities' | 'Bonds';

export interface EntitlementEntry {
  readonly entitlementNumber: string;
  /** Of a bond. */
  readonly isinCode?: string;
  readonly securityType?: Heard<SecurityType>;
  /** "buyBack": the issuer would pay a bond back early. "consent": he wants its terms to change. */
  readonly actionType?: Heard<'rights' | 'dividend' | 'buyBack' | 'consent'>;
  readonly oldSecurityName: string;
  /** The last day for a reply. */
  readonly responseDate?: Day;
  /** Holds the security. */
  readonly account: { readonly accountName: string; readonly displayAccountNumber: string };
  /** The option that he has chosen; missing until he has replied. */
  readonly responseSequenceNumber?: number;
}

export interface EntitlementOption {
  readonly optionSequenceNumber: number;
  readonly optionDescription?: string;
  /** "Y": the customer says for how much of what he holds. */
  readonly optionPartialIndicator?: string;
  /** In which it is paid, where there are several. */
  readonly optionCurrencyCode?: string;
}

export interface EntitlementDocument {
  readonly documentName: string;
  readonly documentUrl: string;
}

/** Amounts are the nominal of a bond, or a number of shares. */
export interface EntitlementDetails extends EntitlementEntry {
  readonly description?: string;
  readonly oldSecurityCurrencyCode?: string;
  /** "ZERO_COUPON", or another kind of coupon. */
  readonly securitySubtype?: string;
  /** In percent a year. */
  readonly couponRate?: Decimal;
  readonly maturityDate?: Day;
  /** The debt is never due. */
  readonly perpetualFlag?: boolean;
  /** Of a share. */
  readonly marketName?: string;
  readonly currentHoldings?: Decimal;
  /** For so much he can reply, in steps of `lotSize`. */
  readonly nominalAmount?: Decimal;
  readonly lotSize?: Decimal;
  readonly options: readonly EntitlementOption[];
  readonly doc: readonly EntitlementDocument[];
  /** Of his reply, where he has said for how much. */
  readonly responseQuantity?: Decimal;
  readonly remarks?: string;
}
