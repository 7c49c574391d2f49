/*
 * Checks what a tap leaves chosen: one more, one fewer, or the undisclosed answer by itself.
 */
import { expect, it } from 'vitest';
import { toggled } from './needs';

/**
 * Only codes listed here stand alone, so LIFE and HOME can be combined.
 */
const options = { insuranceNotDisclose: [{ value: "I'd rather not say", apiCode: 'DNWD', selected: false }] };

it.each([
  [['LIFE'], 'HOME', ['LIFE', 'HOME']],
  [['LIFE', 'HOME'], 'LIFE', ['HOME']],
  [['LIFE', 'HOME'], 'DNWD', ['DNWD']],
  [['DNWD'], 'LIFE', ['LIFE']],
])('takes %j and a tap on %s for %j', (chosen, code, then) => {
  expect(toggled(chosen, code, options)).toEqual(then);
});
