/*
 * Checks the first day of a savings plan around the end of a month, where the rules change. The
 * days are passed in rather than read from the clock, so the results stay the same.
 */
import { expect, it } from 'vitest';
import { firstDayOn, firstDebitDay, usualFirstDay } from './cash-plan';

// Two days are enough up to the 26th. From the 27th on it is the 2nd of the next month, and from
// the 28th on the 3rd.
it.each([
  [false, '2027-01-31', '2027-02-01'],
  [true, '2027-01-15', '2027-01-17'],
  [true, '2027-01-26', '2027-01-28'],
  [true, '2027-01-27', '2027-02-02'],
  [true, '2027-01-28', '2027-02-03'],
  [true, '2027-01-31', '2027-02-03'],
])('lets a plan buy (the bank needs time: %s) that is made on %s from %s on', (needsTime, day, first) => {
  expect(firstDebitDay(needsTime, day)).toBe(first);
});

it.each([
  [{}, '2027-01-31', '2027-02-28'],
  [{ isSoon: true, needsTime: true }, '2027-05-10', '2027-05-12'],
  [{ isSoon: true }, '2027-05-10', '2027-05-11'],
  [{ isSoon: true, needsTime: true }, '2027-05-27', '2027-06-01'],
  [{ isSoon: true }, '2027-05-27', '2027-05-28'],
  [{ isSoon: true, needsTime: true }, '2027-05-30', '2027-06-02'],
  [{ isSoon: true }, '2027-05-30', '2027-06-01'],
])('proposes under %j on %s that a plan begins on %s', (beginning, from, first) => {
  expect(usualFirstDay(beginning, from)).toBe(first);
});

// Made on 31 January, a plan can't buy before 3 February. The 1st of February is too early, so it
// begins in March.
it.each([
  [{}, 20, '2027-01-10', '2027-02-20'],
  [{ needsTime: true }, 1, '2027-01-31', '2027-03-01'],
  [{ isSoon: true }, 27, '2026-12-26', '2026-12-27'],
  [{ isSoon: true }, 27, '2026-12-27', '2027-01-27'],
  [{ isSoon: true, needsTime: true }, 1, '2027-01-31', '2027-03-01'],
])('lets a plan begin under %j on the %ith that is chosen on %s: %s', (beginning, day, from, first) => {
  expect(firstDayOn(day, beginning, from)).toBe(first);
});
