/*
 * Shows the code sheet for an OTP challenge and hands the finished code to StepUp, with the option
 * it was asked under. The sheet's other buttons call StepUp.change(), for a new code or for the
 * soft token. Lead and code length are worked out from the current challenge whenever they are
 * read, whereas hasToken is looked up again in ngOnChanges().
 */
import { Component, inject, Input, type OnChanges } from '@angular/core';
import { of } from 'rxjs';
import { fillIn, joined } from '#base/text';
import { holders, PhoneToken } from '#core/soft-token/phone-token';
import type { ChallengeOf } from '#core/step-up/challenge';
import { MessageCode } from '#core/step-up/message-code';
import { StepUp } from '#core/step-up/step-up';
import { CodeSheet } from './code-sheet';
import { Option } from './option';
import type { Purposes, StepUpTexts } from './step-up-texts';

/**
 * Digits by option: DEFAULT_MFA_OTP_10 makes ten. A new option needs its entry here, or pinLength
 * is undefined.
 */
const lengths = { DEFAULT_MFA_OTP: 6, DEFAULT_MFA_OTP_10: 10 } as const;

/** Asks for the code that the bank has sent to the customer. */
@Component({
  selector: 'app-one-time-code',
  imports: [CodeSheet, Option],
  template: `
    <app-code-sheet
      [challenge]="challenge"
      [texts]="texts"
      [title]="texts.LBL_MFA_EnterOTP"
      [lead]="lead"
      [codeName]="texts.Lbl_MFA_Accessibility_EnterOTP"
      [errorText]="texts.Txt_MFAPinError"
      [pinLength]="pinLength"
      [showAutofillMFA]="showAutofillMFA"
      (complete)="validatePin($event)"
    >
      <button app-option (click)="stepUp.change('OTP')">{{ texts.Lbl_MFA_SendNewOTP }}</button>
      @if (hasToken && challenge.alternatives.includes('DIGIPASS')) {
        <button app-option (click)="SendViaMobileToken()">{{ texts.Lbl_MFA_UseMobileToken }}</button>
      }
    </app-code-sheet>
  `,
})
export class OneTimeCode implements OnChanges {
  readonly stepUp = inject(StepUp);
  private readonly token = inject(PhoneToken);
  readonly showAutofillMFA = inject(MessageCode).isFilledIn;

  @Input({ required: true }) challenge!: ChallengeOf<'OTP'>;
  @Input({ required: true }) texts!: StepUpTexts;
  @Input({ required: true }) purposes!: Purposes;

  /** His soft token is in this phone, and not in another one. */
  hasToken = false;

  /** The sheet outlasts its challenge, and may be there for the next customer. */
  ngOnChanges(): void {
    // Withdraws the earlier answer first, so the soft token isn't offered until findHolder() has
    // named this customer.
    this.hasToken = false;
    this.token.findHolder().subscribe((holder) => (this.hasToken = holder === holders.customer));
  }

  get pinLength(): number {
    return lengths[this.challenge.option];
  }

  /**
   * The purpose is sought by group and screen first, such as 'authentication/x', then by 'x'
   * alone. Without a phone number, the part about where the code went is left out.
   */
  get lead(): string {
    const { sentTo: phone } = this.challenge;
    const sentTo = phone && fillIn(this.texts.Txt_MFA_SentTo, { phone });
    const { group, screen } = this.stepUp;
    return joined('. ', this.purposes[`${group}/${screen}`] ?? this.purposes[screen], sentTo);
  }

  validatePin(pin: string): void {
    // answer() takes a stream, since SoftToken passes it a call to the phone. Here the code is
    // known already, so of() wraps it.
    this.stepUp.answer(of(pin), this.challenge.option);
  }

  SendViaMobileToken(): void {
    this.stepUp.change('DIGIPASS');
  }
}
