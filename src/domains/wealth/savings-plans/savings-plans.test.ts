/*
 * Pins down how a plan's end day follows the next purchase and the customer's choice of having an
 * end or none.
 */
import { expect, it } from 'vitest';
import { withEnd, withNextDebit } from './savings-plans';

it('proposes the day after the next purchase for a plan that had no end', () => {
  const open = { rspNextDebitDate: '2027-03-10' };
  expect(withEnd(true, open, open).rspEndDate).toBe('2027-03-11');
  const ending = { ...open, rspEndDate: '2028-03-10' };
  expect(withEnd(false, ending, ending)).toEqual(open);
  expect(withEnd(true, open, ending)).toEqual(ending);
});

// 36 months after 29 February 2024 is 28 February 2027; one day less gives the 27th.
it.each([
  ['2024-01-15', '2027-01-14'],
  ['2024-02-29', '2027-02-27'],
])('ends a plan from %s on %s where plans run for three years', (next, end) => {
  expect(withNextDebit(next, { rspNextDebitDate: next }, true).rspEndDate).toBe(end);
});
