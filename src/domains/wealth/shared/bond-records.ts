/** What the bank tells of bonds, and of those who buy and sell them. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { ConcentrationItem, FundAccount, FundCriterion, SettlementAccount } from './fund-records';
import type { VcStatus } from './special-assessments';

/** What the agencies think. Missing where one hasn't looked at it. */
export interface AgencyRatings {
  readonly sAndpRating?: string;
  readonly moodysRating?: string;
  readonly fitchRating?: string;
}

/** What is unusual about a bond. "DEFERRAL": what the issuer doesn't pay in time is lost, but for "CUMULATIVE". */
export type BondFeature =
  | 'HIGH_YIELD'
  | 'SUBORDINATED'
  | 'KEEP_WELL'
  | 'GUARANTORS'
  | 'VARIABLE'
  | 'DEFERRAL'
  | 'DEFERRAL_CUMULATIVE'
  | 'CONVERTIBLE'
  | 'EXTENDIBLE';

export interface BondDocument {
  /** "Terms-Conditions": those of dealing in bonds, the same for all. */
  readonly documentTypeKey: string;
  readonly title: string;
  readonly url: string;
}

/** Amounts are in the bond's currency, prices for 100 of it, yields and rates in percent a year. */
export interface BondRecord {
  readonly securityCode: string;
  readonly isinNumber: string;
  readonly securityName: string;
  readonly issuerName: string;
  readonly issuerCountry: string;
  readonly issuerSector: string;
  readonly securityCurrencyCode: string;
  /** From "1", the most careful, to "6". */
  readonly riskRating: string;
  readonly securitySubtype: 'FIXED' | 'FLOATING' | 'ZERO_COUPON';
  readonly couponRate: string;
  /** Coupons a year. */
  readonly couponFrequency: number;
  readonly nextCouponDate?: Day;
  /** Missing where the debt is never due. */
  readonly maturityDate?: Day;
  readonly yearsToMaturity?: string;
  /** What the smallest order brings back in the end. */
  readonly maturityAmount?: Decimal;
  /** What it brings in a year. */
  readonly estimatedAnnualCoupon?: Decimal;
  /** Why the bank sells it to nobody at present. */
  readonly buyStop?: 'BLACKOUT' | 'NO_PRICE';
  /** At which the customer buys. */
  readonly askPrice: Decimal;
  /** At which he sells. */
  readonly bidPrice: Decimal;
  readonly priceTimestamp: string;
  /** Missing, too, where nobody offers the bond. */
  readonly yieldToMaturityAskPrice?: string;
  readonly yieldToMaturityBidPrice?: string;
  readonly yieldToCallAskPrice?: string;
  readonly yieldToCallBidPrice?: string;
  readonly minimumTradingLot: Decimal;
  readonly lotSize: Decimal;
  /** More than this in one order takes a talk with the bank. */
  readonly largeAmountLimit: Decimal;
  /** How far from the market's price an order may be. */
  readonly priceBand: Decimal;
  readonly callableBondFlag: boolean;
  readonly nextCallDate?: Day;
  readonly nextCallPriceAmount?: Decimal;
  readonly longTermIssuerRatingAgency: AgencyRatings;
  /** Of the debt itself, and where they see it heading. */
  readonly longTermRatingAgency: AgencyRatings;
  readonly longTermRatingOutlookAgency: AgencyRatings;
  readonly debtSeniority: 'SENIOR' | 'SENIOR_UNSECURED' | 'SUBORDINATED';
  /** It is paid back in more than ten years. */
  readonly longTenorFlag: boolean;
  /** It can be written off when the issuer is in trouble. */
  readonly contingentOrLossAbsorptionFlag: boolean;
  /** "CES": an authority can cancel the debt. */
  readonly productCategory?: 'CES';
  readonly features: readonly BondFeature[];
  /** Only professional investors may buy it. */
  readonly professionalInvestorFlag: boolean;
  readonly isTopPick: boolean;
  readonly documents: readonly BondDocument[];
}

/** By what a list of bonds can be narrowed down, where one or more values are wanted. */
export type BondDimension =
  'currencies' | 'couponTypes' | 'couponFrequencies' | 'riskRatings' | 'issuers' | 'sectors' | 'countries';

/** What a list of bonds can be narrowed down by. What is missing or empty narrows nothing. */
export interface BondWish extends Partial<Readonly<Record<BondDimension, readonly string[]>>> {
  /** Part of a name, a code or an ISIN. */
  readonly keyword?: string;
  readonly category?: BondCategory;
  /** The highest rating that suits the investor. */
  readonly riskRating?: string;
  readonly isInvestmentGrade?: boolean;
  readonly isCallable?: boolean;
  readonly isForProfessionals?: boolean;
  /** Of the first agency. Both ends count. */
  readonly creditRating?: { readonly lowest?: string; readonly highest?: string };
  /** By what is measured: both ends count. */
  readonly ranges?: Partial<
    Readonly<Record<BondMeasure, { readonly minimum?: Decimal; readonly maximum?: Decimal }>>
  >;
  readonly sortBy?: BondMeasure;
  readonly sortByDirection?: 'ASCENDING' | 'DESCENDING';
  readonly nextStartIndex?: string;
}

export type BondCategory = 'All' | 'TopPicks' | 'HighYield' | 'InvestmentGrade' | 'ShortTenor' | 'Watchlist';
export type BondMeasure = 'yieldToMaturity' | 'yieldToCall' | 'tenor' | 'coupon' | 'buyPrice';

export interface BondList {
  readonly bulkProductDetails: readonly BondRecord[];
  readonly totalNumberOfRecords: number;
  readonly nextStartIndex?: string;
}

/** All that a list can be narrowed down by. */
export interface BondCriteria extends Readonly<Record<BondDimension, readonly FundCriterion[]>> {
  /** The best first. */
  readonly creditRatings: readonly string[];
}

/** What holds for orders today. */
export interface BondDealing {
  /** Later orders are carried out tomorrow. Missing where the market doesn't tell. */
  readonly cutoffTime?: string;
  /** What the dealers want investors to know before they buy: codes, with words in the app. */
  readonly notices: readonly string[];
  /** Until when an order can wait. */
  readonly goodTillDates: readonly Day[];
}

/** The accounts that a customer holds alone, or with the same people, and what the bank knows of them as investors. */
export interface BondRelationship {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  readonly isJoint: boolean;
  /** Without a profile that holds, there is none. */
  readonly riskRating?: string;
  readonly knowsBonds: boolean;
  /** In so many years they need their money at the latest. Missing where that is open. */
  readonly investmentTimeHorizon?: number;
  /** As the bank knows him, not as he sees himself. */
  readonly isProfessional: boolean;
  readonly investmentAccount: readonly FundAccount[];
}

export interface BondEntry {
  readonly relationship: readonly BondRelationship[];
  readonly settlementAccount: readonly SettlementAccount[];
}

export interface BondOrderWish {
  readonly accountId: string;
  readonly securityCode: string;
  readonly orderTransactionType: 'BUY' | 'SELL';
  /** What the issuer will pay back. */
  readonly quantity: Decimal;
  readonly customerPrice: Decimal;
  /** Today, or a later day. */
  readonly goodTillDate: Day;
  readonly nightOrderFlag: boolean;
  readonly settlementAccountId: string;
  /** What makes it a special one, as the customer has ticked it. */
  readonly specialTransactionTypes?: readonly string[];
}

/** What an order will cost, or bring: in the bond's currency. */
export interface BondCosts {
  readonly principalAmount: Decimal;
  readonly accruedInterestAmount: Decimal;
  readonly feeAmount: Decimal;
  readonly totalAmount: Decimal;
  readonly estimatedAnnualCouponAmount?: Decimal;
  readonly yieldToMaturity?: string;
  readonly yieldToCall?: string;
  readonly valueDate: Day;
}

export interface ReviewedBondOrder extends BondCosts {
  readonly controlFlowId: string;
  /** The total in the currency of the account that pays, or gets it. */
  readonly settlementAmount: Decimal;
  /** Of an order that waits: until the last day, the seller earns more of the next coupon. */
  readonly maximumSettleAmount?: Decimal;
  readonly maximumAccruedInterestAmount?: Decimal;
  readonly maximumValueDate?: Day;
  /** Nobody deals with it before tomorrow. */
  readonly isLate: boolean;
  /** Once it is sold, there is too little behind a loan. */
  readonly insufficientCollateralFlag: boolean;
  readonly concentrationCheckResult: readonly ConcentrationItem[];
  readonly vcStatus: VcStatus;
}

/** What the customer has agreed to when he confirms an order. */
export interface BondConsents {
  readonly termsAndConditionAgreementFlag?: boolean;
  /** He has read the notice on special orders. */
  readonly specialTransactionTypeAgreementFlag?: boolean;
  /** He knows that there will be too little behind his loan. */
  readonly insufficientCollateralWarningDetail?: 'ACK';
}

export interface BondOrderPlaced {
  readonly orderReferenceId?: string;
  readonly orderStatus?: BondOrderStatus;
}

/** "NEW": it waits for its price. "PENDING_MODIFICATION": and for a change. "EXPIRED": the price has not come in time. */
export type BondOrderStatus = 'NEW' | 'PENDING_MODIFICATION' | 'EXECUTED' | 'CANCELLED' | 'EXPIRED';

/** What can be changed of an order that waits, and what follows from it. */
export interface BondInstruction {
  readonly orderQuantity: Decimal;
  readonly orderPriceAmount: Decimal;
  readonly goodTillDate: Day;
  readonly nightOrderFlag: boolean;
  readonly yieldToMaturity?: string;
  readonly yieldToCall?: string;
}

type OrderedBond = Pick<
  BondRecord,
  | 'securityCode'
  | 'securityName'
  | 'issuerName'
  | 'isinNumber'
  | 'securityCurrencyCode'
  | 'securitySubtype'
  | 'couponRate'
  | 'maturityDate'
>;

export interface BondOrderRecord extends OrderedBond, BondInstruction {
  readonly id: string;
  readonly orderReferenceId: string;
  readonly accountId: string;
  readonly orderTransactionType: 'BUY' | 'SELL';
  readonly orderStatus: BondOrderStatus;
  readonly tradeDate: Day;
  /** When it is paid. Of an order that waits, the first day on which that can be, and the last. */
  readonly valueDate?: Day;
  readonly maxValueDate?: Day;
  /** Pays, or gets the proceeds. */
  readonly settlementAccount: SettlementAccount;
  /** Whether the bank had recommended the bond. */
  readonly transactionClassification: 'SOLICITED' | 'UNSOLICITED';
  /** What the dealers have to say of it. */
  readonly dealerRemarks?: string;
}

export interface BondOrderList {
  readonly orderDetails: readonly BondOrderRecord[];
  readonly nextStartIndex?: string;
}

export interface BondChangeWish {
  readonly id: string;
  readonly newNominalAmount: Decimal;
  readonly newCustomerPrice: Decimal;
  readonly goodTillDate: Day;
  readonly nightOrderFlag: boolean;
  readonly specialTransactionTypes: readonly string[];
}

/** An order as it will be, beside what it was. */
export interface ReviewedBondChange extends ReviewedBondOrder {
  readonly oldAccruedInterestAmount: Decimal;
  readonly oldMaximumAccruedInterestAmount?: Decimal;
}

/** A bond in one of the customer's accounts. Amounts are nominal. */
export interface BondHolding {
  readonly bondsDetails: BondRecord;
  readonly account: FundAccount;
  readonly held: Decimal;
  /** Less than that where some of it waits to be sold already. */
  readonly sellable: Decimal;
}

/** Without `controlFlowId`, these people can't open an account: for these reasons. */
export interface BondAccountEligibility {
  readonly controlFlowId?: string;
  readonly w8BenCheckResult: 'VALID' | 'INVALID';
  readonly reasons: readonly BondAccountObstacle[];
}

/** "PENDING": they have applied already, and the tax form is missing. */
export type BondAccountObstacle = 'AGE' | 'PROFILE' | 'KNOWLEDGE' | 'PENDING';

export interface BondAccountOpening {
  readonly controlFlowId: string;
  readonly bondsSettlementAccount: readonly {
    readonly accountId: string;
    readonly preferenceIndicator: 'DEFAULT';
  }[];
}

/** "PENDING": the account is opened once the tax form is there. */
export interface OpenedBondAccount {
  readonly applicationStatus?: 'BOOKED' | 'PENDING';
  readonly bondsAccount?: readonly FundAccount[];
}
