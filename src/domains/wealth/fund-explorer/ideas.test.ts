/*
 * Checks that our codes become the market's own, split at colons, without repeats and sorted, and
 * stay where the market names no such theme.
 */
import { expect, it } from 'vitest';
import { mappingThemesCodeByTag, type ThemeCodes } from './ideas';

const markets: readonly (readonly [ThemeCodes, readonly string[]])[] = [
  [{}, ['A', 'B']],
  [{ ENERGY: { A: 'Y:X', B: 'Y' } }, ['X', 'Y']],
  [{ ENERGY: { C: 'X' } }, []],
];

it.each(markets)('finds the funds of a theme by the codes of %j', (themes, expected) => {
  expect(mappingThemesCodeByTag(themes, 'ENERGY', ['A', 'B'])).toEqual(expected);
});
