/*
 * Checks the ordinal endings, with 11 among them, which takes th despite its last digit.
 */
import { expect, it } from 'vitest';
import { longDate } from './long-date';

it.each([
  [1, 'January 1st, 1990'],
  [2, 'January 2nd, 1990'],
  [11, 'January 11th, 1990'],
  [23, 'January 23rd, 1990'],
])('names the day %i', (day, name) => {
  expect(longDate(new Date(1990, 0, day))).toBe(name);
});
