/*
 * Shows a small calculator inside another screen: from income, expenses and months of reserve it
 * suggests what the customer can put in now and each month. The balance is loaded once the
 * currency is known, and until it is there the loading state takes the place of the suggestion.
 * Each change of a field or the slider updates a plain property, and the template works out the
 * amounts anew from these. Tapping the button hands the amounts on display to the parent through
 * taken.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnInit, Output } from '@angular/core';
import { EMPTY } from 'rxjs';
import { fillIn } from '#base/text';
import type { Decimal } from '#base/money';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { Slider } from '#lumora/primitives/slider/slider';
import { type Amounts, amountsFor, isNothing, longestReserve } from '../cash';
import { MoneyMarket } from '../money-market';
import { tellPage } from '../tags';
import { loadTexts } from '../texts';

/** Helps a customer find out how much he can do without. */
@Component({
  selector: 'how-much',
  imports: [AsyncPipe, controls, Slider],
  template: `
    @if (texts$ | async; as texts) {
      <h2>{{ texts.Txt_Calculate_Howmuchtoinvest }}</h2>
      <p>{{ texts.Txt_Letushelp_Info }}</p>
      <zorv-textbox
        valueType="amount"
        [labelText]="texts.Lbl_Income"
        [currencySymbol]="currency"
        [value]="income"
        (onChangeEmitter)="income = $event"
      />
      <zorv-textbox
        valueType="amount"
        [labelText]="texts.Lbl_Expenses"
        [currencySymbol]="currency"
        [value]="expenses"
        (onChangeEmitter)="expenses = $event"
      />
      <small [markup]="texts.txt_expenseinfo | safeMarkup: 'content'"></small>
      <p aria-hidden="true">{{ fillIn(texts.Txt_Reserve, { months }) }}</p>
      <lumora-uiux-slider
        variation="bare"
        [sliderAria]="{ ariaLabel: texts.Lbl_Months }"
        [adjustedValue]="months"
        [redeemMinValue]="1"
        [redeemMaxValue]="longestReserve"
        [stepValue]="1"
        (valueChangedEmitter)="months = $event"
      />
      @if (balance.value; as balance) {
        @let amounts = suggest(balance);
        <div class="card" aria-live="polite">
          <zorv-label-value [labelValue]="texts.Lbl_Initial" [contentValue]="money(amounts.initial)" />
          <zorv-label-value [labelValue]="texts.Lbl_Monthly" [contentValue]="money(amounts.monthly)" />
        </div>
        @if (income && expenses) {
          <notice-box [text]="isNothing(amounts.initial) ? texts.Txt_NoInitial : ''" />
          <notice-box [text]="isNothing(amounts.monthly) ? texts.Txt_NoMonthly : ''" />
        }
        <zorv-button
          [text]="texts.Btn_submit"
          [disabled]="!income || !expenses || (isNothing(amounts.initial) && isNothing(amounts.monthly))"
          (onTapEmitter)="taken.emit(amounts)"
        />
      } @else {
        <loading-state [of]="balance" [failure]="texts.Err_Load" />
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }

    small {
      color: var(--ink-soft);
    }
  `,
})
export class HowMuch implements OnInit {
  private readonly market = inject(MoneyMarket);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('howMuchToInvestCalculator_100');
  /**
   * Templates reach only members of their class, hence the copies of imported functions and
   * constants here.
   */
  protected readonly fillIn = fillIn;
  protected readonly isNothing = isNothing;
  protected readonly longestReserve = longestReserve;
  /**
   * Keeps the text as typed, not a number. An empty text disables the button and holds back the
   * notices, so a customer who has just begun isn't told that he has nothing to spare.
   */
  protected income = '';
  protected expenses = '';
  protected months = 3;
  /**
   * The function reads currency when it runs, not when the field is set up, since inputs have no
   * value yet at that time. Without a currency, EMPTY completes with no balance. A balance of '0'
   * is a non-empty text, so the template still shows the suggestion for it.
   */
  protected readonly balance = new Loading(() =>
    this.currency ? this.market.balance(this.currency) : EMPTY,
  );

  @Input({ required: true }) currency!: string;
  /**
   * Sends the amounts in whole units, at least one of them above 0, because the button is disabled
   * otherwise.
   */
  @Output() readonly taken = new EventEmitter<Amounts>();

  constructor() {
    tellPage(inject(AnalyticsEngine), 'howMuchToInvestCalculator');
  }

  ngOnInit(): void {
    // Angular has set the inputs by now, which it hasn't in the constructor.
    this.balance.again();
  }

  /**
   * Called from the template at each check, so it must stay quick and change nothing. With an
   * income of 4000, expenses of 2500, 3 months and a balance of 10000, it gives 10000 - 7500 =
   * 2500 to begin with and 1500 a month.
   */
  protected suggest(balance: Decimal): Amounts {
    // Text that can't be read counts as 0, so there is a result while the customer is still
    // typing.
    const amountOf = (typed: string) => this.utils.readTyped(typed) ?? ('0' as Decimal);
    return amountsFor({
      income: amountOf(this.income),
      expenses: amountOf(this.expenses),
      months: this.months,
      balance,
    });
  }

  protected money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.currency, amount);
  }
}
