/*
 * Checks, case by case, how a list's name is judged and how its shares are filtered and sorted,
 * with plain data and no Angular.
 */
import { expect, it } from 'vitest';
import type { PricedStock, StockWatchlist } from '../shared/stock-records';
import { arranged, faultInName, type View } from './watchlists';

const named = (watchListNameReg: string) => ({
  functionsEligible: { eBrokerageLumoraRule: { watchListNameReg } },
});
/**
 * The two patterns can't be read alike: \p{L} needs the u flag, under which the escapes \_ and \'
 * of the other are syntax errors.
 */
const rules = named('^[\\p{L}\\p{N} ]{1,20}$');
const plainRules = named("^[a-zA-Z0-9\\_\\' ]+$");

// A pattern that can't be read, such as a lone bracket, forbids nothing, while a blank name is bad
// even without a pattern.
it.each([
  ['Énergie 2', rules, undefined],
  [' power ', rules, 'NAME_TAKEN'],
  ['   ', {}, 'BAD_NAME'],
  ['<b>', rules, 'BAD_NAME'],
  ["Ann's_list", plainRules, undefined],
  ['Énergie', plainRules, 'BAD_NAME'],
  ['Énergie', named('['), undefined],
  ['A name of 21 letters!', {}, undefined],
])('judges the name "%s"', (name, known, fault) =>
  expect(faultInName(name, [{ watchlistName: 'Power' } as StockWatchlist], known)).toBe(fault),
);

/**
 * The last share has no change, and so comes last whether the list is sorted by rise or by fall.
 */
const stocks = [
  { stockName: 'Sunfield Panels', stockCode: 'SUNF', percentageChange: '-1.2' },
  { stockName: 'Northwind Energy', stockCode: 'NWND', percentageChange: '0.4' },
  { stockName: 'Harbour Ferries', stockCode: '00721' },
] as unknown as readonly PricedStock[];

it.each<[Partial<View>, string]>([
  [{}, 'SUNF NWND 00721'],
  [{ order: 'name' }, '00721 NWND SUNF'],
  [{ order: 'rise' }, 'NWND SUNF 00721'],
  [{ order: 'fall' }, 'SUNF NWND 00721'],
  [{ words: '072' }, '00721'],
  [{ words: 'wind' }, 'NWND'],
])('arranges a list by %j', (view, codes) =>
  expect(
    arranged(stocks, { order: 'latest', words: '', ...view })
      .map(({ stockCode }) => stockCode)
      .join(' '),
  ).toBe(codes),
);
