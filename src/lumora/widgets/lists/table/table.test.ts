/*
 * Checks the order of keys by itself, then both tables through taps on their drawn elements,
 * comparing the texts of the cells and the events reported. `rowsOf` makes rows of one cell, with
 * an amount in Indonesian format over a plain key, and `column` reads the texts back.
 */
import { expect, it } from 'vitest';
import { moneyFormat, showAmount } from '#base/money';
import { hooked, place } from '../../testing/place';
import { compareKeys } from './sorting';
import { Table, TableV2 } from './table';

const headers = [{ content: 'Amount' }];
const rowsOf = (...amounts: string[]) =>
  amounts.map((sortKey) => ({
    item: [{ content: `Rp ${showAmount(sortKey, moneyFormat('ID'))}`, sortKey }],
  }));
/**
 * Takes every cell of the table in document order, which is one column only because the rows here
 * have one cell each.
 */
const column = (table: Element) => [...table.querySelectorAll('td')].map((cell) => cell.textContent.trim());

// '1.250' is a plain decimal here, one and a quarter, so it stands before 9 and not after
// '950.00'.
it.each([
  [['-20.00', '-3.5', '1.250', 9, '950.00', '1200.00', 'Fund 2', 'Fund 10']],
  [['2026-12-31', '2027-01-04', '2027-02-01']],
])('puts amounts in the order of their size, then texts and days', (ordered) => {
  // Starting from the reverse makes a comparison that finds all keys equal fail, since `sort`
  // would leave them reversed.
  expect([...ordered].reverse().sort(compareKeys)).toEqual(ordered);
});

// The first tap puts 95 before 1200. After the second the order is descending, so the new rows 7
// and 80 come out as 80, 7 without another tap.
it('sorts by the tapped column, turns round on the second tap, and keeps that for new rows', () => {
  const { tap, give, element, reported } = place(Table, { headers, rows: rowsOf('1200', '95') });
  tap('.heading');
  expect(column(element)).toEqual(['Rp 95', 'Rp 1.200']);
  tap('.heading');
  give({ rows: rowsOf('7.00', '80.00') });
  expect(column(element)).toEqual(['Rp 80,00', 'Rp 7,00']);
  expect(reported[1]).toEqual(['sortTable', { index: 0, order: 'descending' }]);
});

// Without a `sortKey` the figure is read from the text: 1250 goes last, though its text begins
// with a 1. Names go by their letters first and then by number, so 'Fund 2' precedes 'Fund 10'.
it.each([
  [
    ['USD 1,250.00', 'USD 95.00', 'USD 950.00'],
    ['USD 95.00', 'USD 950.00', 'USD 1,250.00'],
  ],
  [
    ['12.5%', '9%', '-1%'],
    ['-1%', '9%', '12.5%'],
  ],
  [
    ['Fund 10', 'Bond 12', 'Fund 2'],
    ['Bond 12', 'Fund 2', 'Fund 10'],
  ],
])('sorts %j by what they say where they have no key', (contents, sorted) => {
  const rows = contents.map((content) => ({ item: [{ content }] }));
  const { tap, element } = place(Table, { headers, rows });
  tap('.heading');
  expect(column(element)).toEqual(sorted);
});

// The first tap comes before `customSort` is set and leaves no report. The rows stay at 2, 1 even
// after the second, as this table leaves sorting to others.
it('of the second generation only asks for an order, and only with customSort', () => {
  const { tap, give, element, reported } = place(TableV2, {
    headers,
    rows: rowsOf('2', '1'),
    icon: 'c-sort',
  });
  tap(hooked('img-ldr1-0'));
  give({ customSort: true });
  tap(hooked('img-ldr1-0'));
  expect(reported).toEqual([['customHeaderClicked', { item: 'Amount', index: 0 }]]);
  expect(column(element)).toEqual(['Rp 2', 'Rp 1']);
});

// Both taps hit the same cell. Once only 'row' is allowed, the row reports instead, with the whole
// row as payload.
it('reports a tap once: as the cell’s where cells take taps, else as the row’s', () => {
  const rows = rowsOf('5.00');
  const { tap, give, reported } = place(TableV2, { headers, rows });
  tap('td');
  give({ whitelistedClickEvents: ['row'] });
  tap('td');
  expect(reported).toEqual([
    ['itemClicked', rows[0]?.item[0]],
    ['rowClicked', rows[0]],
  ]);
});

// The 0 in the hook is the row's place, so this is the text in the first row; the second tap goes
// to the cell around it.
it('of the first generation tells a tap on a text from one beside it', () => {
  const { tap, reported } = place(Table, { headers, rows: rowsOf('5.00') });
  tap(hooked('lbl2-0'));
  tap('td');
  expect(reported.map(([type]) => type)).toEqual(['itemClicked', 'rowClicked']);
});
