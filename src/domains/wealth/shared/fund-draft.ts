/** The purchase of a fund, as far as the customer has come with it. Amounts are the bank's, in the fund's currency. */
import type { Day } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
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
import { eachHalf, type Half, halvesOf } from './investment-methods';

/** The app has proposed it, and the customer has not chosen it himself. */
export type Payer = SettlementAccount & { readonly isProposed?: boolean };

/** What he has said so far of one half of it. */
export interface HalfDraft {
  /** Holds what is bought. Missing until he has one. */
  readonly account?: FundAccount;
  readonly amount?: Decimal;
  readonly payer?: Payer;
  /** Those that can pay for it. */
  readonly payers: readonly SettlementAccount[];
}

export type Halves<One = HalfDraft> = Readonly<Record<Half, One>>;

/** Before he has said anything. */
export const emptyHalves: Halves = { once: { payers: [] }, monthly: { payers: [] } };

/** What the customer has said so far of what he wants to buy: a fund, or a portfolio as if it were one. */
export interface FundDraft<Bought extends FundTerms = PricedFund> extends Record<Half, HalfDraft> {
  fund?: Bought;
  relationship?: FundInvestor;
  /** Without a first day, a month from now; without a last one, until he stops it. */
  monthlyStartDate?: Day;
  monthlyEndDate?: Day;
  /** He wants the offer now, and not later. */
  promoStatusFlag: boolean;
}

/** Those of which he has said how much. */
export const enteredHalves = (order: Halves): readonly Half[] =>
  halvesOf('both').filter((half) => isPositive(order[half].amount));

/** An order, with what the bank has made of it. */
export interface PricedOrder<Bought extends FundTerms = FundTerms> extends FundDraft<Bought> {
  /** What the bank has made of it last. */
  reviewed?: ReviewedPurchase;
  readonly purchase: Submission<BoughtFunds>;
}

/** What is different now. All else that he has said of a half stays. */
export type OrderChange<Order = Pick<FundDraft, 'monthlyStartDate' | 'monthlyEndDate' | 'promoStatusFlag'>> =
  Partial<Omit<Order, Half> & Record<Half, Partial<HalfDraft>>>;

export const changeOrder = <Order extends Halves>(order: Order, change: OrderChange<Order>): void =>
  void Object.assign(
    order,
    change,
    eachHalf((half) => ({ ...order[half], ...change[half] })),
  );
