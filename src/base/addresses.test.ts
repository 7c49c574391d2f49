/*
 * Checks that `trusted` hands on https and same-origin addresses, and answers the empty text for
 * the others.
 */
import { expect, it } from 'vitest';
import { trusted } from './addresses';

it.each([
  ['/consent?request=1', true],
  ['https://bank.example/consent', true],
  ['http://bank.example/consent', false],
  ['javascript:alert("https://")', false],
  ['https://[', false],
  ['', false],
])('opens %s: %s', (address, isOpened) => {
  expect(trusted(address) !== '').toBe(isOpened);
});
