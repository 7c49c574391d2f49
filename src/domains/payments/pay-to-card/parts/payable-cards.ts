/*
 * Shows the cards as a list of buttons, each with the balance that its status selects, and emits
 * the one that is tapped. What appears depends on the loading value: rows for a filled list, a
 * status text for an empty one, and the loading state as long as there is no value.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { balanceOf, cardLabel, type PayableCard } from '../accounts';
import { loadTexts } from '../texts';

/** Lets the customer choose a card by what he owes on it. */
@Component({
  selector: 'payable-cards',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (cards.value?.length) {
        <div class="card">
          @for (card of cards.value; track card.cardId) {
            <button type="button" list-row (click)="choose.emit(card)">
              {{ cardLabel(card) }}
              @if (balanceOf(card); as balance) {
                <small>
                  {{ (words ?? texts)[balance.label] }}
                  {{ utils.formatCurrencyHelper(card.currencyCode, balance.amount) }}
                </small>
              }
            </button>
          }
        </div>
      } @else if (cards.value) {
        <p class="empty-list" role="status">{{ texts.Txt_None }}</p>
      } @else {
        <loading-state [of]="cards" [failure]="texts.Err_Load" />
      }
    }
  `,
})
export class PayableCards {
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('PayToCard_100');
  /**
   * Templates reach only members of their class, hence the imported functions are repeated as
   * fields. A card without a known status gets no balance line, as balanceOf then gives undefined.
   */
  protected readonly balanceOf = balanceOf;
  protected readonly cardLabel = cardLabel;

  /**
   * An empty list and a missing value differ: [] says that there are no cards, undefined that they
   * are loading or have failed.
   */
  @Input({ required: true }) cards!: Loading<readonly PayableCard[]>;
  /** What the page calls the balances, if it has words of its own. */
  @Input() words?: Readonly<Record<NonNullable<ReturnType<typeof balanceOf>>['label'], string>>;
  @Output() readonly choose = new EventEmitter<PayableCard>();
}
