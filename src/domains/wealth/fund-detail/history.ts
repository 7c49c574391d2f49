import Big from 'big.js';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { FundValue } from '../shared/fund-records';

/** The periods that a chart shows, in months. */
export const periods = { '6months': 6, '1year': 12, '3years': 36, '5years': 60 } as const;

export type Period = keyof typeof periods;

/** What one unit was worth on a day, and how many percent more than at first. */
interface Mark {
  readonly price: Decimal;
  readonly growth: number;
}

export interface Course {
  readonly days: readonly Day[];
  /** For each fund its marks, one a day. Before there was a fund, it has none. */
  readonly lines: readonly (readonly (Mark | undefined)[])[];
}

/** Funds have prices of all sizes. Side by side they show by how they have done since the first day. */
export function courseSince(first: Day, histories: readonly (readonly FundValue[])[]): Course {
  const all = histories.map((values) => values.filter(({ date }) => date >= first));
  const days = [...new Set(all.flatMap((values) => values.map(({ date }) => date)))].sort();
  const lines = all.map((values) => {
    const marks = new Map(values.map(({ date, value }) => [date, markOf(value, values[0]?.value ?? value)]));
    return days.map((day) => marks.get(day));
  });
  return { days, lines };
}

const markOf = (price: Decimal, start: Decimal): Mark => ({
  price,
  growth: new Big(price).div(start).minus(1).times(100).round(2).toNumber(),
});
