/*
 * Sets up the range calendar in three ways: a range with boxes to type in, a single date of birth,
 * and a list that begins with the latest month.
 */
import { samplesOf } from '../../samples/sample';
import { DateRangeCalendar } from './date-range-calendar';

const twoYears = { startDate: '01/01/2025', endDate: '20/11/2026' };

/**
 * From 1926 to 2026 the date of birth gets 101 year chips, which run down from 2026 while the
 * months of a year still run forward.
 */
export const rangeCalendars = samplesOf(DateRangeCalendar, {
  'Typed or tapped': {
    ...twoYears,
    variation: 'lumorav2-calendar-input-date-range',
    valueStart: '09/06/2026',
    valueEnd: '24/06/2026',
    autoScrollToSelectedDate: true,
    rangeSelectionMax: 30,
  },
  'Date of birth': {
    startDate: '20/11/1926',
    endDate: '20/11/2026',
    enableSingleDatePicker: true,
    pickedDateLbl: 'Date of birth',
    preSelectedDate: '04/07/1988',
    autoScrollToPreselectedDate: true,
    enableYearChips: true,
    reverseYearchipOnly: true,
  },
  'Latest first': {
    ...twoYears,
    enableReverseCalendar: true,
    showInputDate: true,
    weekEndDayToDisable: 'SUNDAY',
  },
});
