import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { StepUp } from '#core/step-up/step-up';
import { Submission } from '#core/step-up/submission';
import { startApp } from '#core/testing/screen';
import { SecuritiesAccounts } from './securities-accounts';

it('knows that an account waits for the tax form also where the bank’s yes doesn’t say so', async () => {
  startApp({
    services: {
      'ebrokerageAcctOpening/createBrokerageAccount': { applicationId: '7', applicationStatus: 'BOOKED' },
      'ebrokerage/getLiabilityPendingList': { applicationDetails: [{ applicationStage: 'AWAITING_DOC' }] },
    },
  });
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const application = TestBed.inject(SecuritiesAccounts).open(
    { relationshipId: '1', payers: [] },
    () => false,
    '',
  );
  expect(await firstValueFrom(new Submission(session.scope).send(application))).toMatchObject({
    kind: 'done',
    reply: { applicationStatus: 'BOOKED', documents: ['W8BEN'] },
  });
});
