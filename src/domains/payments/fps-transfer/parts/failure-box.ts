/*
 * Draws a notice with the words that `wordsFor` finds for a failure, and nothing while there is
 * none. As the host has `display: contents`, it takes no room in the parent's grid.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { loadTexts, wordsFor } from '../texts';

/** Why the bank doesn't do what the customer wants, beside what he can change. */
@Component({
  selector: 'failure-box',
  imports: [AsyncPipe, controls],
  template: `
    @if (why && (texts$ | async); as texts) {
      @let words = wordsFor(why, texts);
      <notice-box kind="bad" [title]="words.title" [text]="words.text" />
    }
  `,
  styles: ':host { display: contents; }',
})
export class FailureBox {
  protected readonly texts$ = loadTexts('errContent');
  protected readonly wordsFor = wordsFor;
  /**
   * Parents must bind it, but may bind undefined as long as nothing has failed.
   */
  @Input({ required: true }) why?: CallFailure;
}
