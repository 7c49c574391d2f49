import { Component, Input } from '@angular/core';
import { SafeMarkup, ShowMarkup } from '#core/controls/markup';
import { chosenIn, isAnswered, type Question } from '../questions';

/** A question with what the customer has answered: the words of a row. */
@Component({
  selector: 'given-answer',
  imports: [SafeMarkup, ShowMarkup],
  template: `
    <small [markup]="question.whole?.answerText || text | safeMarkup"></small>
    @for (answer of chosenIn(question); track answer.answerId) {
      <div [markup]="answer.answerText | safeMarkup"></div>
      @for (more of answer.subAnswers; track more.answerId) {
        <small>{{ more.remarks }}</small>
      }
    } @empty {
      <div [class.missing]="!isAnswered(question)">{{ isAnswered(question) ? none : missing }}</div>
    }
    @if (chosenIn(question).length > 0 && question.details; as details) {
      <small>{{ details.remarks }}</small>
    }
  `,
  styles: `
    .missing {
      color: var(--bad);
    }
  `,
})
export class GivenAnswer {
  protected readonly chosenIn = chosenIn;
  protected readonly isAnswered = isAnswered;
  @Input({ required: true }) question!: Question;
  /** What it asks, where the bank doesn't say. */
  @Input({ required: true }) text!: string;
  /** What stands there where nothing of it is true, and where it is still to be answered. */
  @Input({ required: true }) none!: string;
  @Input() missing = '';
}
