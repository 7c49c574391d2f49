import { TestBed } from '@angular/core/testing';
import type { Observable } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { today } from '#base/days';
import { unlessDone } from '#business/api/answers';
import { CardManageService } from '#business/cards/card-manage-service';
import { cardIn } from '#business/cards/readers';
import { AppController } from '#core/calls/app-controller';
import type { ServiceReply } from '#core/calls/reply';
import type { Plan } from '#core/step-up/submission';
import { endAfterNo, startAppAt } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import type { DebitCard } from '#stand-ins/bank/books/records';
import { CardLocks } from './lock/locks';
import { OverseasLocks } from './overseas/overseas-locks';

let bank: BankBeside;
let card: DebitCard;

beforeEach(async () => {
  bank = startAppAt(await startBankBeside());
  card = bank.customer().books.debitCards[0]!;
  // The case that allows use overseas needs a lock to lift; it deletes this field to make the
  // change look done.
  card.lockedAbroad = { from: today() };
});

type Change = (cardId: string) => Plan | Observable<ServiceReply | null>;

it.each<[string, () => void, Change]>([
  [
    'cards/lockDebitCard',
    () => (card.status = 'locked'),
    (id) => TestBed.inject(CardLocks).apiDcLockAndUnlock(id, 'lock', ''),
  ],
  ['cards/allowOverseas', () => delete card.lockedAbroad, (id) => TestBed.inject(OverseasLocks).allow(id)],
])('believes a no to %s only while the card is as before', async (service, change, ask) => {
  // This must come before change(), since both calls read the same card.
  expect(await endAfterNo(bank, service, ask(card.id))).toBe('refused');
  change();
  expect(await endAfterNo(bank, service, ask(card.id))).toBe('unknown');
});

it.each([
  [false, 'refused'],
  [true, 'unknown'],
])('believes that a new card is not active only while its plastic is not: %s', async (isActive, end) => {
  const told = { encodedCardNumber: 'C-1', cardStatus: 'LSR-ACT', plasticActivatedFlag: false };
  // With true, the list shows an active card where `told` was not, so the refusal ends as
  // 'unknown'.
  const cardDetails = [{ ...told, plasticActivatedFlag: isActive }];
  const list = () => Promise.resolve(Response.json({ rs: { success: true, rsData: { cardDetails } } }));
  const activated = TestBed.inject(AppController)
    .call('cards/activate', { body: { cardId: 'C-1' } })
    .pipe(unlessDone(TestBed.inject(CardManageService).hasChanged(cardIn(told, undefined))));
  expect(await endAfterNo({ ...bank, fetch: list }, 'cards/activate', activated)).toBe(end);
});
