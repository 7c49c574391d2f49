/** What all calendars of wealth screens are told. */
import { addDays, addMonths, type Day, daysBetween, firstWeekdayIn, monthOf, today } from '#base/days';
import type { CommonService } from '#core/market/common-service';
import { type Names, namesIn } from '#lumora/primitives/calendar/names';
import { isOffered, type Offer } from '#lumora/primitives/calendar/range';

export interface CalendarOptions {
  /** The days on offer, from the first to the last. */
  readonly rangeMinDate?: Day;
  readonly rangeMaxDate?: Day;
  /** The last one is so many days after the first. */
  readonly daysLimit?: number;
  /** What can't be chosen between them: days, weekdays from Sunday, which is 0, and the same days of every month. */
  readonly disableDates?: readonly Day[];
  readonly disableDaysInWeek?: readonly number[];
  readonly disableDays?: readonly number[];
  /** What is chosen so far. */
  readonly dateSelected?: Day;
  /** The weekdays in their order on the page, Sunday being 0. Without it the week begins as the market's. */
  readonly daySequences?: readonly number[];
  /** Their names in that order, in place of the language's own. */
  readonly dayNames?: readonly string[];
}

/** What calendars draw, worked out from their options. */
export interface CalendarLayout {
  readonly offer: Offer & { readonly first: Day; readonly last: Day };
  readonly names: Names;
  readonly firstWeekday: number;
}

/** Days count their weekdays from Monday. */
const fromMonday = (weekday: number): number => (weekday + 6) % 7;

export function layOut(
  options: CalendarOptions,
  market: Pick<CommonService, 'countryCode' | 'getCurrentLocale'>,
): CalendarLayout {
  const { rangeMinDate: first = '1900-12-12', rangeMaxDate = '2200-12-12', daysLimit = 0 } = options;
  const { disableDates, disableDaysInWeek, disableDays, daySequences = [], dayNames } = options;
  const order = daySequences.map(fromMonday);
  return {
    offer: {
      first,
      last: daysLimit > 0 ? addDays(first, daysLimit) : rangeMaxDate,
      holidays: disableDates,
      closedWeekdays: disableDaysInWeek?.map(fromMonday),
      closedDays: disableDays,
    },
    names: namesIn(market.getCurrentLocale(), {
      weekdays: dayNames?.map((_, weekday) => dayNames[order.indexOf(weekday)] ?? ''),
    }),
    firstWeekday: order[0] ?? firstWeekdayIn(market.countryCode),
  };
}

/** Both included. */
export const daysFrom = (first: Day, last: Day): Day[] =>
  Array.from({ length: Math.max(daysBetween(first, last) + 1, 0) }, (_, count) => addDays(first, count));

/** Only the days on offer can be chosen. */
export function calendarOf(offered: readonly Day[], dateSelected?: Day) {
  const [rangeMinDate = today()] = offered;
  const rangeMaxDate = offered.at(-1) ?? rangeMinDate;
  const disableDates = daysFrom(rangeMinDate, rangeMaxDate).filter((day) => !offered.includes(day));
  return { rangeMinDate, rangeMaxDate, dateSelected, disableDates } satisfies CalendarOptions;
}

export const lastOf = (month: Day): Day => addDays(addMonths(month, 1), -1);

/** From this month on, the first in which a day can be chosen. The last of all, where there is none. */
export function openMonth(month: Day, { offer }: CalendarLayout): Day {
  const last = monthOf(offer.last);
  let open = month;
  while (open < last && !daysFrom(open, lastOf(open)).some((day) => isOffered(day, offer)))
    open = addMonths(open, 1);
  return open;
}
