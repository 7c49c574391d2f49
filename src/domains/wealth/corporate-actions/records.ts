/** What companies ask of those who hold their shares and bonds. */
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';

type GivenEntry = EntryOf<Reply<'corporateActions/entitlements'>['entitlements']>;
type GivenDetails = Reply<'corporateActions/viewEntitlement'>;

export type SecurityType = 'Equities' | 'Bonds';

export interface EntitlementEntry {
  readonly entitlementNumber: string;
  /** Of a bond. */
  readonly isinCode?: string;
  readonly securityType?: GivenEntry['securityType'];
  readonly actionType?: GivenEntry['actionType'];
  readonly oldSecurityName: string;
  /** The last day for a reply. */
  readonly responseDate?: Day;
  /** Holds the security. */
  readonly account: { readonly accountName: string; readonly displayAccountNumber: string };
  /** The option that he has chosen; missing until he has replied. */
  readonly responseSequenceNumber?: number;
}

export type EntitlementOption = Omit<EntryOf<GivenDetails['options']>, 'optionSequenceNumber'> & {
  readonly optionSequenceNumber?: number;
};
export type EntitlementDocument = EntryOf<GivenDetails['doc']>;

/** Amounts are the nominal of a bond, or a number of shares. */
export interface EntitlementDetails
  extends
    EntitlementEntry,
    Pick<
      GivenDetails,
      | 'description'
      | 'oldSecurityCurrencyCode'
      | 'securitySubtype'
      | 'couponRate'
      | 'maturityDate'
      | 'perpetualFlag'
      | 'marketName'
    > {
  readonly currentHoldings?: Decimal;
  /** For so much he can reply, in steps of `lotSize`. */
  readonly nominalAmount?: Decimal;
  readonly lotSize: Decimal;
  readonly options: readonly EntitlementOption[];
  readonly doc: readonly EntitlementDocument[];
  /** Of his reply, where he has said for how much. */
  readonly responseQuantity?: Decimal;
  readonly remarks?: string;
}
