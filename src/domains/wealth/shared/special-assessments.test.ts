/*
 * Checks that a reply without a list of assessments is read as a single one, that of investments.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { SpecialAssessments } from './special-assessments';

it('takes an assessment that stands by itself for that of investments', async () => {
  // The numbers 1 and 7 are given as numbers on purpose: the result is expected to have the
  // question's id as the text '7'.
  const responseDetails = [{ responseSequenceNumber: 1, checked: 'true' }];
  const given = { vcResultCode: 'E', questionDetails: [{ questionId: 7, responseDetails }] };
  startApp({ services: { 'vulnerablecustomer/checkVCAQuestionnaire': given } });
  const found = await firstValueFrom(TestBed.inject(SpecialAssessments).checkVCAQuestionnaire());
  expect(found.assessments).toMatchObject([
    { subject: 'investment', vcResultCode: 'E', questionDetails: [{ questionId: '7' }] },
  ]);
});
