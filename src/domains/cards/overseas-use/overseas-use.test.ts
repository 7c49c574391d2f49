import { expect, it } from 'vitest';
import { stayFrom } from './overseas-use';

it.each([
  ['2027-01-10', '2027-01-10'],
  ['2027-01-09', undefined],
  ['2027-04-10', '2027-04-10'],
  ['2027-04-11', undefined],
])('after the 10th of January, keeps %s as the last day only within 90 days', (last, kept) => {
  expect(stayFrom('2027-01-10', { last }, 90)).toEqual({ first: '2027-01-10', last: kept });
});
