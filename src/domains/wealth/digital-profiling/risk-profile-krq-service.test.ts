/*
 * Follows one round trip through the service: an inquiry whose reply holds a question that no page
 * asks, then an evaluation that must send that question back too.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { RiskProfileKRQService } from './risk-profile-krq-service';

it('gives the bank back what it has told of questions that no page asks', async () => {
  const question = (questionId: string) => ({
    questionId,
    profilingAnswer: [{ answerId: 'A', answerText: 'Yes', selectedFlag: true }],
  });
  const { calls } = startApp({
    services: {
      'riskProfileInquiry/7': { profilingQuestionaire: [question('AGE'), question('GOAL')] },
      'riskProfilePreprocess/7': { controlFlowId: '1' },
    },
  });
  const service = TestBed.inject(RiskProfileKRQService);
  // The inquiry must come first, on the same service and for the same relationship, since it fills
  // the list that the evaluation adds.
  const questions = await firstValueFrom(service.riskProfileInquiry('7'));
  expect(questions).toMatchObject([{ questionId: 'GOAL' }]);
  await firstValueFrom(service.apiRiskProfileUpdatePreprocess('7', questions));
  const profilingAnswer = [{ answerId: 'A', selectedFlag: true }];
  // Asked questions lead and the others follow, so AGE now comes last. Answer texts are not sent.
  expect(calls.at(-1)?.body).toEqual({
    profilingQuestionaire: [
      { questionId: 'GOAL', profilingAnswer },
      { questionId: 'AGE', profilingAnswer },
    ],
  });
});
