/** Calendar days, and the months that are drawn of them. */
import { bankTime } from './bank-time';
import { type DateInput, getDateString, parseDate } from './dates';
import { noValue } from './text';

/** "2027-01-31": such texts sort as their days do, and know of no time zone. A month goes by its first day. */
export type Day = string;

const pattern = 'YYYY-MM-DD';

/** In which the bank's services write days. In figures alone, the day comes before the month. */
const forms = [
  ...[pattern, 'YYYY/M/D', 'YYYYMMDD', 'D/M/YYYY', 'D-M-YYYY', 'D.M.YYYY'],
  ...['D MMM YYYY', 'D-MMM-YYYY', 'D MMMM YYYY', 'MMM D, YYYY', 'MMMM D, YYYY', 'MMM D YYYY'],
];

/**
 * A day in any of these forms, with or without an hour, or only in the one of `input`. Nothing for what is none.
 */
export function readDay(day: DateInput, input?: string): Day | undefined {
  const text = typeof day === 'string' ? day.trim() : '';
  if (input || !text) return getDateString(day, pattern, input) || undefined;
  if (/^\d{12,13}$/.test(text)) return getDateString(Number(text), pattern);
  // This moment may be on another day where the customer is. Midnight stands for the day itself.
  if (/^\d{4}-\d{2}-\d{2}T(?!00:00).*(Z|[+-]\d{2}:?\d{2})$/.test(text)) return getDateString(text, pattern);
  const written = text
    .replace(/[\s,T]+\d{1,2}:\d{2}.*$/, '')
    .replace(/\p{L}+/gu, (word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase());
  const form = forms.find((one) => parseDate(written, one));
  return form && getDateString(written, pattern, form);
}

/** A dash for a day that is missing. What is no day stays as it is. */
export const showDay = (day: string | null | undefined, output = 'D MMM YYYY'): string =>
  getDateString(readDay(day), output, pattern) || day || noValue;

const dayAtPhone = (moment: number): Day => getDateString(moment, pattern);

/** The bank's: orders and limits go by it. The phone may be far away, or have a wrong clock. */
export function today(): Day {
  const [now, day] = [dayAtPhone(Date.now()), readDay(bankTime.told)];
  return day ? addDays(now, daysBetween(dayAtPhone(bankTime.at), day)) : now;
}

export const yearOf = (day: Day): number => Number(day.slice(0, 4));
/** January is 0. */
export const monthIndexOf = (day: Day): number => Number(day.slice(5, 7)) - 1;
export const dayNumberOf = (day: Day): number => Number(day.slice(8));
export const monthOf = (day: Day): Day => `${day.slice(0, 8)}01`;

/** Monday is 0. */
export const weekdayOf = (day: Day): number => (new Date(day).getUTCDay() + 6) % 7;
export const [friday, saturday, sunday] = [4, 5, 6];

const beginningOnSunday = ['HK', 'ID', 'PH', 'SG', 'TH', 'TW'];

/** With which weekday the calendars of a country begin. */
export const firstWeekdayIn = (country: string): number => (beginningOnSunday.includes(country) ? sunday : 0);

const dayAt = (year: number, month: number, date: number): Day =>
  new Date(Date.UTC(year, month, date)).toISOString().slice(0, 10);

export const addDays = (day: Day, count: number): Day =>
  dayAt(yearOf(day), monthIndexOf(day), dayNumberOf(day) + count);

/** The day with that number in another month, or the month's last when it is shorter. */
export function addMonths(day: Day, count: number): Day {
  const [year, month] = [yearOf(day), monthIndexOf(day) + count];
  const [same, last] = [dayAt(year, month, dayNumberOf(day)), dayAt(year, month + 1, 0)];
  return same < last ? same : last;
}

/** How old somebody is on a day, by his birthday. */
export const yearsBetween = (birthday: Day, day: Day): number =>
  yearOf(day) - yearOf(birthday) - (day.slice(5) < birthday.slice(5) ? 1 : 0);

export const daysBetween = (from: Day, to: Day): number => (Date.parse(to) - Date.parse(from)) / 86_400_000;

/** From the month of the one day to that of the other, both included. */
export function monthsBetween(first: Day, last: Day): Day[] {
  const length = (yearOf(last) - yearOf(first)) * 12 + monthIndexOf(last) - monthIndexOf(first) + 1;
  return Array.from({ length }, (_, index) => addMonths(monthOf(first), index));
}

/** Whole weeks, so the first and the last may hold days of the months beside it. */
export function weeksOf(month: Day, firstWeekday: number): Day[][] {
  const lead = (weekdayOf(month) - firstWeekday + 7) % 7;
  const length = Math.ceil((lead + daysBetween(month, addMonths(month, 1))) / 7);
  return Array.from({ length }, (_, week) =>
    Array.from({ length: 7 }, (_, place) => addDays(month, week * 7 + place - lead)),
  );
}
