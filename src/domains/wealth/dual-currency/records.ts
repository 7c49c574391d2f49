/** What the bank and the app tell each other of deposits in two currencies. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';
import type { VcStatus } from '../shared/special-assessments';

/** "WEEK_1", "MONTH_3". */
export type TenorCode = `${'WEEK' | 'MONTH'}_${number}`;

export interface BellquayAccount {
  readonly accountId: string;
  readonly accountName: string;
  readonly displayAccountNumber: string;
  readonly accountCurrencyCode: string;
  /** Where the bank doesn't tell it, it judges by itself whether there is enough. */
  readonly availableBalance?: Decimal;
  /** The least that can be placed in its currency, where the bank tells it. */
  readonly minimumAmount?: Decimal;
  /** "CHPS": deposits can be placed from it. */
  readonly productCode: string;
  /** "JAN" and "POA": the customer only looks after it. */
  readonly relationshipType: string;
}

/** What the bank asks of whoever holds such deposits. */
export type VerifyType = 'CKA' | 'RISK_PROFILE';

interface Check {
  readonly verifyType: VerifyType;
  /** Nothing where nobody knows what has come of it. */
  readonly successFlag?: boolean;
}

export interface BellquayRelationship {
  readonly relationshipId: string;
  /** By which the profile and other services know it. */
  readonly cloakedRelNo: string;
  readonly relationshipTitle: string;
  readonly isJoint: boolean;
  /** Without them, the bank has not looked at the relationship: nobody can place anything for it. */
  readonly verifyEntries?: readonly Check[];
  /** All zeros, or missing: there are no such deposits here. */
  readonly umbrellaAccountId?: string;
  readonly accountDetails: readonly BellquayAccount[];
}

export interface BellquayEntry {
  readonly relationshipDetails: readonly BellquayRelationship[];
  readonly vcStatus?: Heard<VcStatus>;
}

export interface CurrencyPair {
  readonly baseCurrencyCode: string;
  readonly alternateCurrencyCode: string;
}

export interface OfferedRate {
  /** Percent a year. */
  readonly interestRate: Decimal;
  readonly currencyOptionDetails: {
    /** What one unit of the base currency counts where the deposit is paid back in the other. */
    readonly strikePrice: Decimal;
    /** By how much the exchange rate has to change until then. */
    readonly foreignExchangeChangePercentage: Decimal;
    /** Beyond it the customer has less than he has placed. */
    readonly breakEvenRate?: Decimal;
  };
}

/** What comes of the customer's own terms, as far as the bank tells. */
export interface CustomRate {
  readonly interestRate?: Decimal;
  readonly currencyOptionDetails: Partial<OfferedRate['currencyOptionDetails']>;
}

export interface PairRates {
  readonly foreignExchangeRate?: Decimal;
  readonly tenors: readonly { readonly tenorCode: TenorCode; readonly rates: readonly OfferedRate[] }[];
}

/** The customer's own strike price, its distance from today's rate, or what he wants to earn. */
export type OwnStrike =
  | { readonly strikePrice: Decimal }
  | { readonly foreignExchangeChangePercentage: Decimal }
  | { readonly interestRate: Decimal };

export type DealWish = CurrencyPair &
  OwnStrike & {
    readonly accountId: string;
    readonly principalAmount: Decimal;
    readonly tenorCode: TenorCode;
    /** Gets what is paid back. */
    readonly disposalAccountId: string;
  };

export interface PremiumDepositDetails {
  readonly baseCurrencyCode: string;
  readonly alternateCurrencyCode: string;
  readonly principalAmount?: Decimal;
  readonly interestRate?: Decimal;
  readonly interestAmount?: Decimal;
  readonly strikePrice?: Decimal;
  readonly breakEvenRate?: Decimal;
  readonly valueDate?: Day;
  readonly maturityDate?: Day;
  /** What comes back, in either currency. */
  readonly baseMaturityAmount?: Decimal;
  readonly alternateMaturityAmount?: Decimal;
}

export interface ConcentrationReason {
  readonly reasonCode: string;
  readonly reasonText: string;
}

export interface PreprocessedDeal {
  readonly controlFlowId: string;
  readonly premiumDepositDetails: PremiumDepositDetails;
  /** For so many seconds the bank stands by its rates, where it says so. */
  readonly rateValidity?: number;
  readonly riskLevelCode: string;
  /** Where too much of what the customer has would lie in such deposits: why he may want it all the same. */
  readonly concentrationReasons: readonly ConcentrationReason[];
}

export interface PlacedDeal {
  readonly orderReferenceId?: string;
}

/** "REPAID": in the currency in which it was placed. "EXCHANGED": in the other. */
type HoldingStatus = 'ACTIVE' | 'REPAID' | 'EXCHANGED';

export interface BellquayHolding extends PremiumDepositDetails {
  readonly accountId: string;
  readonly displayAccountNumber: string;
  readonly orderReferenceId?: string;
  readonly statusCode?: Heard<HoldingStatus>;
  readonly tenorCode?: TenorCode;
  readonly riskLevelCode: string;
  readonly sourceAccountId?: string;
  readonly disposalAccountId?: string;
}

export interface HoldingsQuery {
  readonly relationshipKey: readonly { readonly relationshipId: string }[];
  readonly categoryCode: 'ACTIVE' | 'HISTORY';
  /** From 1. */
  readonly page: number;
  readonly showMaturingSoonDealOnlyFlag: boolean;
  readonly statusCode?: HoldingStatus;
  readonly baseCurrencyCode?: string;
  readonly alternateCurrencyCode?: string;
  /** By the day of their end. Without it, the latest order comes first. */
  readonly sortByDirection?: 'ASCENDING' | 'DESCENDING';
}

export interface HoldingsPage {
  readonly premiumDeposits: readonly BellquayHolding[];
  readonly hasMore: boolean;
}
