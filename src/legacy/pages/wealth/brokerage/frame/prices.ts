import { showAmount } from '#base/money';
import { KT } from '#legacy/record/record';

/** With all its decimals, of which a price can have more than money: "0,485 HKD". */
export const showPrice = (price: string, currency: string): string =>
  `${showAmount(price, KT.getMoneyFormat(), Math.max(2, decimalsOf(price)))}\u00a0${currency}`;

const decimalsOf = (price: string) => price.split('.')[1]?.length ?? 0;

/** "+0,4 %" */
export const showChange = (percent: string): string =>
  `${Number(percent) > 0 ? '+' : ''}${showAmount(percent, KT.getMoneyFormat(), 1)}\u00a0%`;

export const showQuantity = (quantity: string): string => showAmount(quantity, KT.getMoneyFormat(), 0);
