/*
 * Shows one card with its balance, or a selector when there is more than one card to choose from.
 * The rows for the selector are built from the inputs on first use and kept until an input
 * changes. A choice goes out through `cardChange` and leaves `card` as it is, so the parent must
 * pass the new card back in.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, type OnChanges, Output } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { earnedIcon } from './currencies';
import { earnedWords } from './earned-words';
import type { RewardCard } from './reward-cards';
import { loadTexts } from './texts';

interface CardRow extends SelectorRow {
  readonly card: RewardCard;
}

/** The card whose points are spent, and how many it has. Where he may, the customer turns to another one. */
@Component({
  selector: 'card-balance',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @if (cards.length > 1) {
          @let rows = rowsBy(texts.Txt_Available);
          <choice-row
            [label]="texts.Lbl_Card"
            [options]="rows"
            [chosen]="chosenIn(rows)"
            [isFixed]="isFixed"
            (chosenChange)="cardChange.emit($event.card)"
          />
        } @else {
          <div list-row [icon]="earnedIcon(card.rewardCategoryCode)">
            {{ card.title }} {{ card.number }}
            <small>{{
              fillIn(texts.Txt_Available, { earned: earned(card.balance, card.rewardCategoryCode) })
            }}</small>
          </div>
        }
      </div>
    }
  `,
})
export class CardBalance implements OnChanges {
  /**
   * These initialisers run while the component is being made, as `earnedWords` needs: it injects
   * services and ends its subscription with the component.
   */
  protected readonly texts$ = loadTexts('earned');
  protected readonly earned = earnedWords();
  protected readonly earnedIcon = earnedIcon;
  protected readonly fillIn = fillIn;
  private rows?: readonly CardRow[];
  @Input({ required: true }) card!: RewardCard;
  /** Among which he can choose. */
  @Input() cards: readonly RewardCard[] = [];
  /** Not now. */
  @Input() isFixed = false;
  @Output() readonly cardChange = new EventEmitter<RewardCard>();

  ngOnChanges(): void {
    // Drops the kept rows so that the next rendering builds them from the new inputs. A balance
    // altered inside the same array sets off no such call, and its old note would stay.
    this.rows = undefined;
  }

  protected rowsBy(available: string): readonly CardRow[] {
    // The template calls this at each check, and gets the same array until the inputs change. A
    // different `available` is ignored until then.
    return (this.rows ??= this.cards.map((card) => ({
      label: `${card.title} ${card.number}`,
      note: fillIn(available, { earned: this.earned(card.balance, card.rewardCategoryCode) }),
      card,
    })));
  }

  /**
   * Compares ids, since `card` may be another object than the one in the list. Without a match
   * nothing is chosen.
   */
  protected chosenIn = (rows: readonly CardRow[]): CardRow | undefined =>
    rows.find(({ card }) => card.cardId === this.card.cardId);
}
