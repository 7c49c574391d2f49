import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { session } from '#base/session';
import { Submission } from '#core/step-up/submission';
import { startApp } from '#core/testing/screen';
import { AddOnCards } from './add-on-cards';

it('leads back to an application also where the bank leaves out the keys of another', async () => {
  const applicationDetails = [{ cardId: '1' }, { cardId: '2', applicationId: 'A-2', controlFlowId: 'K-2' }];
  startApp({ services: { 'acquireAddOnSupplementary/pendingApplications': { applicationDetails } } });
  const pending = await firstValueFrom(TestBed.inject(AddOnCards).pendingApplications());
  expect([...pending.keys()]).toEqual(['2']);
});

const before = { applicationId: 'A-1', controlFlowId: 'K-1' };

it.each([
  ['believes a no to corrected data while the bank has the application as it was', before, 'refused'],
  ['doubts it once the bank has another one', { ...before, applicationId: 'A-0' }, 'unknown'],
  ['doubts a no to a first application where the bank has one', undefined, 'unknown'],
])('%s', async (_, known, kind) => {
  startApp({
    services: {
      'acquireAddOnSupplementary/applicationAdd': new Error('BAD_FIELD'),
      'acquireAddOnSupplementary/pendingApplications': { applicationDetails: [{ cardId: '1', ...before }] },
    },
  });
  const plan = TestBed.inject(AddOnCards).application('1', {}, '', known);
  expect(await firstValueFrom(new Submission(session.scope).send(plan))).toMatchObject({ kind });
});
