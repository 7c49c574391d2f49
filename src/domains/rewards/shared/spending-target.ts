/** What the customer has to spend before something is his. */
import Big from 'big.js';
import { type Day, daysBetween, today } from '#base/days';
import { type BankAmount, readDecimal } from '#base/money';
import { fillIn } from '#base/text';
import type { AppUtils } from '#core/market/app-utils';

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

interface ProgressTexts extends TimeTexts {
  readonly Lbl_Left: string;
  readonly Lbl_Time: string;
}

/** For a card with a meter. Nothing once the time is over, or where the bank doesn't say how far he has come. */
export function progressOf(
  goal: SpendingTarget | undefined,
  lastDay: Day | undefined,
  texts: ProgressTexts,
  { formatCurrencyHelper }: Pick<AppUtils, 'formatCurrencyHelper'>,
) {
  const left = goal && leftToSpend(goal);
  const time = timeLeft(lastDay, texts);
  const isOver = lastDay !== undefined && !time;
  if (!goal || !left || isOver) return undefined;
  return {
    circularProgessBarPercent: shareSpent(goal),
    remainingLabel: texts.Lbl_Left,
    remainingValue: formatCurrencyHelper(goal.currencyCode, left),
    ...(time && { timeLabel: texts.Lbl_Time, timeValue: time }),
  };
}
