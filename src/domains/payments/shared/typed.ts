/** What customers type of money and accounts. */
import Big from 'big.js';
import { currencyDecimals, type Decimal, decimalsOf } from '#base/money';

/** Above zero, and in whole coins of the currency. */
export const isAmount = (amount: Decimal | undefined, currency: string): amount is Decimal =>
  amount !== undefined && new Big(amount).gt(0) && decimalsOf(amount) <= currencyDecimals(currency);

/** Account numbers are often written in groups. */
export const plainNumber = (typed: string): string => typed.replace(/[\s-]/g, '');
export const isAccountNumber = (typed: string): boolean => /^\d+$/.test(plainNumber(typed));
