/*
 * Sets up a calendar with a hundred-year span and a day already chosen.
 */
import { samplesOf } from '../../../samples/sample';
import { CalendarV2 } from './calendar-v2';

export const dayCalendars = samplesOf(CalendarV2, {
  'Date of birth': {
    title: 'Date of birth',
    firstDay: '1926-11-20',
    lastDay: '2026-11-20',
    value: '1988-07-04',
  },
});
