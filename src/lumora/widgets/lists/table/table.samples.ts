import { samplesOf } from '../../../samples/sample';
import { Table, TableV2 } from './table';

const row = (...contents: string[]) => ({ item: contents.map((content) => ({ content })) });
const headers = ['Term', 'Rate', 'Interest'].map((content) => ({
  content,
  iconAria: { ariaLabel: `Sort by ${content}` },
}));
const rows = [
  row('3 months', '2.40%', 'USD 240.00'),
  row('12 months', '3.10%', 'USD 1,240.00'),
  row('6 months', '2.75%', 'USD 550.00'),
];

export const sorting = samplesOf(Table, { 'Sorts itself': { headers, rows } });

export const tables = samplesOf(TableV2, {
  'Asks for an order': { headers, rows, icon: 'c-sort', iconColor: 'tap', customSort: true },
  Loading: { headers, shimmerCount: 2 },
});
