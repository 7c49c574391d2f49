/*
 * Draws the question whether the customer is still there, and passes on his answer. The component
 * has no state of its own: isAsking is read from SessionWarning and the session, so the sheet
 * closes when they change and not when a button is pressed. Staying calls keepAlive(), signing off
 * goes straight to LogOff.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { session } from '#base/session';
import { SessionWarning } from '#core/app/session-warning';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { SessionExtService } from '#core/session/session-ext-service';
import { LogOff } from '../log-off';
import { loadPopupTexts } from './texts';

/** Asks a customer of whom nothing has been heard for long whether he is still there. */
@Component({
  selector: 'app-session-prompt',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isAsking" [displayHeader]="false" [clickOutsideToClose]="false">
        <h2>{{ texts.Hdr_Session }}</h2>
        <p>{{ texts.Txt_Session }}</p>
        <zorv-button [text]="texts.Btn_Stay" (onTapEmitter)="stay()" />
        <button type="button" class="button button-quiet" (click)="logOff.declineExtension()">
          {{ texts.Btn_SignOff }}
        </button>
      </zorv-bottomsheet>
    }
  `,
  styles: ':host { text-align: center; }',
})
export class SessionPrompt {
  private readonly warning = inject(SessionWarning);
  private readonly extension = inject(SessionExtService);
  private readonly utils = inject(AppUtils);
  readonly logOff = inject(LogOff);
  readonly texts$ = loadPopupTexts();

  get isAsking(): boolean {
    // Both are needed: once the session is no longer a customer's, as after a timeout, the
    // question goes even if the warning still stands.
    return this.warning.isEnding && session.state === 'customer';
  }

  /** The question stays until the bank has answered. */
  stay(): void {
    // Only a failure is handled here, by showing it. Success needs no step, since isAsking follows
    // the warning.
    this.extension.keepAlive().subscribe({ error: (error: CallFailure) => this.utils.notifyError(error) });
  }
}
