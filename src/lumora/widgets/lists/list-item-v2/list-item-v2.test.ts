/*
 * Checks when a list is cut, and that it unfolds on request and folds again for new options.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { ListItemV2 } from './list-item-v2';

const allOptions = ['A', 'B', 'C'];

// A count of 0 means no limit, and 3 equals the length, while a cut needs more options than the
// count.
it.each([0, 3])('is not cut by a count of %i', (optionCount) => {
  const { element, find } = place(ListItemV2, { orderedList: true, allOptions, optionCount });
  expect(element.querySelectorAll('li')).toHaveLength(3);
  expect(find('button')).toBeNull();
});

it('shows all when asked, and cuts a new list again', () => {
  const { element, tap, give, reported } = place(ListItemV2, {
    unOrderedList: true,
    allOptions,
    optionCount: 2,
  });
  const count = () => element.querySelectorAll('li').length;
  expect(count()).toBe(2);
  tap('button');
  expect([count(), reported.length]).toEqual([3, 1]);
  // A new array with four options undoes the unfolding, so two points show again.
  give({ allOptions: [...allOptions, 'D'] });
  expect(count()).toBe(2);
});
