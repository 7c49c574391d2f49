import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { oftenAsked, type Question } from '../faq';
import { loadTexts } from '../texts';
import { QuestionList } from './question-list';

/** A question with its answer, and others that may lead further. */
@Component({
  selector: 'faq-answer',
  imports: [AsyncPipe, controls, QuestionList],
  template: `
    @if (texts$ | async; as texts) {
      <article class="card">
        <h2 [markup]="SelectedQuestion.label | zorvCommonSuperscript"></h2>
        <div [markup]="SelectedQuestion.answer | zorvCommonSuperscript: 'content'"></div>
      </article>
      @for (list of lists; track list.title) {
        @if (list.questions.length) {
          <card-section [title]="texts[list.title]"
            ><question-list [questions]="list.questions"
          /></card-section>
        }
      }
    }
  `,
  styles: `
    :host,
    article,
    div {
      display: grid;
      gap: var(--space-3);
    }
  `,
})
export class FaqAnswer {
  readonly texts$ = loadTexts('SearchFAQ255');

  @Input({ required: true }) SelectedQuestion!: Question;
  @Input({ required: true }) QuestionsList!: readonly Question[];

  get lists() {
    const { QId, GrpId } = this.SelectedQuestion;
    const others = this.QuestionsList.filter((question) => question.QId !== QId);
    return [
      { title: 'Hdr_SameTopic', questions: others.filter((question) => question.GrpId === GrpId) },
      {
        title: 'Hdr_OftenAsked',
        questions: oftenAsked(others.filter((question) => question.GrpId !== GrpId)),
      },
    ] as const;
  }
}
