/*
 * Confirms that the dispute has been sent, and shows the bank's reference if the reply has one. It
 * sends nothing itself: the reply comes from the submission that the summary has used, and the
 * button leads back to where the transaction was tapped.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { disputeRoad } from '../road';
import { loadTexts } from '../texts';

/** The bank looks into it. */
@Component({
  selector: 'dispute-result',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Page" [text]="texts.Txt_Next" />
          @if (reference) {
            <div class="card">
              <zorv-label-value [labelValue]="texts.Lbl_Reference" [contentValue]="reference" />
            </div>
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="navigateToTxnJournal()" />
        </div>
      </zorv-page>
    }
  `,
})
export class DisputeResult {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('disputeResult700');
  private readonly begunAt = disputeRoad.state.begunAt;
  /**
   * Without a reply, or without a reference in it, this is undefined and the card is left out.
   */
  protected readonly reference = disputeRoad.state.submission.reply?.disputeReferenceId;

  protected navigateToTxnJournal(): void {
    this.animation.returnTo(this.begunAt);
  }
}
