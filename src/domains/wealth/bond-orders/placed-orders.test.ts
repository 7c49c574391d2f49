import { expect, it } from 'vitest';
import type { BondOrderRecord } from '../shared/bond-records';
import { byDay, valueDateOf } from './placed-orders';

const order = (id: string, tradeDate: string) => ({ id, tradeDate }) as BondOrderRecord;

it('puts orders below their days, the latest first, and those without a day last', () => {
  const orders = [
    order('a', '2026-03-09'),
    order('b', ''),
    order('c', '2026-11-02'),
    order('d', '2026-03-09'),
  ];
  expect(byDay(orders).map(({ day, orders: own }) => [day, own.map(({ id }) => id).join('')])).toEqual([
    ['2026-11-02', 'c'],
    ['2026-03-09', 'ad'],
    [undefined, 'b'],
  ]);
});

it.each([
  [{}, undefined],
  [{ valueDate: '2026-03-05' }, '5 Mar 2026'],
  [{ valueDate: '2026-03-05', maxValueDate: '2026-03-05' }, '5 Mar 2026'],
  [{ valueDate: '2026-03-05', maxValueDate: '2026-04-01' }, '5\u00a0Mar\u00a02026 to 1\u00a0Apr\u00a02026'],
])('says when an order with %j is paid', (dates, text) => {
  expect(valueDateOf(dates, '{first} to {last}')).toBe(text);
});
