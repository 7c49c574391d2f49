import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { balanceLabels, balanceShown, type PayableCard } from '../accounts';
import { CardPaymentApiService } from '../card-payment-api-service';
import { payToCardRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** Which card is paid. */
@Component({
  selector: 'choose-card',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="texts.Txt_PayToCardDestAccSelHeader"
          [backLabel]="texts.Lbl_Back"
          (back)="wayBack.leave()"
        />
        <main class="page-body">
          @if (cards.value?.length) {
            <div class="card">
              @for (card of cards.value; track card.cardId) {
                <button type="button" list-row (click)="choose(card)">
                  {{ card.cardName }} {{ card.displayCardNumber }}
                  <small>{{ texts[labels[card.cardBalanceStatus]] }} {{ balance(card) }}</small>
                </button>
              }
            </div>
          } @else if (cards.value) {
            <notice-box [text]="texts.Txt_None" />
          } @else {
            <loading-state [of]="cards" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ChooseCard {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly service = inject(CardPaymentApiService);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('payCard100');
  readonly labels = balanceLabels;
  readonly cards = new Loading(() => this.service.loadCards());

  balance(card: PayableCard): string {
    return this.utils.formatCurrencyHelper(card.currencyCode, balanceShown(card));
  }

  /** What was chosen for another card doesn't fit this one. */
  choose(card: PayableCard): void {
    Object.assign(payToCardRoad.state, { card, amount: undefined, source: undefined });
    this.animation.routingService('forward', '', steps.chooseAmount);
  }
}
