/*
 * Keeps a sheet open as long as `why` is set, and words it through `wordsFor`. Closing is up to
 * the parent, who must clear `why` when `closed` is emitted.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { loadTexts, wordsFor } from '../texts';

/** Why a payment hasn't been made, over the screen on which the customer can mend it. */
@Component({
  selector: 'failure-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let words = why && wordsFor(why, texts);
      <question-sheet
        [status]="why !== undefined"
        [title]="words?.title || texts.Hdr_NotPaid"
        [text]="words?.text ?? ''"
        [noText]="texts.FPS_Error_Ok"
        (no)="closed.emit()"
      />
    }
  `,
})
export class FailureSheet {
  protected readonly texts$ = loadTexts('errContent');
  protected readonly wordsFor = wordsFor;
  /**
   * Where no title is found, or an empty one, the general `Hdr_NotPaid` stands in.
   */
  @Input({ required: true }) why?: CallFailure;
  @Output() readonly closed = new EventEmitter<void>();
}
