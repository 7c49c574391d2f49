/*
 * Shows why a call failed: the text that `reasonIn` finds for the failure, `Err_Other` where it
 * finds none, and an empty text while there is no failure.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { type CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** Why the bank has not done what the customer wanted. */
@Component({
  selector: 'refusal-notice',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <notice-box kind="bad" [text]="failure ? (reasonIn(failure, texts) ?? texts.Err_Other) : ''" />
    }
  `,
  styles: ':host { display: contents; }',
})
export class RefusalNotice {
  protected readonly texts$ = loadTexts('edda_words');
  protected readonly reasonIn = reasonIn;
  /**
   * The parent has to bind it, but may bind undefined.
   */
  @Input({ required: true }) failure?: CallFailure;
}
