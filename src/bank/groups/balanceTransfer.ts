import type { ServiceRows } from '../rows';
import { bookLoan, creditCheck, loanEligibility, loanRepaymentPlans, loanReview, schedule } from './uvro';

/** Loans that settle a debt at another bank. */
export const balanceTransfer = {
  'balanceTransfer/loanEligibility': loanEligibility,
  'balanceTransfer/creditCheck': creditCheck,
  'balanceTransfer/loanRepaymentPlans': loanRepaymentPlans,
  'balanceTransfer/repaymentSchedule': schedule,
  'balanceTransfer/loanReview': loanReview,
  'balanceTransfer/bookLoan': bookLoan,
} as const satisfies ServiceRows;
