/*
 * Checks that the account's currency fills in for a transaction without one, and that a
 * transaction's own currency is kept.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { LatestTransactions } from './latest-transactions';

it('takes the currency of the account for a transaction that names none', async () => {
  startApp({
    services: { 'deposits/latestTransactions': [{ tranAmt: '5' }, { tranAmt: '5', tranCurrency: 'EUR' }] },
  });
  const account = { cloakedAccountNo: 'A', currency: 'USD' };
  // This waits until the stream completes and takes its last value, not an earlier one.
  const found = await lastValueFrom(TestBed.inject(LatestTransactions).of(account));
  expect(found.map(({ currencyCode }) => currencyCode)).toEqual(['USD', 'EUR']);
});
