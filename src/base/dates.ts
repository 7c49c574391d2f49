/**
 * Dates by pattern. Patterns may be spelt either way: "yyyy-MM-dd" and "YYYY-MM-DD" are the same, "d" is the
 * day of the month, "ddd" and "dddd" are the weekday, "a" is AM or PM. Text in square brackets stands as it is.
 */
import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat.js';

dayjs.extend(customParseFormat);

/** A date, milliseconds since 1970, or a text in ISO form or in the pattern given with it; nothing if it is missing. */
export type DateInput = Date | number | string | null | undefined;

const spellings: Readonly<Record<string, string>> = {
  d: 'D',
  dd: 'DD',
  y: 'YYYY',
  Y: 'YYYY',
  yy: 'YY',
  yyyy: 'YYYY',
  a: 'A',
};

const toDayjs = (pattern: string): string =>
  pattern.replace(/\[[^\]]*\]|d+|y+|Y+|a/g, (part) => spellings[part] ?? part);

/** The date in the pattern `output`; the empty text for something that is no date. */
export function getDateString(date: DateInput, output: string, input?: string): string {
  const parsed = parseDate(date, input);
  return parsed ? dayjs(parsed).format(toDayjs(output)) : '';
}

/** This moment by the phone's clock, for what only notes it. The day that counts is the bank's `today`. */
export const now = (): Date => new Date();

export const getCurrentDate = (output: string): string => getDateString(now(), output);

/** Nothing for a text that is no date or not in the pattern; "31/02/2026" is no date. */
export function parseDate(date: DateInput, input?: string): Date | undefined {
  // Day.js would take what is missing for the present.
  if (date === undefined || date === null || date === '') return undefined;
  if (typeof date !== 'string' || !input) {
    const parsed = dayjs(date);
    return parsed.isValid() ? parsed.toDate() : undefined;
  }
  // Weekdays say nothing new, and the parser does not know them.
  const text = date.replace(/\b(sun|mon|tue|wed|thu|fri|sat)[a-z]*,?\s*/i, '');
  const pattern = toDayjs(input).replace(/d{3,4},?\s*/, '');
  const parsed = dayjs(text, pattern);
  return parsed.isValid() && plain(parsed.format(pattern)) === plain(text) ? parsed.toDate() : undefined;
}

/** Leading zeros make no other date. */
const plain = (text: string): string => text.replace(/\b0+(?=\d)/g, '');
