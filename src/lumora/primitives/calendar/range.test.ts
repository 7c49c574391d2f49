/*
 * Pins down the day arithmetic and the range rules with fixed dates, so no result hangs on the day
 * the tests run.
 */
import { expect, it } from 'vitest';
import { addMonths, monthsBetween, sunday, weeksOf } from '#base/days';
import { afterTap, closedWeekdays, defaultRange, type End, isOffered, roleOf } from './range';

/**
 * Days compare as strings, so the padding matters: '2027-03-4' would sort after '2027-03-10'.
 */
const march = (date: number) => `2027-03-${String(date).padStart(2, '0')}`;

it.each([
  ['2027-02-01', 0, 4, '2027-02-01', '2027-02-28'],
  ['2027-02-01', sunday, 5, '2027-01-31', '2027-03-06'],
  ['2027-01-01', 0, 5, '2026-12-28', '2027-01-31'],
  ['2027-05-01', 0, 6, '2027-04-26', '2027-06-06'],
])('lays %s out from weekday %i in %i whole weeks', (month, firstWeekday, count, first, last) => {
  const days = weeksOf(month, firstWeekday).flat();
  expect([days.length / 7, days[0], days.at(-1)]).toEqual([count, first, last]);
});

it('counts months over the turn of a year, and from a day that not all have', () => {
  expect(monthsBetween('2026-12-31', '2027-02-01')).toEqual(['2026-12-01', '2027-01-01', '2027-02-01']);
  expect(addMonths('2028-01-31', 1)).toBe('2028-02-29');
});

// The 4th is a Thursday, so one day is added. Friday the 5th adds 7 - 4 = 3, Saturday 2 and Sunday
// 1, which all end on Monday the 8th.
it('begins a range that ends on the next working day', () => {
  expect([4, 5, 6, 7].map((date) => defaultRange(march(date)).to)).toEqual([5, 8, 8, 8].map(march));
});

// Each case starts from the 10th to the 15th. In the last two the ends would cross, so the other
// end moves and the turn stays where it was.
it.each<[End, number, number, number, End]>([
  ['from', 12, 12, 15, 'to'],
  ['to', 12, 10, 12, 'from'],
  ['to', 5, 5, 15, 'to'],
  ['from', 20, 10, 20, 'from'],
])('in the turn of "%s" makes of a tap on %i the range %i to %i', (turn, tapped, from, to, next) => {
  expect(afterTap({ from: march(10), to: march(15) }, turn, march(tapped))).toEqual({
    range: { from: march(from), to: march(to) },
    turn: next,
  });
});

it('gives each day one role at most', () => {
  const roles = [9, 10, 11, 12].map((date) => roleOf(march(date), { from: march(10), to: march(12) }));
  expect(roles).toEqual([undefined, 'from', 'within', 'to']);
});

// The 3rd and 9th lie outside and the 6th is a Saturday; Sunday the 7th stays, since only Saturday
// is named.
it('offers no day outside its bounds, no holiday and no closed weekday', () => {
  const offer = {
    first: march(4),
    last: march(8),
    holidays: [march(5)],
    closedWeekdays: closedWeekdays(false, 'SATURDAY'),
  };
  expect([3, 4, 5, 6, 7, 8, 9].filter((date) => isOffered(march(date), offer))).toEqual([4, 7, 8]);
});
