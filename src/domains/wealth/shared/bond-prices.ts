import Big from 'big.js';
import {
  type BankAmount,
  type Decimal,
  decimalsOf,
  readDecimal,
  showAmount,
  withCurrency,
} from '#base/money';
import type { AppUtils } from '#core/market/app-utils';

/** What 100 of a bond cost is no amount of money: it has its own decimals in every currency, at least two. */
export function showPrice(
  currency: string | undefined,
  price: BankAmount,
  { format }: Pick<AppUtils, 'format'>,
): string {
  const known = readDecimal(price);
  const written = showAmount(price, format, known && Math.max(2, decimalsOf(known)));
  return currency && known ? withCurrency(currency, written) : written;
}

/** With so many decimals at most, and without those that are zero. */
export const showUpTo = (
  decimals: number,
  amount: Decimal | undefined,
  { format }: Pick<AppUtils, 'format'>,
): string => showAmount(amount && new Big(amount).round(decimals, Big.roundHalfUp), format);
