import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import type { StockOrderRecord } from '../shared/stock-records';
import { TqnOrdersFdm } from './orders-provider';

it('shows his orders also where the bank can’t say what else he may do', async () => {
  startApp({
    services: {
      'ebrokerage/tqnPortfolioAndAccounts': {
        listOfAccountsForMember: { accountsOverview: [{ accountId: 'a1' }] },
      },
      'ebrokerage/getCustomerEntitlements': new Error('BUSY'),
      'getTradeStatusList/a1': { orderDetails: [{ orderReferenceNumber: 'O-1', stockCode: 'HBR' }] },
    },
  });
  const orders = TestBed.runInInjectionContext(() => new TqnOrdersFdm());
  expect(await firstValueFrom(orders.begin({ params: {} }))).toBe('shown');
  expect(await firstValueFrom(orders.isEmpty())).toBe(false);
});

const untold = "We can't show the trades right now.";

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
    const orders = TestBed.runInInjectionContext(() => new TqnOrdersFdm());
    await firstValueFrom(orders.prepare());
    const past = { clickedItem: 'past', selected: true, defaultSelected: false };
    await firstValueFrom(orders.turnTo({ payload: past }));
    const order = { accountId: 'a1', orderReferenceNumber: 'O-1' } as StockOrderRecord;
    await firstValueFrom(orders.openOrder({ payload: order }));
    expect(await firstValueFrom(orders.getEmptyBreakdownList())).toBe(says);
  },
);
