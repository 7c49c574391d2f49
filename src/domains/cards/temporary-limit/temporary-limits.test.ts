import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map } from 'rxjs';
import { expect, it } from 'vitest';
import { rsData } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { TemporaryLimits } from './temporary-limits';

it.each([
  ['says nothing of its limit', {}, 1],
  ['can raise it no further', { creditLimit: '9,000', mostIncrease: '0' }, 0],
])('offers a higher limit on a card where the bank %s: %j', async (_, told, count) => {
  // Of a question without answers nobody could choose one.
  const uiInputDetails = [{ fieldName: 'purpose', options: [] }];
  startApp({ services: { 'tcli/raisableCards': { cards: [{ cardId: '1', ...told }], uiInputDetails } } });
  const offer = await firstValueFrom(TestBed.inject(TemporaryLimits).raisableCards().pipe(map(rsData)));
  expect([offer.cards.length, offer.uiInputDetails]).toEqual([count, []]);
});
