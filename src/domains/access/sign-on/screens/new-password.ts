/*
 * Takes a new password from a customer and brings him back to the sign-on page. The password goes
 * encrypted into a plan that the recovery service makes and the screen's submission sends; the
 * outcome decides whether he leaves or reads a refusal and tries again. The user id comes from the
 * shared recovery road, and both it and the notice of success travel on through the visit store.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, type OnDestroy, ViewChild } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { PasswordEntry } from '../parts/password-entry';
import { Recovery } from '../recovery';
import { recoveryRoad } from '../recovery-road';
import { type Content, loadTexts } from '../later-texts';

type Texts = Content['newPassword'];

/** Shows a recognised customer the user id, and takes a new password. */
@Component({
  selector: 'new-password',
  imports: [AsyncPipe, controls, PasswordEntry],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_NewPassword" (back)="goToSignOn('backward')" />
        <main class="page-body">
          <zorv-label-value [labelValue]="texts.Lbl_UserId" [contentValue]="userId" />
          <password-entry
            [labelText]="texts.Lbl_NewPassword"
            [errorText]="refusal"
            [showText]="texts.Lbl_Show"
            [hideText]="texts.Lbl_Hide"
            (confirmed)="confirm(texts)"
          />
          @if (!refusal.includes(texts.Txt_Rules)) {
            <zorv-text-desc>{{ texts.Txt_Rules }}</zorv-text-desc>
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Lbl_Confirm"
            [disabled]="entry?.isEmpty ?? true"
            [spinnerBtn]="newPassword.isBusy"
            (onTapEmitter)="confirm(texts)"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class NewPassword implements OnDestroy {
  private readonly recovery = inject(Recovery);
  private readonly store = inject(AppStore);
  private readonly animation = inject(AnimationService);
  @ViewChild(PasswordEntry) readonly entry?: PasswordEntry;

  readonly texts$ = loadTexts('newPassword');
  /**
   * Read once, when the screen is created. Later code uses this copy, since ngOnDestroy ends the
   * road.
   */
  readonly userId = recoveryRoad.state.userId ?? '';
  readonly newPassword = screenSubmission();
  refusal = '';

  confirm(texts: Texts): void {
    // The button and the confirmed event of the field both lead here, and the button's disabled
    // state holds back only the first, so the conditions are tested again.
    if (!this.entry || this.entry.isEmpty || this.newPassword.isBusy) return;
    this.refusal = '';
    const plan = this.recovery.setPassword(this.entry.encrypted(), texts.Txt_WhereToLook);
    this.newPassword.send(plan).subscribe((outcome) => {
      // The notice is stored before the navigation below, so that it is there when the sign-on
      // page opens.
      if (outcome.kind === 'done')
        this.store.addVistStore('signOnNotice', { header: texts.Hdr_Done, message: texts.Txt_Done });
      if (this.newPassword.isSpent) this.goToSignOn('forward');
      if (outcome.kind !== 'refused') return;
      // An empty message from the bank also falls back to the text about the connection, because
      // of the || operator.
      this.refusal = outcome.why.errorMsg || texts.Err_NoConnection;
      this.entry?.focus();
    });
  }

  goToSignOn(direction: 'forward' | 'backward'): void {
    this.store.addVistStore('foundUserId', this.userId);
    this.animation.routingService(direction, '', 'main', { replaceUrl: true });
  }

  /** Whoever comes back here proves anew who they are. */
  ngOnDestroy(): void {
    recoveryRoad.end();
  }
}
