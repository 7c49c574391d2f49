import { expect, it } from 'vitest';
import { firstDebitDay, withEnd, withNextDebit } from './savings-plans';

it.each([
  ['2027-01-15', '2027-01-17'],
  ['2027-01-26', '2027-01-28'],
  ['2027-01-27', '2027-02-02'],
  ['2027-01-28', '2027-02-03'],
  ['2027-01-31', '2027-02-03'],
])('lets a plan that is changed on %s buy from %s on', (today, first) => {
  expect(firstDebitDay(today)).toBe(first);
});

it('proposes the day after the next purchase for a plan that had no end', () => {
  const open = { rspNextDebitDate: '2027-03-10' };
  expect(withEnd(true, open, open).rspEndDate).toBe('2027-03-11');
  const ending = { ...open, rspEndDate: '2028-03-10' };
  expect(withEnd(false, ending, ending)).toEqual(open);
  expect(withEnd(true, open, ending)).toEqual(ending);
});

it.each([
  ['2024-01-15', '2027-01-14'],
  ['2024-02-29', '2027-02-27'],
])('ends a plan from %s on %s where plans run for three years', (next, end) => {
  expect(withNextDebit(next, { rspNextDebitDate: next }, true).rspEndDate).toBe(end);
});
