/*
 * Checks how days are read from the bank's text and written in the picker's notation.
 */
import { expect, it } from 'vitest';
import { loadRecord } from '../../testing/record';
import { dayIn, getFormattedDate } from './dates';

it("reads what the bank sends by its own format, and by the screen's only where that doesn't fit", () => {
  loadRecord({ backendDateFormat: 'MM/DD/YYYY', uiDateFormat: 'DD/MM/YYYY' });
  // 31 can't be a month, so the second falls to DD/MM/YYYY; the third fits neither format and is
  // read without one.
  const days = ['01/04/2027', '31/01/2027', '2027-01-31'].map(dayIn);
  expect(days).toEqual(['2027-01-04', '2027-01-31', '2027-01-31']);
});

it.each([
  ['dd/mm/yy', '05/03/2026'],
  ['D, d M y', 'Thu, 5 Mar 26'],
  ["DD, 'day' d 'of' MM", 'Thursday, day 5 of March'],
])("writes a date in the picker's notation %s", (format, text) => {
  // Months count from 0 here, so 2 is March.
  expect(getFormattedDate(new Date(2026, 2, 5), format)).toBe(text);
});
