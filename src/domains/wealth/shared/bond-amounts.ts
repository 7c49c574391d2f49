/*
 * Lets the customer type a quantity and a price for a bond, and shows hints and faults beside the
 * fields. Amounts come in through the value setter, which turns them into text, and go out through
 * one method that keeps them before it emits them. The typed text is held apart from the amounts
 * read from it, so that an amount coming back from the parent doesn't overwrite what he is typing.
 * Nothing is rendered until the component's own texts and the market's pages are there.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { combineLatest } from 'rxjs';
import { type Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { amountNotes, type AmountPlace, limitWords } from './bond-amount-notes';
import {
  amountFault,
  type BondAmounts,
  type BondSide,
  isLarge,
  limitsOf,
  priceFault,
  priceNote,
} from './bond-limits';
import { priceDecimals } from './bond-prices';
import type { BondRecord } from './bond-records';
import { loadBondOrderTexts } from './bond-order-texts';

type Notes = ReturnType<typeof amountNotes>;

/**
 * How much of a bond the customer wants to buy or sell, and at what price. What he has not finished yet isn't wrong yet,
 * unless he has tried to go on with it.
 */
@Component({
  selector: 'bond-amounts',
  imports: [AsyncPipe, controls],
  template: `
    @let texts = texts$ | async;
    @let pages = pages$ | async;
    @if (texts && pages) {
      @let notes = amountNotes(limitWords(pages, side, place), bond, side, utils);
      <div>
        @let wrong = amountError(notes, texts.Err_Amount);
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
        <small>
          @for (hint of hintsIn(notes, texts.Txt_Whole, wrong); track hint) {
            <span>{{ hint }}</span>
          }
        </small>
      </div>
      <notice-box kind="warn" [text]="isLarge(bond, side, amounts.quantity) ? notes.tooLarge : ''" />
      <div>
        <zorv-textbox
          valueType="amount"
          [labelText]="texts.Lbl_Price"
          [currencySymbol]="bond.securityCurrencyCode"
          [digitLength]="priceDecimals"
          [value]="typedPrice"
          [errorText]="priceError(texts.Err_Price, notes)"
          (onChangeEmitter)="typePrice($event)"
          (focusInEmitter)="typing = 'price'"
          (focusOutEmitter)="typing = undefined"
        />
        <small>{{
          fillIn(
            texts[side].Txt_Prices[priceNote(bond, side, amounts.customerPrice)],
            limitsOf(bond, side, utils)
          )
        }}</small>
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

    small,
    span {
      display: block;
    }
  `,
})
export class BondAmountFields {
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadBondOrderTexts('amounts');
  /**
   * Emits for the first time when all four pages have arrived, since the wording for one place can
   * draw on the page of another.
   */
  protected readonly pages$ = combineLatest({
    buying: loadBondOrderTexts('ebondsInputBuyContent'),
    dealing: loadBondOrderTexts('eBondsBuySell_100'),
    changing: loadBondOrderTexts('eBondsModifyInputContent'),
    trying: loadBondOrderTexts('ebondsCalculatorContent'),
  });
  /**
   * A template reaches only members of its class, so the imported functions that it calls stand
   * here as fields.
   */
  protected readonly amountNotes = amountNotes;
  protected readonly limitWords = limitWords;
  protected readonly fillIn = fillIn;
  protected readonly isLarge = isLarge;
  protected readonly limitsOf = limitsOf;
  protected readonly priceNote = priceNote;
  protected amounts: BondAmounts = {};
  protected typedAmount = '';
  protected typedPrice = '';
  /** He sees the price that goes out, also where the market's is finer than what he types. */
  protected priceDecimals = 2;
  /**
   * The field that has the focus. Its faults wait until he leaves it, unless it is empty or he has
   * tried to go on.
   */
  protected typing?: 'amount' | 'price';
  /** A sale begins without an amount: that is no fault yet. */
  private hasTypedAmount = false;

  @Input({ required: true }) bond!: BondRecord;
  @Input({ required: true }) side!: BondSide;
  @Input() place: AmountPlace = 'order';
  /** Of a sale: all that he can sell. */
  @Input() whole?: Decimal;
  /** He wants to go on. */
  @Input() isTried = false;
  /** What he types comes back as it stands in the fields. */
  @Input({ required: true }) set value(value: BondAmounts) {
    const { quantity, customerPrice } = value;
    // What he typed himself was kept before it was emitted, so it compares equal when it comes
    // back, and his text stays as it is. A different quantity replaces the text and counts as not
    // typed, so an empty one set from outside is no fault yet.
    if (quantity !== this.amounts.quantity) {
      this.typedAmount = quantity ? this.utils.amountFormatter(quantity) : '';
      this.hasTypedAmount = false;
    }
    if (customerPrice !== this.amounts.customerPrice) {
      // Has to be set before the next line, which formats the price with it. Without a price the
      // field goes back to two decimals.
      this.priceDecimals = customerPrice ? priceDecimals(customerPrice) : 2;
      this.typedPrice = customerPrice ? this.utils.formatAmount(customerPrice, this.priceDecimals) : '';
    }
    this.amounts = { quantity, customerPrice };
  }
  @Output() readonly valueChange = new EventEmitter<BondAmounts>();

  protected typeAmount(typed: string): void {
    this.typedAmount = typed;
    // Stays true when he empties the field again, so that a missing amount is then reported.
    this.hasTypedAmount = true;
    this.change({ ...this.amounts, quantity: this.utils.readTyped(typed) });
  }

  protected typePrice(typed: string): void {
    this.typedPrice = typed;
    this.change({ ...this.amounts, customerPrice: this.utils.readTyped(typed) });
  }

  /** Of a sale, the smallest order says nothing: he can also sell all that he has. */
  protected hintsIn({ least, steps }: Notes, whole: string, wrong: string): readonly string[] {
    // In the calculator a sale shows the smallest amount too.
    const isSale = this.side === 'SELL' && this.place !== 'calculator';
    // A fault takes the place of the limits, so that they aren't said twice.
    const limits = wrong ? [] : [isSale ? '' : least, steps];
    // Limits that the bank hasn't set are empty texts and drop out here. The hint about selling
    // everything stays beside a fault, but only in a new order.
    return [...limits, this.whole && this.place === 'order' ? whole : ''].filter(Boolean);
  }

  protected amountError({ faults }: Notes, missing: string): string {
    const fault = amountFault(this.bond, this.amounts.quantity, this.whole);
    // Silent at the beginning. Trying to go on ends that, even if he hasn't touched the field.
    if (!this.typedAmount && !this.hasTypedAmount && !this.isTried) return '';
    // The fault's own text is empty where the bank has set no such limit; the general one then
    // stands in. While he types "5" on the way to "5000", the field isn't finished and shows
    // nothing.
    return fault && this.isFinished('amount', this.typedAmount) ? faults[fault] || missing : '';
  }

  /**
   * An empty price counts as finished, so unlike the amount it can be reported as missing before
   * he has typed anything.
   */
  protected priceError(missing: string, { tooFar }: Notes): string {
    if (!this.isFinished('price', this.typedPrice)) return '';
    const fault = priceFault(this.bond, this.side, this.amounts.customerPrice);
    if (fault === 'missing') return missing;
    return fault === 'tooFar' ? tooFar : '';
  }

  /** Who empties a field learns at once what belongs there. */
  private isFinished(field: 'amount' | 'price', typed: string): boolean {
    return this.isTried || this.typing !== field || !typed;
  }

  private change(amounts: BondAmounts): void {
    // Before the emit: the parent may hand the value straight back, and the setter compares it
    // with what is kept here.
    this.amounts = amounts;
    this.valueChange.emit(amounts);
  }
}
