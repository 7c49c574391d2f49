import { Component, inject, Input } from '@angular/core';
import { BridgeService } from '#core/bridge/bridge-service';
import { holders, PhoneToken } from '#core/soft-token/phone-token';
import type { ChallengeOf } from '#core/step-up/challenge';
import { NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { DigipassSetup } from '#domains/access/soft-token/public';
import { CodeSheet } from './code-sheet';
import { Option } from './option';
import type { StepUpTexts } from './step-up-texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Who forgets the unlock code leaves the challenge, and begins again with the new one. */
    showDPMoreOptions_PSD2?: boolean;
  }
}

/** Asks for the unlock code of the soft token in this phone, which then makes the code that the bank wants. */
@Component({
  selector: 'app-soft-token',
  imports: [CodeSheet, DigipassSetup, Option],
  template: `
    <app-code-sheet
      [challenge]="challenge"
      [isHidden]="forgotUnlockMFA"
      [texts]="texts"
      [title]="texts.Lbl_MFA_EnterUnlockCode"
      [lead]="challenge.toSign ? texts.Txt_TxnSigning_UnlockCodeUse : texts.Txt_MFA_UnlockCodeUse"
      [codeName]="texts.Lbl_MFA_Accessibility_EnterUnlockCode"
      [errorText]="texts.Err_InvalidDigipassOtp"
      [isSecret]="true"
      (complete)="handleDigiPass($event)"
    >
      @if (challenge.alternatives.includes('OTP')) {
        <button app-option (click)="sendViaSmsOtp()">{{ texts.Lbl_MFA_SendSmsOTP }}</button>
      }
      <button app-option (click)="startResetUnlock()">
        {{ challenge.toSign ? texts.Lbl_TxnSigning_ResetUnlockCode : texts.Lbl_MFA_ResetUnlockCode }}
      </button>
    </app-code-sheet>
    <digipass-setup [status]="forgotUnlockMFA" (resetContent)="endResetUnlock($event)" />
  `,
})
export class SoftToken {
  private readonly stepUp = inject(StepUp);
  private readonly phone = inject(BridgeService);
  private readonly store = inject(AppStore);
  private readonly token = inject(PhoneToken);
  private readonly bus = inject(NotificationService);

  @Input({ required: true }) challenge!: ChallengeOf<'DIGIPASS'>;
  @Input({ required: true }) texts!: StepUpTexts;

  /** The customer is choosing a new unlock code. */
  forgotUnlockMFA = false;

  handleDigiPass(unlockCode: string): void {
    const { toSign, option } = this.challenge;
    const code = toSign
      ? this.phone.callR47VascoGenerateOtpForTransactionSignOn(toSign, unlockCode)
      : this.phone.callR47VascoGenerateOtp(unlockCode, '');
    this.stepUp.answer(code, option);
  }

  sendViaSmsOtp(): void {
    this.stepUp.change('OTP');
  }

  startResetUnlock(): void {
    this.forgotUnlockMFA = true;
    const { showDPMoreOptions_PSD2 } = this.store.getGlobalConfig().functionsEligible;
    if (showDPMoreOptions_PSD2 === true) this.stepUp.leave();
    else this.stepUp.putAside();
  }

  /** With the new unlock code, a challenge that has waited can go on. */
  endResetUnlock(isReady: boolean): void {
    const { toSign } = this.challenge;
    this.forgotUnlockMFA = false;
    this.stepUp.takeUp(isReady);
    if (isReady || !toSign) return;
    // Without a soft token nothing can be signed, which the screen below says.
    this.token.findHolder().subscribe((holder) => {
      if (holder !== holders.customer) this.bus.notify(notifications.signingFailed);
    });
  }
}
