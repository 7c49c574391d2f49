import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { answerTo, signOnAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { onPaper } from '#stand-ins/bank/books/paper';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { PaperStatements } from './paper-statements';

it('ends the statements on paper, of the kind that was reviewed', async () => {
  const bank = await signOnAt(await startBankBeside({ customer: 'demo-services' }), codeByMessage);
  const statements = TestBed.inject(PaperStatements);
  expect(await answerTo(statements.initiateenrollmentFunction())).toMatchObject({
    eStatementTypes: ['ACCOUNTS', 'CARDS'],
  });
  // The keys are handed on: the one from this reply goes into the review, and the one from the
  // review into the final step.
  const chosen = await firstValueFrom(statements.enrollmentAuthenticateFunction('CARDS'));
  const review = statements.enrollmentConfirmationFunction('CARDS', chosen.fek ?? '');
  const { fek = '' } = await firstValueFrom(review);
  await answerTo(statements.enrollmentConfirmationFinalFunction(fek));
  // The final step names no kind itself. CARDS went through the review, so ACCOUNTS is what
  // remains.
  expect([...onPaper(bank.customer('demo-services'))]).toEqual(['ACCOUNTS']);
});
