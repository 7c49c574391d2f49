/*
 * Asks whether the soft token is to be turned off, and shows how the removal goes. What the sheet
 * displays is derived from the submission alone: no state means the question, any other state the
 * progress view. The parent owns the open flag, so the sheet only asks to be closed.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { forkJoin } from 'rxjs';
import { controls } from '#core/controls/controls';
import type { TaskState } from '#core/controls/task-progress';
import { DigipassService } from '#core/soft-token/digipass-service';
import { screenSubmission } from '#core/step-up/submission';
import { loadTexts } from '../texts';

/** The sheet that turns the soft token off, once the customer has said so. */
@Component({
  selector: 'digipass-disable',
  imports: [AsyncPipe, controls],
  template: `
    @if (view$ | async; as view) {
      @let texts = view.texts;
      <zorv-bottomsheet
        [status]="status"
        [showCrossIcon]="!state"
        [clickOutsideToClose]="!state"
        [closeButtonAria]="view.overlay.Lbl_OverlayClose"
        (resetContent)="close()"
      >
        @if (state) {
          <task-progress
            [state]="state"
            [texts]="{
              busy: texts.Txt_DigipassDisablingLoading,
              success: texts.Txt_DigipassDisableSuccess,
              error: removal.refusal?.errorMsg || texts.Err_DigipassDisable,
            }"
            [doneText]="view.overlay.Lbl_OverlayDone"
            [closeText]="view.overlay.Lbl_OverlayClose"
            (close)="close()"
          />
        } @else {
          <h2>{{ texts.Hdr_DigipassDisable }}</h2>
          <p>{{ texts.Txt_DigipassDisable }}</p>
          <zorv-button [text]="texts.Btn_DigipassDisable" (onTapEmitter)="disable()" />
        }
      </zorv-bottomsheet>
    }
  `,
  styles: ':host { text-align: center; }',
})
export class DigipassDisable implements OnChanges {
  private readonly digipass = inject(DigipassService);
  readonly removal = screenSubmission();
  /**
   * Emits once, when both sets of texts have loaded; until then nothing is drawn.
   */
  readonly view$ = forkJoin({
    texts: loadTexts('DigipassDisable500'),
    overlay: loadTexts('DigipassResetUnlockCode900'),
  });

  @Input() status = false;
  /** The sheet is to be closed. */
  @Output() readonly resetContent = new EventEmitter<void>();

  /** Nothing: the customer is still thinking. */
  get state(): TaskState | undefined {
    // Busy is tested before the outcome, so a running removal shows as busy whatever came before.
    const { isBusy, outcome } = this.removal;
    if (isBusy) return 'busy';
    // Outcomes other than done and refused give undefined, which brings back the question with its
    // cross icon.
    return outcome?.kind === 'done' ? 'success' : outcome?.kind === 'refused' ? 'error' : undefined;
  }

  ngOnChanges(): void {
    // Each opening starts afresh, without the last success or refusal. On closing nothing is
    // reset, so the result doesn't turn back into the question while the sheet goes away.
    if (this.status) this.removal.renew();
  }

  disable(): void {
    this.removal.send(this.digipass.removal()).subscribe(({ kind }) => {
      // Success and refusal need no code here, since the state getter reads them from the
      // submission. An unknown outcome has no view of its own, so the sheet closes.
      if (kind === 'unknown') this.close();
    });
  }

  close(): void {
    this.resetContent.emit();
  }
}
