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

/** What 100 of a bond cost is no amount of money: it shows with two decimals in every currency. */
export function showPrice(
  currency: string | undefined,
  price: BankAmount,
  { format }: Pick<AppUtils, 'format'>,
  decimals = 2,
): string {
  const written = showAmount(price, format, decimals);
  return currency && readDecimal(price) ? withCurrency(currency, written) : written;
}

/** Two, or more where the price is finer. */
export const priceDecimals = (price: Decimal): number =>
  Math.max(2, decimalsOf(new Big(price).toFixed() as Decimal));

/** The price of an order, or a limit for it: rounded, it would be another. */
export const showExactPrice = (
  currency: string | undefined,
  price: Decimal,
  utils: Pick<AppUtils, 'format'>,
): string => showPrice(currency, price, utils, priceDecimals(price));

/** What an issuer pays back, in whole units. Nothing where it is missing. */
export const showNominal = (
  currency: string | undefined,
  amount: Decimal | undefined,
  { format }: Pick<AppUtils, 'format'>,
): string | undefined => {
  const written = amount && showAmount(amount, format, 0);
  return currency && written ? withCurrency(currency, written) : written;
};

/** Whether two prices show as one. */
export const isSamePrice = (one: Decimal, other: Decimal): boolean =>
  new Big(one).round(2, Big.roundHalfUp).eq(new Big(other).round(2, Big.roundHalfUp));

/** With so many decimals at most, and without those that are zero. */
export const showUpTo = (
  decimals: number,
  amount: Decimal | undefined,
  { format }: Pick<AppUtils, 'format'>,
): string => showAmount(amount && new Big(amount).round(decimals, Big.roundHalfUp), format);
