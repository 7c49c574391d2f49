/*
 * Lets the customer set an amount within the limits of a statement and choose a plan for it on the
 * same page. load() finds card and statement, and begin() sets the limits and, where it can, a
 * first amount. Typing and sliding both end in type(), which drops the plans; getRepaymentData()
 * makes the conversion that brings them back. This screen puts nothing into the road until a plan
 * is chosen, when review() stores conversion and plan together.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { tap } from 'rxjs';
import { showDay } from '#base/days';
import { type Decimal, readDecimal, withPlainBlanks } from '#base/money';
import { fillIn } from '#base/text';
import type { Card, Statement } from '#business/cards/records';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { Slider } from '#lumora/primitives/slider/slider';
import { EppBookingService } from '../epp-booking-service';
import { InstalmentEntries } from '../instalment-entries';
import { PlanChooser } from '../parts/plan-chooser';
import type { Conversion, EppPlan } from '../plans';
import { convert, instalmentRoad, steps } from '../road';
import { instalmentRules } from '../rules';
import { limitsOf, partOf } from '../selection';
import { InstalmentTags } from '../tags';
import { loadTexts } from '../texts';

/** How much of his latest statement the customer pays in instalments, and in how many. */
@Component({
  selector: 'convert-statement',
  imports: [AsyncPipe, controls, PlanChooser, Slider],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_EPPBkHeader1" (back)="goToBack()" />
        <main class="page-body">
          @if (card && statementData) {
            <p>
              {{
                fillIn(texts.Txt_Statement, {
                  card: card.cardName + ' ' + card.cardNumber,
                  date: showDay(statementData.statementDate),
                })
              }}
            </p>
            @if (dontDisplaySlider) {
              <p>
                {{ texts.Txt_EPPBk_EligibleAmount }} <strong>{{ amount(upperLimit) }}</strong>
              </p>
            } @else {
              <form class="card" (submit)="onClickCalculate($event)">
                <zorv-textbox
                  valueType="amount"
                  [labelText]="texts.Lbl_Amount"
                  [currencySymbol]="statementData.currencyCode"
                  [decimalFormat]="rules.takesDecimals"
                  [value]="typed"
                  [errorText]="isInRange ? '' : range(texts)"
                  (onChangeEmitter)="type($event)"
                />
                @if (isMostKnown) {
                  <lumora-uiux-slider
                    variation="bare"
                    [sliderAria]="{ ariaLabel: texts.Lbl_Slider }"
                    [adjustedValue]="statementInput || lowerLimit"
                    [redeemMinValue]="lowerLimit"
                    [redeemMaxValue]="upperLimit"
                    [stepValue]="step"
                    [formatMinValue]="amount(lowerLimit)"
                    [formatMaxValue]="amount(upperLimit)"
                    (valueChangedEmitter)="setAmount($event)"
                    (rangeSlideEndEmitter)="getRepaymentData()"
                  />
                }
                @if (!conversion) {
                  <button type="submit" class="button" [disabled]="!isInRange">
                    {{ texts.Lbl_EPPBkAmountCalculate }}
                  </button>
                }
              </form>
            }
            @if (conversion) {
              <plan-chooser [conversion]="conversion" (planChosen)="review($event)" />
            }
          } @else if (offer.value && !card) {
            <notice-box [text]="namedCard ? texts.Txt_OtherCard : texts.Txt_NoCard" />
          } @else if (offer.value) {
            <notice-box [title]="texts.Txt_NotEligible" [text]="texts.Txt_NotEligibleDesc" />
          } @else {
            <loading-state [of]="offer" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    /* What leads on stands at the lower edge. */
    main {
      display: flex;
      flex: 1;
      flex-direction: column;
    }

    form {
      display: grid;
      gap: var(--space-3);
    }
  `,
})
export class ConvertStatement {
  private readonly bookings = inject(EppBookingService);
  protected readonly showDay = showDay;
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly animation = inject(AnimationService);
  private readonly entries = inject(InstalmentEntries);
  protected readonly rules = instalmentRules();
  protected readonly texts$ = loadTexts('Statement');
  protected readonly fillIn = fillIn;
  protected readonly step = 100;
  /** Who leads here may name a card. */
  protected readonly namedCard = inject(ActivatedRoute).snapshot.queryParamMap.get('cardId');

  protected card?: Card;
  protected statementData?: Statement;

  protected lowerLimit = 0;
  /** Infinite where the bank doesn't say how much is left to pay. */
  protected upperLimit = 0;
  protected typed = '';
  /** What the box says, without its decimals. */
  protected statementInput = 0;
  /** What the plans below are for. Another amount drops them. */
  protected conversion?: Conversion;

  /**
   * Stands below the fields that load() fills. Field initialisers run in order, so a field placed
   * further down could be reset after a load that finishes at once.
   */
  protected readonly offer = new Loading(() => this.load());

  constructor() {
    // Without this, begin() could fill in the amount of a booking that is already spent.
    if (instalmentRoad.state.booking.isSpent) instalmentRoad.end();
    inject(InstalmentTags).opened('Select Repayment Plan', true);
  }

  private load() {
    return this.bookings.findConvertibleStatement(this.namedCard ?? undefined).pipe(
      tap(({ card, statement }) => {
        this.card = card;
        // Without a card this stores undefined, so the id of an earlier card doesn't stay behind.
        this.store.addCustStore('CURRENT_CARD_ID', card?.encodedCardNumber);
        if (statement) this.begin(statement);
      }),
    );
  }

  protected get isMostKnown(): boolean {
    return this.upperLimit < Infinity;
  }

  protected get dontDisplaySlider(): boolean {
    // With limits of 500 and 500 there is nothing to choose, so the amount is shown as text. With
    // 500 and an unknown maximum the form stays, without its slider.
    return this.upperLimit <= this.lowerLimit;
  }

  protected get isInRange(): boolean {
    return this.statementInput >= this.lowerLimit && this.statementInput <= this.upperLimit;
  }

  protected type(text: string): void {
    // The box keeps the text as it was typed while the number loses its decimals: a parsed 1250.75
    // counts as 1250.
    this.typed = text;
    this.statementInput = Math.trunc(this.utils.parseNumber(text));
    // The plans were for the old amount. Clearing this takes the chooser off the page and brings
    // the calculate button back.
    this.conversion = undefined;
  }

  protected setAmount(amount: number): void {
    // Goes through type() so that box, number and plans change together. A moving slider therefore
    // drops the plans too, until the slide ends.
    this.type(this.utils.amountDecoratorHelperWithoutDecimal(Math.trunc(amount)));
  }

  protected onClickCalculate(event: Event): void {
    // Keeps the browser from sending the form itself, which would load a page anew.
    event.preventDefault();
    if (!this.isInRange) return;
    // Writes the whole amount back into the box, so typed decimals vanish there. It also clears
    // the conversion, so it has to run before getRepaymentData().
    this.setAmount(this.statementInput);
    this.getRepaymentData();
  }

  protected getRepaymentData(): void {
    const { card, statementData } = this;
    if (!card || !statementData) return;
    // The limits aren't tested here: the submit handler does so first, and the slider is given
    // them as its ends.
    const amount = readDecimal(this.statementInput) as Decimal;
    this.conversion = partOf(statementData, card.encodedCardNumber, amount);
  }

  protected review(chosen: { readonly plan: EppPlan; readonly offerIndicator: string }): void {
    if (!this.conversion) return;
    // convert() ends the road and with it any plan in the state, so plan and offerIndicator can
    // only be added after it.
    convert(this.conversion);
    Object.assign(instalmentRoad.state, chosen);
    this.animation.routingService('forward', '', steps.review);
  }

  protected goToBack(): void {
    if (this.statementData)
      this.bookings.bigDataEPPDropOffEvent(withPlainBlanks(this.amount(this.statementInput)));
    this.entries.goBack();
  }

  protected range(texts: {
    readonly err_EPPBkInvalidMinAmtPhrase: string;
    readonly err_EPPBkInvalidMaxAmtPhrase: string;
    readonly Txt_AtLeast: string;
  }): string {
    // Without a known maximum a range would end in a formatted Infinity, so only the least is
    // named.
    if (!this.isMostKnown) return fillIn(texts.Txt_AtLeast, { least: this.amount(this.lowerLimit) });
    const { err_EPPBkInvalidMinAmtPhrase: between, err_EPPBkInvalidMaxAmtPhrase: and } = texts;
    return `${between} ${this.amount(this.lowerLimit)} ${and} ${this.amount(this.upperLimit)}`;
  }

  protected amount(amount: number): string {
    return this.utils.formatCurrencyHelper(this.statementData?.currencyCode, amount);
  }

  /** With all that can be converted, or what the customer has chosen before he went back. */
  private begin(statement: Statement): void {
    // A missing maximum becomes Infinity, which leaves isInRange with no upper bound to enforce.
    const { least, most = Infinity } = limitsOf(statement);
    this.statementData = statement;
    this.lowerLimit = Number(least);
    this.upperLimit = Number(most);
    const { conversion } = instalmentRoad.state;
    // With neither a statement amount from before nor a maximum there is nothing to fill in, so
    // the box stays empty until the customer types an amount.
    if (!conversion?.isStatement && !this.isMostKnown) return;
    // With limits of 500 and 8000 the box opens at 8000, or at 3000 if that was the statement
    // amount in the road. A conversion of purchases there counts for nothing.
    this.setAmount(conversion?.isStatement ? Number(conversion.loanAmount) : this.upperLimit);
    this.getRepaymentData();
  }
}
