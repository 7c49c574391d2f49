/** Choosing days. */
import { addDays, type Day, dayNumberOf, daysBetween, friday, saturday, sunday, weekdayOf } from '#base/days';

export type End = 'from' | 'to';

/** `from` is never after `to`. A single day is both. */
export interface Range {
  readonly from: Day;
  readonly to: Day;
}

export const between = (one: Day, other: Day): Range =>
  one <= other ? { from: one, to: other } : { from: other, to: one };

/** Until the next working day. */
export function defaultRange(from: Day): Range {
  const weekday = weekdayOf(from);
  return { from, to: addDays(from, weekday === friday || weekday === saturday ? 7 - weekday : 1) };
}

/** Both ends count. */
export const lengthOf = ({ from, to }: Range): number => daysBetween(from, to) + 1;

/** A tap moves the end whose turn it is, or the other where the two would cross. Then the turn passes. */
export function afterTap(range: Range | undefined, turn: End, day: Day): { range: Range; turn: End } {
  if (!range) return { range: between(day, day), turn: 'to' };
  const movesFrom = turn === 'from' ? day <= range.to : day < range.from;
  return movesFrom
    ? { range: { ...range, from: day }, turn: 'to' }
    : { range: { ...range, to: day }, turn: 'from' };
}

type Role = 'picked' | End | 'within';

export function roleOf(day: Day, range: Range | undefined): Role | undefined {
  if (!range || day < range.from || day > range.to) return undefined;
  if (range.from === range.to) return 'picked';
  return day === range.from ? 'from' : day === range.to ? 'to' : 'within';
}

export interface Offer {
  readonly first?: Day;
  readonly last?: Day;
  readonly closedWeekdays?: readonly number[];
  readonly holidays?: readonly (Day | undefined)[];
  /** By their numbers, in every month. */
  readonly closedDays?: readonly number[];
}

export const isOffered = (
  day: Day,
  { first = day, last = day, closedWeekdays, holidays, closedDays }: Offer,
): boolean =>
  day >= first &&
  day <= last &&
  !closedWeekdays?.includes(weekdayOf(day)) &&
  !holidays?.includes(day) &&
  !closedDays?.includes(dayNumberOf(day));

/** The whole weekend, or the one of its days that is named. */
export const closedWeekdays = (wholeWeekend?: boolean, name = ''): number[] =>
  Object.entries({ saturday, sunday })
    .filter(([weekday]) => wholeWeekend || weekday === name.toLowerCase())
    .map(([, weekday]) => weekday);
