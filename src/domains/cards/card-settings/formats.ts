import { type Day, showDay } from '#base/days';
import { type BankAmount, withCurrency } from '#base/money';
import type { AppUtils } from '#core/market/app-utils';
import type { FunctionsEligible } from '#core/stores/global-config';

type Format = Pick<AppUtils, 'getCurrencySymbol' | 'formatAmount'>;

/** "S$ 250.00". Dollars are Singapore's but in the VZQ business; a minus stands in front of all. */
export function formatAmt(amount: BankAmount, utils: Format, { riskProfile }: FunctionsEligible): string {
  const symbol = utils.getCurrencySymbol();
  const sign = symbol === '$' && !riskProfile?.isVZQ ? 'S$' : symbol;
  const written = utils.formatAmount(amount);
  return written.startsWith('-') ? withCurrency(`-${sign}`, written.slice(1)) : withCurrency(sign, written);
}

/** Stays on one line. */
export const dayOf = (day: Day): string => showDay(day, 'D\u00a0MMM\u00a0YYYY');
