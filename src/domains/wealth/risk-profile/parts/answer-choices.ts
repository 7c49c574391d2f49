/*
 * Puts one question with its answers on the page as radio buttons and keeps no choice of its own.
 * The parent passes in chosen, a press emits the id of an answer, and the heading and hint follow
 * once the parent passes that id back. The heading's id and the group's name are fixed, so only
 * one may stand on a page.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { wordingOf } from '../answers';
import type { ProfilingQuestion } from '../records';

/** A question of the bank, and the few answers to choose from. */
@Component({
  selector: 'answer-choices',
  template: `
    <h2 id="risk-question">{{ wordingOf(question, chosen) }}</h2>
    @if (chosen && question.hint) {
      <p>{{ question.hint }}</p>
    }
    <div class="card" role="radiogroup" aria-labelledby="risk-question">
      @for (answer of question.profilingAnswer; track answer.answerId) {
        <label>
          <input
            type="radio"
            class="tick-box"
            name="answer"
            [checked]="answer.answerId === chosen"
            (change)="choose.emit(answer.answerId)"
          />
          <span>
            {{ answer.answerText }}
            @if (answer.answerDescription) {
              <small>{{ answer.answerDescription }}</small>
            }
          </span>
        </label>
      }
    </div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    label {
      padding-block: var(--space-3);
    }

    label + label {
      border-top: var(--hairline) solid var(--line);
    }

    small {
      display: block;
      color: var(--ink-soft);
    }
  `,
})
export class AnswerChoices {
  /**
   * A template sees only members of its class, so the imported function needs this field.
   */
  protected readonly wordingOf = wordingOf;
  @Input({ required: true }) question!: ProfilingQuestion;
  /** The id of an answer. */
  @Input() chosen?: string;
  @Output() readonly choose = new EventEmitter<string>();
}
