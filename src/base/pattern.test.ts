/*
 * Holds `readPattern` against rules that need the `u` flag, break under it or can't be read.
 */
import { expect, it } from 'vitest';
import { readPattern } from './pattern';

// With `u`, the needless escape `\&` would be a syntax error.
it.each([
  [String.raw`^[A-Za-z\'\&]+$`, "O'Hara", true],
  [String.raw`^[\p{L}]+$`, 'Łucja', true],
  ['^[A-Z]+$', 'a', false],
  ['(?i)a', 'a', undefined],
])('reads %s', (rule, text, isMatch) => {
  expect(readPattern(rule)?.test(text)).toBe(isMatch);
});
