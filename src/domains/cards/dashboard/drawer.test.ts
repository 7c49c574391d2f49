/*
 * Pins the pixels at which the drawer changes its mind.
 */
import { expect, it } from 'vitest';
import { overlayOpacity, restsOpen } from './drawer';

// 287 / 7 is 41, just enough to open; 286 falls short. An open one stays up at 9 pixels from the
// top, not at 10.
it.each([
  [286, false, false],
  [287, false, true],
  [700, false, true],
  [691, true, true],
  [690, true, false],
])('pulled up by %i of 700 pixels, open before: %s, it rests open: %s', (pulled, wasOpen, isOpen) => {
  expect(restsOpen(pulled, 700, wasOpen)).toBe(isOpen);
});

// 189 / 7 is 27, where covering starts; 210 / 7 is 30, hence 0.3.
it('covers the cards as it comes up', () => {
  expect([0, 189, 210, 400].map(overlayOpacity)).toEqual([0, 0, 0.3, 1]);
});
