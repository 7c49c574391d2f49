import { type BankAmount, decimalsOf, readDecimal, showAmount } from '#base/money';
import type { AppUtils } from '#core/market/app-utils';

/** What 100 of a bond cost is no amount of money: it has its own decimals in every currency, at least two. */
export function showPrice(
  currency: string | undefined,
  price: BankAmount,
  { format }: Pick<AppUtils, 'format'>,
): string {
  const known = readDecimal(price);
  const written = showAmount(price, format, known && Math.max(2, decimalsOf(known)));
  return currency && known ? `${currency} ${written}` : written;
}
