import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, startWith, Subject, switchMap } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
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
          @if (hasFailed) {
            <notice-box kind="bad" [text]="texts.Err_Load" />
            <zorv-button [text]="texts.Btn_TryAgain" (onTapEmitter)="retry.next()" />
          } @else if (!cards) {
            <span class="spinner" role="status" [attr.aria-label]="texts.Txt_Loading"></span>
          } @else {
            @if (cards.length) {
              <div class="card">
                @for (card of cards; track card.cardId) {
                  <button type="button" list-row (click)="choose(card)">
                    {{ card.cardName }} {{ card.displayCardNumber }}
                    <small>{{ texts[labels[card.cardBalanceStatus]] }} {{ balance(card) }}</small>
                  </button>
                }
              </div>
            } @else {
              <notice-box [text]="texts.Txt_None" />
            }
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    .spinner {
      margin: var(--space-7) auto;
    }
  `,
})
export class ChooseCard {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('payCard100');
  readonly labels = balanceLabels;
  readonly retry = new Subject<void>();
  /** Nothing while they are on their way. */
  cards?: readonly PayableCard[];
  hasFailed = false;

  constructor() {
    const service = inject(CardPaymentApiService);
    this.retry
      .pipe(
        startWith(undefined),
        switchMap(() => {
          this.hasFailed = false;
          return service.loadCards().pipe(
            catchError(() => {
              this.hasFailed = true;
              return EMPTY;
            }),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe((cards) => (this.cards = cards));
  }

  balance(card: PayableCard): string {
    return this.utils.formatCurrencyHelper(card.currencyCode, balanceShown(card));
  }

  /** What was chosen for another card doesn't fit this one. */
  choose(card: PayableCard): void {
    Object.assign(payToCardRoad.state, { card, amount: undefined, source: undefined });
    this.animation.routingService('forward', '', steps.chooseAmount);
  }
}
