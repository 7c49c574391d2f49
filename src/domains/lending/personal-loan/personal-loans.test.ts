import { TestBed } from '@angular/core/testing';
import { firstValueFrom, map } from 'rxjs';
import { expect, it } from 'vitest';
import { rsData } from '#core/calls/reply';
import { startApp } from '#core/testing/screen';
import { decisionIn, PersonalLoans } from './personal-loans';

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
    const begun = TestBed.inject(PersonalLoans).applicationAdd('uplxsell').pipe(map(rsData));
    const { applicationId, decision } = await firstValueFrom(begun);
    expect([applicationId, decision?.outcome]).toEqual(['A-1', outcome]);
  },
);
