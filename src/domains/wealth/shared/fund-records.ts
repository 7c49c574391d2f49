/** What the bank tells of investment funds, and of those who buy them. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';
import type { Half } from './investment-methods';
import type { VcStatus } from './special-assessments';

export interface FundRow {
  readonly fundCode: string;
  readonly isinCode: string;
  readonly fundName: string;
  readonly fundCurrencyCode: string;
  /** From "1", the most careful, to "6". Empty where the bank gives none. */
  readonly riskRating: string;
  readonly fundHouseName?: string;
  readonly fundAssetTypeCode?: string;
  /** From 1 to 5. */
  readonly starRating?: number;
  readonly netAssetValueAmount?: Decimal;
  readonly netAssetValueDate?: Day;
  /** Percent a year. Missing where the fund is younger. */
  readonly oneYearReturn?: Decimal;
  readonly threeYearReturn?: Decimal;
  readonly fiveYearReturn?: Decimal;
  /** Since the new year, or its launch. */
  readonly yearToDateReturn?: Decimal;
  /** Days until an order is settled. */
  readonly settlementDays?: number;
  /** In the fund's currency, as all its amounts. */
  readonly minimumSubscriptionAmount?: Decimal;
  /** Why this customer can't have it. */
  readonly outOfReach?: 'closed' | 'unavailable';
}

/** A fund with how it has done. */
export interface ListedFund extends FundRow {
  /** The shortest period first. */
  readonly mutualFundReturns: readonly FundReturn[];
}

export interface FundReturn {
  /** Months. Missing where the bank's words for the period don't say it. */
  readonly averageReturnPeriod?: number;
  /** The period in the bank's words, where it has any. */
  readonly label?: string;
  readonly averageReturnAmount: Decimal;
}

/** Makes one order cheaper, at once or month by month, if its amount lies in this range. */
export interface FundOffer {
  readonly campaignId: string;
  readonly waveId: string;
  readonly promoCode: string;
  /** Percent of what is bought, in place of the fund's own. */
  readonly feePercentage: Decimal;
  readonly minAmount: Decimal;
  readonly maxAmount: Decimal;
  readonly expiryDate: Day;
  /** Where it doesn't hold both for orders at once and for savings plans, for which of them. */
  readonly only?: Half;
  /** How many payments of a savings plan it holds for. */
  readonly numberOfInstallments?: number;
}

/** All that there is to say of a fund. What is missing is left out. */
export interface FundRecord extends ListedFund {
  /** Missing where this customer has none. */
  readonly offer?: FundOffer;
  readonly fees: FundFees;
  readonly customerCutOffTime?: string;
  readonly fundAssetsUnderManagement?: Decimal;
  readonly averageAnnualPerformancePercentage?: Decimal;
  /** Since it was launched, where it is missing. */
  readonly averageReturnDurationInYears?: number;
  readonly riskExposure: { readonly voltatilityValue?: Decimal; readonly voltatilityInYears?: number };
  readonly assetClass: {
    readonly assetClassName?: string;
    readonly inceptionDate?: Day;
    readonly shareClassLaunchDate?: string;
    readonly fundBaseCurrencyCode?: string;
    readonly shareClassCurrencyCode?: string;
    readonly domicileCountryCode?: string;
    readonly dividendDistributionFrequency?: string;
  };
  readonly mutualFundHoldingsList: readonly {
    readonly holdingsName: string;
    readonly holdingsCurrencyCode?: string;
    readonly fundHoldingsAmount?: Decimal;
    /** Percent. */
    readonly holdingsWeightage?: number;
  }[];
  /** Kinds of investments, such as shares. */
  readonly assetAllocation: readonly FundShare[];
  readonly regionalExposure: readonly FundShare[];
  /** Percent in the region with the greatest part. */
  readonly highestExposure?: Decimal;
  readonly sectorList: readonly FundShare[];
  readonly documents: readonly FundDocument[];
  readonly fundIndicator?: FundIndicator;
}

/** How a fund is held, where the market tells them apart: abroad, or at home in one of two ways. */
export type FundIndicator = 'OFFSHORE' | 'OMNIBUS' | 'NON_OMNIBUS';

export interface FundDocument {
  readonly title: string;
  /** Of those that there are of each fund. */
  readonly type?: string;
  readonly url: string;
}

/** Percent of what is bought. */
export interface FundFees {
  readonly once?: Decimal;
  readonly monthly?: Decimal;
  /** The tax on both. */
  readonly tax?: Decimal;
}

/** How much the bank takes of those who buy: a fund, or a portfolio as if it were one. */
export interface FundTerms extends Pick<FundRecord, 'fundCurrencyCode' | 'fees' | 'offer'> {
  /** Without one, it takes any. */
  readonly minimumSubscriptionAmount?: Decimal;
  readonly maximumSubscriptionAmount?: Decimal;
  /** The least of a savings plan, each month. */
  readonly regularSavingsPlanAmount?: Decimal;
}

/** A fund that the customer is about to buy. */
export type PricedFund = FundRecord & FundTerms;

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
  /** Such as "ACC" and "INC". */
  readonly distributionTypes?: readonly string[];
  readonly distributionFrequencies?: readonly string[];
  /** "FOCUS", "ESG" or "ONE_DOLLAR". */
  readonly tag?: string;
  readonly starRatings?: readonly number[];
  /** The highest rating that suits the investor. */
  readonly riskRating?: string;
  /** What the smallest order has to be, at least and at most. */
  readonly minimumAmountFrom?: Decimal;
  readonly minimumAmountUpTo?: Decimal;
  readonly sortBy?: FundOrderCriterion;
  /** The bank's own funds come first. */
  readonly isHouseFirst?: boolean;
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
  readonly funds: readonly ListedFund[];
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
  /** Of the funds that it holds. */
  readonly accountIndicator?: FundIndicator;
}

/** Which accounts a new investor opens: for single orders, for savings plans, or for both. */
export type FundAccountKind = 'MUTUAL_FUND' | 'REGULAR_SAVINGS_PLAN' | 'MF_AND_RSP';

/** The accounts that a customer holds alone, or with the same people. */
export interface FundRelationship {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  readonly isJoint: boolean;
  readonly isAcrossBorder?: boolean;
  /** Without a profile that holds, there is none. */
  readonly riskRating?: string;
  /** For single orders, and for savings plans. */
  readonly accounts: Readonly<Record<Half, readonly FundAccount[]>>;
}

/** What the bank says of them as investors. Their accounts are those that take orders at present. */
export interface FundInvestor extends FundRelationship {
  /** One that holds. */
  readonly hasProfile: boolean | undefined;
  readonly knowsFunds: boolean | undefined;
  /** False where their accounts for it sleep, or are locked. Who has none yet can open one. */
  readonly canOrder: Readonly<Record<Half, boolean>>;
  /** The bank takes no orders because the customer hasn't let it see all that he owns. */
  readonly isUnseen?: boolean;
  /** The bank couldn't be asked about them, so nobody knows what they can order. */
  readonly isUnchecked?: boolean;
  /** He has just opened this, and has yet to ask which accounts there are now. */
  readonly opened?: FundAccountKind;
}

export interface SettlementAccount extends FundAccount {
  readonly currencyCode: string;
  /** Missing where the bank doesn't tell it. */
  readonly availableBalance?: Decimal;
}

/** One from which a new fund account can be paid. */
export interface LinkableAccount extends SettlementAccount {
  /** "HYSA": savings at a high rate. */
  readonly productCode: string;
  /** It holds several currencies. */
  readonly isUmbrella?: boolean;
}

/** One half of an order: at once, or month by month. The amount is in the fund's currency. */
export interface HalfPurchase {
  /** Holds what is bought. */
  readonly accountId: string;
  readonly amount: Decimal;
  readonly payer?: Pick<SettlementAccount, 'accountId' | 'currencyCode'>;
  /** It costs the fee of the offer. */
  readonly hasOffer?: boolean;
}

export interface MonthlyPurchase extends HalfPurchase {
  readonly startDate?: Day;
  readonly endDate?: Day;
}

interface Purchase {
  readonly relationshipId: string;
  readonly once?: HalfPurchase;
  readonly monthly?: MonthlyPurchase;
  /** The customer uses it for this order. */
  readonly offer?: FundOffer;
  /** He could, and keeps it for later. */
  readonly keepsOffer?: boolean;
}

export interface FundPurchase extends Purchase {
  readonly fundCode: string;
}

/** Buys all funds of a portfolio, each of which gets its share. */
export interface PortfolioPurchase extends Purchase {
  readonly productListing: readonly {
    readonly fundCode: string;
    readonly productAllocationPercentage: number;
    /** What becomes of what it earns, where the customer has a choice. */
    readonly dividendInstruction?: string;
  }[];
}

/** What the bank takes, in the fund's currency. */
export interface FundFee {
  readonly kind: 'commission' | 'tax';
  readonly feePercentage?: Decimal;
  readonly feeAmount: Decimal;
  /** With an offer that makes it less. */
  readonly discountedFeeAmount?: Decimal;
}

/** Where there would be much, and whether the limit is near ("P") or passed ("F"). */
export interface ConcentrationItem {
  readonly category?: Heard<'SINGLE_PRODUCT' | 'PRODUCT_CATEGORY' | 'ISSUER'>;
  readonly categoryResult: string;
  /** The limit, in percent of all that the customer has. */
  readonly thresholdAdjustmentAmount?: number;
}

/** Whether too much would be in one place after the single order, and after a year of the savings plan. */
export type ConcentrationCheck = Readonly<Record<Half, readonly ConcentrationItem[]>>;

/** Why an order doesn't suit the investor: too much risk, needed too soon, or in a currency that isn't his. */
export type Misfit = 'WAARR' | 'TENURE' | 'REFERENCE_CURRENCY';

export interface ReviewedPurchase {
  readonly controlFlowId: string;
  /** Of which order all this is said. */
  readonly wish: FundPurchase | PortfolioPurchase;
  readonly orderDate?: Day;
  /** The bank would book this half. */
  readonly takes: Readonly<Record<Half, boolean>>;
  /** The fund is dealt in later: until then the order waits. */
  readonly orderApplicableInNextCycleFlag: boolean | undefined;
  /** The bank has to check it first, and takes it from nobody here. */
  readonly sttOrSct: boolean | undefined;
  /** The investor needs his money before his savings plan ends. */
  readonly investmentTimeHorizonFlag: boolean | undefined;
  readonly fees: Readonly<Record<Half, readonly FundFee[]>>;
  readonly dividendInstruction?: string;
  readonly concentrationCheckResult: ConcentrationCheck;
  /** A portfolio's order, fund by fund. */
  readonly mutualFundOrderDetails: readonly ReviewedFund[];
  readonly misfit?: Misfit;
  /** For `vcValidationCheck`, before the recap. */
  readonly vcStatus?: Heard<VcStatus>;
  readonly isComplex: boolean | undefined;
}

/** What one fund gets of an order, in its currency. */
export interface ReviewedFund {
  readonly fundCode: string;
  readonly once?: Decimal;
  /** For what is bought at once, by the price of today. */
  readonly unitCount?: Decimal;
  readonly monthly?: Decimal;
  readonly dividendInstruction?: string;
  readonly concentrationCheckResult: ConcentrationCheck;
}

/** Each half of an order is booked by itself, for all its funds. */
export interface BoughtFunds extends Readonly<Record<Half, BoughtHalf>> {
  /** Of each fund of a portfolio in turn. The bank doesn't say of which. */
  readonly references: readonly { readonly half: Half; readonly reference: string }[];
}

interface BoughtHalf {
  /** The bank has taken it. */
  readonly isTaken: boolean;
  /** Of the first fund. */
  readonly reference?: string;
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
  /** Missing where the app doesn't know the bank's word for it. */
  readonly transactionGroup?: 'BUY' | 'SELL';
  /** "PENDING": it waits for the fund's next dealing day. "ACTIVE": a savings plan that goes on. */
  readonly orderStatus: string;
  /** Of a savings plan, when it buys next. */
  readonly orderDate?: Day;
  readonly fundCode: string;
  readonly fundName: string;
  readonly fundCurrencyCode: string;
  readonly transactionAmount?: Decimal;
  /** Missing for savings plans, which buy at the prices of their days. */
  readonly units?: Decimal;
  readonly feeAmount?: Decimal;
  /** Pays, or gets the proceeds. */
  readonly settlementAccount?: FundAccount;
}

export interface PlacedFundOrders {
  readonly orderDetails: readonly PlacedFundOrder[];
  readonly nextStartIndex?: string;
}

/** An order for an amount at once, or for one each month. */
export type FundOrderType = 'BUY_AMOUNT' | 'RSP_AMOUNT';
