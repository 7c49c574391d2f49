/** What the bank tells of investment funds, and of those who buy them. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { VcStatus } from './special-assessments';

export interface FundRow {
  readonly fundCode: string;
  readonly isinCode: string;
  readonly fundName: string;
  readonly fundCurrencyCode: string;
  /** From "1", the most careful, to "6". */
  readonly riskRating: string;
  readonly fundHouseName: string;
  readonly fundAssetTypeCode: string;
  /** From 1 to 5. */
  readonly starRating: number;
  readonly netAssetValueAmount: Decimal;
  readonly netAssetValueDate: Day;
  /** Percent a year. Missing where the fund is younger. */
  readonly oneYearReturn?: string;
  readonly threeYearReturn?: string;
  readonly fiveYearReturn?: string;
  /** Since the new year, or its launch. */
  readonly yearToDateReturn?: string;
  /** Days until money from a sale is there. */
  readonly settlementDays: number;
  /** In the fund's currency, as all its amounts. */
  readonly minimumSubscriptionAmount: Decimal;
  readonly regularSavingsPlanAmount: Decimal;
  readonly maximumSubscriptionAmount: Decimal;
}

/** A fund of a list that shows how it has done. */
export interface ListedFund extends FundRow {
  /** By months, the shortest first. */
  readonly mutualFundReturns: readonly {
    readonly averageReturnPeriod: number;
    readonly averageReturnAmount: string;
  }[];
}

/** Makes one order cheaper, at once or month by month, if its amount lies in this range. */
export interface FundOffer {
  readonly promoCode: string;
  /** Percent of what is bought, in place of the fund's own. */
  readonly feePercentage: string;
  readonly minAmount: Decimal;
  readonly maxAmount: Decimal;
  readonly expiryDate: Day;
  /** How many payments of a savings plan it holds for. */
  readonly numberOfInstallments: number;
  /** Address of its terms. */
  readonly termsUrl: string;
}

export interface FundRecord extends ListedFund {
  /** Missing where this customer has none. */
  readonly offer?: FundOffer;
  /** Percent of what is bought. */
  readonly feePercentage: string;
  readonly minimumUnitsForRedemption: Decimal;
  readonly customerCutOffTime: string;
  readonly fundAssetsUnderManagement: Decimal;
  readonly averageAnnualPerformancePercentage?: string;
  /** Since it was launched, where it is missing. */
  readonly averageReturnDurationInYears?: number;
  readonly riskExposure: { readonly voltatilityValue: string; readonly voltatilityInYears: number };
  readonly assetClass: {
    readonly assetClassName: string;
    readonly inceptionDate: Day;
    readonly fundBaseCurrencyCode: string;
    readonly shareClassCurrencyCode: string;
    readonly domicileCountryCode: string;
    readonly dividendDistributionFrequency: string;
  };
  readonly mutualFundHoldingsList: readonly {
    readonly holdingsName: string;
    readonly holdingsCurrencyCode: string;
    readonly fundHoldingsAmount: Decimal;
    /** Percent. */
    readonly holdingsWeightage: number;
  }[];
  /** Kinds of investments, such as shares. */
  readonly assetAllocation: readonly FundShare[];
  readonly regionalExposure: readonly FundShare[];
  readonly sectorList: readonly FundShare[];
  readonly documents: readonly { readonly title: string; readonly url: string }[];
}

/** What the bank asks of those who buy: a fund, or a portfolio as if it were one. */
export type FundTerms = Pick<
  FundRecord,
  'fundCurrencyCode' | 'feePercentage' | 'minimumSubscriptionAmount' | 'regularSavingsPlanAmount' | 'offer'
> &
  Partial<Pick<FundRecord, 'maximumSubscriptionAmount'>>;

export interface PortfolioTerms extends FundTerms {
  /** Who wants to invest as much, all in all, talks to the bank first. */
  readonly maxInvestmentPrice: Decimal;
}

export interface FundShare {
  readonly name: string;
  readonly percentage: number;
}

/** What a list of funds can be narrowed down by. What is missing or empty narrows nothing. */
export interface FundWish {
  /** Part of a name, a code or an ISIN. */
  readonly keyword?: string;
  readonly assetTypes?: readonly string[];
  readonly currencies?: readonly string[];
  readonly regions?: readonly string[];
  readonly sectors?: readonly string[];
  readonly fundHouses?: readonly string[];
  /** "ACC" or "INC". */
  readonly distributionType?: string;
  readonly distributionFrequencies?: readonly string[];
  /** "FOCUS", "ESG" or "ONE_DOLLAR". */
  readonly tag?: string;
  readonly minimumStars?: number;
  /** These and no others. */
  readonly starRatings?: readonly number[];
  /** The highest rating that suits the investor. */
  readonly riskRating?: string;
  /** What the smallest order has to be, at least and at most. */
  readonly minimumAmountFrom?: Decimal;
  readonly minimumAmountUpTo?: Decimal;
  readonly sortBy?: FundOrderCriterion;
  readonly houseFirst?: string;
  readonly nextStartIndex?: string;
}

export type FundOrderCriterion =
  | 'ONEYEARRANGE'
  | 'THREEYEARRANGE'
  | 'FIVEYEARRANGE'
  /** The most careful first. */
  | 'RISKRATING'
  | 'YIELD_RANGE'
  | 'SUB_SETTLE_DAYS';

export interface FundList {
  readonly funds: readonly FundRow[];
  /** Of all pages. */
  readonly total: number;
  readonly nextStartIndex?: string;
}

/** All that a list can be narrowed down by. */
export interface FundCriteria {
  readonly fundAssetTypeList: readonly FundCriterion[];
  readonly currencyCodeList: readonly FundCriterion[];
  readonly regionList: readonly FundCriterion[];
  readonly sectorList: readonly FundCriterion[];
  readonly fundHouseList: readonly FundCriterion[];
  readonly distributionTypeList: readonly FundCriterion[];
  readonly distributionFrequencyList: readonly FundCriterion[];
}

export interface FundCriterion {
  readonly code: string;
  readonly description: string;
}

/** What one unit was worth. */
export interface FundValue {
  readonly date: Day;
  readonly value: Decimal;
}

export interface FundAccount {
  readonly accountId: string;
  readonly accountName: string;
  readonly displayAccountNumber: string;
}

/** The accounts that a customer holds alone, or with the same people, and what the bank knows of them as investors. */
export interface FundRelationship {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  readonly isJoint: boolean;
  /** Without a profile that holds, there is none. */
  readonly riskRating?: string;
  readonly knowsFunds: boolean;
  /** False where all its accounts for funds sleep or are locked. Who has none yet can open one. */
  readonly canOrder: boolean;
  readonly mfAccount: readonly FundAccount[];
  readonly rspAccount: readonly FundAccount[];
}

export interface SettlementAccount extends FundAccount {
  readonly currencyCode: string;
  readonly availableBalance: Decimal;
}

/** One from which a new fund account can be paid. */
export interface LinkableAccount extends SettlementAccount {
  /** "HYSA": savings at a high rate. */
  readonly productCode: string;
}

/** Amounts are in the fund's currency. Each half of an order has its own account that pays. */
export interface FundPurchase {
  readonly accountId: string;
  readonly fundCode: string;
  readonly transactionAmount?: Decimal;
  readonly settlementAccountId?: string;
  readonly regularSavingsPlanAmount?: Decimal;
  readonly regularSavingsPlanSettlementAccountId?: string;
  readonly regularSavingsPlanStartDate?: Day;
  readonly regularSavingsPlanEndDate?: Day;
  readonly promoCode?: string;
}

/** The same for all funds of a portfolio, each of which gets its share. */
export interface PortfolioPurchase extends Omit<FundPurchase, 'fundCode'> {
  readonly productListing: readonly {
    readonly fundCode: string;
    readonly productAllocationPercentage: number;
  }[];
}

export interface FundFee {
  readonly mutualFundfeeType: 'ZORV_COMMISSION' | 'MONTHLY';
  readonly feePercentage: string;
  readonly feeAmount: Decimal;
  /** With an offer. */
  readonly discountedFeeAmount?: Decimal;
}

/** "P": the limit is near. "F": it is passed. */
export interface ConcentrationItem {
  readonly category: 'SINGLE_PRODUCT' | 'PRODUCT_CATEGORY' | 'ISSUER';
  readonly categoryResult: 'P' | 'F';
  /** The limit, in percent of all that the customer has. */
  readonly thresholdAdjustmentAmount: number;
}

export interface ReviewedPurchase {
  readonly controlFlowId: string;
  readonly orderDate: Day;
  /** The fund is dealt in later: until then the order waits. */
  readonly orderApplicableInNextCycleFlag: boolean;
  /** The investor needs his money before his savings plan ends. */
  readonly investmentTimeHorizonFlag?: boolean;
  /** What each half takes with its fee, in the currency of the account that pays it. */
  readonly settlementAmount?: Decimal;
  readonly rspSettlementAmount?: Decimal;
  readonly fees: readonly FundFee[];
  readonly concentrationCheckResult: {
    readonly oneTime: readonly ConcentrationItem[];
    readonly monthly: readonly ConcentrationItem[];
  };
  /** The order fund by fund. */
  readonly mutualFundOrderDetails: readonly ReviewedFund[];
  /** For `vcValidationCheck`, before the recap. */
  readonly vcStatus: VcStatus;
}

/** What one fund gets of an order, in its currency. */
export interface ReviewedFund {
  readonly fundCode: string;
  readonly transactionAmount?: Decimal;
  /** By the price of today. */
  readonly unitCount?: Decimal;
  readonly regularSavingsPlanAmount?: Decimal;
  /** Whether too much would be in one place after the single order, and after a year of the savings plan. */
  readonly buyCC: readonly ConcentrationItem[];
  readonly rSPCC: readonly ConcentrationItem[];
}

/** Each half of an order is booked by itself, for all its funds. */
export interface BoughtFunds {
  /** The bank has taken that half. */
  readonly oneTimeOrderConfirmationFlag: boolean;
  readonly rspOrderConfirmationFlag: boolean;
  /** Of the first fund. */
  readonly oneTimeOrderReferenceId?: string;
  readonly rspOrderReferenceId?: string;
  readonly mutualFundPortfolioOrderList: readonly BoughtFund[];
}

export interface BoughtFund {
  readonly fundCode: string;
  readonly oneTimeOrderReferenceId?: string;
  readonly orderStatus?: PlacedFundOrder['orderStatus'];
  readonly rspOrderReferenceId?: string;
}

/** Which orders to list, the latest first. What is missing narrows nothing. */
export interface FundOrderWish {
  readonly searchByMutualFundAccountId: string;
  /** Monthly orders are savings plans. */
  readonly searchByOneTimeOrMonthly: 'ONE_TIME' | 'MONTHLY';
  /** Such as "MONEY_MARKET". */
  readonly searchByAssetType?: string;
  readonly searchByTransactionGroup?: 'BUY' | 'SELL';
  readonly searchByOrderStartDate?: Day;
  readonly searchByOrderEndDate?: Day;
  readonly nextStartIndex?: string;
}

export interface PlacedFundOrder {
  readonly orderReferenceNumber: string;
  readonly transactionGroup: 'BUY' | 'SELL';
  /** "PENDING": it waits for the fund's next dealing day. "ACTIVE": a savings plan that goes on. */
  readonly orderStatus: 'PENDING' | 'EXECUTED' | 'CANCELLED' | 'ACTIVE';
  /** Of a savings plan, when it buys next. */
  readonly orderDate: Day;
  readonly fundCode: string;
  readonly fundName: string;
  readonly fundCurrencyCode: string;
  readonly transactionAmount: Decimal;
  /** Missing for savings plans, which buy at the prices of their days. */
  readonly units?: Decimal;
  readonly feeAmount?: Decimal;
  /** Pays, or gets the proceeds. */
  readonly settlementAccount: FundAccount;
}

export interface PlacedFundOrders {
  readonly orderDetails: readonly PlacedFundOrder[];
  readonly nextStartIndex?: string;
}
