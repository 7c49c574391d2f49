import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { loadTexts, type Texts } from '../texts';

/** Only the bank knows which days would do. */
const inTheBanksWords: readonly string[] = ['INVALID_SCHEDULE', 'CUT_OFF_TIME'];

/** Why the bank doesn't do what the customer wants. */
@Component({
  selector: 'failure-box',
  imports: [AsyncPipe, controls],
  template: `
    @if (why && (texts$ | async); as texts) {
      <notice-box kind="bad" [title]="text(texts, 'Hdr_' + why.customCode)" [text]="reason(texts, why)" />
    }
  `,
  styles: ':host { display: contents; }',
})
export class FailureBox {
  protected readonly texts$ = loadTexts('errContent');
  @Input({ required: true }) why?: CallFailure;

  protected text({ errors }: Texts['errContent'], key: string): string {
    const known: Readonly<Record<string, string>> = errors;
    return known[key] ?? '';
  }

  protected reason(texts: Texts['errContent'], { status, customCode, errorMsg }: CallFailure): string {
    if (status === null) return texts.Err_Offline;
    const own = inTheBanksWords.includes(customCode) ? errorMsg : this.text(texts, customCode);
    return own || texts.FPS_GenericErrorMsgTxt;
  }
}
