/*
 * Checks that an empty list of purchases and a missing one are told apart: both give zero counts,
 * but only the missing one sets `isUntold`.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import { startApp } from '#core/testing/screen';
import { PayLaterOffers } from './pay-later-offers';

it.each([
  ['lists nothing', [], false],
  ['leaves out what could be', undefined, true],
])('knows that nothing on a card can be spread only where the bank %s', async (_, list, isUntold) => {
  // The statement reply is the same in both cases and holds no statement, so a difference in
  // `isUntold` can come only from the purchases.
  startApp({
    services: {
      'eligibleTransactions/1': { eppTxnList: list },
      'cards/statements': { creditCardStatementSummary: [{ cardId: '1', creditCardStatement: [] }] },
    },
  });
  const card = { encodedCardNumber: '1' } as Card;
  // Replaces the choice of a card, so the test needs no card list.
  vi.spyOn(TestBed.inject(CardManageService), 'chooseCard').mockReturnValue(of(card));
  const account = { cloakedAccountNo: '1', categoryCode: '4' };
  const offers = await firstValueFrom(TestBed.inject(PayLaterOffers).on(account));
  expect(offers).toMatchObject({ statement: undefined, settled: 0, pending: 0, isUntold });
});
