/*
 * Confirms a cancellation in words that fit the kind of payment. The payment is taken once from
 * the road's state, where the details screen leaves it, and gives both the mode that picks the
 * text and the tags for analytics.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import type { Enrolment } from '../../enrolments';
import { manageRoad, steps } from '../road';
import { cancelDone, tollwaymanage700 } from '../tags';
import { hasLumpSum, tagDetail } from '../terms';
import { loadTexts } from '../texts';

function modeOf(payment: Enrolment) {
  // Tested first, so a payment on a single date stays "single" whatever hasLumpSum would say.
  if (payment.paymentScheduleType === 'FUTURE_DATE') return 'single';
  return hasLumpSum(payment) ? 'lumpsum' : 'recurring';
}

/** Nothing more will be paid. */
@Component({
  selector: 'payment-cancelled',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="texts.Hdr_TollwayCancelPymtConf"
            [text]="texts.Txt_TollwayCancelPymtConf_Modes[mode]"
          />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Txt_TollwayCancelPymtConf_Done" (onTapEmitter)="goToList()" />
        </div>
      </zorv-page>
    }
  `,
})
export class PaymentCancelled {
  private readonly animation = inject(AnimationService);
  private readonly payment = manageRoad.state.cancelled;

  protected readonly texts$ = loadTexts('TollwayManage_700');
  /**
   * The fallback keeps this a valid key of the texts' modes.
   */
  protected readonly mode = this.payment ? modeOf(this.payment) : 'single';

  constructor() {
    // The tags are built from the payment, so without one no page is reported.
    if (this.payment) inject(AnalyticsEngine).openPage(tollwaymanage700, cancelDone(tagDetail(this.payment)));
  }

  protected goToList(): void {
    // Replaces this page in the history, so Back doesn't return to the confirmation.
    this.animation.routingService('forward', '', steps.list, { replaceUrl: true });
  }
}
