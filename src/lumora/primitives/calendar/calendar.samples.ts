/*
 * Shows the calendar over three months, with a capped range, with a single working day and as a
 * placeholder.
 */
import { samplesOf } from '../../samples/sample';
import { Calendar } from './calendar';

/**
 * Read as DD/MM/YYYY, since no sample sets a pattern.
 */
const march = { startDate: '03/03/2027', endDate: '30/04/2027' };

export const calendars = samplesOf(Calendar, {
  'Three months': { noOfMonthsToDisp: 3 },
  'A week at most': { ...march, rangeSelectionMax: 7, errorMsg: 'Longest trip in days:' },
  'One working day': {
    ...march,
    enableSingleDatePicker: true,
    pickedDateLbl: 'Pay on',
    preSelectedDate: '15/03/2027',
    setWeekStartDay: 'sunday',
    isWeekendDisabled: true,
    holidayDates: ['26/03/2027', '29/03/2027'],
  },
  Waiting: { state: 'shimmer' },
});
