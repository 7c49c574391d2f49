/*
 * Lets the customer choose how much of a card's points becomes cash, and sends the conversion.
 * Loading a card works out its terms and puts the card into the road's state, from which the
 * getters derive the points taken and left. The amount lives in that state too, so it is checked
 * against the limits at every load. Confirming records what was sent, and the outcome then decides
 * between staying here, the result, the failure page and home.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { forkJoin, map } from 'rxjs';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { knownReasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { StepUpDenied } from '#core/step-up/step-up';
import { AmountInRange } from '../../shared/amount-in-range';
import { CardBalance } from '../../shared/card-balance';
import { earnedWords } from '../../shared/earned-words';
import { pointsFor } from '../../shared/exchange';
import { type RewardCard, RewardCards } from '../../shared/reward-cards';
import { TermsRow } from '../../shared/terms-row';
import { ConvertToCashService } from '../convert-to-cash-service';
import { conversionRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

type Content = Texts['convertToCash600Contents'];

/** How much of what the card has earned becomes cash, and the conversion itself. */
@Component({
  selector: 'convert-to-cash',
  imports: [AmountInRange, AsyncPipe, CardBalance, controls, TermsRow],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_ConvertToCash" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (found.value; as found) {
            @if (found.card; as card) {
              <card-balance
                [card]="card"
                [cards]="found.cards"
                [isFixed]="state.redemption.isBusy"
                (cardChange)="turnTo($event)"
              />
            }
            @if (found.areTermsUntold) {
              <notice-box kind="bad" [text]="texts.Err_Load" />
            } @else if (!found.terms) {
              <notice-box [text]="found.card ? texts.Txt_NotThisCard : texts.Txt_None" />
            } @else if (found.terms.upperLimit < found.terms.lowerLimit) {
              <notice-box
                kind="warn"
                [text]="
                  fillIn(texts.Txt_TooFew, {
                    least: utils.formatCurrencyHelper(found.terms.currency, found.terms.lowerLimit),
                  })
                "
              />
            } @else {
              <p>{{ texts.Txt_ConvertToCash }}</p>
              <amount-in-range
                [label]="texts.Lbl_Amount"
                [least]="found.terms.lowerLimit"
                [most]="found.terms.upperLimit"
                [currency]="found.terms.currency"
                [hasDecimals]="found.terms.hasDecimals"
                [canSlide]="found.terms.canSlide"
                [(amount)]="state.cashToRedeem"
              />
              <div class="card" role="status">
                <zorv-label-value
                  [labelValue]="texts.Lbl_Takes"
                  [contentValue]="earned(pointsToConvert, code)"
                />
                <zorv-label-value
                  [labelValue]="texts.Lbl_Left"
                  [contentValue]="earned(pointsBalance, code)"
                />
              </div>
              <terms-row [name]="texts.Txt_Terms" of="convertToCash" [terms]="terms$ | async" />
              <p>{{ texts.Txt_Agree }}</p>
            }
          } @else {
            <loading-state [of]="found" [failure]="texts.Err_Load" />
          }
        </main>
        @if (canConvert || problem) {
          <div class="page-actions">
            <notice-box kind="bad" [text]="problem" />
            @if (canConvert) {
              <zorv-button
                [text]="texts.Btn_Confirm"
                [disabled]="!state.cashToRedeem"
                [spinnerBtn]="state.redemption.isBusy"
                (onTapEmitter)="onButtonClick(texts)"
              />
            }
          </div>
        }
      </zorv-page>
    }
  `,
})
export class ConvertToCash {
  private readonly cards = inject(RewardCards);
  private readonly service = inject(ConvertToCashService);
  private readonly animation = inject(AnimationService);
  /**
   * Starts with the card named in the address, or null, and changes when the customer turns to
   * another. The loader below reads it afresh at each run.
   */
  private cardId = inject(ActivatedRoute).snapshot.queryParamMap.get('cardId');
  protected readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('convertToCash600Contents');
  /**
   * The terms row gets a copy of these texts with one of them repeated under the name Dynamic_Hdr.
   */
  protected readonly terms$ = loadTexts('convertToCash800Contents').pipe(
    map((texts) => ({ ...texts, Dynamic_Hdr: texts.Txt_EPPBkHKTnCAndFactSheetPDFHeader })),
  );
  protected readonly earned = earnedWords();
  protected readonly fillIn = fillIn;
  protected readonly state = conversionRoad.state;
  /**
   * Shown above the button; empty means that there is nothing to tell.
   */
  protected problem = '';

  /**
   * forkJoin gives one value, once both calls have completed, so the card is always judged
   * together with the list of cards. A missing list counts as empty.
   */
  protected readonly found = new Loading(() =>
    forkJoin([this.cards.getCardAnew(this.cardId), this.cards.getCards()]).pipe(
      map(([card, cards]) => this.getCardDetails(card, cards ?? [])),
    ),
  );

  protected get code(): string | undefined {
    return this.state.card?.rewardCategoryCode;
  }

  /**
   * Decides whether the button is there at all. Equal limits still allow one amount: 10 to 10 can
   * be converted, while 10 to 8 gets the notice about too few points instead.
   */
  protected get canConvert(): boolean {
    const { terms } = this.found.value ?? {};
    return terms !== undefined && terms.upperLimit >= terms.lowerLimit;
  }

  /**
   * Derived anew at each read, so it follows the amount as it changes. Without an amount or a rate
   * it is 0 and not undefined, which lets pointsBalance subtract it as it is.
   */
  protected get pointsToConvert(): number {
    const { conversionRate } = this.found.value?.terms ?? {};
    const { cashToRedeem } = this.state;
    return cashToRedeem && conversionRate ? pointsFor(cashToRedeem, conversionRate) : 0;
  }

  /**
   * Before an amount is chosen this is the whole balance. With 5,000 points and an amount that
   * takes 1,200, it is 3,800.
   */
  protected get pointsBalance(): number {
    return (this.state.card?.balance ?? 0) - this.pointsToConvert;
  }

  protected turnTo({ cardId }: RewardCard): void {
    // Has to be set before the loader runs again, or the old card would be fetched once more. The
    // amount is not cleared here: getCardDetails does that when it sees that the card has changed.
    this.cardId = cardId;
    this.problem = '';
    this.found.again();
  }

  protected onButtonClick(texts: Content): void {
    const { card, cashToRedeem, redemption } = this.state;
    // The button is disabled without an amount, but the types still allow both to be missing.
    if (!card || !cashToRedeem) return;
    this.problem = '';
    // A copy of the figures as confirmed. A later load may clear the amount in the state, while
    // `sent` keeps what was really asked for.
    const sent = { cardId: card.cardId, cashToRedeem, pointsToConvert: this.pointsToConvert };
    this.state.sent = sent;
    redemption.send(this.service.selectAndCreditRedemption(sent)).subscribe((outcome) => {
      if (outcome.kind === 'refused') {
        // Nothing for what he can't mend here, and where he hasn't proved that it is he.
        this.problem = outcome.why instanceof StepUpDenied ? '' : (knownReasonIn(outcome.why, texts) ?? '');
        // An empty problem is the sign to move on to the failure page. With a text he stays here,
        // and the card is looked up again so that the limits fit what he has now.
        if (!this.problem) this.animation.routingService('forward', '', steps.failure);
        else this.found.lookAgain();
      }
      // Asks for the result to replace this address, so that going back doesn't lead to a form
      // already sent.
      if (outcome.kind === 'done')
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      // With neither a reply nor a refusal, the guards of both other screens have nothing to go
      // by, so he is taken home.
      if (outcome.kind === 'unknown') this.wayBack.leave(home);
    });
  }

  /**
   * Not just a reader: it also updates the road's state and the chosen card. A customer with a
   * single card skips the check for missing terms, and termsFor then runs even without a balance
   * or a rate.
   */
  private getCardDetails(card: RewardCard | undefined, cards: readonly RewardCard[]) {
    // Who has another card can turn to that one.
    const areTermsUntold = card && cards.length > 1 && !this.service.areTermsTold(card);
    // Undefined for three reasons: no card, terms that the bank hasn't told, or a card without a
    // programme. The template tells them apart by areTermsUntold and card.
    const terms = card && !areTermsUntold ? this.service.termsFor(card) : undefined;
    // Without an amount this is NaN, and both comparisons below are false, so nothing is cleared.
    // With an amount of 80 and a new upper limit of 50, the choice is dropped.
    const amount = Number(this.state.cashToRedeem);
    // Compares with the card of the load before, so it must come before the state takes the new
    // one. At the first load there is none, and an amount is then judged by the limits alone.
    const isOther = this.state.card && this.state.card.cardId !== card?.cardId;
    // After a refusal there may be less to spend than before, or other limits.
    if (isOther || (terms && (amount > terms.upperLimit || amount < terms.lowerLimit)))
      this.state.cashToRedeem = undefined;
    this.state.card = card;
    // It stays the one in hand, even if another has more to spend by then.
    if (card) this.cards.choose(card);
    return { card, cards, terms, areTermsUntold };
  }
}
