/*
 * Confirms the issued policy from the reply kept in travelCoverRoad.state.order and shows its
 * certificate on request. Without a reply nothing is drawn; without a policy number the message
 * stays, but the number and the certificate button are left out. showCertificate uses isLoading as
 * its lock and error for its failure, which the notice box shows.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { controls } from '#core/controls/controls';
import { home } from '#core/routing/home';
import { DirectAsiaService } from '../direct-asia-service';
import { TravelCoverExit } from '../exit';
import { CoverSummary } from '../parts/cover-summary';
import { travelCoverRoad } from '../road';
import { loadTexts, type Texts } from '../texts';

/** The policy is issued. Here are its papers. */
@Component({
  selector: 'policy-issued',
  imports: [AsyncPipe, controls, CoverSummary],
  template: `
    @if (policy && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts.Hdr_Issued" [text]="texts.Txt_Issued" />
          @let number = policy.policyNumber;
          <cover-summary>
            @if (number) {
              <zorv-label-value [labelValue]="texts.Lbl_Policy" [contentValue]="number" />
            }
          </cover-summary>
          @if (number) {
            <div class="card">
              <button
                type="button"
                list-row
                icon="document"
                [spinnerBtn]="isLoading"
                (click)="showCertificate(number, texts)"
              >
                {{ texts.Btn_Certificate }}
              </button>
            </div>
          }
          <notice-box kind="bad" [text]="error" />
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="exit.leave(home)" />
        </div>
      </zorv-page>
    }
  `,
})
export class PolicyIssued {
  private readonly destroyRef = inject(DestroyRef);
  private readonly service = inject(DirectAsiaService);
  protected readonly exit = inject(TravelCoverExit);
  protected readonly home = home;
  protected readonly texts$ = loadTexts('da900');
  /**
   * Read once, when the screen is made. A later change of the reply isn't followed.
   */
  protected readonly policy = travelCoverRoad.state.order.reply;
  protected isLoading = false;
  protected error = '';

  protected showCertificate(
    policyNumber: string,
    { Btn_Certificate, Err_Certificate }: Texts['da900'],
  ): void {
    // A second tap while the first call is running is dropped.
    if (this.isLoading) return;
    this.isLoading = true;
    this.error = '';
    // finalize runs after success, after failure and when the screen is left, so the button never
    // stays locked. takeUntilDestroyed stands below it, so that leaving ends the call through it.
    this.service
      .showCertificate(policyNumber, Btn_Certificate)
      .pipe(
        finalize(() => (this.isLoading = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({ error: () => (this.error = Err_Certificate) });
  }
}
