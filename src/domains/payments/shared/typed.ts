/** What customers type of money and accounts. */
import { currencyDecimals, type Decimal, decimalsOf, isPositive } from '#base/money';

/** Above zero, and in whole coins of the currency. */
export const isAmount = (amount: Decimal | undefined, currency: string): amount is Decimal =>
  isPositive(amount) && decimalsOf(amount) <= currencyDecimals(currency);

/** Account numbers are often written in groups. */
export const plainNumber = (typed: string): string => typed.replace(/[\s-]/g, '');
export const isAccountNumber = (typed: string): boolean => /^\d+$/.test(plainNumber(typed));
