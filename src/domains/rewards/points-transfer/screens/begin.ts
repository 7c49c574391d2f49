/*
 * Explains a points transfer in three steps and lets the customer settle which card gives the
 * points. The card named in the `cardId` query parameter is loaded together with the list of
 * cards, and picking another card loads both again. Going on writes the card into the shared
 * `transferRoad` state, from which the later screens read it, and opens the choice of partner.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { forkJoin, map } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { CardBalance } from '../../shared/card-balance';
import { type RewardCard, RewardCards } from '../../shared/reward-cards';
import { steps, transferRoad } from '../road';
import { loadTexts } from '../texts';

/** What a transfer is, and which card gives. */
@Component({
  selector: 'begin-transfer',
  imports: [AsyncPipe, CardBalance, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_PointsTransfer_Edu" (back)="wayBack.leave()" />
        <main class="page-body">
          <div class="page-message">
            <line-icon class="picture" name="plane" />
            <p>{{ texts.Txt_PointsTransfer_Edu }}</p>
          </div>
          <ol class="card">
            <li list-row>{{ texts.Txt_PointsTransfer_Edu_Step1 }}</li>
            <li list-row>{{ texts.Txt_PointsTransfer_Edu_Step2 }}</li>
            <li list-row>{{ texts.Txt_PointsTransfer_Edu_Step3 }}</li>
          </ol>
          @if (found.value; as found) {
            @if (found.card; as card) {
              <card-balance [card]="card" [cards]="found.cards" (cardChange)="turnTo($event)" />
            } @else {
              <p class="empty-list" role="status">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="found" [failure]="texts.Err_Load" />
          }
        </main>
        @if (found.value?.card; as card) {
          <div class="page-actions">
            <zorv-button [text]="texts.Btn_PointsTransfer_Edu_LetsGo" (onTapEmitter)="continueTo100(card)" />
          </div>
        }
      </zorv-page>
    }
  `,
})
export class BeginTransfer {
  private readonly animation = inject(AnimationService);
  private readonly cards = inject(RewardCards);
  private cardId = inject(ActivatedRoute).snapshot.queryParamMap.get('cardId');
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('pointsTransfer050Content');
  /**
   * `forkJoin` gives a value only when both requests have completed, so the card and the list
   * appear together. The function reads `cardId` when it runs, not when it is made. A missing list
   * becomes an empty one, while a missing card leads to the empty-list text and no button.
   */
  protected readonly found = new Loading(() =>
    forkJoin([this.cards.getCardAnew(this.cardId), this.cards.getCards()]).pipe(
      map(([card, cards]) => ({ card, cards: cards ?? [] })),
    ),
  );

  protected turnTo(card: RewardCard): void {
    this.cards.choose(card);
    // This has to come before the reload, which asks for the card by this id.
    this.cardId = card.cardId;
    this.found.again();
  }

  protected continueTo100(card: RewardCard): void {
    // What he has said of another card's points doesn't fit these.
    if (card.cardId !== transferRoad.state.card?.cardId) transferRoad.end();
    // Stored even when the id is the same, so that the road holds the card as just loaded. It
    // comes after `end()`, which would drop it.
    transferRoad.state.card = card;
    this.animation.routingService('forward', '', steps.choosePartner);
  }
}
