import { expect, it } from 'vitest';
import { decisionIn } from './personal-loans';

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
