/*
 * Checks the line of texts with and without separators, and which taps the tile reports.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { ActionButton001V2 } from './action-button-001-v2';

it.each([
  [true, 'A|B|C'],
  [false, 'ABC'],
])('with separators %s reads %s', (enableSeparator, line) => {
  const { element } = place(ActionButton001V2, {
    textArray: ['A', 'B', 'C'],
    separatorType: '|',
    enableSeparator,
  });
  // Spaces are removed first, so the layout of the template doesn't count. Three texts must give
  // two separators, with none after the last.
  expect(element.textContent.replace(/\s/g, '')).toBe(line);
});

it('takes the taps that are enabled and listed, and passes on those of its row', () => {
  const { give, tap, find, reported } = place(ActionButton001V2, {
    title: 'Fund',
    text: 'Change',
    imgSrc: 'c-savings',
    whitelistedClickEvents: ['link'],
    payload: 7,
  });
  // Neither of the first two taps is reported: the link isn't enabled yet, and 'img' isn't in the
  // list.
  tap('a');
  tap(hooked('img'));
  give({ enableLinkClick: true });
  tap('a');
  // This label belongs to the nested row, so its event shows that the tile passes it on, with the
  // tile's own payload.
  tap(hooked('lbl6'));
  expect(reported).toEqual([
    ['linkClicked', 7],
    ['labelClicked', 7],
  ]);
  expect(find('a[href]')).toBeNull();
});
