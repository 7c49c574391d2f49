/*
 * Checks that days between the first and last offered are disabled unless offered themselves.
 */
import { expect, it } from 'vitest';
import { calendarOf } from './bond-duration';

it('offers the days of the list only', () => {
  expect(calendarOf(['2027-05-03', '2027-05-06'], '2027-05-06')).toEqual({
    rangeMinDate: '2027-05-03',
    rangeMaxDate: '2027-05-06',
    dateSelected: '2027-05-06',
    disableDates: ['2027-05-04', '2027-05-05'],
  });
});
