import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnInit, Output } from '@angular/core';
import Big from 'big.js';
import { type Decimal, readDecimal } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { Slider } from '#lumora/primitives/slider/slider';
import { loadTexts } from './texts';

/** How much the customer wants for his points, between two limits: he slides or types it. */
@Component({
  selector: 'amount-in-range',
  imports: [AsyncPipe, controls, Slider],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-textbox
        valueType="amount"
        [labelText]="label"
        [currencySymbol]="currency"
        [decimalFormat]="hasDecimals"
        [movingPoint]="movesPoint"
        [readonly]="isFixed"
        [value]="typed"
        [errorText]="
          typed && !amount ? fillIn(texts.Err_Range, { least: written(least), most: written(most) }) : ''
        "
        (onChangeEmitter)="type($event)"
      />
      <lumora-uiux-slider
        variation="bare"
        [state]="isFixed || !canSlide ? 'disabled' : ''"
        [sliderAria]="{ ariaLabel: texts.Lbl_Slider }"
        [adjustedValue]="amount ?? least"
        [redeemMinValue]="least"
        [redeemMaxValue]="most"
        [stepValue]="step"
        [formatMinValue]="written(least)"
        [formatMaxValue]="written(most)"
        (valueChangedEmitter)="slide($event)"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }
  `,
})
export class AmountInRange implements OnInit {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('earned');
  protected readonly fillIn = fillIn;
  protected typed = '';

  @Input({ required: true }) label!: string;
  @Input({ required: true }) least!: number;
  @Input({ required: true }) most!: number;
  /** Code; empty for miles and points. */
  @Input() currency = '';
  @Input() hasDecimals = false;
  /** Each digit behind the decimal sign moves the sign, as at a till. */
  @Input() movesPoint = false;
  /** There is no choice but all of it. */
  @Input() isFixed = false;
  /** False: he can only type it. */
  @Input() canSlide = true;
  /** Nothing while there is none between the limits. */
  @Input() amount?: Decimal;
  @Output() readonly amountChange = new EventEmitter<Decimal | undefined>();

  ngOnInit(): void {
    if (this.amount) this.typed = this.inBox(Number(this.amount));
  }

  /** A round figure, with about a hundred of them from end to end. */
  protected get step(): number {
    return Math.max(1, 10 ** Math.floor(Math.log10((this.most - this.least) / 100)));
  }

  protected type(text: string): void {
    this.typed = text;
    const amount = this.utils.readTyped(text);
    const isInRange = Number(amount) >= this.least && Number(amount) <= this.most;
    this.amountChange.emit((this.amount = isInRange ? amount : undefined));
  }

  /** Without decimals it is cut to what the field shows. */
  protected slide(value: number): void {
    const amount = new Big(value).round(2).round(this.hasDecimals ? 2 : 0, Big.roundDown);
    this.typed = this.inBox(amount.toNumber());
    this.amountChange.emit((this.amount = readDecimal(amount)));
  }

  protected written(value: number): string {
    return this.currency ? this.utils.formatCurrencyHelper(this.currency, value) : this.inBox(value);
  }

  private inBox(value: number): string {
    return this.utils.formatAmount(value, this.hasDecimals ? undefined : 0);
  }
}
