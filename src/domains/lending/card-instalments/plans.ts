/** What the bank says of instalment plans. Amounts are plain decimals, rates are in percent. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { CardTransaction, PlanCosts } from '#business/cards/records';

/** What is to be converted: purchases, or a part of what the latest statement asks for. */
export interface Conversion {
  readonly cardId: string;
  readonly currencyCode: string;
  readonly isStatement: boolean;
  /** The shop has not settled the purchase yet. */
  readonly isPending: boolean;
  readonly loanAmount: Decimal;
  /** None where it is a statement. */
  readonly transactions: readonly CardTransaction[];
  /** Of the statement. */
  readonly statementDate?: Day;
}

/** Joined by commas, as the bank takes them. */
export const idsOf = (transactions: readonly CardTransaction[]): string =>
  transactions.map(({ transactionReferenceId }) => transactionReferenceId).join(',');

/** One that the bank offers, or that is booked. Its rates come when the customer opens it. */
export interface EppPlan extends PlanCosts {
  /** Its place in the bank's list: several can run as long. */
  readonly selectedRepaymentPlanIndex: number;
  readonly installmentAmount: Decimal;
}

export interface EppPlans {
  readonly offerIndicator: string;
  /** The smallest instalment first. */
  readonly eppOffers: readonly EppPlan[];
}

/** The plan that was chosen before stays chosen, at its new price. Where several run as long, its place says which. */
export function keptAmong(plans: readonly EppPlan[], before: EppPlan | undefined): EppPlan | undefined {
  const asLong = plans.filter(({ tenor }) => tenor === before?.tenor);
  return asLong.length > 1
    ? asLong.find((one) => one.selectedRepaymentPlanIndex === before?.selectedRepaymentPlanIndex)
    : asLong[0];
}

/** The first of those that run longest. */
export const longestOf = (plans: readonly EppPlan[]): EppPlan | undefined =>
  plans.toSorted((one, other) => Number(other.tenor) - Number(one.tenor))[0];

export interface ScheduleRow {
  readonly installmentNumber: number;
  readonly installmentDate: Day;
  readonly installmentAmount?: Decimal;
  readonly installmentInterestAmount?: Decimal;
}

/** What the customer confirms. */
export interface Review {
  readonly controlFlowId: string;
  readonly transactions: readonly CardTransaction[];
  /** A PDF in Base64, where the market wants one to be accepted. */
  readonly userAgreement?: string;
}

export interface Booking {
  readonly loanReferenceId?: string;
  readonly installmentAmount?: Decimal;
  readonly initialInterestAmount?: Decimal;
}

/** What the session keeps of a booking, for its result and for the pages that follow. */
export interface BookedInstalments {
  readonly loanAmount: Decimal;
  readonly chosenEPPPlan: EppPlan & { readonly selectedTxnRefId: string };
  readonly monthlyInstalments: Decimal;
  readonly offerIndicator: string;
  readonly initialInterestAmount?: Decimal;
  readonly loanReferenceId?: string;
  readonly conversion: Conversion;
}

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The card on which a plan is being booked. */
    CURRENT_CARD_ID: string;
    /** He has come to instalments from another screen of the app, and goes back there. */
    isEppFromApp: boolean;
    /** Purchases that were chosen elsewhere, until the booking has taken them up. */
    eppTxnList: readonly CardTransaction[];
    /** The latest last. */
    EPP_CONFIRM_RESPONSE: readonly BookedInstalments[];
  }
}
