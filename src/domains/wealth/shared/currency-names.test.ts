/*
 * Checks that a known code becomes its name and anything else comes back unchanged.
 */
import { expect, it } from 'vitest';
import { currencyNamed } from './currency-names';

it.each([
  ['USD', 'US Dollar'],
  ['QXZ', 'QXZ'],
  ['100 JPY', '100 JPY'],
  ['', ''],
])('calls %s by its name if it has one', (code, name) => {
  expect(currencyNamed(code, 'en_HK')).toBe(name);
});
