import { TestBed } from '@angular/core/testing';
import { firstValueFrom, isObservable, type Observable, of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { today } from '#base/days';
import { session } from '#base/session';
import type { ServiceReply } from '#core/calls/reply';
import { StepUp } from '#core/step-up/step-up';
import { Steps } from '#core/step-up/steps';
import { type Plan, Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import type { DebitCard } from '#stand-ins/bank/books/records';
import { CardLocks } from './lock/locks';
import { OverseasLocks } from './overseas/overseas-locks';

let bank: BankBeside;
let card: DebitCard;

beforeEach(async () => {
  bank = startAppAt(await startBankBeside());
  card = bank.customer().books.debitCards[0]!;
  card.lockedAbroad = { from: today() };
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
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
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    address.includes(service)
      ? Promise.resolve(Response.json({ rs: { success: false } }))
      : bank.fetch(address, request),
  );
  const send = async () => {
    const asked = ask(card.id);
    const plan = isObservable(asked)
      ? TestBed.inject(Steps)
          .given()
          .request(() => asked, { whereToLook: 'settings' })
      : asked;
    return (await firstValueFrom(new Submission(session.scope).send(plan))).kind;
  };
  expect(await send()).toBe('refused');
  change();
  expect(await send()).toBe('unknown');
});
