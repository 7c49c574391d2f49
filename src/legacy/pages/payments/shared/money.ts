import { type BankAmount, showWithCurrency } from '#base/money';
import { KT } from '#legacy/record/record';

/** As reviews of payments have it: what leaves an account, what arrives, a fee. */
export interface Money {
  readonly amount?: BankAmount;
  readonly currency?: string;
}

export const money = (sum?: Money): string | undefined =>
  sum && showWithCurrency(sum.currency, sum.amount, KT.getMoneyFormat());

/** A sum as the bank says it now. Where it leaves out the currency, that is the one before, or the `usual` one. */
export const renewed = (
  known: Money | undefined,
  told: Money | undefined,
  usual?: string,
): Money | undefined => (told ? { currency: usual || undefined, ...known, ...told } : known);
