/*
 * Clones a nested record and checks which parts are new and which are shared.
 */
import { expect, it } from 'vitest';
import { deepClone } from './same';

it('copies records and lists all the way down, and shares what is neither', () => {
  const original = { rows: [{ title: 'Savings', onTap: () => {}, day: new Date() }] };
  const copy = deepClone(original);
  expect(copy).toEqual(original);
  expect(copy.rows[0]).not.toBe(original.rows[0]);
  // A copied `Date` would still pass `toEqual`; only identity tells.
  expect(copy.rows[0]?.day).toBe(original.rows[0]?.day);
});
