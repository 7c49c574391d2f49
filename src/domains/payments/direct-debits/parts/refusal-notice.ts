import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { loadTexts, type Texts } from '../texts';

/** Why the bank has not done what the customer wanted. */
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
  protected readonly texts$ = loadTexts('edda_words');
  @Input({ required: true }) failure?: CallFailure;

  protected reason({ status, customCode }: CallFailure, texts: Texts['edda_words']): string {
    const known: Readonly<Record<string, string>> = texts.Txt_Refusals;
    return known[customCode] ?? (status === null ? texts.Err_Offline : texts.Err_Other);
  }
}
