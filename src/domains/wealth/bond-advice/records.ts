/** What the bank tells of orders for bonds that a customer has talked over with his adviser. */
import type { Day } from '#base/days';
import type { BondOrderPlaced, BondOrderWish, BondRecord, ReviewedBondOrder } from '../shared/bond-records';
import type { FundAccount, SettlementAccount } from '../shared/fund-records';

/** All orders of one talk: the customer decides on them together. */
export interface SummaryEntry {
  readonly transactionCornerReferenceNumber: string;
  readonly description: string;
  readonly lastDay: Day;
}

export interface DiscussionSummary {
  readonly relationshipId: string;
  /** Missing where his risk profile has expired. */
  readonly riskRating?: string;
  readonly knowsBonds: boolean;
  readonly orders: readonly AdvisedOrder[];
  /** Approves just these orders, with just these terms. */
  readonly controlFlowId: string;
}

/** What the customer can change of an order. */
export type AdvisedTerms = Pick<BondOrderWish, 'quantity' | 'customerPrice' | 'goodTillDate'>;

export interface AdvisedOrder extends AdvisedTerms, Omit<ReviewedBondOrder, 'controlFlowId'> {
  readonly orderId: string;
  readonly transactionType: BondOrderWish['orderTransactionType'];
  readonly bond: BondRecord;
  /** Holds the bond. */
  readonly account: FundAccount;
  /** Pays, or gets the proceeds. */
  readonly settlementAccount: SettlementAccount;
  /** As his adviser has suggested it. */
  readonly advised: AdvisedTerms;
  readonly warningDetails: readonly Caution[];
  /** Nobody deals with it before tomorrow. */
  readonly isLate: boolean;
}

/**
 * What the customer has to know before he approves an order. "concentrationCheck": too much would be in one place,
 * "notConcentrationCheck": nearly so. "largeAmountCheck": it takes most of the money in the account. "meIsPositive":
 * there is a loan on what he sells. "noAdvisoryFlag": he has changed what his adviser had suggested.
 */
export type Caution =
  'concentrationCheck' | 'notConcentrationCheck' | 'largeAmountCheck' | 'meIsPositive' | 'noAdvisoryFlag';

/** The warnings that he has heard and accepted, by order. */
export type Heeded = Readonly<Record<string, readonly Caution[]>>;

/** Rejected, none is placed. */
export interface Decided {
  readonly orders?: readonly (BondOrderPlaced & Pick<AdvisedOrder, 'orderId'>)[];
}
