import { type Day, showDay } from '#base/days';
import { type BankAmount, withCurrency } from '#base/money';
import type { AppUtils } from '#core/market/app-utils';

type Format = Pick<AppUtils, 'getCurrencySymbol' | 'getLocalCurrency' | 'formatAmount'>;

/** "S$ 250.00". Singapore's dollars say whose they are; a minus stands in front of all. */
export function formatAmt(amount: BankAmount, utils: Format): string {
  const symbol = utils.getCurrencySymbol();
  const sign = symbol === '$' && utils.getLocalCurrency() === 'SGD' ? 'S$' : symbol;
  const written = utils.formatAmount(amount);
  return written.startsWith('-') ? withCurrency(`-${sign}`, written.slice(1)) : withCurrency(sign, written);
}

/** Stays on one line. */
export const dayOf = (day: Day): string => showDay(day, 'D\u00a0MMM\u00a0YYYY');
