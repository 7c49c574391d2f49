/*
 * Checks how the bank's credit decision is read, and where it leads the customer. The first cases
 * hand replies straight to `decisionIn`; the others start the app with services that answer by the
 * path of the call, or fail where an error is given. Two of them drive a whole `UplXsellFdm` in
 * the order a customer would, since each step needs what the one before has left.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { StepUp } from '#core/step-up/step-up';
import { startApp } from '#core/testing/screen';
import { UplXsellFdm } from './new-loan-provider';
import { decisionIn, PersonalLoans } from './personal-loans';

// A named decision outweighs a reference, and an unknown one counts as received. The word "null"
// is no reference.
it.each([
  [{ creditDecision: 'APPROVED' }, 'paidOut'],
  [{ loanReferenceId: 'L-1' }, 'paidOut'],
  [{ creditDecision: 'NEEDS_OFFICER_APPROVAL', loanReferenceId: 'L-1' }, 'withOfficer'],
  [{ creditDecision: 'NEEDS_PROOF_OF_INCOME', loanReferenceId: 'L-1' }, 'needsProof'],
  [{ creditDecision: 'DECLINED', loanReferenceId: 'L-1' }, 'declined'],
  [{ creditDecision: 'SOMETHING_NEW' }, 'received'],
  [{}, 'received'],
  [{ loanReferenceId: 'null' }, 'received'],
] as const)('tells a loan as paid out only where the bank does: %o', (told, outcome) => {
  expect(decisionIn(told as Parameters<typeof decisionIn>[0]).outcome).toBe(outcome);
});

// PENDING reads as received and APPROVED as paid out, and `applicationAdd` drops both, so the
// application can still be sent.
it.each([
  [undefined, undefined],
  ['PENDING', undefined],
  ['APPROVED', undefined],
  ['DECLINED', 'declined'],
  ['NEEDS_PROOF_OF_INCOME', 'needsProof'],
])(
  'begins an application by its id alone, unless it was sent before: %s',
  async (creditDecision, outcome) => {
    startApp({ services: { 'uplxsell/applicationAdd': { applicationId: 'A-1', creditDecision } } });
    const begun = TestBed.inject(PersonalLoans).applicationAdd('uplxsell');
    const { applicationId, decision } = await firstValueFrom(begun);
    expect([applicationId, decision?.outcome]).toEqual(['A-1', outcome]);
  },
);

// PAPERS_WANTED is no decision known here, so it reads as received, and the bank may still want
// papers.
it.each([
  ['NEEDS_PROOF_OF_INCOME', true],
  ['PAPERS_WANTED', true],
  ['APPROVED', false],
  ['DECLINED', false],
])('takes a payslip wherever the bank may wait for one: %s', async (creditDecision, isTaken) => {
  startApp({
    services: {
      // Nobody needs to know how much the bank would lend.
      'uplxsell/offer': new Error('NOT_AVAILABLE'),
      'uplxsell/applicationAdd': { applicationId: 'A-1' },
      'installmentSimulator/A-1': [{ tenor: '12' }],
      'review/A-1': { controlFlowId: 'K-1' },
      'booking/A-1': { creditDecision },
    },
  });
  // Booking asks for a step-up first. Answered with true, it lets the request go out.
  vi.spyOn(TestBed.inject(StepUp), 'begin').mockReturnValue(of(true));
  const loan = TestBed.runInInjectionContext(() => new UplXsellFdm());
  await firstValueFrom(loan.prepare());
  await firstValueFrom(loan.getOffer({ params: {} }));
  await firstValueFrom(loan.getStarted());
  // The only plan, of 12 months, becomes the chosen one, which `reviewLoan` needs.
  await firstValueFrom(loan.updateLoanAmount({ payload: '500' }));
  loan.selectDisbursement({ payload: { disbursalType: 'CHEQUE' } });
  await firstValueFrom(loan.reviewLoan());
  await firstValueFrom(loan.book());
  expect(await firstValueFrom(loan.needsDocuments())).toBe(isTaken);
});

// The failed offer still lets him begin, so the refusal comes only with the application.
it.each([
  ['HAS_LOAN', 'other'],
  ['NO_OFFER', 'none'],
])(
  'says with the application whom it lends nothing, where the bank has named no offer: %s',
  async (code, next) => {
    startApp({
      services: { 'uplxsell/offer': new Error('NOT_AVAILABLE'), 'uplxsell/applicationAdd': new Error(code) },
    });
    const loan = TestBed.runInInjectionContext(() => new UplXsellFdm());
    await firstValueFrom(loan.prepare());
    expect(await firstValueFrom(loan.getOffer({ params: {} }))).toBe('shown');
    expect(await firstValueFrom(loan.getStarted())).toBe(next);
  },
);
