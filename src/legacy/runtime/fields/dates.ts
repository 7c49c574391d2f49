import { type DateInput, getDateString } from '#base/dates';
import { type Day, readDay, showDay } from '#base/days';
import { KT } from '../../record/record';

/** A day in any form of the bank's. "01/04/2027" may be in April or in January: the bank's own format says it first. */
export const dayIn = (told: string | undefined): Day | undefined =>
  [KT.getBackendDateFormat(), KT.getUiDateFormat()]
    .map((format) => format && readDay(told, format))
    .find(Boolean) || readDay(told);

/** A day as the market writes it: "31/01/2027". A dash for one that is missing. */
export const dayLabel = (day: Day | undefined): string =>
  showDay(dayIn(day) ?? day, KT.getUiDateFormat() ?? 'DD/MM/YYYY');

const constants = {
  date100: 'DD/MM/YYYY',
  date101: 'YYYY-MM-DD',
  date102: 'YYYY-MM-DD',
  date103: 'MMMM DD, YYYY',
  date104: 'MM/DD/YYYY',
  date105: 'DD/MM/YYYY',
} as const;

export const DateUtil = {
  constants,

  /** The bank's "YYYYMMDD" in one of the formats; null for any other. */
  format: (date: string, format: string): string | null =>
    Object.values<string>(constants).includes(format) ? getDateString(date, format, 'YYYYMMDD') : null,
};

/** The date picker has a notation of its own, in which "mm" is the month and "yy" the whole year. */
const ofPicker: Readonly<Record<string, string>> = {
  d: 'D',
  dd: 'DD',
  D: 'ddd',
  DD: 'dddd',
  m: 'M',
  mm: 'MM',
  M: 'MMM',
  MM: 'MMMM',
  y: 'YY',
  yy: 'YYYY',
};

/** The date in the picker's notation. What stands in single quotes stays as it is. */
export function getFormattedDate(date: DateInput, format: string): string {
  const pattern = format.replace(
    /'([^']*)'|([dDmMy])\2?|[a-zA-Z]/g,
    (part, quoted?: string) => ofPicker[part] ?? `[${quoted ?? part}]`,
  );
  return getDateString(date, pattern);
}
