/*
 * Closes the set-up with the state of the security features and a button that leads home. The
 * features are looked up afresh through SecurityFeatures, so the page shows what phone and bank
 * report and not what the earlier steps believed. Until that answer is there, the template shows
 * the loading state under the heading.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { FeatureSections } from '../parts/feature-sections';
import { SecurityFeatures } from '../security-features';
import { loadTexts } from '../texts';

/** The end of the set-up: what works now, and what the customer has left for later. */
@Component({
  selector: 'sfp-confirmation',
  imports: [AsyncPipe, controls, FeatureSections],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          @if (states.value?.open?.length === 0) {
            <zorv-tickmark />
          }
          <h1>{{ texts.Hdr_SFPConfirm }}</h1>
          @if (states.value; as known) {
            <feature-sections [states]="known" />
          } @else {
            <loading-state [of]="states" failure="" />
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_SFPConfirm_Done" (onTapEmitter)="leave()" />
        </div>
      </zorv-page>
    }
  `,
})
export class SFPConfirmation {
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts('SFPConfirmation');
  private readonly features = inject(SecurityFeatures);
  /**
   * Features whose state could not be found out are in neither list, so the tick depends on the
   * open ones alone.
   */
  readonly states = new Loading(() => this.features.look());

  leave(): void {
    this.animation.routingService('forward', 'auth/SFPConfirmation', home);
  }
}
