import { expect, it } from 'vitest';
import { getMonthName } from './money-back';

const texts = { Btn_DepGraph_Jan: 'Jan', Btn_DepGraph_Dec: 'Dec' };

it.each([
  ['2026-12-24', 'Dec'],
  ['2027-1', 'Jan'],
  ['2026-06', ''],
  ['2026-00-01', ''],
  ['2026', ''],
])('names the month of %s "%s"', (date, name) => {
  expect(getMonthName(date, texts)).toBe(name);
});
