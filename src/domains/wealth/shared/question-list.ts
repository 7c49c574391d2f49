import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';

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
  @Input({ required: true }) questions!: readonly { readonly question: string; readonly answer: string }[];

  /** By hand, as the web views of older phones can't group them. */
  protected closeOthers(shown: HTMLDetailsElement): void {
    if (!shown.open) return;
    for (const other of shown.parentElement?.querySelectorAll('details') ?? [])
      if (other !== shown) other.open = false;
  }
}
