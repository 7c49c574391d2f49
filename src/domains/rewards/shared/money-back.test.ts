/*
 * Checks three readings of money that has come back: the name of its month, the month it is filed
 * under, and whether its entries count as known.
 */
import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { earnedIn, earnedMoneyIn, getMonthName } from './money-back';

const texts = { Btn_DepGraph_Jan: 'Jan', Btn_DepGraph_Dec: 'Dec' };

// The part after the first dash, less one, picks the name: "2027-1" gives index 0, Jan.
// "2026-00-01" gives -1 and "2026" gives NaN, so neither finds a key. "2026-06" does find Jun, but
// these texts have no name for it.
it.each([
  ['2026-12-24', 'Dec'],
  ['2027-1', 'Jan'],
  ['2026-06', ''],
  ['2026-00-01', ''],
  ['2026', ''],
])('names the month of %s "%s"', (date, name) => {
  expect(getMonthName(date, texts)).toBe(name);
});

it('finds the month of what has come back, however the bank writes its day', () => {
  const amount = '3.50' as unknown as UnreadAmount;
  const { entries = [] } = earnedMoneyIn({ entries: [{ transactionDate: '15/12/2026', amount }] }, 'HKD');
  expect(earnedIn(entries, '2026-12-01')).toHaveLength(1);
});

const amount = '5.00' as unknown as UnreadAmount;

// The second row loses both entries, one for want of an amount and one for want of a day. Since
// the bank did list something, the result is unknown, not none. Only a list that came empty counts
// as 0.
it.each([
  [undefined, undefined],
  [[{ transactionDate: '2026-12-30' }, { amount }], undefined],
  [[], 0],
  [[{ transactionDate: '2026-12-30', amount }, {}], 1],
])('of money that has come back as in %j knows %s entries', (told, count) => {
  expect(earnedMoneyIn({ entries: told }, 'HKD').entries?.length).toBe(count);
});
