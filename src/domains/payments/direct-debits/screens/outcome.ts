/*
 * Shows how setting up a new direct debit ended. Success and refusal share this screen, and the
 * refusal in the shared request state decides between them: with one he sees an error title, the
 * notice and a way to retry, without one the confirmation with the payee's name. The review screen
 * sends him here in both cases.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { RefusalNotice } from '../parts/refusal-notice';
import { isSetUpAlready } from '../instructions';
import { eddaRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** Whether a new direct debit is set up. */
@Component({
  selector: 'edda-outcome',
  imports: [AsyncPipe, controls, RefusalNotice],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          @if (failure) {
            <result-message
              [title]="
                isSetUpAlready(failure)
                  ? texts.Hdr_eDDA_Confirmation_700_Duplicate
                  : texts.Hdr_eDDA_Confirmation_700_Error
              "
              [hasFailed]="true"
            />
            <refusal-notice [failure]="failure" />
          } @else {
            <result-message
              [title]="texts.Hdr_eDDA_Confirmation_700"
              [text]="fillIn(texts.Txt_eDDA_Confirmation_700, { payee })"
            />
          }
        </main>
        <div class="page-actions">
          @if (failure) {
            <zorv-button
              [text]="texts.Btn_eDDA_Confirmation_700_Retry"
              (onTapEmitter)="animation.routingService('backward', '', '')"
            />
            <button type="button" class="button button-quiet" (click)="actionDone()">
              {{ texts.Img_eDDA_Confirmation_700_Done }}
            </button>
          } @else {
            <zorv-button [text]="texts.Img_eDDA_Confirmation_700_Done" (onTapEmitter)="actionDone()" />
          }
        </div>
      </zorv-page>
    }
  `,
})
export class InstructionOutcome {
  protected readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('edda_confirmation_700');
  protected readonly fillIn = fillIn;
  protected readonly isSetUpAlready = isSetUpAlready;
  protected readonly payee = eddaRoad.state.entries.payeeMarchantName;
  /**
   * Read once, on creation. No refusal counts as success, so the request must have been answered
   * before this screen opens.
   */
  protected readonly failure = eddaRoad.state.request.refusal;

  /**
   * Used by both endings. Retry instead goes one step back: on a refusal the review was left in
   * the history, so he returns to his entries. After a success the review has been replaced and
   * isn't behind this screen any more.
   */
  protected actionDone(): void {
    this.animation.routingService('backward', '', steps.dashboard, { replaceUrl: true });
  }
}
