/*
 * Checks when an order's page may say that nothing was traded and when it must admit that the
 * trades can't be shown. Each case serves one answer on the order's details, opens the order
 * through the provider as a tap would, and reads the text for an empty breakdown.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import type { StockOrderRecord } from '../shared/stock-records';
import { TqnPlacedOrderFdm } from './placed-order-provider';
import { TqnOrdersRoad } from './orders-road';

const untold = "We can't show the trades right now.";

// The columns are the case's name, the order's status, what else the details tell, the list of
// trades, and the text expected. An empty list means that the bank named no trades; undefined
// means that it said nothing of them.
it.each([
  ['done', 'FILLED', {}, [], untold],
  ['done in part', 'CANCELLED', { filledQuantity: '200' }, [], untold],
  ['of which the bank says nothing', 'CANCELLED', {}, undefined, untold],
  ['that waited', 'OPEN', {}, undefined, 'Nothing was traded.'],
  ['cancelled', 'CANCELLED', { filledQuantity: '0' }, [], 'Nothing was traded.'],
])(
  'says that nothing was traded only where that is so: of an order %s',
  async (_, orderStatus, told, execution, says) => {
    startApp({ services: { 'tqnOrderDetails/a1': { orderDetails: { orderStatus, ...told }, execution } } });
    const placed = TestBed.runInInjectionContext(() => new TqnPlacedOrderFdm());
    await firstValueFrom(placed.prepare());
    TestBed.inject(TqnOrdersRoad).begin({ isPast: true });
    // The record bears no status or quantity of its own, so that what the page says rests on the
    // served details alone.
    const order = { accountId: 'a1', orderReferenceNumber: 'O-1' } as StockOrderRecord;
    await firstValueFrom(placed.openOrder({ payload: order }));
    expect(await firstValueFrom(placed.getEmptyBreakdownList())).toBe(says);
  },
);
