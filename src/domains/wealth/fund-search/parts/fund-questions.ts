/*
 * Loads the texts kept under FundSearchMutualFundComponent and hands their Questions to the
 * question list, which is drawn once the texts have arrived.
 */
import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { QuestionList } from '../../shared/question-list';
import { loadTexts } from '../texts';

/** What customers ask of funds. */
@Component({
  selector: 'fund-questions',
  imports: [AsyncPipe, QuestionList],
  template: `
    @if (texts$ | async; as texts) {
      <question-list [questions]="texts.Questions" />
    }
  `,
})
export class FundQuestions {
  protected readonly texts$ = loadTexts('FundSearchMutualFundComponent');
}
