/*
 * Checks how the doughnut's ring turns, thins and dims for each kind of focus.
 */
import { expect, it } from 'vitest';
import { poseOf } from './ring';

// For place 1 the middle is 50 + 12.5 of 100, hence -225 degrees, and the hole is 65 + 35 * 0.4 =
// 79.
it.each([
  ['none', { cutOut: 65, rotation: -90, opacities: [1, 1, 1] }],
  [1, { cutOut: 79, rotation: -225, opacities: [0.3, 1, 0.3] }],
  ['missing', { cutOut: 65, rotation: -90, opacities: [0.3, 0.3, 0.3] }],
] as const)('turns and dims the ring for the focus %s', (focus, pose) => {
  expect(poseOf([50, 25, 25], focus, 65)).toEqual(pose);
});
