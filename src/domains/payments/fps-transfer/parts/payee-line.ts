/*
 * Shows a payee's name under a label, and below it the kind and number by which he is paid. The
 * name appears at once, the second line when the texts have come.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { kindOf, shownNumber } from '../proxies';
import { loadTexts, type Texts } from '../texts';
import type { Payee } from '../transfers';

/** Who gets the money, and by what he is known. */
@Component({
  selector: 'payee-line',
  imports: [AsyncPipe, controls],
  template: `
    <zorv-label-value [labelValue]="label" [contentValue]="payee.accountName" />
    @if (texts$ | async; as texts) {
      <small>{{ kind(texts) }} | {{ shownNumber(payee) }}</small>
    }
  `,
  styles: `
    small {
      padding-bottom: var(--space-2);
      overflow-wrap: anywhere;
    }
  `,
})
export class PayeeLine {
  protected readonly texts$ = loadTexts('FPS_PaymentReview_600');
  /**
   * A mobile number 91234567 with country code 852 is shown as "+852 91234567".
   */
  protected readonly shownNumber = shownNumber;
  @Input({ required: true }) payee!: Payee;
  @Input({ required: true }) label!: string;

  /**
   * The names have lower-case keys because `kindOf` lowers `regType` before it looks: "MobileNo"
   * finds `mobileno`.
   */
  protected kind(texts: Texts['FPS_PaymentReview_600']): string {
    return kindOf(this.payee, {
      emailaddress: texts.Lbl_FPS600_EmailAddress,
      mobileno: texts.Lbl_FPS600_MobileNumber,
      fpsidentifier: texts.Lbl_FPS600_FPSID,
    });
  }
}
