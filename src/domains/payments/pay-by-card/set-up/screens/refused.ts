/*
 * Tells the customer that the payment was refused and why, and offers two ways on: back to the
 * review, or out of the flow. It reads the state that setUpRoad shares between the screens, and
 * takes the refusal from it once, when the screen is created. The terms are shown again only where
 * the refusal carries the code invalidPaymentDescription.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { PayByCardEntry } from '../../entry';
import { TermsCard } from '../parts/terms-card';
import { setUpRoad, steps } from '../road';
import { loadTexts, type Texts } from '../../texts';

/** The payment is not set up, and why. */
@Component({
  selector: 'set-up-refused',
  imports: [AsyncPipe, controls, TermsCard],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Refused" [text]="errorMsg(texts)" [hasFailed]="true" />
          @if (refusal?.customCode === 'invalidPaymentDescription') {
            <terms-card [label]="texts.Link_TollwayReg_Rcp_TnC" />
            <p>{{ texts.Err_InvalidKeywordRemarkDesc }}</p>
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Change" (onTapEmitter)="lookAgain()" />
          <button type="button" class="button button-quiet" (click)="entry.leave(state)">
            {{ texts.Btn_Leave }}
          </button>
        </div>
      </zorv-page>
    }
  `,
})
export class SetUpRefused {
  private readonly animation = inject(AnimationService);
  readonly entry = inject(PayByCardEntry);

  readonly texts$ = loadTexts('TollwaySetup_920');
  readonly state = setUpRoad.state;
  readonly refusal = this.state.payment.refusal;

  errorMsg(texts: Texts['TollwaySetup_920']): string {
    // Where reasonIn finds no words for this refusal, the general text stands in, so the message
    // is not left without a reason.
    return reasonIn(this.refusal, texts) ?? texts.Err_Refused;
  }

  /** What was set up is still there, and can be sent again. */
  lookAgain(): void {
    // The plan in the state decides which review was the last step: with one chosen it is the
    // review of instalments, without one the plain review.
    const review = setUpRoad.state.plan ? steps.reviewInstalments : steps.review;
    this.animation.routingService('backward', '', review, { replaceUrl: true });
  }
}
