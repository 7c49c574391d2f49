/*
 * Lets the customer settle how much to pay on the card in payToCardRoad.state: he taps one of the
 * amounts from amountsFor, types his own, or turns the statement into instalments instead. Tapped
 * and typed amounts both end in take, which stores the amount in that shared state and moves on to
 * the review. The card is read once, while the screen is built, so it has to be in the state
 * before then. Converting leaves the amount alone: it chooses the card in another service, then
 * hands over to the instalments feature.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { catchError, EMPTY, finalize, map } from 'rxjs';
import { type Decimal, isPositive } from '#base/money';
import { CardManageService } from '#business/cards/card-manage-service';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { LoggerService } from '#core/analytics/loggers';
import { WayBack } from '#core/app/way-back';
import type { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import {
  EppBookingService,
  InstalmentEntries,
  instalmentRules,
} from '#domains/lending/card-instalments/public';
import { paymentOrigin } from '../../shared/origin';
import { type AmountKind, amountsFor, cardLabel, lengthWithThousands, offersInstalments } from '../accounts';
import { cardInAddress, payToCardRoad, steps, tags } from '../road';
import { loadTexts, type Texts } from '../texts';

/** How much of the card's debt is paid. */
@Component({
  selector: 'choose-amount',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        @if (isFirstStep) {
          <page-header [title]="texts.Hdr_Amount" (back)="goCancel()" />
        } @else {
          <page-header [title]="texts.Hdr_Amount" (leave)="goCancel()" />
        }
        <main class="page-body">
          @if (card) {
            <p>{{ cardLabel(card) }}</p>
            @if (offered.length) {
              <div class="card">
                @for (one of offered; track one.kind) {
                  <button type="button" list-row (click)="take(one.amount)">
                    {{ label(one.kind, texts) }}
                    <strong end>{{ utils.formatWithSign(card.currencyCode, one.amount) }}</strong>
                  </button>
                }
                @if (convertible$ | async) {
                  <button type="button" list-row [spinnerBtn]="isConverting" (click)="convert()">
                    {{ texts.Lbl_PayToCardConvertToEpp }}
                  </button>
                }
              </div>
            }
            <form class="card" (submit)="goNext($event)">
              @if (offered.length) {
                <h2>{{ texts.Lbl_PayToCardPayAnyAmount }}</h2>
              }
              <zorv-textbox
                valueType="amount"
                [labelText]="texts.Lbl_PayToCardEnterAmount"
                [placeholder]="placeholder"
                [currencySymbol]="utils.currencyLabel(card.currencyCode)"
                [maxlength]="most"
                [value]="typed"
                (onChangeEmitter)="typed = $event"
              />
              <button type="submit" class="button" [disabled]="!isPositive(amount)">
                {{ texts.Lbl_PayToCardAmtInputNext }}
              </button>
            </form>
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    strong {
      white-space: nowrap;
      font-variant-numeric: tabular-nums;
    }

    form {
      display: grid;
      gap: var(--space-4);
    }
  `,
})
export class ChooseAmount {
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly logger = inject(LoggerService);
  readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  private readonly origin = paymentOrigin();
  private readonly cards = inject(CardManageService);
  private readonly instalments = inject(InstalmentEntries);
  private readonly bookings = inject(EppBookingService);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Has to stand above features, most and placeholder: fields are filled from top to bottom, and
   * those read it.
   */
  private readonly config = inject(AppStore).getGlobalConfig();
  private readonly features = this.config.functionsEligible;

  readonly texts$ = loadTexts('PayToCard_300');
  readonly cardLabel = cardLabel;
  readonly isPositive = isPositive;
  readonly most = lengthWithThousands(this.config.getMaxLength_Amount());
  readonly placeholder = this.features.payCardDefaultAmount ?? '';
  /**
   * Read once. A card put into the state later doesn't reach this screen, as the offered amounts
   * and the instalments are worked out from this one.
   */
  readonly card = payToCardRoad.state.card;
  /**
   * Empty without a card. When it is empty, the template leaves out the whole box of amounts, and
   * with it the button for instalments.
   */
  readonly offered = this.card ? amountsFor(this.card) : [];
  /** The latest statement, if enough of it is left to be paid in instalments. */
  readonly convertible$ =
    this.card && offersInstalments(this.features) && instalmentRules().convertsStatements
      ? this.bookings.getConvertibleStatement(this.card.cardId).pipe(catchError(() => EMPTY))
      : EMPTY;
  /** Back from the review, he finds what he has typed. */
  typed: string = payToCardRoad.state.amount ? this.utils.amountFormatter(payToCardRoad.state.amount) : '';

  /**
   * Turns the spinner of the button and keeps convert from running twice at once.
   */
  isConverting = false;

  /** Whoever has come with a card has no choice of cards to go back to. */
  readonly isFirstStep = inject(ActivatedRoute).snapshot.queryParamMap.has(cardInAddress);

  /**
   * Runs after all the fields above, so each of them has to bear a missing card. The address is
   * replaced, not added to, or going back in the browser would lead here and straight away again.
   */
  constructor() {
    // Without a card there is nothing to pay: the road begins with its choice.
    if (!this.card) this.animation.routingService('backward', '', steps.chooseCard, { replaceUrl: true });
  }

  /**
   * Worked out anew from typed at each reading, so the button and goNext judge the same text.
   * Undefined where no amount can be read from it.
   */
  get amount(): Decimal | undefined {
    return this.utils.readTyped(this.typed);
  }

  /**
   * Looks the text up by kind: 'minimum' gives Lbl_PayToCardPayMin. A new kind of amount needs its
   * entry here, or its button shows no words.
   */
  label(kind: AmountKind, texts: Texts['PayToCard_300']): string {
    return {
      stmt: texts.Lbl_PayToCardPayStmtBal_New,
      remaining: texts.Lbl_PayToCardPayOutstandingBal_New,
      current: texts.Lbl_PayToCardPayCurrentBal_New,
      minimum: texts.Lbl_PayToCardPayMin,
    }[kind];
  }

  /**
   * Stores before it moves on. A tapped amount replaces an earlier typed one and is what the text
   * box shows when he comes back.
   */
  take(amount: Decimal): void {
    payToCardRoad.state.amount = amount;
    this.animation.routingService('forward', '', steps.review);
  }

  goNext(event: Event): void {
    // Otherwise the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // An amount of 0 ends here, before anything is logged or stored; 50 goes on to take. The check
    // also rules out undefined, which take doesn't accept.
    if (!isPositive(this.amount)) return;
    this.logger.logMsgToServer('Selected custom amount for payment at Make a payment page');
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      ...tags.action('Payment Options', 'Card Payment-Pay any amount:Next button clicked'),
    );
    this.take(this.amount);
  }

  convert(): void {
    if (this.isConverting) return;
    this.isConverting = true;
    // The flag is freed on success, on failure and when the screen goes away. As needed runs
    // inside the stream, whatever it throws reaches the error handler below too.
    this.cards
      .chooseCard(this.card?.cardId)
      .pipe(
        map(needed),
        finalize(() => (this.isConverting = false)),
        // Whoever pays meanwhile is not led away from it.
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        // Gets no card as an argument, so it has to wait until chooseCard has answered.
        next: () => this.instalments.convertStatement(),
        error: (failure: CallFailure) => this.utils.notifyError(failure),
      });
  }

  /**
   * Serves both events of the page header: back where this is the first step, leave otherwise.
   */
  goCancel(): void {
    this.logger.logMsgToServer('Clicked cancel at Make a payment page');
    this.analytics.triggerSiteCatalyst(
      'ACTION',
      ...tags.action('Payment Options', 'Card Payment:Cancel button clicked'),
    );
    // Where he lands depends on how he came: the origin of the payment counts only for someone who
    // didn't arrive with a card in the address.
    this.wayBack.leave(this.isFirstStep ? '' : this.origin);
  }
}
