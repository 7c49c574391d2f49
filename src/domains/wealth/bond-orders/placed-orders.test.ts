/*
 * Checks how placed orders turn into what the customer reads: their grouping by day, the day or
 * days of payment, how long they wait and how far they are. The functions are called directly with
 * partial records, and the labels come from the English texts, so new wording there can fail these
 * tests too.
 */
import { expect, it } from 'vitest';
import type { BondOrderRecord } from '../shared/bond-records';
import { stageOf } from '../shared/bond-stages';
import { byDay, statusOf, validityOf, valueDateOf } from './placed-orders';
import content from './texts/ebonds.en.json';

const order = (id: string, tradeDate: string) => ({ id, tradeDate }) as BondOrderRecord;

it('puts orders below their days, the latest first, and those without a day last', () => {
  const orders = [
    order('a', '2026-03-09'),
    order('b', ''),
    order('c', '2026-11-02'),
    order('d', '2026-03-09'),
  ];
  // 'ad' shows that orders of one day keep the order in which they came, and undefined that an
  // empty tradeDate counts as no day.
  expect(byDay(orders).map(({ day, orders: own }) => [day, own.map(({ id }) => id).join('')])).toEqual([
    ['2026-11-02', 'c'],
    ['2026-03-09', 'ad'],
    [undefined, 'b'],
  ]);
});

// WEEK is no known duration, so not even the first day is told. Equal days shrink to one; two
// different ones get non-breaking spaces inside each date.
it.each([
  [{}, undefined],
  [{ valueDate: '2026-03-05' }, '05 Mar 2026'],
  [{ valueDate: '2026-03-05', orderDuration: 'WEEK' as BondOrderRecord['orderDuration'] }, undefined],
  [{ valueDate: '2026-03-05', maxValueDate: '2026-03-05' }, '05 Mar 2026'],
  [{ valueDate: '2026-03-05', maxValueDate: '2026-04-01' }, '05\u00a0Mar\u00a02026 to 01\u00a0Apr\u00a02026'],
])('says when an order with %j is paid', (dates, text) => {
  expect(valueDateOf(dates, 'to')).toBe(text);
});

const bothDates = { valueDate: '2026-03-05', maxValueDate: '2026-04-01' };

// Only DAY, or a known duration together with a finished order, drops maxValueDate. EXECUTED
// without a duration therefore still shows both days.
it.each([
  [{ orderDuration: 'DAY', orderStatus: 'NEW' }, /^05 Mar 2026$/],
  [{ orderDuration: 'GTD', orderStatus: 'NEW' }, / to /],
  [{ orderDuration: 'GTD', orderStatus: 'EXECUTED' }, /^05 Mar 2026$/],
  [{ orderStatus: 'EXECUTED' }, / to /],
] as const)('knows one day, or two, of an order that is %j', (order, text) => {
  expect(valueDateOf({ ...bothDates, ...order }, 'to')).toMatch(text);
});

// A goodTillDate outweighs the duration: a GTD order whose day isn't after today reads like one
// for the day.
it.each([
  [{ orderDuration: 'DAY' }, 'until tonight'],
  [{ orderDuration: 'GTD', nightOrderFlag: true }, 'until a later day (also at night)'],
  [{ orderDuration: 'GTD', goodTillDate: '2099-03-05' }, 'until 05 Mar 2099'],
  [{ orderDuration: 'GTD', goodTillDate: '2026-03-05' }, 'until tonight'],
  [{}, ''],
] as const)('says how long an order that is %j waits', (order, text) => {
  expect(validityOf(order, content.ebonds.eBondsOrderFacts)).toBe(text);
});

it.each([
  ['Pending Execution', 'waits', 'About to be carried out'],
  ['REJECTED', 'over', 'Rejected'],
  ['ON_HOLD', undefined, 'on hold'],
])('tells how far an order is that the bank calls %j', (orderStatus, stage, label) => {
  const order = { orderStatus } as BondOrderRecord;
  expect([stageOf(order), statusOf(order, content.ebonds.eBondsOrderStatus_100)]).toEqual([stage, label]);
});
