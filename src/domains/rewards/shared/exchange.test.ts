/*
 * Checks the rounding between points and what they bring, in both directions.
 */
import { expect, it } from 'vitest';
import { broughtBy, mostFor, pointsFor } from './exchange';

// 1000 / 15 is 66.67, so 67 points, which bring 1005.
it.each([
  [1000, '0.4', 2500, 1000],
  [1, '0.4', 3, 1],
  [1000, '0.75', 1333, 1000],
  [1000, '15', 67, 1005],
])('takes whole points for %s at %s each: %s, which bring %s', (amount, rate, points, brought) => {
  expect(pointsFor(amount, rate)).toBe(points);
  expect(broughtBy(points, rate)).toBe(brought);
});

// For 919 points at 0.4, 367.6 is cut to 367, costing 918; 368 would cost 920.
it.each(['0.4', '0.25', '0.05', '15', '0.01'])('never offers more than there is, at %s a point', (rate) => {
  for (const points of [1, 7, 919, 24_799, 12.6])
    for (const decimals of [0, 2])
      expect(pointsFor(mostFor(points, rate, decimals), rate)).toBeLessThanOrEqual(points);
});
