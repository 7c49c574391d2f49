/*
 * Folds the terms into a details element, so that only the label shows until the customer opens
 * it. The lines of Txt_Terms keep their order and are tracked by place, so two equal lines do no
 * harm.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../../texts';

/** The terms of paying by card, for whoever wants to read them. */
@Component({
  selector: 'terms-card',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <details>
        <summary list-row icon="document">{{ label }}</summary>
        @for (line of texts.Txt_Terms; track $index) {
          <p>{{ line }}</p>
        }
      </details>
    }
  `,
  styles: `
    p {
      padding-bottom: var(--space-3);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
  host: { class: 'card' },
})
export class TermsCard {
  /**
   * The same set of texts that set-up-facts loads.
   */
  protected readonly texts$ = loadTexts('TollwaySetup_600');
  @Input({ required: true }) label!: string;
}
