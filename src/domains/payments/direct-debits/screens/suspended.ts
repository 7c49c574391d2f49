import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, map, of, switchMap } from 'rxjs';
import { lookUp } from '#base/words';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';
import { Decision } from '../decision';
import { InstructionFacts } from '../parts/instruction-facts';
import { RefusalNotice } from '../parts/refusal-notice';
import { loadTexts } from '../texts';

const { signingFailed } = notifications;

/** A direct debit by which nothing is collected at present, and the way to take it up again. */
@Component({
  selector: 'edda-suspended',
  imports: [AsyncPipe, controls, InstructionFacts, RefusalNotice],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_eDDA_ViewDetail_110" />
        @if (decision.details.value; as details) {
          <main class="page-body">
            <p role="status">
              {{ lookUp(texts.Txt_eDDA_SuspendDetail_110, details.standingInstructionStatusCode, '') }}
            </p>
            <instruction-facts [of]="details" />
          </main>
          @if (words$ | async; as words) {
            @if (['I', 'C'].includes(details.standingInstructionStatusCode ?? '')) {
              <div class="page-actions">
                <refusal-notice [failure]="decision.failure" />
                <notice-box kind="bad" [text]="showDPError ? words.Err_SoftToken : ''" />
                <zorv-button
                  [text]="texts.Btn_eDDA_SuspendDetail_110_Reactivate"
                  [spinnerBtn]="decision.isBusy"
                  (onTapEmitter)="decision.send('reactivate', 'reactivate', words.Txt_WhereToLook)"
                />
              </div>
            }
          }
        } @else {
          <main class="page-body">
            <loading-state
              [of]="decision.details"
              [failure]="texts.Lbl_eDDA_Dashbrd_100_UnabletoLoad"
              [retry]="texts.Link_eDDA_Dashbrd_100_Retry"
            />
          </main>
        }
      </zorv-page>
    }
  `,
})
export class SuspendedInstruction {
  protected readonly texts$ = loadTexts('edda_viewdetail_110');
  /**
   * The button and both notices wait for these words as well, whereas the status and the facts
   * need no more than texts$ and the details.
   */
  protected readonly words$ = loadTexts('edda_words');
  protected readonly lookUp = lookUp;
  protected readonly decision = new Decision();
  /** There is no soft token to sign with, and the phone doesn't sign either. It shows until anything else is told. */
  protected showDPError = false;

  constructor() {
    // Injected here and not inside switchMap, which runs later, outside the injection context,
    // where inject throws.
    const news = inject(NotificationService).notificationObservable;
    // The rule comes first and each notification is then measured against it: with N, the code of
    // signingFailed sets the flag and the next other code clears it; with Y it stays false. A
    // failed call counts as N, as an error would end the stream before any news was heard.
    // takeUntilDestroyed stands last so that it ends the inner news too.
    inject(BridgeService)
      .identityServiceGetTransmitSigningRule()
      .pipe(
        catchError(() => of('N')),
        switchMap((rule) => news.pipe(map(({ code }) => rule !== 'Y' && code === signingFailed.code))),
        takeUntilDestroyed(),
      )
      .subscribe((isWithoutToken) => (this.showDPError = isWithoutToken));
  }
}
