/*
 * Checks the slider's sums: from a place on the track to a value, from a value to its place, and
 * from key presses to values.
 */
import { expect, it } from 'vitest';
import { percentageOf, type Scale, stopOf, valueAt, valueOfStop } from './scale';

const scale = (min: number, max: number, step: number, available = max): Scale => ({
  min,
  max,
  step,
  available,
});

// In the second case half of the 100 between 30 and 130 is 50, which holds two whole steps of 20,
// so the value is 70.
it.each([
  ['lowers to a step', 37, scale(0, 1000, 50), 350],
  ['counts steps from the minimum', 50, scale(30, 130, 20), 70],
  ['loses no cent to floating point', 29, scale(0, 1, 0.01), 0.29],
  ['lowers nothing without a step', 12.3456, scale(0, 100, 0), 12.35],
  ['stops at what is available', 80, scale(0, 1000, 50, 615), 615],
  ['reaches a maximum between two steps', 100, scale(0, 1020, 50), 1020],
])('%s', (_, percentage, on, value) => {
  expect(valueAt(percentage, on)).toBe(value);
});

it.each([
  [-5, scale(0, 10, 1), 0],
  [15, scale(0, 10, 1), 100],
  [NaN, scale(0, 10, 1), 0],
  [100, scale(100, 100, 1), 1],
])('keeps the handle of %d on the track', (value, on, percentage) => {
  expect(percentageOf(value, on)).toBe(percentage);
});

it('lets keys reach what is available, also between two steps', () => {
  const on = scale(100, 1000, 50, 615);
  // 515 / 50 is 10.3, so `last` is 11. Stop 10 gives 600; stop 11 would give 650 and is cut to
  // 615.
  const last = stopOf(on.available, on);
  expect([0, last - 1, last].map((stop) => valueOfStop(stop, on))).toEqual([100, 600, 615]);
});
