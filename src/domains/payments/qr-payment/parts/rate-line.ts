/*
 * Turns the state of a live quote into a line of text: waiting, a held rate with its seconds, or a
 * failure with a button to try again. The quote comes in from the parent, while the account and
 * the scanned code are read from the payment road. The warning about the balance is independent of
 * the quote and can stand beside any of its states.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { fillIn } from '#base/text';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { Quoted } from '#business/live-quote';
import { type Quote, totalFxValue } from '../code';
import { qrRoad } from '../road';
import { loadTexts, type Texts } from '../texts';

/** What there is to say of the amounts: the exchange rate and how long it holds, or what is wrong. */
@Component({
  selector: 'rate-line',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @switch (quoted?.kind) {
        @case ('waiting') {
          <small role="status">{{ texts.Txt_Waiting }}</small>
        }
        @case ('held') {
          <small aria-hidden="true">{{ rateText(texts) }}</small>
          <small class="visually-hidden">{{ rateText(texts, (spoken$ | async)?.Lbl_ScanQR_Equal) }}</small>
        }
        @case ('failed') {
          @if (failures$ | async; as failures) {
            <notice-box
              kind="bad"
              [text]="isTooLittle ? texts.Txt_TooLittle : failures.Txt_SnP_ScanQR_900_ErrDesc6"
            />
            <button type="button" class="link" (click)="again()">
              {{ failures.Lbl_SnP_ScanQR_900_ErrRetry }}
            </button>
          }
        }
      }
      <notice-box kind="bad" [text]="isTooMuch ? texts.Err_Exceeds : ''" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    small {
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class RateLine {
  private readonly format = inject(AppUtils).format;
  protected readonly texts$ = loadTexts('Rate');
  protected readonly spoken$ = loadTexts('SnP_ScanQR_Aria');
  protected readonly failures$ = loadTexts('SnP_ScanQR_900');
  /**
   * While this is null, or of a kind that the template doesn't list, no line about the rate
   * appears.
   */
  @Input({ required: true }) quoted!: Quoted<Quote> | null;

  /** The account has less than that. */
  @Input() isTooMuch = false;

  /**
   * Called twice for a held rate, once for the eye with "=" and once for screen readers with a
   * word. Until that word has loaded, they get "=" too.
   */
  protected rateText({ Txt_Changed, Txt_Held }: Texts['Rate'], equals?: string): string {
    const { scanned, selectedAccount } = qrRoad.state;
    if (this.quoted?.kind !== 'held' || !scanned || !selectedAccount) return '';
    // A first quote has none before it and is compared with itself, so it reads as held and not as
    // changed.
    const { quote, before = quote, secondsLeft } = this.quoted;
    return fillIn(before.exchangeRate === quote.exchangeRate ? Txt_Held : Txt_Changed, {
      rate: totalFxValue(quote, selectedAccount, scanned.qrSnPResponse, this.format, equals),
      seconds: secondsLeft,
    });
  }

  protected get isTooLittle(): boolean {
    // False unless the quote has failed, and false is no CallFailure, so other states end up as
    // not too little.
    const why = this.quoted?.kind === 'failed' && this.quoted.why;
    return why instanceof CallFailure && why.customCode === 'TOO_LITTLE';
  }

  protected again(): void {
    // The new answer isn't kept here; the line changes when the parent passes on the next state.
    qrRoad.state.scanned?.rate.askAgain();
  }
}
