import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { compareContents } from './sorting';
import { Table, TableV2 } from './table';

const headers = [{ content: 'Amount' }];
const rowsOf = (...contents: string[]) => contents.map((content) => ({ item: [{ content }] }));
const column = (table: Element) => [...table.querySelectorAll('td')].map((cell) => cell.textContent.trim());

it.each([
  [
    { thousands: ',', decimal: '.' },
    ['-USD 20.00', '-3.5%', 9, 'HK$950.00', 'USD 1,200.00', 'Fund 2', 'Fund 10'],
  ],
  [{ thousands: ' ', decimal: ',' }, ['9,5', '12,25 PLN', '1 200,00 PLN']],
])('puts amounts in the order of their size, then texts', (signs, ordered) => {
  expect([...ordered].reverse().sort((one, other) => compareContents(one, other, signs))).toEqual(ordered);
});

it('sorts by the tapped column, turns round on the second tap, and keeps that for new rows', () => {
  const { tap, give, element, reported } = place(Table, { headers, rows: rowsOf('1,200.00', '95.00') });
  tap('.heading');
  expect(column(element)).toEqual(['95.00', '1,200.00']);
  tap('.heading');
  give({ rows: rowsOf('7.00', '80.00') });
  expect(column(element)).toEqual(['80.00', '7.00']);
  expect(reported[1]).toEqual(['sortTable', { index: 0, order: 'descending' }]);
});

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
  expect(column(element)).toEqual(['2', '1']);
});

it('reports a tap once: as the cell’s where cells take taps, else as the row’s', () => {
  const rows = rowsOf('5.00');
  const { tap, give, reported } = place(TableV2, { headers, rows });
  tap('td');
  give({ whitelistedClickEvents: ['row'] });
  tap('td');
  expect(reported).toEqual([
    ['itemClicked', { content: '5.00' }],
    ['rowClicked', rows[0]],
  ]);
});

it('of the first generation tells a tap on a text from one beside it', () => {
  const { tap, reported } = place(Table, { headers, rows: rowsOf('5.00') });
  tap(hooked('lbl2-0'));
  tap('td');
  expect(reported.map(([type]) => type)).toEqual(['itemClicked', 'rowClicked']);
});
