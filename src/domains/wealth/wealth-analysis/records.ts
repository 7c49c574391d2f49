/** What the bank tells of all that a customer has, and how it has done. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { FundShare } from '../shared/fund-records';

export type TrendPeriod = '7D' | '1M' | 'YTD' | '6M' | '1Y';

/** What the customer had at the end of a day. */
export interface TotalAssets {
  readonly date: Day;
  readonly investmentAmount: Decimal;
  readonly depositAmount: Decimal;
}

export interface TotalAssetsTrending {
  readonly currencyCode: string;
  /** The shortest period first, and none that tells no more than the one before. The last point of each is today's. */
  readonly retrievedTotalAssetDetails: readonly {
    readonly timePeriod: TrendPeriod;
    readonly totalAssetDetails: readonly TotalAssets[];
  }[];
}

/** What those who invest together have made of their money. */
export interface InvestmentReturns {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  readonly currencyCode: string;
  readonly marketValue: Decimal;
  /** All that they have put in, less what they have taken out. */
  readonly investedAmount: Decimal;
  /** On what they still hold, and on what they have sold. */
  readonly unrealizedGainLossAmount: Decimal;
  readonly realizedGainLossAmount: Decimal;
  /** In percent. Each amount counts for as long as it was invested. */
  readonly moneyWeightedReturn?: string;
  readonly moneyWeightedReturnStartDate: Day;
  /** Missing where they have never been asked. */
  readonly riskProfile?: { readonly riskRating: string; readonly riskExpiryDate: Day };
}

export type BreakDownType = 'ASSET_CLASS' | 'CURRENCY' | 'REGION';

export interface Deposits {
  readonly currencyCode: string;
  readonly totalAmount: Decimal;
  readonly currencyList: readonly FundShare[];
  /** At the end of each month, and today. */
  readonly historicalBalances: readonly { readonly date: Day; readonly amount: Decimal }[];
}

/** A mix of funds that the bank has put together, or money that only earns interest. */
export interface ModelPortfolio {
  /** "P" and the rating of the investors whom it suits, or "MPCash". */
  readonly key: string;
  readonly name: string;
  readonly protfoiloList: readonly FundShare[];
  /** In percent, the earliest first. */
  readonly historicalYearlyReturns: readonly { readonly year: number; readonly value: string }[];
  readonly statistics: readonly {
    readonly years: number;
    readonly annualizedReturn: string;
    readonly volatility: string;
    readonly sharpeRatio?: string;
  }[];
}

export interface ModelPortfolios {
  /** For whom they are. Missing where the customer has no risk profile that holds. */
  readonly rating?: string;
  /** Only the one for cash, where no other is careful enough. */
  readonly riskRating: readonly ModelPortfolio[];
}

export type ChallengeId = 'SAVINGS' | 'RISK_PROFILE' | 'KNOWLEDGE' | 'INVESTMENT' | 'SAVINGS_PLAN';

/** What everybody should have settled about his money, and how far the customer has come with it. */
export interface FinancialReadiness {
  readonly percentageCompleted: number;
  /** So many are left to the next level. Missing where there is none. */
  readonly nextLevelChallengesCount?: number;
  readonly nextLevelName?: string;
  readonly challenges: readonly { readonly challengeId: ChallengeId; readonly isCompleted: boolean }[];
}

/** What the bank lends against the securities of one account. */
export interface CreditFacility {
  readonly accountName: string;
  readonly accountNumber: string;
  readonly currencyCode: string;
  readonly availableAmount: Decimal;
  readonly approvedFacilityAmount: Decimal;
  /** What the securities are good for at today's prices. */
  readonly creditLimitAmount: Decimal;
  readonly outstandingLoanAmount: Decimal;
  /** How much of the loan they no longer cover, and in percent of it. */
  readonly marginErosionAmount: Decimal;
  readonly marginErosionPercentage: number;
  readonly collateral: readonly Collateral[];
}

export interface Collateral {
  /** "CASH" for the money in the account. */
  readonly code: 'MF' | 'FIS' | 'TD' | 'EQ' | 'CASH';
  readonly amount: Decimal;
  /** For how much of a loan it is good. */
  readonly cva: Decimal;
}
