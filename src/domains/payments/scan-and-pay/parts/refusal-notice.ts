/*
 * Turns a failure of any type into one sentence in a red box, once the texts have loaded.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { loadTexts, type Texts } from '../texts';

/** Why a code can't be scanned or paid. */
@Component({
  selector: 'refusal-notice',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <notice-box kind="bad" [text]="failure ? reason(failure, texts) : ''" />
    }
  `,
  styles: ':host { display: contents; }',
})
export class RefusalNotice {
  protected readonly texts$ = loadTexts('ScanAndPay900');
  /** Of the bank, or of the phone. */
  @Input({ required: true }) failure: unknown;

  /**
   * Whatever isn't a CallFailure is put down to the scanner. Otherwise a text for the bank's own
   * code comes first, whatever the status. A code without a text gives Err_Offline if the status
   * is null, and Err_Other if it is, say, 500.
   */
  protected reason(failure: unknown, texts: Texts['ScanAndPay900']): string {
    if (!(failure instanceof CallFailure)) return texts.Err_NoScanner;
    const known: Readonly<Record<string, string>> = texts.Txt_Refusals;
    return known[failure.customCode] ?? (failure.status === null ? texts.Err_Offline : texts.Err_Other);
  }
}
