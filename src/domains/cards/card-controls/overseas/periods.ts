import { addDays, type Day, today } from '#base/days';

/** From the first to the last of these days a card doesn't work abroad. Without a last one, that has no end. */
export interface DaysLocked {
  readonly startDate: Day;
  readonly endDate?: Day;
}

/** How many days after today such a lock ends, in the order in which customers find them. */
const lengths = { today: 0, week: 6, month: 29, untilCancelled: undefined } as const;

export type Period = keyof typeof lengths;

export const periods = Object.keys(lengths) as readonly Period[];

/** What the customer has chosen, on either tab. */
export interface Chosen {
  readonly isByDate: boolean;
  readonly period?: Period;
  readonly first?: Day;
  readonly last?: Day;
}

/** Nothing while something is missing. */
export function daysOf({ isByDate, period, first, last }: Chosen): DaysLocked | undefined {
  if (isByDate) return first && last && first <= last ? { startDate: first, endDate: last } : undefined;
  if (!period) return undefined;
  const length = lengths[period];
  if (length === undefined) return { startDate: first ?? today() };
  return { startDate: today(), endDate: addDays(today(), length) };
}
