import { AsyncPipe } from '@angular/common';
import { Component, inject, Input, type OnDestroy } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import type { FeatureStates } from '../security-features';
import { loadTexts } from '../texts';
import { FeatureEntries } from './feature-entries';

/** What has been set up, and what is left. */
@Component({
  selector: 'feature-sections',
  imports: [AsyncPipe, controls, FeatureEntries],
  template: `
    @if (texts$ | async; as texts) {
      @if (states.setUp.length) {
        <card-section [title]="texts.Txt_SFPConfirm_WhatYouHaveSetup">
          <feature-entries [features]="states.setUp" />
        </card-section>
      }
      @if (states.open.length) {
        <card-section [title]="texts.Txt_SFPConfirm_WhatIsLeft">
          <feature-entries [features]="states.open" [digipassErrorMsg]="digipassErrorMsg" />
        </card-section>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-5);
    }

    card-section + card-section {
      padding-top: var(--space-4);
      border-top: 1px solid var(--line);
    }
  `,
})
export class FeatureSections implements OnDestroy {
  private readonly store = inject(AppStore);
  readonly texts$ = loadTexts('SFPConfirmation');
  readonly digipassErrorMsg = this.store.getCustStore('digipassServerError') ?? '';

  @Input({ required: true }) states!: FeatureStates;

  /** The set-up is over: the next one begins without its failure. */
  ngOnDestroy(): void {
    this.store.addCustStore('digipassServerError');
  }
}
