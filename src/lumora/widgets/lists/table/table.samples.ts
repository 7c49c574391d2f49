/*
 * Samples of both tables from the same rows, whose terms of 3, 12 and 6 months are out of order,
 * so that a sort can be seen.
 */
import { moneyFormat, showAmount } from '#base/money';
import { samplesOf } from '../../../samples/sample';
import { Table, TableV2 } from './table';

/**
 * Each cell has a key beside its text: '12 months' sorts as 12, and the interest by its plain
 * decimal, not by the formatted amount.
 */
const row = (months: number, rate: string, interest: string) => ({
  item: [
    { content: `${months} months`, sortKey: months },
    { content: `${rate}%`, sortKey: rate },
    { content: `USD ${showAmount(interest, moneyFormat('US'))}`, sortKey: interest },
  ],
});
const headers = ['Term', 'Rate', 'Interest'].map((content) => ({
  content,
  iconAria: { ariaLabel: `Sort by ${content}` },
}));
const rows = [row(3, '2.40', '240.00'), row(12, '3.10', '1240.00'), row(6, '2.75', '550.00')];

export const sorting = samplesOf(Table, { 'Sorts itself': { headers, rows } });

export const tables = samplesOf(TableV2, {
  'Asks for an order': { headers, rows, icon: 'c-sort', iconColor: 'tap', customSort: true },
  Loading: { headers, shimmerCount: 2 },
});
