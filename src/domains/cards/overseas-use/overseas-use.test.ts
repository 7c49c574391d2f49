/*
 * Checks two rules of a stay abroad: which last days survive a new first day, and which days are
 * known after a sending. The second runs the service against a bank whose answers the test sets,
 * then reads the use of the same card and of another.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { StepUp } from '#core/step-up/step-up';
import { Submission } from '#core/step-up/submission';
import { startApp } from '#core/testing/screen';
import { OverseasUse, stayFrom } from './overseas-use';

// 90 days from 10 January are 21 in January, 28 in February, 31 in March and 10 in April, so 10
// April still fits and 11 April does not.
it.each([
  ['2027-01-10', '2027-01-10'],
  ['2027-01-09', undefined],
  ['2027-04-10', '2027-04-10'],
  ['2027-04-11', undefined],
])('after the 10th of January, keeps %s as the last day only within 90 days', (last, kept) => {
  expect(stayFrom('2027-01-10', { last }, 90)).toEqual({ first: '2027-01-10', last: kept });
});

it.each([
  ['the days that the bank has taken', {}, ['2027-01-10', '2027-01-12']],
  [
    'none that it has led to the page of an error',
    { transID: 'NavigateToErrorPage' },
    [undefined, undefined],
  ],
])('knows %s, also where its list leaves them out', async (_, answer, known) => {
  // The list names no card at all, so any day read afterwards can only be one remembered from the
  // sending.
  const [list, change] = ['ktro_crda_landingPage', 'ktro_crda_actOrdeactCard'] as const;
  startApp({
    services: { [`debit_cardactivation/${list}`]: {}, [`debit_cardactivation/${change}`]: answer },
  });
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const overseas = TestBed.inject(OverseasUse);
  const plan = overseas.schedule('C-1', { first: '2027-01-10', last: '2027-01-12' }, '');
  await firstValueFrom(new Submission(session.scope).send(plan));
  const daysOf = async (cardId: string) => {
    const { from, to } = await firstValueFrom(overseas.getUse(cardId));
    return [from, to];
  };
  expect(await daysOf('C-1')).toEqual(known);
  // What is remembered belongs to one card, so another card must not show it.
  expect(await daysOf('C-2')).toEqual([undefined, undefined]);
});
