/** Which days of the past a customer looks at. */
import { addDays, addMonths, type Day, readDay, today } from '#base/days';

export interface Days {
  readonly from: Day;
  readonly to: Day;
}

/** How far back he can look at a tap. Without a choice, it is the second. */
export const spans = [7, 30, 90] as const;
export const usualSpan = 30;

/** How many years back orders are kept. */
const years = 2;

export const lastDays = (count: number, to = today()): Days => ({ from: addDays(to, -count), to });

export const firstDay = (now = today()): Day => addMonths(now, -12 * years);

/** A day as it is typed, "31/12/2026". Nothing for one that is to come, or too long ago. */
export function readPastDay(typed: string, now = today()): Day | undefined {
  const text = typed.replace(/\s/g, '');
  const day = /^\d{2}\/\d{2}\/\d{4}$/.test(text) ? readDay(text, 'DD/MM/YYYY') : undefined;
  return day && day <= now && day >= firstDay(now) ? day : undefined;
}

/** The bank looks through three months at a time. */
export const isPossible = ({ from, to }: Days): boolean => to > from && to <= addMonths(from, 3);
