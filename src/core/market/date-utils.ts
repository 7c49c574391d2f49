import { type DateInput, getCurrentDate, getDateString, parseDate, setDate } from '#base/dates';

/** Dates for screens and providers. A date that is a text comes with its pattern. */
export const dateUtils = {
  getCurrentDate,
  getDateString,
  format: getDateString,

  /** A day has no time zone here: it is the same day wherever it is read. */
  utc: (date: DateInput, input?: string) => ({
    format: (output: string): string => getDateString(date, output, input),
  }),

  /** The day of the month; nothing for what is no date. */
  getDate: (date: DateInput, input?: string): number | undefined => parseDate(date, input)?.getDate(),

  /** The date moved to that day of its month, or to the month's last day when it is shorter. */
  setDate(date: DateInput, day: number, input?: string): Date | undefined {
    const parsed = parseDate(date, input);
    return parsed && setDate(parsed, day);
  },
} as const;
