import { type BankAmount, readDecimal, showPercent, type Signs } from '#base/money';

/** What an investment has brought: a gain bears its sign, too. */
export const showReturn = (percent: BankAmount, signs: Signs, plus = '+', sign?: string): string =>
  `${Number(readDecimal(percent)) > 0 ? plus : ''}${showPercent(percent, signs, 2, sign)}`;
