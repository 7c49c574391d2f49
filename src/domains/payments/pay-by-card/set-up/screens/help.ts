/*
 * Shows questions and answers about paying by card as a list that folds open, all of it from the
 * loaded texts. A question is rendered as markup through the safeMarkup pipe, while each line of
 * its answer is plain interpolated text, so tags in an answer would appear as characters. Both
 * loops track by index, which suits rows without an id.
 */
import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../../texts';

/** What customers ask about paying by card. */
@Component({
  selector: 'set-up-help',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Help" />
        <main class="page-body">
          <div class="card">
            @for (selectedQuestion of texts.Questions; track $index) {
              <details>
                <summary list-row><span [markup]="selectedQuestion.question | safeMarkup"></span></summary>
                @for (line of selectedQuestion.label; track $index) {
                  <p>{{ line }}</p>
                }
              </details>
            }
          </div>
        </main>
      </zorv-page>
    }
  `,
  styles: `
    details + details {
      border-top: var(--hairline) solid var(--line);
    }

    p {
      padding-bottom: var(--space-3);
      color: var(--ink-soft);
    }
  `,
})
export class Help {
  readonly texts$ = loadTexts('TollwaySetup_060');
}
