import type { Decimal } from '#base/money';
import type { ListedFund } from '../shared/fund-records';

/** What the bank tells of a fund of a portfolio. A fund's whole record has it, too. */
export interface PortfolioFund extends Pick<
  ListedFund,
  'fundCode' | 'fundName' | 'fundCurrencyCode' | 'mutualFundReturns'
> {
  /** Percent of the portfolio. */
  readonly productAllocationPercentage: number;
  /** What it earns can be paid out, or stay in it: the customer says so. */
  readonly canPayOut?: boolean;
  readonly dividendInstruction?: DividendInstruction;
}

export type DividendInstruction = 'PAYOUT' | 'REINVEST';

/** A mix of funds that the bank has put together. */
export interface ModelPortfolio {
  /** From "2", the most careful, to "6": of the investors whom it suits. */
  readonly riskRating: string;
  readonly summary: {
    /** "INCOME" or "GROWTH", in any case of letters; all else is both. */
    readonly portfolioType: string;
    readonly portfolioDescription: string;
  };
  readonly productListing: readonly PortfolioFund[];
}

/** What portfolios for investors of one rating have brought in a year. */
export interface RateOfReturn {
  readonly rating: string;
  readonly percent: Decimal;
  /** By how many percent a year they swing. */
  readonly volatility?: Decimal;
}

/** Why the bank recommends nothing to an investor. "NO_ORDERS": his accounts for funds take none at present. */
export type SuitabilityResult =
  'NO_ORDERS' | 'NO_RISK_PROFILE' | 'K&ECheckFailed' | 'P2PCheckFailed' | 'TenorCheckFailed';
