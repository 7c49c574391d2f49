/*
 * Checks that opening an account ends with the documents still due, and that these come from the
 * list of pending applications, not from the reply 'BOOKED' itself.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { StepUp } from '#core/step-up/step-up';
import { Submission } from '#core/step-up/submission';
import { startApp } from '#core/testing/screen';
import { SecuritiesAccounts } from './securities-accounts';

// The last column keeps two things apart: an empty list means that nothing is due, `undefined`
// that the list couldn't be had.
it.each<[string, unknown, unknown]>([
  [
    'knows that it waits for the tax form',
    { applicationDetails: [{ applicationStage: 'AWAITING_DOC' }] },
    ['W8BEN'],
  ],
  ['knows that nothing is missing', undefined, []],
  ['promises nothing where nobody knows', new Error('BUSY'), undefined],
])('%s, where the bank’s yes to an account doesn’t say it', async (_, pending, documents) => {
  startApp({
    services: {
      'ebrokerageAcctOpening/createBrokerageAccount': { applicationId: '7', applicationStatus: 'BOOKED' },
      'ebrokerage/getLiabilityPendingList': pending,
    },
  });
  // The step-up is answered with yes at once, so the plan runs on to its calls.
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const application = TestBed.inject(SecuritiesAccounts).open({ relationshipId: '1', payers: [] }, '');
  expect(await firstValueFrom(new Submission(session.scope).send(application))).toMatchObject({
    kind: 'done',
    reply: { applicationStatus: 'BOOKED', documents },
  });
});
