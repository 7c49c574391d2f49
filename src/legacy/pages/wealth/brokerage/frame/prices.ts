import { showAmount } from '#base/money';
import { KT } from '#legacy/record/record';

/** With all its decimals, of which a price can have more than money: "0,485". */
export const writePrice = (price: string, decimals = decimalsOf(price)): string =>
  showAmount(price, KT.getMoneyFormat(), decimals);

export const showPrice = (price: string, currency: string): string => `${currency}\u00a0${writePrice(price)}`;

export const decimalsOf = (price: string): number => Math.max(2, price.split('.')[1]?.length ?? 0);

/** "+0,4 %" */
export const showChange = (percent: string): string =>
  `${Number(percent) > 0 ? '+' : ''}${showAmount(percent, KT.getMoneyFormat(), 1)}\u00a0%`;

export const showQuantity = (quantity: string): string => showAmount(quantity, KT.getMoneyFormat(), 0);
