/*
 * Pins what `getDateString` writes for patterns in either spelling and for texts that are no date,
 * and what `showDay` makes of a missing or unreadable day.
 */
import { expect, it } from 'vitest';
import { getDateString } from './dates';
import { showDay } from './days';
import { noValue } from './text';

// `31/02/2026` rolls over into March when parsed; written back, it differs from the text, so the
// result is empty.
it.each([
  ['2026-03-05', 'dd MMM yyyy', undefined, '05 Mar 2026'],
  ['2026-03-05', 'DD MMM YYYY', undefined, '05 Mar 2026'],
  ['2026-03-05', 'd MMMM y', 'Y-MM-DD', '5 March 2026'],
  ['05/03/2026', 'yyyy/M/d', 'dd/MM/yyyy', '2026/3/5'],
  ['Thu Mar 05 2026', 'DD/MM/YYYY', 'ddd MMM D YYYY', '05/03/2026'],
  ['2026-03-05T21:07:00', 'dddd [at] hh:mm a', undefined, 'Thursday at 09:07 PM'],
  ['31/02/2026', 'YYYY-MM-DD', 'DD/MM/YYYY', ''],
  ['2026-03-05', 'YYYY-MM-DD', 'DD/MM/YYYY', ''],
  ['soon', 'YYYY-MM-DD', undefined, ''],
  ['', 'YYYY-MM-DD', undefined, ''],
  [undefined, 'YYYY-MM-DD', undefined, ''],
])('writes %j as %s (read by %s): %j', (date, output, input, text) => {
  expect(getDateString(date, output, input)).toBe(text);
});

it.each([
  ['2026-03-05', '5 Mar 2026'],
  [undefined, noValue],
  ['soon', 'soon'],
])('shows the day %j as %j', (day, text) => {
  expect(showDay(day)).toBe(text);
});
