import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { earnedKind } from './currencies';
import { earnedWords } from './earned-words';
import type { RewardCard } from './reward-cards';
import { loadTexts } from './texts';

/** The card whose points are spent, and how many it has. */
@Component({
  selector: 'card-balance',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <div list-row [icon]="icon">
          {{ card.title }} {{ card.number }}
          <small>{{
            fillIn(texts.Txt_Available, { earned: earned(card.balance, card.rewardCategoryCode) })
          }}</small>
        </div>
      </div>
    }
  `,
})
export class CardBalance {
  protected readonly texts$ = loadTexts('earned');
  protected readonly earned = earnedWords();
  protected readonly fillIn = fillIn;
  @Input({ required: true }) card!: RewardCard;

  protected get icon() {
    return earnedKind(this.card.rewardCategoryCode) === 'MILES' ? 'plane' : 'star';
  }
}
