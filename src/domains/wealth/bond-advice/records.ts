/** What the bank tells of orders for bonds that a customer has talked over with his adviser. */
import type { Day } from '#base/days';
import type { Heard } from '#base/words';
import type { Payer } from '../shared/account-row';
import type { BondOrderWish, BondRecord, ReviewedBondOrder } from '../shared/bond-records';
import type { FundAccount } from '../shared/fund-records';

/** All orders of one talk: the customer decides on them together. */
export interface SummaryEntry {
  readonly transactionCornerReferenceNumber: string;
  readonly description: string;
  readonly lastDay?: Day;
}

export interface DiscussionSummary {
  readonly relationshipId: string;
  /** His risk profile has expired. */
  readonly needsProfile: boolean;
  readonly knowsBonds: boolean;
  readonly orders: readonly AdvisedOrder[];
  /** Approves just these orders, with just these terms. */
  readonly controlFlowId: string;
}

/** What the customer can change of an order. Where the bank doesn't say until when it waits, that stays as it is. */
export type AdvisedTerms = Pick<BondOrderWish, 'quantity' | 'customerPrice'> &
  Partial<Pick<BondOrderWish, 'goodTillDate'>>;

export interface AdvisedOrder extends AdvisedTerms, Omit<ReviewedBondOrder, 'controlFlowId' | 'warnings'> {
  readonly orderId: string;
  /** Missing where the app doesn't know the bank's word for it. */
  readonly transactionType?: BondOrderWish['orderTransactionType'];
  readonly bond: BondRecord;
  /** Holds the bond. */
  readonly account: FundAccount;
  /** Pays, or gets the proceeds. */
  readonly settlementAccount: Payer;
  /** As his adviser has suggested it. */
  readonly advised: AdvisedTerms;
  readonly warningDetails: readonly Caution[];
  /** Nobody deals with it before tomorrow. */
  readonly isLate: boolean;
}

/** What the customer has to know before he approves an order. */
export type Caution = Heard<
  'concentrationCheck' | 'notConcentrationCheck' | 'largeAmountCheck' | 'meIsPositive' | 'noAdvisoryFlag'
>;

/** The warnings that he has heard and accepted, by order. */
export type Heeded = Readonly<Record<string, readonly Caution[]>>;

/** What has become of the orders. Rejected, none is placed. */
export interface Decided {
  readonly orders?: readonly {
    readonly orderId?: string;
    readonly orderReferenceId?: string;
    readonly orderStatus?: string;
  }[];
}
