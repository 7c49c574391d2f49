/*
 * Lists questions that fold open on a tap, and hands the element that was toggled to
 * `closeOthers`.
 */
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { closeOthers } from './close-others';

/** What customers ask, each with its answer below. One answer shows at a time. */
@Component({
  selector: 'question-list',
  imports: [controls],
  template: `
    <div class="card">
      @for (one of questions; track one.question) {
        <details #answer (toggle)="closeOthers(answer)">
          <summary list-row>{{ one.question }}</summary>
          <p>{{ one.answer }}</p>
        </details>
      }
    </div>
  `,
  styles: `
    details + details {
      border-top: var(--hairline) solid var(--line);
    }

    summary {
      font-weight: 600;
    }

    p {
      padding-bottom: var(--space-4);
    }
  `,
})
export class QuestionList {
  /**
   * A template reaches only members of its class, so the imported function is held in a field.
   */
  protected readonly closeOthers = closeOthers;
  @Input({ required: true }) questions!: readonly { readonly question: string; readonly answer: string }[];
}
