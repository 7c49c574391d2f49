/*
 * Pairs three date components with sets of inputs, each set under a caption that tells what it
 * shows.
 */
import { samplesOf } from '#lumora/samples/sample';
import { DatePicker } from './date-picker';
import { DateRangePicker } from './date-range-picker';
import { DateStrip } from './date-strip';

/**
 * Spread after rangeMinDate and before dateSelected, so a rangeMinDate added here would override
 * the one in both samples, but a dateSelected would not.
 */
const options = { daysLimit: 45, disableDaysInWeek: [0, 6] };

export const months = samplesOf(DatePicker, {
  'From today on': {},
  'Working days': { options: { rangeMinDate: '2027-03-01', ...options, dateSelected: '2027-03-24' } },
});

export const strips = samplesOf(DateStrip, {
  'Working days in a row': {
    options: { rangeMinDate: '2027-03-01', ...options, dateSelected: '2027-03-24' },
  },
});

export const spans = samplesOf(DateRangePicker, {
  'A span of days': {
    title: 'Orders',
    startDatePlaceholder: 'From',
    endDatePlaceholder: 'To',
    value: { start: '2027-03-10', end: '2027-03-15' },
  },
});
