/** What the customer has to spend before something is his. */
import Big from 'big.js';
import { type Day, daysBetween, today } from '#base/days';
import { type BankAmount, readDecimal } from '#base/money';
import { fillIn } from '#base/text';

export interface SpendingTarget {
  readonly currencyCode: string;
  readonly target: string;
  /** Missing where the bank doesn't say how far he has come. */
  readonly spent?: string;
}

interface Told {
  readonly currencyCode?: string;
  readonly target?: BankAmount;
  readonly spent?: BankAmount;
}

/** Nothing where the bank doesn't say how much. */
export function spendingTargetIn({ currencyCode = '', ...told }: Told): SpendingTarget | undefined {
  const target = readDecimal(told.target);
  if (!target || Number(target) <= 0) return undefined;
  return { currencyCode, target, spent: readDecimal(told.spent) };
}

export const leftToSpend = ({ target, spent }: SpendingTarget): Big | undefined => {
  if (spent === undefined) return undefined;
  const left = new Big(target).minus(spent);
  return left.gt(0) ? left : new Big(0);
};

/** Percent. It is full only once nothing is left. */
export const shareSpent = ({ target, spent = '0' }: SpendingTarget): number =>
  Math.min(100, new Big(spent).times(100).div(target).round(0, Big.roundDown).toNumber());

interface TimeTexts {
  readonly Txt_Today: string;
  readonly Txt_Day: string;
  readonly Txt_Days: string;
}

/** Purchases of the last day count, too. Nothing once it is over. */
export function timeLeft(lastDay: Day | undefined, texts: TimeTexts): string | undefined {
  const count = lastDay ? daysBetween(today(), lastDay) : -1;
  if (count < 0) return undefined;
  return [texts.Txt_Today, texts.Txt_Day][count] ?? fillIn(texts.Txt_Days, { count });
}
