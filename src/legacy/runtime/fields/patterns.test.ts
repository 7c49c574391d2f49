/*
 * Checks the grouping of whole values and the shaping of a date while it is typed.
 */
import { expect, it } from 'vitest';
import { patternSplit, validateAndMask } from './patterns';

// A space doesn't count as a separator, so the last pattern is read as one group of four.
it.each([
  ['{{xxxx}}-{{xxxx}}', 'abcdefgh', 'abcd-efgh'],
  ['{{(xxx)}}-{{xxxx}}', 'abcdefg', '(abc)-defg'],
  ['{{xx/xx}}', 'abcd', 'abcd/'],
  ['{{xxx}}-{{xxxx}}', 'abc-defg', 'abc-defg'],
  ['{{xxxx}} {{xxxx}}', 'abcdefgh', 'abcd'],
])('groups by %s', (pattern, value, grouped) => {
  expect(patternSplit(pattern, value)).toBe(grouped);
});

// `12/2567` loses its slash, and the four places of the pattern take 1225. For `12` the shown and
// the clear text agree, so no `data-unmask` is set.
it.each([
  ['1', '1', undefined],
  ['12', '12', undefined],
  ['12.2', '12/2', '122'],
  ['12/2567', '12/25', '1225'],
])('brings %s into the form of a date while it is typed', (typed, shown, clear) => {
  const field = document.createElement('input');
  field.value = typed;
  validateAndMask(field, { fieldPattern: 'MM/YY' }, { characterSet: '0-9a-z' });
  expect(field.value).toBe(shown);
  expect(field.dataset['unmask']).toBe(clear);
});
