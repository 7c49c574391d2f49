/*
 * Checks which of the two rings the widget draws.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { RewardsTask } from './rewards-task';

it('counts payments where there is a target, and else shows the share, even none', () => {
  const { element, give } = place(RewardsTask, { circularProgessBarPercent: 0 });
  expect(element.textContent.trim()).toBe('0%');
  // The share of 0 is still set here, so 3/5 proves that the target goes first.
  give({ targetTransaction: 5, completedTransaction: 3 });
  expect(element.textContent.trim()).toBe('3/5');
});
