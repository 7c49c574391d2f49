import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** What has gone wrong, and the number to call about it. Without a text, nothing has. */
@Component({
  selector: 'mfp-err-hint',
  imports: [AsyncPipe, controls],
  template: `
    <notice-box kind="bad" [text]="errHint" />
    @if (errHint && (texts$ | async); as texts) {
      <call-us [text]="texts.Txt_Failed" />
    }
  `,
  styles: ':host { display: contents; }',
})
export class Failure {
  protected readonly texts$ = loadTexts('eMFP_ErrHint');
  @Input({ required: true }) errHint!: string;
}
