import { expect, it } from 'vitest';
import { mappingThemesCodeByTag } from './ideas';

it.each([
  [{}, ['A', 'B']],
  [{ ENERGY: { A: 'Y:X', B: 'Y' } }, ['X', 'Y']],
  [{ ENERGY: { C: 'X' } }, []],
])('finds the funds of a theme by the codes of %j', (themes, expected) => {
  expect(mappingThemesCodeByTag(themes, 'ENERGY', ['A', 'B'])).toEqual(expected);
});
