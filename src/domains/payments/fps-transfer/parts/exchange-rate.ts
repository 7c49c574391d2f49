/*
 * Follows a live quote and draws what it is at the moment: a spinner while waiting, the rate while
 * one is held, or the reason for a failure. The template switches on the `kind` that `quote.now`
 * emits, and any other kind draws nothing. After a failure that isn't lasting, a button calls
 * `quote.askAgain()`, and the outcome arrives through the same stream.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { fillIn } from '#base/text';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { controlWords } from '#core/controls/words';
import { AppUtils } from '#core/market/app-utils';
import type { Quote } from '../../shared/payment';
import type { LiveQuote } from '#business/live-quote';
import { loadTexts } from '../texts';
import { isLasting, type Wish } from '../transfers';
import { FailureBox } from './failure-box';

/** The rate at which money is exchanged, as long as the bank stands by it. Nothing where none is. */
@Component({
  selector: 'exchange-rate',
  imports: [AsyncPipe, controls, FailureBox],
  template: `
    @if (texts$ | async; as texts) {
      @if (quote.now | async; as quoted) {
        @switch (quoted.kind) {
          @case ('waiting') {
            <small>{{ texts.Txt_Waiting }} <span class="spinner"></span></small>
          }
          @case ('held') {
            <small>
              {{
                fillIn(texts.Txt_Rate, {
                  source,
                  destination,
                  rate: utils.amountFormatter(quoted.quote.rate),
                })
              }}
            </small>
          }
          @case ('failed') {
            <failure-box [why]="failure(quoted.why)" />
            @if (!isLasting(quoted.why)) {
              <button type="button" class="button button-quiet" (click)="quote.askAgain()">
                {{ words().Btn_TryAgain }}
              </button>
            }
          }
        }
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }
  `,
})
export class ExchangeRate {
  protected readonly texts$ = loadTexts('ExchangeRate');
  protected readonly words = controlWords();
  protected readonly utils = inject(AppUtils);
  protected readonly fillIn = fillIn;
  /**
   * Gets the raw reason, not the one wrapped by `failure`. Asking again is offered only where it
   * says no.
   */
  protected readonly isLasting = isLasting;
  @Input({ required: true }) quote!: LiveQuote<Wish, Quote>;
  /** Currencies. */
  @Input({ required: true }) source!: string;
  @Input({ required: true }) destination!: string;

  /**
   * The stream may fail with anything, but the box takes a `CallFailure` only. Whatever else comes
   * is wrapped with status 200 and no code, and the cause is kept as the third argument.
   */
  protected failure(why: unknown): CallFailure {
    return why instanceof CallFailure ? why : new CallFailure(200, '', why);
  }
}
