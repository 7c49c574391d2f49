/*
 * Holds the journal service, run against a canned bank reply, to the difference between an empty
 * list and a missing one.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { TxnJournalService } from './txn-journal-service';

it.each([
  [{}, undefined],
  [{ transactions: [] }, 0],
  [{ transactions: [{ transactionAmount: '12.00' }] }, 1],
])('of the journal %j makes %s transactions', async (reply, count) => {
  startApp({ services: { 'cards/transactions': reply } });
  const page = TestBed.inject(TxnJournalService).getAPICardTxnsList({ cardIds: ['C'] });
  // A failure becomes undefined, which keeps the first row apart from a count of 0.
  const found = await lastValueFrom(page).catch(() => undefined);
  expect(found?.transactions.length).toBe(count);
});
