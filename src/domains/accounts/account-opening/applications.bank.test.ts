import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { Steps } from '#core/step-up/steps';
import { Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { papersShown } from '#stand-ins/bank/books/prospects';
import { OpeningApplications } from './applications';

it.each([
  ['refused', 'has never had', false],
  ['unknown', 'has had before', true],
])('is %s where the bank says no, without a reason, to what it %s', async (kind, _, hasArrived) => {
  const bank = startAppAt(await startBankBeside({ market: 'HK', signedOn: false }));
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    if (!address.includes('finalsubmit')) return bank.fetch(address, request);
    if (hasArrived) await bank.fetch(address, request);
    return Response.json({ rs: { success: false } });
  });
  const submission = TestBed.inject(Steps)
    .given(papersShown)
    .request((ids) => TestBed.inject(OpeningApplications).submit(ids), { whereToLook: 'applications' });
  expect((await firstValueFrom(new Submission(session.scope).send(submission))).kind).toBe(kind);
});
