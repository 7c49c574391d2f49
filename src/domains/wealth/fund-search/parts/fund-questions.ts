import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** What customers ask of funds. One answer shows at a time. */
@Component({
  selector: 'fund-questions',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (one of texts.Questions; track one.question) {
          <details name="fund-question">
            <summary list-row>{{ one.question }}</summary>
            <p>{{ one.answer }}</p>
          </details>
        }
      </div>
    }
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
export class FundQuestions {
  protected readonly texts$ = loadTexts('FundSearchMutualFundComponent');
}
