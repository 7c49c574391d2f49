/*
 * Checks that addedTo names somebody only when exactly one id is new, and that an empty id doesn't
 * count as new.
 */
import { expect, it } from 'vitest';
import { addedTo } from './added';

it.each([
  { before: ['kim'], now: ['noa', 'kim', ''], added: 'noa' },
  { before: [], now: ['noa'], added: 'noa' },
  { before: [], now: ['kim', 'noa'], added: undefined },
  { before: ['kim'], now: ['kim'], added: undefined },
])('knows who was added: %o', ({ before, now, added }) => {
  expect(addedTo(before, now, String)).toBe(added);
});
