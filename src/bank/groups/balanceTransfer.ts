import type { ServiceRows } from '../rows';
import { loanEligibility } from './uvro';

/** Loans that settle a debt at another bank. */
export const balanceTransfer = {
  'balanceTransfer/loanEligibility': loanEligibility,
} as const satisfies ServiceRows;
