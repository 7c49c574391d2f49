/*
 * Draws a row with what the dashboard's current card has earned, and opens the rewards of that
 * card on a tap. It pairs the current card with the list of reward cards, which is fetched at the
 * start and again after each change in the journal. The async pipe gives null before the first
 * answer, which draws the empty row. A card that isn't in the list gives undefined, which draws
 * nothing.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, map, startWith, switchMap } from 'rxjs';
import { TransService } from '#business/cards/trans-service';
import { TxnJournalService } from '#business/cards/txn-journal-service';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { earnedWords } from '../shared/earned-words';
import { type RewardCard, RewardCards } from '../shared/reward-cards';
import { loadTexts } from '../shared/texts';

/** What the current card has earned, for the dashboard of the cards, and the way to spend it. */
@Component({
  selector: 'card-points',
  imports: [AsyncPipe, controls],
  template: `
    @let card = card$ | async;
    @if (card) {
      <button type="button" list-row icon="star" (click)="open(card)">
        {{ earned(card.balance, card.rewardCategoryCode) || (texts$ | async)?.Txt_Untold }}
      </button>
    } @else if (card === null) {
      <!-- Keeps its place until the bank has answered. -->
      <div list-row></div>
    }
  `,
})
export class CardPoints {
  private readonly cards = inject(RewardCards);
  private readonly app = inject(AppService);

  protected readonly earned = earnedWords();
  protected readonly texts$ = loadTexts('earned');
  /** Points may have paid whatever changes the transactions. */
  protected readonly card$ = combineLatest([
    inject(TransService).currentCard$,
    inject(TxnJournalService).changes.pipe(
      startWith(undefined),
      switchMap(() => {
        // Renewed before the cards are read, as a change may have altered the balances. switchMap
        // lets go of the list still awaited when another change arrives.
        this.cards.renew();
        return this.cards.getCards();
      }),
    ),
  ]).pipe(map(([current, cards]) => cards?.find(({ cardId }) => cardId === current?.encodedCardNumber)));

  /**
   * The id goes along because the rewards page takes its card from the link when one is named.
   */
  protected open({ cardId }: RewardCard): void {
    this.app.navigateWithDeeplink('LUMORA_REWARDS', { cardId });
  }
}
