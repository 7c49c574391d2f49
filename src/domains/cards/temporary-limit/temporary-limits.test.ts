import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map } from 'rxjs';
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { session } from '#base/session';
import { rsData } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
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

it.each([
  [undefined, { raise: { toDate: '2027-01-20' } }, 'APPROVED'],
  ['ACCEPTED', { raise: { toDate: '2027-01-20' } }, 'APPROVED'],
  [undefined, { isUnderReview: true }, 'INPROGRESS'],
  ['DECLINED', { isUnderReview: false }, 'REJECTED'],
  ['ACCEPTED', {}, 'unknown'],
])('tells by the card what the bank means by %s: %j', async (applicationStatus, now, end) => {
  const cards = [{ cardId: '1', ...now }];
  startApp({ services: { 'tcli/raisableCards': { cards }, 'tcli/applicationAdd': { applicationStatus } } });
  const period = { fromDate: '2026-12-31', toDate: '2027-01-20' } as const;
  const application = { cardId: '1', loanAmount: '900' as Decimal, ...period, isTncAccepted: true };
  const plan = TestBed.inject(TemporaryLimits).applicationAdd(application, '');
  const outcome = await firstValueFrom(new Submission(session.scope).send(plan));
  expect(outcome.kind === 'done' ? outcome.reply.applicationStatus : outcome.kind).toBe(end);
});
