/*
 * Checks that begin still reaches 'shown', with an order in the list, when the call for the
 * entitlements fails.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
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
  // The provider calls inject() in its fields, which works only within an injection context.
  const orders = TestBed.runInInjectionContext(() => new TqnOrdersFdm());
  expect(await firstValueFrom(orders.begin({ params: {} }))).toBe('shown');
  // Read after begin has finished, since isEmpty is also false while no orders are loaded.
  expect(await firstValueFrom(orders.isEmpty())).toBe(false);
});
