import { TestBed } from '@angular/core/testing';
import { EMPTY, firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { LostAndReplaceService } from './lost-and-replace-service';

it.each([
  [true, 'unknown'],
  [false, 'done'],
])('where the bank has blocked a card: %s, its no to the repetition ends as %s', async (isBlocked, end) => {
  const bank = startAppAt(await startBankBeside());
  const service = TestBed.inject(LostAndReplaceService);
  const cards = (await firstValueFrom(service.cardsFor('report'))).slice(0, 1);
  const results = cards.map(({ cardCloakNumber: cardId }) => ({ cardId, resultCode: 'NOT_IN_USE' }));
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    if (!address.includes('reportLostReplace')) return bank.fetch(address, request);
    if (isBlocked) await bank.fetch(address, request);
    return Response.json({ rs: { success: true, rsData: { results } } });
  });
  const plan = service.block(cards, () => EMPTY, '');
  expect((await firstValueFrom(new Submission(session.scope).send(plan))).kind).toBe(end);
});
