/** What every loan is made of. */
import Big from 'big.js';
import type { Day } from '#base/days';
import { currencyDecimals, type Decimal, decimalsOf, isPositive } from '#base/money';

/** What the bank would lend. */
export interface LoanRange {
  readonly currencyCode: string;
  readonly minimumAmount?: Decimal;
  /** Where the bank doesn't say it, its plans say whether it lends an amount. */
  readonly maximumAmount?: Decimal;
}

export interface LoanPurpose {
  readonly value: string;
  readonly label: string;
}

export interface RepaymentPlan {
  /** In months. */
  readonly tenor: string;
  /** In percent. */
  readonly annualRate?: Decimal;
  readonly installmentAmount?: Decimal;
  readonly totalInterestAmount?: Decimal;
}

export interface Repayment {
  readonly installmentDate: Day;
  readonly installmentAmount?: Decimal;
  readonly installmentInterestAmount?: Decimal;
  /** Still owed after it. */
  readonly outstandingAmount?: Decimal;
}

/** The loan in the bank's words. */
export interface ReviewedLoan extends RepaymentPlan {
  readonly controlFlowId: string;
  readonly payOutName?: string;
  readonly loanAmount?: Decimal;
  readonly totalRepaymentAmount?: Decimal;
  readonly firstInstallmentDate?: Day;
}

/** Of a limit that is used up there is nothing left to lend. */
export const isOffered = ({ minimumAmount, maximumAmount: most }: LoanRange): boolean =>
  !most || (isPositive(most) && new Big(most).gte(minimumAmount ?? most));

export const canBorrow = (
  amount: Decimal,
  { minimumAmount = amount, maximumAmount = amount, currencyCode }: LoanRange,
): boolean =>
  isPositive(amount) &&
  new Big(amount).gte(minimumAmount) &&
  new Big(amount).lte(maximumAmount) &&
  decimalsOf(amount) <= currencyDecimals(currencyCode);
