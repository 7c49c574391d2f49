/** What the bank tells of all that an investor has. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';

/** Either amount is missing where the bank doesn't tell it. */
export interface Worth {
  readonly investmentAmount?: Decimal;
  /** How much that is above what was paid for it. Below zero, it is a loss. */
  readonly unrealizedGainLossAmount?: Decimal;
}

/** Of one relationship. All amounts are in the market's own currency. */
export interface InvestmentOverview extends Worth {
  readonly currencyCode: string;
  readonly moneyMarketFund: Worth;
  readonly mutualFund: Worth;
  /** Missing where the bank says nothing of them. Then the total may be that of the funds. */
  readonly securities?: Worth;
  readonly isOfFunds: boolean;
  /** The bank tells nothing at all, as of people who have no funds. */
  readonly isBlank: boolean;
}

export type AssetType = 'ALL' | 'MONEY_MARKET_FUND' | 'MUTUAL_FUND';

/** By what the funds of an investor are broken down. */
export type ExposureType = 'RISK' | 'SECTOR' | 'REGIONAL';

/** Any amount may be missing: it shows as a dash. */
export interface HeldFund {
  readonly accountId: string;
  readonly accountNumber: string;
  readonly fundCode: string;
  readonly isinCode: string;
  readonly fundName: string;
  /** Empty where the bank gives none. */
  readonly riskRating: string;
  /** Missing where the bank doesn't say. */
  readonly isMoneyMarket?: boolean;
  /** Some customers may buy no others. */
  readonly isPromotional: boolean;
  readonly units?: Decimal;
  readonly productCurrencyCode: string;
  readonly marketValue?: Decimal;
  readonly localCurrencyMarketValue?: Decimal;
  /** In the fund's currency. */
  readonly unrealizedGainLossAmount?: Decimal;
}

/** A savings plan. */
interface MonthlyInvestment {
  readonly reference: string;
  readonly fundName: string;
  readonly productCurrencyCode: string;
  readonly regularSavingsPlanAmount?: Decimal;
  readonly nextDebitDate?: Day;
}

/** A bond or a certificate of deposit. */
export interface HeldBond {
  readonly securityCode: string;
  readonly securityName: string;
  readonly isCertificate: boolean;
  /** Where it lies. */
  readonly accountId: string;
  readonly productCurrencyCode: string;
  readonly marketValue?: Decimal;
}

/** Shares are told of by `StockHoldingsApi`. */
export interface Holdings {
  readonly currencyCode: string;
  /** Missing, as the other lists, where the bank tells of some in a way that we can't read. */
  readonly holdingsDetails?: readonly HeldFund[];
  readonly monthlyDetails?: readonly MonthlyInvestment[];
  readonly bondDetails?: readonly HeldBond[];
}

export type FundingStatus =
  'ON TRACK' | 'MILESTONE' | 'TARGET FUNDED' | '100% FUNDED' | 'COMPLETE' | 'BEHIND' | 'UNFUNDED';

/** What the customer saves for. */
export interface MoneyGoal {
  readonly targetId: number;
  readonly targetType: string;
  /** As he has called it. */
  readonly targetName: string;
  readonly totalFundedAmount?: Decimal;
  /** What should be there by now. */
  readonly expectedFundedAmount?: Decimal;
  readonly targetAmount?: Decimal;
  readonly targetDate?: Day;
  readonly imageUrl?: string;
  readonly fundingStatus?: Heard<FundingStatus>;
}

export interface MoneyGoalList {
  /** In which all amounts are. */
  readonly currencyCode: string;
  readonly contentListDetails: readonly MoneyGoal[];
  /** The one to which the bank calls attention. */
  readonly notifiedTargetId?: number;
}

export interface Article {
  readonly contentId: string;
  readonly title: string;
  readonly summary: string;
  /** Missing where it has no picture. */
  readonly photoImageUrl?: string;
  readonly favouriteFlag: boolean;
}

/** What the customer lacks of a product decides what he might like to read. */
export type ArticleContext =
  | 'MMF_Product_Dashboard_NoAccount'
  | 'MMF_Product_Dashboard_NoHoldings'
  | 'MF_Product_Dashboard_NoAccount'
  | 'MF_Product_Dashboard_NoHoldings';
