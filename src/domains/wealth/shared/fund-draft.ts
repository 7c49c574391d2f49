/** The purchase of a fund, as far as the customer has come with it. Amounts are the bank's, in the fund's currency. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Submission } from '#core/step-up/submission';
import type {
  BoughtFunds,
  FundAccount,
  FundInvestor,
  FundTerms,
  PricedFund,
  ReviewedPurchase,
  SettlementAccount,
} from './fund-records';

/** The app has proposed it, and the customer has not chosen it himself. */
export type Payer = SettlementAccount & { isProposed?: true };

/** What the customer has said so far of what he wants to buy: a fund, or a portfolio as if it were one. */
export interface FundDraft<Bought extends FundTerms = PricedFund> {
  fund?: Bought;
  relationship?: FundInvestor;
  /** Holds what is bought at once. Missing until he has one. */
  account?: FundAccount;
  /** Holds what the savings plan buys. */
  planAccount?: FundAccount;
  transactionAmount?: Decimal;
  regularSavingsPlanAmount?: Decimal;
  /** Without a first day, a month from now; without a last one, until he stops it. */
  monthlyStartDate?: Day;
  monthlyEndDate?: Day;
  settlementAccount?: Payer;
  rspSettlementAccount?: Payer;
  /** He wants the offer now, and not later. */
  promoStatusFlag: boolean;
}

/** An order, with what the bank has made of it. */
export interface PricedOrder<Bought extends FundTerms = FundTerms> extends FundDraft<Bought> {
  /** Those that can pay for each half. */
  settlementAccounts: readonly SettlementAccount[];
  rspSettlementAccounts: readonly SettlementAccount[];
  /** What the bank has made of it last. */
  reviewed?: ReviewedPurchase;
  readonly purchase: Submission<BoughtFunds>;
}

/** What the customer can still change when he reviews it. */
export type PaymentChange = Partial<
  Pick<
    PricedOrder,
    | 'account'
    | 'planAccount'
    | 'settlementAccount'
    | 'rspSettlementAccount'
    | 'monthlyStartDate'
    | 'monthlyEndDate'
    | 'promoStatusFlag'
  >
>;
