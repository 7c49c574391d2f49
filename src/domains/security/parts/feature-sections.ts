/*
 * Shows the features that are set up and those still open in two sections, and leaves out a
 * section whose list is empty. The parent hands in both lists; the texts are loaded here, and
 * nothing appears until they have arrived. A stored error message is passed on to the open
 * features alone.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import type { FeatureStates } from '../security-features';
import { loadTexts } from '../texts';
import { FeatureEntries } from './feature-entries';

/** What has been set up, and what is left. */
@Component({
  selector: 'feature-sections',
  imports: [AsyncPipe, FeatureEntries],
  template: `
    @if (texts$ | async; as texts) {
      @if (states.setUp.length) {
        <section>
          <h2>{{ texts.Txt_SFPConfirm_WhatYouHaveSetup }}</h2>
          <feature-entries [features]="states.setUp" />
        </section>
      }
      @if (states.open.length) {
        <section>
          <h2>{{ texts.Txt_SFPConfirm_WhatIsLeft }}</h2>
          <feature-entries [features]="states.open" [digipassErrorMsg]="digipassErrorMsg" />
        </section>
      }
    }
  `,
  styles: `
    :host,
    section {
      display: grid;
      gap: var(--space-3);
    }

    section + section {
      margin-top: var(--space-3);
      padding-top: var(--space-5);
      border-top: 1px solid var(--line);
    }
  `,
})
export class FeatureSections {
  readonly texts$ = loadTexts('SFPConfirmation');
  /**
   * Read once, when the component is created, so a message stored later doesn't reach this
   * instance.
   */
  readonly digipassErrorMsg = inject(AppStore).getCustStore('digipassServerError') ?? '';

  @Input({ required: true }) states!: FeatureStates;
}
