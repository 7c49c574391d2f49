import type { BankAmount } from '#base/money';
import { showMoney } from '#legacy/runtime/fields/amounts';

/** As reviews of payments have it: what leaves an account, what arrives, a fee. */
export interface Money {
  readonly amount?: BankAmount;
  readonly currency?: string;
}

export const money = (sum?: Money): string | undefined => sum && showMoney(sum.amount, sum.currency);
