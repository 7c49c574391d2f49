import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { session } from '#base/session';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { assessmentOf } from '#stand-ins/bank/books/knowledge';
import { CkaService } from './cka-service';
import { choose, type Question } from './questions';

/** Says that the first two answers on these pages are true, and describes both alike. */
const answer = (question: Question, pages: readonly string[]): Question =>
  pages.includes(question.page)
    ? question.answerDetails.slice(0, 2).reduce((answered, one) => {
        // Starts from the question as the round before left it, so the second choice is added to
        // the first instead of replacing it.
        const chosen = choose(answered, one, true);
        // Returns a copy with the remark set and leaves what it was given untouched.
        const describe = <Told extends object>(told: Told) => ({ ...told, remarks: 'Fairwater' });
        // The remark goes into the question's details only if it has any, but into the sub-answers
        // of every answer, chosen or not.
        return {
          ...chosen,
          ...(chosen.details && { details: describe(chosen.details) }),
          answerDetails: chosen.answerDetails.map((told) => ({
            ...told,
            subAnswers: told.subAnswers.map(describe),
          })),
        };
      }, question)
    : question;

// The lists differ in page 360, which is not asked where isVZQ is true.
it.each([
  { market: 'SG', isVZQ: false, asked: ['200', '230', '260', '300', '330', '360'] },
  { market: 'AU', isVZQ: true, asked: ['200', '230', '260', '300', '330'] },
] as const)('has the bank keep what customers in $market answer', async ({ market, isVZQ, asked }) => {
  const bank = startAppAt(await startBankBeside({ market }));
  // Has to be set before the inquiry, because the service reads isVZQ at the moment that method is
  // called.
  TestBed.inject(AppStore)._setGlobalConfig(
    makeGlobalConfig({ functionsEligible: { riskProfile: { isVZQ } } }),
  );
  const service = TestBed.inject(CkaService);
  const { questions } = await firstValueFrom(service.getCustomerKnowledgeAssessmentInquiry());
  expect(questions.map(({ page }) => page)).toEqual(asked);
  // Page 260 alone is answered; the other questions go to the bank just as they came.
  const answered = questions.map((question) => answer(question, ['260']));
  const evaluation = await firstValueFrom(service.apiCustomerKnowledgeAssessmentPreprocess(answered));
  await firstValueFrom(new Submission(session.scope).send(service.declaration(evaluation, '')));
  // The remark must come back under the two codes answered on page 260, while the codes of the
  // other pages stay empty.
  expect(assessmentOf(bank.customer()).given).toEqual({
    AQ_SECONDARY: '',
    E_PRODUCTS: 'Fairwater',
    E_ADVICE: 'Fairwater',
    IE_INVESTMENTFUNDS: '',
    IE_FEWER: '',
    CKA_NO_COURSE: '',
  });
});
