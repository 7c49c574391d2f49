import { expect, it } from 'vitest';
import { isEmailAddress } from './fund-mail';

it.each([
  [true, 'robin.sample@mail.example.com'],
  [false, 'r***@example.com'],
  [false, 'robin..sample@example.com'],
  [false, 'robin@example'],
  [false, 'robin@example..com'],
  [false, 'robin sample@example.com'],
])('says %s to the address %s', (expected, address) => {
  expect(isEmailAddress(address)).toBe(expected);
});
