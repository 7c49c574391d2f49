import { expect, it } from 'vitest';
import { mostFor, pointsFor } from './exchange';

it.each([
  [1000, '0.4', 2500],
  [1, '0.4', 3],
  ['12.37', '0.1', 124],
])('takes whole points for %s at %s each: %s', (amount, rate, points) => {
  expect(pointsFor(amount, rate)).toBe(points);
});

it.each(['0.4', '0.25', '0.05', '15', '0.01'])('never offers more than there is, at %s a point', (rate) => {
  for (const points of [1, 7, 919, 24_799, 12.6])
    for (const decimals of [0, 2])
      expect(pointsFor(mostFor(points, rate, decimals), rate)).toBeLessThanOrEqual(points);
});
