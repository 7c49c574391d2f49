/*
 * Checks that the sheet, given only a reference, looks the transaction up and picks the right one
 * from the bank's answer.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import type { Card } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import { show, startApp } from '#core/testing/screen';
import { TransactionSheet } from './transaction-sheet';

it('opens the transaction that was asked for, whatever else the bank tells', async () => {
  const transactions = ['1', '2'].map((id) => ({
    transactionReferenceId: id,
    transactionDate: '2026-12-02',
    transactionDescription: `Purchase ${id}`,
    transactionAmount: '100',
    currencyCode: 'RUB',
  }));
  // The asked one stands second, so that taking the first of the list would fail.
  startApp({ services: { 'cards/transactions': { transactions } } });
  const trans = TestBed.inject(TransService);
  const card: Partial<Card> = { encodedCardNumber: 'C' };
  trans.setCurrentCard(card as Card);
  const sheet = await show(TransactionSheet);
  // Without a transactionDate the row counts as a mere reference, which sends the sheet to the
  // bank.
  trans.setClickRowData({ transactionReferenceId: '2' });
  await expect.poll(() => sheet.componentInstance.transaction?.transactionDescription).toBe('Purchase 2');
});
