import { type BankAmount, readDecimal, showAmount, type Signs } from '#base/money';

/** "12.50%", as the market writes it. What is missing shows as a dash. */
export const showPercent = (percent: BankAmount, signs: Signs, decimals?: number): string =>
  showAmount(percent, signs, decimals) + (readDecimal(percent) ? '%' : '');

/** What an investment has brought: a gain bears its sign, too. */
export const showReturn = (percent: BankAmount, signs: Signs): string =>
  `${Number(percent) > 0 ? '+' : ''}${showPercent(percent, signs, 2)}`;
