import { Component, Input } from '@angular/core';
import { chosenIn, type Question } from '../questions';

/** A question with what the customer has answered: the words of a row. */
@Component({
  selector: 'given-answer',
  template: `
    <small>{{ question.questionText }}</small>
    @for (answer of chosenIn(question); track answer.answerId) {
      <div>{{ answer.answerText }}</div>
      @for (more of answer.subAnswers; track more.answerId) {
        <small>{{ more.remarks }}</small>
      }
    }
  `,
})
export class GivenAnswer {
  protected readonly chosenIn = chosenIn;
  @Input({ required: true }) question!: Question;
}
