import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map } from 'rxjs';
import { expect, it } from 'vitest';
import { session } from '#base/session';
import { rsData } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import { startApp } from '#core/testing/screen';
import { CardLetters } from './card-letters';

it('issues a letter also where the bank gives it no key', async () => {
  const services = { 'getCardClearanceDetail/C-1': { owed: [] }, 'letters/issue': {} };
  const { calls } = startApp({ services });
  const letters = TestBed.inject(CardLetters);
  const card = { cardNo: 'C-1', name: 'Platinum Card', displayNumber: '•••• 0093' };
  const detail = await firstValueFrom(letters.getCardLetterDetails(card, 'CardLiability').pipe(map(rsData)));
  const plan = letters.issue(detail, 'Harbour Homes', 'settings');
  expect(await firstValueFrom(new Submission(session.scope).send(plan))).toMatchObject({ kind: 'done' });
  expect(calls.at(-1)).toEqual({
    name: 'letters/issue',
    body: { cardNo: 'C-1', letterType: 'CardLiability', addressee: 'Harbour Homes' },
  });
});
