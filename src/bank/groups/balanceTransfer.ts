import type { ServiceRows } from '../rows';
import { bookLoan, creditCheck, loanEligibility, loanRepaymentPlans, loanReview, schedule } from './uvro';

/** Loans that settle a debt at another bank. */
export const balanceTransfer = {
  /** On which cards and credit lines the customer can take such a loan, and how much. */
  'balanceTransfer/loanEligibility': loanEligibility,
  /** Refused where the customer earns too little for any loan. */
  'balanceTransfer/creditCheck': creditCheck,
  /** In how many months the loan can be paid back, the smallest instalment first. */
  'balanceTransfer/loanRepaymentPlans': loanRepaymentPlans,
  /** What would be paid back when. */
  'balanceTransfer/repaymentSchedule': schedule,
  /** What the loan comes to, with its agreement. Nothing is paid out yet. */
  'balanceTransfer/loanReview': loanReview,
  /** Books the loan that was reviewed. */
  'balanceTransfer/bookLoan': bookLoan,
} as const satisfies ServiceRows;
