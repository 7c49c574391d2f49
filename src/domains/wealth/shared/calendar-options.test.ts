/*
 * Checks how the options of a calendar become what it draws: which days can be chosen, how the
 * weekdays are named and in which month it opens. The cases go through layOut first, as isOffered
 * and openMonth work on its result, while calendarOf makes options from a list of days.
 */
import { expect, it } from 'vitest';
import { isOffered } from '#lumora/primitives/calendar/range';
import { calendarOf, type CalendarOptions, layOut, openMonth } from './calendar-options';

const market = { countryCode: 'RU', getCurrentLocale: () => 'en' };

// The limit is added to the first day, so 30 days from 1 March still include the 31st. Options
// count weekdays from Sunday: 0 and 6 become 6 and 5 in the layout, which counts from Monday.
it.each<[string, CalendarOptions, string, boolean]>([
  ['the last day of a limit', { rangeMinDate: '2027-03-01', daysLimit: 30 }, '2027-03-31', true],
  ['the day after it', { rangeMinDate: '2027-03-01', daysLimit: 30 }, '2027-04-01', false],
  ['a Sunday without weekends', { disableDaysInWeek: [0, 6] }, '2027-03-07', false],
  ['the Monday after it', { disableDaysInWeek: [0, 6] }, '2027-03-08', true],
  ['a 31st without any', { disableDays: [31] }, '2027-03-31', false],
  ['a holiday', { disableDates: ['2027-03-26'] }, '2027-03-26', false],
])('knows whether %s can be chosen', (_, options, day, expected) => {
  expect(isOffered(day, layOut(options, market).offer)).toBe(expected);
});

it('calls the weekdays what it is told, in their order on the page', () => {
  const dayNames = ['MON', 'TUE', 'WED', 'THU', 'FRI', 'SAT', 'SUN'];
  const fromMonday = layOut({ daySequences: [1, 2, 3, 4, 5, 6, 0], dayNames }, market);
  expect([fromMonday.firstWeekday, fromMonday.names.weekdays]).toEqual([0, dayNames]);
  // The names follow the page here, but come out from Monday on in both cases: Monday stands
  // second in this order, so its name is taken from there.
  const sundayFirst = ['SUN', ...dayNames.slice(0, -1)];
  const fromSunday = layOut({ daySequences: [0, 1, 2, 3, 4, 5, 6], dayNames: sundayFirst }, market);
  expect([fromSunday.firstWeekday, fromSunday.names.weekdays]).toEqual([6, dayNames]);
});

it('passes over months in which nothing can be chosen', () => {
  const closed = {
    rangeMinDate: '2027-03-30',
    rangeMaxDate: '2027-06-10',
    disableDates: ['2027-03-30', '2027-03-31'],
  };
  expect(openMonth('2027-01-01', layOut(closed, market))).toBe('2027-04-01');
  // With every weekday closed the search ends at the month of the last day, though nothing can be
  // chosen there either.
  expect(
    openMonth('2027-01-01', layOut({ ...closed, disableDaysInWeek: [0, 1, 2, 3, 4, 5, 6] }, market)),
  ).toBe('2027-06-01');
});

it('offers the days of the list only', () => {
  // The range alone would offer the 4th and 5th too, so they have to be disabled.
  expect(calendarOf(['2027-05-03', '2027-05-06'], '2027-05-06')).toEqual({
    rangeMinDate: '2027-05-03',
    rangeMaxDate: '2027-05-06',
    dateSelected: '2027-05-06',
    disableDates: ['2027-05-04', '2027-05-05'],
  });
});
