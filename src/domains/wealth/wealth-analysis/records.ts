/** What the bank tells of all that a customer has, and how it has done. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { FundShare } from '../shared/fund-records';
import type { HeldProfile } from '../shared/held-profiles';

export type TrendPeriod = '7D' | '1M' | 'YTD' | '6M' | '1Y';

/** What the customer had at the end of a day, as far as the bank says. */
export interface TotalAssets {
  readonly date: Day;
  readonly investmentAmount?: Decimal;
  readonly depositAmount?: Decimal;
}

export interface TotalAssetsTrending {
  readonly currencyCode: string;
  /** The shortest period first, and none that tells no more than the one before. The last point of each is today's. */
  readonly retrievedTotalAssetDetails: readonly {
    readonly timePeriod: TrendPeriod;
    readonly totalAssetDetails: readonly TotalAssets[];
  }[];
}

/** What those who invest together have made of their money. Amounts and returns are missing where the bank can't tell. */
export interface InvestmentReturns {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  /** They invest with others. */
  readonly isJoint: boolean;
  readonly currencyCode: string;
  readonly marketValue?: Decimal;
  /** All that they have put in, less what they have taken out. */
  readonly investedAmount?: Decimal;
  /** On what they still hold, and on what they have sold. */
  readonly unrealizedGainLossAmount?: Decimal;
  readonly realizedGainLossAmount?: Decimal;
  /** Of the last twelve months. */
  readonly lastYearGainLossAmount?: Decimal;
  /** Only what they have sold counts. */
  readonly isRealizedOnly: boolean;
  /** In percent. Each amount counts for as long as it was invested. */
  readonly moneyWeightedReturn?: Decimal;
  readonly moneyWeightedReturnStartDate?: Day;
  readonly moneyWeightedReturnEndDate?: Day;
  /** Missing where they have never been asked, and null while the bank can't say. */
  readonly riskProfile?: HeldProfile | null;
}

export type BreakDownType = 'ASSET_CLASS' | 'CURRENCY' | 'REGION';

/** At the end of each month, and today. */
export type HistoricalBalances = readonly { readonly date: Day; readonly amount: Decimal }[];

export interface Deposits {
  readonly currencyCode: string;
  readonly totalAmount: Decimal;
  readonly currencyList: readonly FundShare[];
  readonly historicalBalances: HistoricalBalances;
  /** Of each kind of accounts. */
  readonly depositProducts: readonly {
    readonly productType: string;
    readonly historicalBalances: HistoricalBalances;
  }[];
}

/** A mix of funds that the bank has put together, or money that only earns interest. */
export interface ModelPortfolio {
  /** "P" and the rating of the investors whom it suits, or "MPCash". */
  readonly key: string;
  /** Empty where the bank has none for it. */
  readonly name: string;
  readonly protfoiloList: readonly FundShare[];
  /** The funds that it is made of. */
  readonly fundList: readonly FundShare[];
  /** In percent, the earliest first. */
  readonly historicalYearlyReturns: readonly { readonly year: number; readonly value?: Decimal }[];
  /** The shortest time first. */
  readonly statistics: readonly ModelStatistics[];
}

export interface ModelStatistics {
  readonly years: number;
  readonly annualizedReturn?: Decimal;
  readonly volatility?: Decimal;
  readonly sharpeRatio?: Decimal;
}

export interface ModelPortfolios {
  /** Of the investors whom they are for. Missing without a risk profile that holds. */
  readonly rating?: string;
  /** The one that suits them, if the bank has any, and the one for cash. */
  readonly riskRating: readonly ModelPortfolio[];
}

/** What the bank suggests to the customer. */
export interface Banner {
  /** Empty where it has none. */
  readonly titleTag: string;
  /** Of the tag. */
  readonly colour: string;
  readonly desc: string;
  readonly button: string;
  /** Empty where it leads nowhere. */
  readonly link: string;
}

/** How far the customer has come with what everybody should have settled about his money. */
export interface FinancialReadiness {
  readonly percentageCompleted: number;
  /** So many are left to the next level. Missing where there is none. */
  readonly nextLevelChallengesCount?: number;
  readonly nextLevelName?: string;
}

/** What the bank lends against the securities of those who invest together. */
export interface CreditFacility extends Readonly<Partial<Record<FacilityFigure, Decimal>>> {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  readonly currencyCode: string;
  /** Of the loan, what the securities no longer cover. */
  readonly marginErosionPercentage?: Decimal;
  readonly accounts: readonly FacilityAccount[];
}

type FacilityFigure =
  | 'availableAmount'
  | 'approvedFacilityAmount'
  | 'creditLimitAmount'
  | 'outstandingLoanAmount'
  | 'marginErosionAmount';

/** One that stands behind the loan, or the loan's own. */
export interface FacilityAccount {
  /** "MF", "FIS", "TD", "SBC", "DTL" or "OD". */
  readonly accountType: string;
  readonly accountNumber: string;
  readonly currencyCode: string;
  readonly amount?: Decimal;
  /** For how much of a loan it is good. */
  readonly cva?: Decimal;
}
