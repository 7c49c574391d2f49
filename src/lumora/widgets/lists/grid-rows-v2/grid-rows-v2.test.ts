/*
 * Checks the text and the look of a value that is a string, a number or missing.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { GridRowsV2 } from './grid-rows-v2';

it.each([
  ['active', 'active', 'positive'],
  [7, '7', 'negative'],
  [null, '-', 'neutral'],
])('shows the value %s as %s in the look %s', (value, text, look) => {
  // The string is looked up in capitals, while 7 is turned into the key "7".
  const { find } = place(GridRowsV2, {
    rows: [{ title: 'State', value }],
    labelVariations: { ACTIVE: 'positive', 7: 'negative', valueVariation: 'neutral' },
  });
  expect(find(`.lv-figure .${look}`)?.textContent.trim()).toBe(text);
});
