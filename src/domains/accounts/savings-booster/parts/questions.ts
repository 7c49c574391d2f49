/*
 * Shows the questions and answers from the faq texts in a bottom sheet. The details elements share
 * one name, so browsers that support this close the open answer when another is opened. Tracking
 * by question means that each question text should occur once.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** What customers ask about the booster. */
@Component({
  selector: 'hysa-faq',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="faqPopUp" (resetContent)="faqPopupClose.emit()">
        <h2>{{ texts.Hdr_Page }}</h2>
        <div>
          @for (one of texts.Questions; track one.question) {
            <details name="booster-question">
              <summary list-row>{{ one.question }}</summary>
              <p>{{ one.answer }}</p>
            </details>
          }
        </div>
      </zorv-bottomsheet>
    }
  `,
  styles: `
    details + details {
      border-top: var(--hairline) solid var(--line);
    }

    details > p {
      padding-bottom: var(--space-4);
    }
  `,
})
export class HysaFaq {
  protected readonly texts$ = loadTexts('faq');
  /**
   * Owned by the parent, which has to set it back to false when faqPopupClose fires.
   */
  @Input() faqPopUp = false;
  @Output() readonly faqPopupClose = new EventEmitter<void>();
}
