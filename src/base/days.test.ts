/*
 * Checks that many spellings of one day are read as the same ISO text, and that `today` follows
 * what `keepBankTime` was told last.
 */
import { expect, it } from 'vitest';
import { keepBankTime } from './bank-time';
import { addDays, readDay, showDay, today } from './days';

// The day comes before the month: `05/01/2027` is 5 January. The milliseconds are those of local
// noon, far from either midnight.
it.each([
  ['2027-01-05', '2027-01-05'],
  ['2027-01-05T00:00:00.000Z', '2027-01-05'],
  ['2027-01-05 21:07:00', '2027-01-05'],
  ['20270105', '2027-01-05'],
  ['05/01/2027', '2027-01-05'],
  ['5.1.2027', '2027-01-05'],
  ['05-01-2027, 09:30 AM', '2027-01-05'],
  ['5 Jan 2027', '2027-01-05'],
  ['05-JAN-2027', '2027-01-05'],
  ['January 5, 2027', '2027-01-05'],
  ['Tue Jan 05 2027', '2027-01-05'],
  [String(new Date(2027, 0, 5, 12).getTime()), '2027-01-05'],
  ['31/02/2027', undefined],
  ['Every 5th', undefined],
  ['0', undefined],
  [null, undefined],
])('reads %j as the day %j', (text, day) => {
  expect(readDay(text)).toBe(day);
});

it('shows a day whichever way the bank has written it', () => {
  expect(showDay('05/01/2027')).toBe('5 Jan 2027');
});

it("has the bank's day, whatever the phone's is", () => {
  const tomorrow = addDays(today(), 1);
  // This stays in the shared `bankTime`: a test added below would start from tomorrow.
  keepBankTime(showDay(tomorrow, 'DD/MM/YYYY'));
  expect(today()).toBe(tomorrow);
});
