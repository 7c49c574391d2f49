/*
 * Checks which cards TemporaryLimits offers for a higher limit, how it turns the bank's reply to
 * an application into a status, and that TcliFdm can still send an application when the list of
 * cards can't be had. Each test starts the app with prepared replies by the name of the call. The
 * last one takes TcliFdm through its steps in order, from prepare to submitDetails, with the
 * customer's cards coming from the profile in AppStore.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { today } from '#base/days';
import type { Decimal } from '#base/money';
import { session } from '#base/session';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import { TcliFdm } from './provider';
import { TemporaryLimits } from './temporary-limits';

// Without mostIncrease a card counts as one that can grow and stays; '0' isn't above zero, so that
// card drops out and the count is 0.
it.each([
  ['says nothing of its limit', {}, 1],
  ['can raise it no further', { creditLimit: '9,000', mostIncrease: '0' }, 0],
])('offers a higher limit on a card where the bank %s: %j', async (_, told, count) => {
  // Of a question without answers nobody could choose one.
  const uiInputDetails = [{ fieldName: 'purpose', options: [] }];
  startApp({ services: { 'tcli/raisableCards': { cards: [{ cardId: '1', ...told }], uiInputDetails } } });
  const offer = await firstValueFrom(TestBed.inject(TemporaryLimits).raisableCards());
  expect([offer.cards.length, offer.uiInputDetails]).toEqual([count, []]);
});

// A word from the bank settles it without a look at the card, so DECLINED becomes REJECTED.
// Without one the cards are read again: a raise means APPROVED, a review INPROGRESS, and neither
// leaves the outcome 'unknown'.
it.each([
  [undefined, { raise: { toDate: '2027-01-20' } }, 'APPROVED'],
  [undefined, { isUnderReview: true }, 'INPROGRESS'],
  ['DECLINED', { isUnderReview: false }, 'REJECTED'],
  ['REJECTED', {}, 'REJECTED'],
  [undefined, {}, 'unknown'],
])('tells by the card what the bank means by %s: %j', async (applicationStatus, now, end) => {
  const cards = [{ cardId: '1', ...now }];
  startApp({ services: { 'tcli/raisableCards': { cards }, 'tcli/applicationAdd': { applicationStatus } } });
  const period = { fromDate: '2026-12-31', toDate: '2027-01-20' } as const;
  const application = { cardId: '1', loanAmount: '900' as Decimal, ...period, isTncAccepted: true };
  const plan = TestBed.inject(TemporaryLimits).applicationAdd(application, '');
  const outcome = await firstValueFrom(new Submission(session.scope).send(plan));
  expect(outcome.kind === 'done' ? outcome.reply.applicationStatus : outcome.kind).toBe(end);
});

it('asks for a higher limit on his own card also where the bank does not say which limits it can raise', async () => {
  startApp({ services: { 'tcli/raisableCards': new Error('NOT_AVAILABLE') } });
  // The card marked S must not count as his own: with one card left, the answer expected below is
  // 'one'.
  const objAccountInfoTab = [
    { cloakedAccountNo: '1', accountName: 'Platinum Card', currency: 'HKD' },
    { cloakedAccountNo: '2', primarySupplementaryIndicator: 'S' },
  ];
  const accountClusters = [{ catagoryCode: categories.cards, objAccountInfoTab }];
  TestBed.inject(AppStore)._setCustomerProfile({ accountClusters });
  const limit = TestBed.runInInjectionContext(() => new TcliFdm());
  await firstValueFrom(limit.prepare());
  expect(await firstValueFrom(limit.syncFieldsForTCLI({ params: {} }))).toBe('one');
  limit.chooseLastDay({ payload: today() });
  expect(await firstValueFrom(limit.hasPeriodAndReason())).toBe(true);
  limit.enterAmount({ payload: '900' });
  expect(limit.summary()[0]?.value).toContain('Platinum Card');
  // Beginning again would show the card as before, whatever has come of it.
  const send = vi.spyOn(TestBed.inject(TemporaryLimits), 'applicationAdd');
  limit.submitDetails();
  expect(send.mock.lastCall?.[1]).toContain("your card's limit");
});
