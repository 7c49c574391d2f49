/*
 * Checks the order of names: the market's, then the language's, else the bare code.
 */
import { expect, it } from 'vitest';
import { countryNamed } from './bond-countries';

it.each([
  ['GB', 'Great Britain'],
  ['NO', 'Norwegen'],
  ['SUPRANATIONAL', 'SUPRANATIONAL'],
])('calls the country %s "%s"', (code, name) => {
  expect(countryNamed(code, { GB: 'Great Britain' }, 'de_DE')).toBe(name);
});
