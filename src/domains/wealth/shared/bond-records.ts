/** What the bank tells of bonds, and of those who buy and sell them. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';
import type { Payer } from './account-row';
import type { FundAccount } from './fund-records';
import type { VcStatus } from './special-assessments';

/** What the agencies think. Missing where one hasn't looked at it. */
export interface AgencyRatings {
  readonly sAndpRating?: string;
  readonly moodysRating?: string;
  readonly fitchRating?: string;
}

type CouponType = Heard<'FIXED' | 'FLOATING' | 'VARIABLE' | 'ZERO_COUPON'>;

/** What is unusual about a bond. "DEFERRAL": what the issuer doesn't pay in time is lost, but for "CUMULATIVE". */
export type BondFeature = Heard<
  | 'HIGH_YIELD'
  | 'SUBORDINATED'
  | 'KEEP_WELL'
  | 'GUARANTORS'
  | 'VARIABLE'
  | 'DEFERRAL'
  | 'DEFERRAL_CUMULATIVE'
  | 'CONVERTIBLE'
  | 'EXTENDIBLE'
>;

export interface BondPaper {
  /** "Terms-Conditions": those of dealing in bonds, the same for all. */
  readonly documentTypeKey: string;
  /** Missing where the app has the title of its kind. */
  readonly title?: string;
  readonly url: string;
}

export interface BondDocument extends BondPaper {
  readonly title: string;
  /** By which it counts as read: of several of one kind, each by itself. */
  readonly item: string;
}

/** What the bank takes in one order. What is missing is no limit. */
export interface BondLimits {
  /** More than this takes a talk with the bank. */
  readonly largestAmount?: Decimal;
  /** How far from the market's price an order may be. */
  readonly priceBand?: Decimal;
}

/** Amounts are in the bond's currency, prices for 100 of it, yields and rates in percent a year. */
export interface BondRecord {
  readonly securityCode: string;
  readonly isinNumber?: string;
  readonly securityName: string;
  readonly issuerName?: string;
  readonly issuerCountry?: string;
  /** The bank's code. */
  readonly issuerSector?: string;
  readonly securityCurrencyCode: string;
  readonly stockMarket?: string;
  /** From "1", the most careful, to "6". */
  readonly riskRating?: string;
  readonly securitySubtype?: CouponType;
  readonly couponRate?: Decimal;
  /** The bank's code. */
  readonly couponFrequency?: string;
  readonly nextCouponDate?: Day;
  /** The debt is never due. */
  readonly isPerpetual: boolean;
  readonly maturityDate?: Day;
  readonly yearsToMaturity?: Decimal;
  /** For whoever has said when he needs his money. */
  readonly tenurePeriod?: Decimal;
  /** What the smallest order brings back in the end. */
  readonly maturityAmount?: Decimal;
  /** What it brings in a year. */
  readonly estimatedAnnualCoupon?: Decimal;
  /** Why the bank sells it to nobody at present. */
  readonly buyStop?: 'BLACKOUT' | 'NO_PRICE';
  /** At which the customer buys. */
  readonly askPrice?: Decimal;
  readonly askPriceTimestamp?: string;
  /** At which he sells. */
  readonly bidPrice?: Decimal;
  readonly bidPriceTimestamp?: string;
  readonly yieldToMaturityAskPrice?: Decimal;
  readonly yieldToMaturityBidPrice?: Decimal;
  readonly yieldToCallAskPrice?: Decimal;
  readonly yieldToCallBidPrice?: Decimal;
  readonly minimumTradingLot?: Decimal;
  readonly lotSize?: Decimal;
  /** When orders for it are carried out next. */
  readonly nextBatchSubscriptionDate?: Day;
  /** None in lists. */
  readonly limits: Readonly<Partial<Record<BondOrderWish['orderTransactionType'], BondLimits>>>;
  readonly callableBondFlag?: boolean;
  readonly nextCallDate?: Day;
  readonly nextCallPriceAmount?: Decimal;
  readonly longTermIssuerRatingAgency: AgencyRatings;
  /** Of the debt itself, and where they see it heading. */
  readonly longTermRatingAgency: AgencyRatings;
  readonly longTermRatingOutlookAgency: AgencyRatings;
  /** The bank's code. */
  readonly debtSeniority?: string;
  /** It is paid back in more than ten years. */
  readonly longTenorFlag: boolean;
  /** It can be written off when the issuer is in trouble. */
  readonly contingentOrLossAbsorptionFlag: boolean;
  /** "CES": an authority can cancel the debt. */
  readonly productCategory?: Heard<'CES'>;
  readonly features: readonly BondFeature[];
}

/** By what a list of bonds can be narrowed down, where one or more values are wanted. */
export type BondDimension =
  'currencies' | 'couponTypes' | 'couponFrequencies' | 'riskRatings' | 'issuers' | 'sectors' | 'countries';

/** What a list of bonds can be narrowed down by. What is missing or empty narrows nothing. */
export interface BondWish extends Partial<Readonly<Record<BondDimension, readonly string[]>>> {
  /** Part of a name, a code or an ISIN. */
  readonly keyword?: string;
  readonly category?: BondCategory;
  /** Who would buy them, as far as the customer has said so. */
  readonly relationshipId?: string;
  readonly isInvestmentGrade?: boolean;
  readonly isCallable?: boolean;
  readonly isForProfessionals?: boolean;
  /** By the codes of the first agency's ratings. Both ends count. */
  readonly creditRating?: { readonly lowest?: string; readonly highest?: string };
  /** By what is measured: both ends count. */
  readonly ranges?: Partial<
    Readonly<Record<BondMeasure, { readonly minimum?: Decimal; readonly maximum?: Decimal }>>
  >;
  readonly sortBy?: BondMeasure | 'volume';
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

export interface CreditRating {
  readonly code: string;
  /** As the agency writes it. */
  readonly name: string;
}

/** What holds for orders today. */
export interface BondDealing {
  /** By the bank's calendar. */
  readonly day?: Day;
  /** Later orders are carried out tomorrow. Missing where today is a day like others. */
  readonly cutoffTime?: string;
  /** What the dealers want investors to know before they buy: codes, with words in the app. */
  readonly notices: readonly string[];
}

/** The accounts that a customer holds alone, or with the same people, and what the bank knows of them as investors. */
export interface BondRelationship {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  readonly isJoint: boolean;
  /** They invest across the border. */
  readonly isAcrossBorder: boolean;
  /** He hasn't got one, or it has expired. */
  readonly needsProfile: boolean;
  readonly knowsBonds: boolean;
  /** Why they can't invest: in the bank's own words, or one of these. */
  readonly errorMessage?: Heard<'NO_RISK_PROFILE' | 'RISK_PROFILE_EXPIRED'>;
  readonly riskRating?: string;
  readonly investmentAccount: readonly FundAccount[];
}

/** "taxForm": without it, they can't buy bonds from the United States. The others can buy none. */
export type EntryObstacle = 'taxForm' | 'notAllowed' | 'notAccredited';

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
  /** The codes of what he has heard of this order, and wants all the same. */
  readonly known?: readonly string[];
}

/** What an order will cost, or bring: in the bond's currency. */
export interface BondCosts {
  readonly principalAmount?: Decimal;
  readonly accruedInterestAmount?: Decimal;
  readonly feeAmount?: Decimal;
  readonly totalAmount?: Decimal;
  readonly estimatedAnnualCouponAmount?: Decimal;
  readonly yieldToMaturity?: Decimal;
  readonly yieldToCall?: Decimal;
  /** On which it is dealt with. */
  readonly tradeDate?: Day;
  /** On which it is paid. */
  readonly valueDate?: Day;
}

/** How much of what the customer has would be in one place. */
export interface BondConcentration {
  /** "1": in one product, "2": in one kind of product, "3": with one issuer. */
  readonly category: '1' | '2' | '3';
  /** "P": within the limit. "F": above it. Other words show as they have come. */
  readonly result: Heard<'P' | 'F'>;
  /** The limit, in percent of all that he has. */
  readonly threshold?: Decimal;
}

export interface ReviewedBondOrder extends BondCosts {
  readonly controlFlowId: string;
  /** The total in the currency of the account that pays, or gets it. */
  readonly settlementAmount?: Decimal;
  /** Of an order that waits: until the last day, the seller earns more of the next coupon. */
  readonly maximumSettleAmount?: Decimal;
  readonly maximumAccruedInterestAmount?: Decimal;
  readonly maximumValueDate?: Day;
  readonly concentration: readonly BondConcentration[];
  /** What the customer has to know before he goes on: the bank's codes. */
  readonly warnings: readonly string[];
  readonly vcStatus?: Heard<VcStatus>;
}

/** What the customer has agreed to when he confirms an order. What he hasn't been asked is missing. */
export interface BondConsents {
  readonly termsAndConditionAgreementFlag?: boolean;
  /** He has read the notice on special orders. */
  readonly specialTransactionTypeAgreementFlag?: boolean;
  /** Where he has read the terms. */
  readonly termsAndConditionsUrl?: string;
  /** He knows that there will be too little behind his loan. */
  readonly insufficientCollateralWarningDetail?: 'ACK';
}

export interface BondOrderPlaced {
  readonly orderReferenceId?: string;
  readonly orderStatus?: BondOrderStatus;
}

/**
 * "NEW": it waits for its price. "PENDING_MODIFICATION": and for a change. "EXPIRED": the price has not come in time. The
 * bank may have others.
 */
export type BondOrderStatus = Heard<
  'NEW' | 'PROCESSING' | 'PENDING_MODIFICATION' | 'EXECUTED' | 'CANCELLED' | 'EXPIRED' | 'REJECTED'
>;

/** How an order will be once its change is made. What is missing stays as it is. */
export interface BondInstruction {
  readonly orderQuantity?: Decimal;
  readonly yieldToMaturity?: Decimal;
  readonly yieldToCall?: Decimal;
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
  | 'isPerpetual'
>;

export interface BondOrderRecord extends OrderedBond, BondInstruction {
  readonly id: string;
  readonly orderReferenceId: string;
  readonly accountId: string;
  /** Missing where the bank doesn't say, or has a word for it that the app doesn't know. */
  readonly orderTransactionType?: 'BUY' | 'SELL';
  readonly orderPriceAmount?: Decimal;
  readonly orderStatus?: BondOrderStatus;
  /** "GTD": until `goodTillDate`. */
  readonly orderDuration?: Heard<'DAY' | 'GTD'>;
  readonly goodTillDate?: Day;
  readonly nightOrderFlag?: boolean;
  /** What is to be changed of it counts already. */
  readonly instructionFlag: boolean;
  readonly orderDate?: Day;
  readonly tradeDate?: Day;
  /** When it is paid. Of an order that waits, the first day on which that can be, and the last. */
  readonly valueDate?: Day;
  readonly maxValueDate?: Day;
  /** Pays, or gets the proceeds. */
  readonly settlementAccount?: Payer;
  /** Whether the bank had recommended the bond. */
  readonly transactionClassification?: Heard<'SOLICITED' | 'UNSOLICITED'>;
  /** What the dealers have to say of it. */
  readonly dealerRemarks?: string;
}

export interface BondOrderList {
  readonly orderDetails: readonly BondOrderRecord[];
  readonly nextStartIndex?: string;
}

export interface BondChangeWish {
  readonly orderReferenceId: string;
  readonly newNominalAmount: Decimal;
  readonly newCustomerPrice: Decimal;
  /** Empty: as it is. */
  readonly goodTillDate: Day;
  readonly nightOrderFlag: boolean;
  /** Missing: as it is. */
  readonly specialTransactionTypes?: readonly string[];
  readonly known?: readonly string[];
}

/** An order as it will be, beside what it was. */
export interface ReviewedBondChange extends ReviewedBondOrder {
  readonly oldAccruedInterestAmount?: Decimal;
  readonly oldMaximumAccruedInterestAmount?: Decimal;
}

/** What the customer has agreed to when he confirms a change. */
export interface BondChangeConsents extends Omit<BondConsents, 'termsAndConditionsUrl'> {
  /** He has heard that he may need special care. */
  readonly specialCustomerTypeAgreementFlag?: boolean;
  /** He knows that he hasn't said yet who may see what he owns. */
  readonly zjqvWarningDetail?: 'ACK';
}

/** A bond in one of the customer's accounts. Amounts are nominal. */
export interface BondHolding {
  readonly bondsDetails: BondRecord;
  readonly account: FundAccount;
  readonly held: Decimal;
  /** Less than that where some of it waits to be sold already. */
  readonly sellable: Decimal;
}
