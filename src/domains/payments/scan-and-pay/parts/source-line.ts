/*
 * Writes one source of payment on a line, with its name, its masked number and a formatted amount,
 * as soon as the texts are there.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import { availableOn, type Source } from '../code';
import { loadTexts } from '../texts';

/** The card or account that pays, with what is available on it. */
@Component({
  selector: 'source-line',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      {{ source.accountName }} {{ source.accountNumber }}
      <small>
        {{ texts.Lbl_ScanAndPayBillReviewAvailableCredit }}
        {{ utils.formatCurrencyHelper(currency, availableOn(source)) }}
      </small>
    }
  `,
})
export class SourceLine {
  protected readonly utils = inject(AppUtils);
  protected readonly availableOn = availableOn;
  protected readonly texts$ = loadTexts('ScanAndPay300');
  @Input({ required: true }) source!: Source;
  /**
   * Comes from outside because a Source carries no currency; that belongs to the scanned code.
   */
  @Input({ required: true }) currency!: string;
}
