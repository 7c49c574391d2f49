/*
 * Loads the cards with the rewards each would earn for the chosen amount, and stores the one the
 * customer picks. The cards arrive together with the business content, and both may change the
 * purpose in the shared state before the list is shown. If loading fails, the cause decides
 * whether he leaves, goes back to the amount or sees the screen for failures.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, combineLatest, EMPTY, map, type Observable, throwError } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { loadBusinessContent } from '../../business-content';
import { PayByCardEntry } from '../../entry';
import type { PayingCard } from '../../records';
import { TollwayDataService } from '../../tollway-data-service';
import { RewardsRow } from '../parts/rewards-row';
import { SetUpHeader } from '../parts/set-up-header';
import { setUpRoad, steps, takeTerms } from '../road';
import { withOfferedPurpose } from '../set-up';
import { failed } from '../tags';
import { loadTexts } from '../../texts';

/** With these the bank refuses the amount, and no card. */
const amountRefusals = ['TransactionAmountLow', 'TransactionAmountHigh', 'ExceedsCreditLimit'];

/** Which card pays, and what it earns. */
@Component({
  selector: 'set-up-card',
  imports: [AsyncPipe, controls, RewardsRow, SetUpHeader],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_Card" />
        <main class="page-body">
          @if (cardInfo.value; as cards) {
            <div class="card">
              @for (card of cards; track card.cardId) {
                <button type="button" list-row icon="card" (click)="choose(card)">
                  {{ card.cardName }} {{ card.displayCardNumber }}
                  <rewards-row [card]="card" [label]="texts.Lbl_Earns" />
                </button>
              } @empty {
                <p class="empty-list" role="status">{{ texts.Txt_None }}</p>
              }
            </div>
          } @else {
            <loading-state [of]="cardInfo" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ChooseCard {
  private readonly service = inject(TollwayDataService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly entry = inject(PayByCardEntry);

  readonly texts$ = loadTexts('TollwaySetup_400');
  private readonly state = setUpRoad.state;
  private readonly content$ = loadBusinessContent();
  readonly cardInfo = new Loading(() => this.refreshRewardCards());

  private refreshRewardCards(): Observable<readonly PayingCard[]> {
    const { amount } = this.state;
    // Without an amount there is nothing to ask the bank, and the stream ends with neither cards
    // nor an error.
    if (!amount) return EMPTY;
    return combineLatest([this.service.apiTollwayRewardPointsList(amount), this.content$]).pipe(
      map(([cards, content]) => {
        // Changes the road's state in place, before the cards are handed on. It waits for both
        // answers, as the purpose on offer depends on cards and content.
        Object.assign(this.state, withOfferedPurpose(this.state, cards, content));
        return cards;
      }),
      catchError((error: unknown) => this.tollwayRewardsErrorHandler(error)),
    );
  }

  /**
   * The order of the cases counts: a cross-sell journey is left on any error, even when the bank
   * has refused the amount. Where the stream ends empty the error is dealt with, so the list
   * doesn't report it as well.
   */
  private tollwayRewardsErrorHandler(error: unknown): Observable<never> {
    // On the phone's own screen he can pay in another way.
    if (this.state.isCrossSell) {
      this.entry.leave(this.state);
      return EMPTY;
    }
    if (error instanceof CallFailure && amountRefusals.includes(error.customCode)) {
      // Stored before going back, because the screen for the amount reads it to show why and to
      // hold the customer there.
      this.state.amountRefusal = error.customCode;
      this.animation.routingService('backward', '', '');
      return EMPTY;
    }
    this.analytics.triggerSiteCatalyst('PAGELOAD', failed('Select Card To Pay With'));
    this.animation.routingService('forward', '', steps.notLoaded, {
      queryParams: { cameFrom: 'tollwaySetup400' },
    });
    // Passed on although he is led away, so that the list here counts as failed.
    return throwError(() => error);
  }

  choose(card: PayingCard): void {
    // The card must be in the state first, as the guard of the next step asks for it. A fee or
    // plan that belonged to another card goes with this.
    takeTerms({ card });
    this.animation.routingService('forward', '', steps.schedule);
  }
}
