/*
 * Shows the two-box date field empty, filled, with an error, disabled and as a placeholder.
 */
import { samplesOf } from '../../samples/sample';
import { DateRangeInput } from './date-range-input';

/**
 * Counted with both ends this is 30 + 31 + 30 = 91 days, one over the limit in the error sample.
 */
const range = { valueStart: '01 / 09 / 2026', valueEnd: '30 / 11 / 2026' };

export const dateRanges = samplesOf(DateRangeInput, {
  Empty: { hintMsg: 'Up to 90 days.' },
  Filled: range,
  States: [
    { ...range, isShowError: true, errorMsg: 'Please choose no more than 90 days.' },
    { ...range, state: 'disabled' },
    { state: 'shimmer' },
  ],
});
