/*
 * Covers the handover of a chosen purchase to the instalment road: the route taken, the conversion
 * found in the road's state afterwards, and that it isn't taken up a second time.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import type { Card, CardTransaction } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import { startApp } from '#core/testing/screen';
import { InstalmentEntries } from './instalment-entries';
import { hasConversion, instalmentRoad, steps } from './road';

it('takes up once the purchase with which another feature leads here', () => {
  const { route } = startApp();
  const transaction = { transactionReferenceId: '7', transactionAmount: '1250.00', currencyCode: 'RUB' };
  TestBed.inject(TransService).setCurrentCard({ encodedCardNumber: 'card' } as Card);
  TestBed.inject(InstalmentEntries).convertTransaction(transaction as CardTransaction);
  const queryParams = { cardId: 'card' };
  expect(route).toHaveBeenCalledWith('forward', '', steps.choosePlan, { queryParams });

  const isTaken = () => TestBed.runInInjectionContext(() => hasConversion(instalmentRoad.state));
  expect(isTaken()).toBe(true);
  expect(instalmentRoad.state.conversion).toMatchObject({ cardId: 'card', loanAmount: '1250' });
  instalmentRoad.end();
  // takeUp() empties eppTxnList when it reads it, so once end() has dropped the conversion this
  // second call finds nothing to take up.
  expect(isTaken()).toBe(false);
});
