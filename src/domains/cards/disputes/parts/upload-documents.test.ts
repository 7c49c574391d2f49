/*
 * Checks that destroying the upload part ends the busy state of its question, which lives on
 * without the part.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { startApp } from '#core/testing/screen';
import { DisputeService } from '../dispute-service';
import { Questionnaire } from '../questionnaire';
import { UploadDocuments } from './upload-documents';

it('leaves no question busy when the customer leaves during an upload', async () => {
  startApp();
  // NEVER neither emits nor completes, so the upload stays under way until destroy ends it.
  vi.spyOn(TestBed.inject(DisputeService), 'upload').mockReturnValue(NEVER);
  const [question] = new Questionnaire([
    {
      questionId: 'proof',
      questionText: 'Proof',
      answerMandatoryFlag: true,
      answerType: 'U',
      nextQuestionId: '',
    },
  ]).answeredQuestionIdList;
  const part = TestBed.createComponent(UploadDocuments);
  part.componentRef.setInput('question', question);
  part.autoDetectChanges();
  const input = await vi.waitUntil(() =>
    (part.nativeElement as HTMLElement).querySelector<HTMLInputElement>('input'),
  );
  // An own property shadows the input's files getter, so the change handler finds chat.pdf without
  // a file dialog.
  Object.defineProperty(input, 'files', { value: [new File(['%PDF'], 'chat.pdf')] });
  input.dispatchEvent(new Event('change'));
  expect(question?.isUploading).toBe(true);
  part.destroy();
  expect(question?.isUploading).toBe(false);
});
