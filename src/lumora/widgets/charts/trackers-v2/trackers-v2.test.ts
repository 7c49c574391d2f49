/*
 * Checks when a step has its bar and its box, and how the tracker picks its title and the end of
 * its line.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { TrackerV2 } from './tracker-v2';
import { VerticalTrackerCardV2 } from './vertical-tracker-card-v2';

// Zero is the edge: a bar at 0 is drawn, while a missing percent counts as -1.
it.each([
  [-1, false],
  [undefined, false],
  [0, true],
])('a step at %s percent has a bar: %s', (progessBarPercent, hasBar) => {
  const { find } = place(VerticalTrackerCardV2, { layoutVariation: 'progress', progessBarPercent });
  expect(find('[role="progressbar"]') !== null).toBe(hasBar);
});

it('takes a tap on a box that has only its last icon', () => {
  const { tap, reported } = place(VerticalTrackerCardV2, { docRightIcon: 'c-download', payload: 7 });
  tap('.lv-box');
  expect(reported).toEqual([['onBoxClicked', 7]]);
});

it('puts the title in the place of the text, and ends the line at the last step that shows', () => {
  const { element, find } = place(TrackerV2, {
    text: 'Dispute',
    isTitleWithTag: true,
    title: 'Card',
    steps: [{ title: 'Ordered' }, { title: 'Sent' }, { title: 'Returned', disableComponent: true }],
  });
  // The pattern is anchored at the start, so "Dispute" drawn ahead of "Card" would fail it.
  expect(element.textContent).toMatch(/^CardOrderedSent/);
  // Matches the whole attribute: Sent has no layout of its own, so "last" stands alone.
  expect(find('[data-layout="last"]')?.textContent).toBe('Sent');
});
