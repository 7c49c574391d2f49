/*
 * Taps through three short stories and checks which words show and which events are reported, then
 * what happens when the page gives a story of its own or a new list.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { StoriesV2 } from './stories-v2';

const storyItems = [
  { titleStory: 'One' },
  { titleStory: 'Two' },
  { titleStory: 'Three', storyButtons: [{ title: 'Go', trackAction: 'Redeem' }] },
];

// The first row goes to place 2 and back to 1, so two moves are reported. In the second, the tap
// back from the first story reports nothing.
it.each([
  [['#track-2', '.itemPrevIcon'], 1, ['goToSelectedStory', 'goToSelectedStory']],
  [['.back', '.on'], 1, ['goToSelectedStory']],
  [['#track-2', '.itemNextIcon'], 2, ['goToSelectedStory', 'storiesEnded']],
  [['#track-0', '.itemCloseIcon'], 0, ['closeIconClicked']],
])('after taps on %o shows story %i', (taps, index, types) => {
  const { element, tap, reported } = place(StoriesV2, { storyItems });
  taps.forEach(tap);
  expect(element.textContent).toContain(storyItems[index]?.titleStory);
  expect(reported.map(([type]) => type)).toEqual(types);
});

it('says what the page gives it until the customer turns on', () => {
  const { element, tap } = place(StoriesV2, { storyItems, story: { titleStory: 'Today' } });
  expect(element.textContent).toContain('Today');
  tap('.itemNextIcon');
  expect(element.textContent).toContain('Two');
});

it('reports a button with its story, and starts new stories from the first', () => {
  const { widget, give, tap, reported } = place(StoriesV2, { storyItems, selectedIndex: 2 });
  tap('.lv-buttons button');
  expect(reported).toEqual([['tapButton', { story: storyItems[2], trackAction: 'Redeem' }]]);
  // Place 2 does not exist in the new list, so the story is found only if the place returns to 0.
  give({ storyItems: [{ titleStory: 'New' }] });
  expect(widget.story?.titleStory).toBe('New');
});
