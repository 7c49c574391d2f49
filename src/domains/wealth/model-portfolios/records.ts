import type { FundRecord } from '../shared/fund-records';

/** What the bank tells of a fund of a portfolio. A fund's whole record has it, too. */
export interface PortfolioFund extends Pick<
  FundRecord,
  | 'fundCode'
  | 'fundName'
  | 'fundCurrencyCode'
  | 'riskRating'
  | 'minimumSubscriptionAmount'
  | 'regularSavingsPlanAmount'
  | 'mutualFundReturns'
> {
  /** Percent of the portfolio. */
  readonly productAllocationPercentage: number;
}

/** A mix of funds that the bank has put together. */
export interface ModelPortfolio {
  /** From "2", the most careful, to "6": of the investors whom it suits. */
  readonly riskRating: string;
  readonly summary: {
    readonly portfolioType: 'INCOME' | 'INCOME_GROWTH' | 'GROWTH';
    readonly portfolioDescription: string;
    /** By how many percent a year it swings. */
    readonly volatility: string;
  };
  readonly productListing: readonly PortfolioFund[];
}

/** Why the bank recommends nothing to an investor. "NO_ORDERS": his accounts for funds sleep or are locked. */
export type SuitabilityResult =
  'NO_ORDERS' | 'NO_RISK_PROFILE' | 'K&ECheckFailed' | 'P2PCheckFailed' | 'TenorCheckFailed';
