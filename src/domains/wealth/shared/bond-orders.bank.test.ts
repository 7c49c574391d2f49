import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import type { BondOrderRecord } from './bond-records';
import { EbondsApiService } from './ebonds-api';

const reply = (rsData: object) => Response.json({ rs: { success: true, rsData } });

it.each([
  ['PROCESSING', 'refused'],
  ['CANCELLED', 'unknown'],
  [undefined, 'unknown'],
])('believes that an order is not cancelled only while it is as before: %s', async (orderStatus, end) => {
  const bank = startAppAt(await startBankBeside());
  // O-1 stands on the second page only, so the answer depends on following nextStartIndex.
  const first = { orderDetails: [{ id: 'O-2', orderStatus: 'EXECUTED' }], nextStartIndex: '1' };
  const last = { orderDetails: [{ id: 'O-1', orderStatus }] };
  const list = (address: unknown) =>
    Promise.resolve(reply(String(address).includes('nextStartIndex=1') ? last : first));
  // Without a status in the list, the order has none either. The two then agree, yet that proves
  // nothing: the end is "unknown".
  const order = { id: 'O-1', accountId: 'A-1', orderStatus: orderStatus && 'PROCESSING' } as BondOrderRecord;
  const cancelled = TestBed.inject(EbondsApiService).orderCancel(order, 'accounts');
  expect(await endAfterNo({ ...bank, fetch: list }, 'deleteOrder', cancelled)).toBe(end);
});

it('believes it also where the list breaks off behind the order', async () => {
  const bank = startAppAt(await startBankBeside());
  const order = { id: 'O-1', accountId: 'A-1', orderStatus: 'PROCESSING' } as BondOrderRecord;
  // The order is found on the first page, so the failure of the second must not matter.
  const list = (address: unknown) =>
    Promise.resolve(
      String(address).includes('nextStartIndex=1')
        ? new Response(null, { status: 500 })
        : reply({ orderDetails: [order], nextStartIndex: '1' }),
    );
  const cancelled = TestBed.inject(EbondsApiService).orderCancel(order, 'accounts');
  expect(await endAfterNo({ ...bank, fetch: list }, 'deleteOrder', cancelled)).toBe('refused');
});
