import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import type { Decimal } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import {
  amountFault,
  type BondAmounts,
  type BondSide,
  isLarge,
  priceFault,
  priceNote,
  withLimits,
} from './bond-limits';
import type { BondRecord } from './bond-records';
import { loadBondOrderTexts, type BondOrderTexts } from './bond-order-texts';

type Texts = BondOrderTexts['amounts'];

/**
 * How much of a bond the customer wants to buy or sell, and at what price. What he has not finished yet isn't wrong yet,
 * unless he has tried to go on with it.
 */
@Component({
  selector: 'bond-amounts',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div>
        @let wrong = amountError(texts);
        <zorv-textbox
          valueType="amount"
          [labelText]="texts.Lbl_Amount"
          [currencySymbol]="bond.securityCurrencyCode"
          [value]="typedAmount"
          [errorText]="wrong"
          (onChangeEmitter)="typeAmount($event)"
          (focusInEmitter)="typing = 'amount'"
          (focusOutEmitter)="typing = undefined"
        />
        @if (!wrong) {
          <small>{{ limits((whole ? texts.Whole : texts).Txt_Limits) }}</small>
        }
      </div>
      <notice-box
        kind="warn"
        [text]="isLarge(bond, side, amounts.quantity) ? limits(texts.Err_Txnlimit) : ''"
      />
      <div>
        <zorv-textbox
          valueType="amount"
          [labelText]="texts.Lbl_Price"
          [currencySymbol]="bond.securityCurrencyCode"
          [digitLength]="2"
          [value]="typedPrice"
          [errorText]="priceError(texts)"
          (onChangeEmitter)="typePrice($event)"
          (focusInEmitter)="typing = 'price'"
          (focusOutEmitter)="typing = undefined"
        />
        <small>{{ limits(texts[side].Txt_Prices[priceNote(bond, side, amounts.customerPrice)]) }}</small>
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    small {
      color: var(--ink-soft);
    }
  `,
})
export class BondAmountFields {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadBondOrderTexts('amounts');
  protected readonly isLarge = isLarge;
  protected readonly priceNote = priceNote;
  protected amounts: BondAmounts = {};
  protected typedAmount = '';
  protected typedPrice = '';
  protected typing?: 'amount' | 'price';
  /** A sale begins without an amount: that is no fault yet. */
  private hasTypedAmount = false;

  @Input({ required: true }) bond!: BondRecord;
  @Input({ required: true }) side!: BondSide;
  /** Of a sale: all that he can sell. */
  @Input() whole?: Decimal;
  /** He wants to go on. */
  @Input() isTried = false;
  /** What he types comes back as it stands in the fields. */
  @Input({ required: true }) set value(value: BondAmounts) {
    const { quantity, customerPrice } = value;
    if (quantity !== this.amounts.quantity) {
      this.typedAmount = quantity ? this.utils.amountFormatter(quantity) : '';
      this.hasTypedAmount = false;
    }
    if (customerPrice !== this.amounts.customerPrice)
      this.typedPrice = customerPrice ? this.utils.formatAmount(customerPrice, 2) : '';
    this.amounts = { quantity, customerPrice };
  }
  @Output() readonly valueChange = new EventEmitter<BondAmounts>();

  protected typeAmount(typed: string): void {
    this.typedAmount = typed;
    this.hasTypedAmount = true;
    this.change({ ...this.amounts, quantity: this.utils.readTyped(typed) });
  }

  protected typePrice(typed: string): void {
    this.typedPrice = typed;
    this.change({ ...this.amounts, customerPrice: this.utils.readTyped(typed) });
  }

  protected amountError(texts: Texts): string {
    const { Err_Amount } = this.whole ? texts.Whole : texts;
    const fault = amountFault(this.bond, this.amounts.quantity, this.whole);
    if (!this.typedAmount && !this.hasTypedAmount && !this.isTried) return '';
    return fault && this.isFinished('amount', this.typedAmount) ? this.limits(Err_Amount[fault]) : '';
  }

  protected priceError(texts: Texts): string {
    if (!this.isFinished('price', this.typedPrice)) return '';
    const fault = priceFault(this.bond, this.side, this.amounts.customerPrice);
    if (fault === 'missing') return texts.Err_Price;
    return fault === 'tooFar' ? this.limits(texts[this.side].Err_PriceBound) : '';
  }

  protected limits(text: string): string {
    return withLimits(text, this.bond, this.side, this.utils);
  }

  /** Who empties a field learns at once what belongs there. */
  private isFinished(field: 'amount' | 'price', typed: string): boolean {
    return this.isTried || this.typing !== field || !typed;
  }

  private change(amounts: BondAmounts): void {
    this.amounts = amounts;
    this.valueChange.emit(amounts);
  }
}
