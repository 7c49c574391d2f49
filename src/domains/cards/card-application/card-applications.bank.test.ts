/*
 * Takes an application for a credit line through its steps against a bank started for the test,
 * then swaps the bank's answer to the last request for a bare refusal. Each step hands on the
 * application that the one before it returned, since its two ids address the next call.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import type { Decimal } from '#base/money';
import { session } from '#base/session';
import { ProfileApi } from '#business/api/profile-api';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { CardApplications, type Decision } from './card-applications';

let bank: BankBeside;

beforeEach(async () => {
  bank = startAppAt(await startBankBeside());
});

const answerTo = <Data>(request: Observable<ServiceReply<Data> | null>) =>
  firstValueFrom(request.pipe(map(rsData)));

it('calls no application unsent on which the bank has decided, though it refuses to take it again', async () => {
  await firstValueFrom(TestBed.inject(ProfileApi).updateCustomer());
  const api = TestBed.inject(CardApplications);
  const line = { productCode: 'CREDIT_LINE' };
  // There is an application here only while the bank lists no pending one: for a credit line, one
  // of whatever product would come back as pending instead.
  const begun = await answerTo(api.applicationAdd('CreditLine', line, { mediaId: '', trackingId: '' }));
  const applicant = {
    employmentStatus: 'RETIRED',
    monthlyIncome: '10' as Decimal,
    creditLimit: begun.application!.mostLimit,
  };
  const application = await answerTo(api.applicationUpdate('CreditLine', begun.application!, applicant));
  // One paper for each type that the bank wants, with its content in Base64 as the upload expects.
  const documents = application.documents.map(({ documentType }) => ({
    documentType,
    documentName: 'paper.pdf',
    documentBase64String: btoa('%PDF-1.4'),
  }));
  await answerTo(api.submitDocuments('CreditLine', application, documents));
  // Only its no to the repetition of that request arrives.
  vi.stubGlobal('fetch', async (address: string, request?: RequestInit) => {
    // The request still reaches the bank, which can act on it. Only what comes back is replaced.
    const answer = await bank.fetch(address, request);
    // An application for a credit line never carries an existingCreditLimit, so it goes to
    // FinalSubmit and this address matches.
    return address.includes('FinalSubmit') ? Response.json({ rs: { success: false } }) : answer;
  });
  const submission = new Submission<Decision>(session.scope);
  const outcome = await firstValueFrom(submission.send(api.submission('CreditLine', application)));
  expect(outcome.kind).toBe('unknown');
});
