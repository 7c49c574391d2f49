/** What the customer has to spend before something is his. */
import Big from 'big.js';
import { type Day, daysBetween, today } from '#base/days';

export interface SpendingTarget {
  readonly currencyCode: string;
  readonly target: string;
  readonly spent: string;
}

export const leftToSpend = ({ target, spent }: SpendingTarget): Big => {
  const left = new Big(target).minus(spent);
  return left.gt(0) ? left : new Big(0);
};

/** Percent. It is full only once nothing is left. */
export const shareSpent = ({ target, spent }: SpendingTarget): number =>
  Math.min(100, new Big(spent).times(100).div(target).round(0, Big.roundDown).toNumber());

export const daysLeft = (lastDay: Day): number => Math.max(0, daysBetween(today(), lastDay));
