/*
 * Stands between the overview and the review for a customer who already has an assessment, and
 * tells him what to know before he changes it. It reads and writes nothing of the road's state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { steps } from '../road';
import { loadTexts } from '../texts';

/** What the customer should know before he changes the answers that the bank has. */
@Component({
  selector: 'before-review',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <p>{{ texts.Txt_Review }}</p>
          <notice-box [text]="texts.Txt_All" />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Next" (onTapEmitter)="goOn()" />
        </div>
      </zorv-page>
    }
  `,
})
export class BeforeReview {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('cka160Content');

  /**
   * Leads to the review and not to the first question, since his earlier answers are already
   * filled in there.
   */
  protected goOn(): void {
    this.animation.routingService('forward', '', steps.review);
  }
}
