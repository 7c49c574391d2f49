/*
 * Shows the cards that can be paid and starts a payment with the one chosen. The loaded cards go
 * to the list component, and its choice comes back to choose, which fills the shared state before
 * the next screen is opened.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import type { PayableCard } from '../accounts';
import { CardPaymentApiService } from '../card-payment-api-service';
import { PayableCards } from '../parts/payable-cards';
import { beginWith, steps } from '../road';
import { loadTexts } from '../texts';

/** Which card is paid. */
@Component({
  selector: 'choose-card',
  imports: [AsyncPipe, controls, PayableCards],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_PayToCardDestAccSelHeader" (back)="wayBack.leave()" />
        <main class="page-body">
          <payable-cards [cards]="cards" (choose)="choose($event)" />
        </main>
      </zorv-page>
    }
  `,
})
export class ChooseCard {
  private readonly animation = inject(AnimationService);
  private readonly service = inject(CardPaymentApiService);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('PayToCard_100');
  readonly cards = new Loading(() => this.service.loadCards());

  /**
   * Even the same card chosen again clears amount, source, note and purpose, as beginWith lays an
   * empty bill over the state. It comes before the move because the next screen reads the card
   * while it is built.
   */
  choose(card: PayableCard): void {
    beginWith(card);
    this.animation.routingService('forward', '', steps.chooseAmount);
  }
}
