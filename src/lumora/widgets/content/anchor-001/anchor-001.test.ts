/*
 * Checks that the index moves the focus to the right section and that taps are reported.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { Anchor001 } from './anchor-001';

it('leads to the section of the same title, wherever that stands', () => {
  // "B" is first in the index but second among the sections.
  const { tap, reported } = place(Anchor001, {
    indexList: ['B'],
    options: [{ title: 'A' }, { title: 'B', list: ['Brazil'] }],
  });
  tap(hooked('div1-0'));
  expect(document.activeElement?.textContent).toBe('BBrazil');
  tap(hooked('div2-0'));
  expect(reported).toEqual([
    ['indexClicked', 'B'],
    ['itemClicked', 'Brazil'],
  ]);
});
