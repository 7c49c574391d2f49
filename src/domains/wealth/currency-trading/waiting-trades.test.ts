/*
 * Checks what comes of cancelling a waiting order, once when the bank takes it and once when it
 * answers with an error code.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { isRefusal } from '#core/calls/failure';
import { startApp } from '#core/testing/screen';
import type { FutureOrder } from './records';
import { WaitingTrades } from './waiting-trades';

it.each([
  [{}, 'cancelled'],
  [{ errorResponse: { code: 'TOO_LATE' } }, 'refused'],
])('takes an order that the bank answers with %o for %s', async (answer, outcome) => {
  startApp({
    services: {
      'nwallet/cancelOrder': answer,
      'nwallet/viewOrders': { orders: [{ orderReferenceId: 'O' }] },
    },
  });
  const order = { orderReferenceId: 'O', orderWatchSequenceNumber: '1', orderUuid: 'U' } as FutureOrder;
  // Both endings of the call become a plain value, so one expectation serves both rows. A failure
  // that is no refusal becomes false and matches neither word.
  const told = firstValueFrom(TestBed.inject(WaitingTrades).cancelOrder(order)).then(
    () => 'cancelled',
    (why: unknown) => isRefusal(why) && 'refused',
  );
  expect(await told).toBe(outcome);
});
