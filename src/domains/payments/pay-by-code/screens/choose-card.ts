/*
 * Lists the customer's own cards and takes the chosen one on to the screen with its codes. The
 * chosen card travels in the state that the road keeps, not in the address. Leaving goes back by
 * the origin that was taken when the screen was made.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { CardPaymentApiService, type PayableCard, PayableCards } from '../../pay-to-card/public';
import { paymentOrigin } from '../../shared/origin';
import { codeRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** Whose code is shown. */
@Component({
  selector: 'choose-card-for-code',
  imports: [AsyncPipe, controls, PayableCards],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_PayToCardDestAccSelHeader" (back)="goCancel()" />
        <main class="page-body">
          <payable-cards [cards]="cards" [words]="texts" (choose)="choose($event)" />
        </main>
      </zorv-page>
    }
  `,
})
export class CodeGenerator100 {
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  private readonly service = inject(CardPaymentApiService);
  private readonly origin = paymentOrigin();

  readonly texts$ = loadTexts('CodeGenerator_100');
  /**
   * Wrapped in a function, so that the loading control decides when the cards are asked for.
   */
  readonly cards = new Loading(() => this.service.loadOwnCards());

  choose(card: PayableCard): void {
    // The card must be on the road before the routing starts: the guard of the next screen looks
    // for it there and would find none.
    codeRoad.state.card = card;
    this.animation.routingService('forward', '', steps.showCode);
  }

  goCancel(): void {
    this.wayBack.leave(this.origin);
  }
}
