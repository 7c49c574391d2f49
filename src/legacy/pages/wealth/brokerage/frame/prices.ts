import Big from 'big.js';
import { type BankAmount, readDecimal, showAmount } from '#base/money';
import { KT } from '#legacy/record/record';

/** With all its decimals, of which a price can have more than money: "0,485". */
export const writePrice = (price: BankAmount, decimals = decimalsOf(price)): string =>
  showAmount(price, KT.getMoneyFormat(), decimals);

export const showPrice = (price: BankAmount, currency = ''): string =>
  currency && readDecimal(price) ? `${currency}\u00a0${writePrice(price)}` : writePrice(price);

export const decimalsOf = (price: BankAmount): number =>
  Math.max(2, readDecimal(price)?.split('.')[1]?.length ?? 0);

/** "+0,4%". Nothing while it isn't known. */
export function showChange(percent: BankAmount): string | undefined {
  const change = readDecimal(percent);
  return change && `${Number(change) > 0 ? '+' : ''}${showAmount(change, KT.getMoneyFormat(), 1)}%`;
}

/** Some shares are held in fractions. */
export function fractionsOf(quantity: BankAmount): number {
  const told = readDecimal(quantity);
  return told ? (new Big(told).toFixed().split('.')[1]?.length ?? 0) : 0;
}

export const showQuantity = (quantity: BankAmount): string =>
  showAmount(quantity, KT.getMoneyFormat(), fractionsOf(quantity));
