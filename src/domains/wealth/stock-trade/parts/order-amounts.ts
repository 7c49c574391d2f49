/*
 * Keeps the text in each box apart from the amount in the order, so that typing isn't reformatted
 * under the customer's hands. A keystroke is stored as text and sent up as an amount; the parent
 * puts it into the order, and the next check compares the two. The order's type decides whether
 * there are boxes for the stop price and the price. Errors are worked out anew from the whole
 * order at each rendering, but held back until a field is finished.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type DoCheck, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { faultsIn, type StockDraft, type StockOrderForm, termsOf } from '../order';
import { quantityError, quantityHint } from '../quantity';
import { loadTexts, type Texts } from '../texts';

/**
 * Each name is a key of the draft, of the typed texts and of the faults at once, so a new one must
 * exist in all three.
 */
const fields = ['stopLossPrice', 'price', 'quantity'] as const;
type Field = (typeof fields)[number];

/**
 * How many shares, and at what price, where the customer names one. What he has not finished yet isn't wrong yet, unless
 * he has tried to go on with it.
 */
@Component({
  selector: 'order-amounts',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let terms = termsOf[order.orderType];
      @if (terms.isStopLoss) {
        <zorv-textbox
          valueType="amount"
          [labelText]="texts.Txt_TradeInput_StopLossPrice"
          [currencySymbol]="form.quote.currencyCode"
          [digitLength]="form.quote.typedDecimals"
          [value]="typed.stopLossPrice"
          [errorText]="error('stopLossPrice', texts)"
          (onChangeEmitter)="type('stopLossPrice', $event)"
          (focusInEmitter)="typing = 'stopLossPrice'"
          (focusOutEmitter)="typing = undefined"
        />
      }
      @if (terms.isPriced) {
        <zorv-textbox
          valueType="amount"
          [labelText]="
            terms.isStopLoss ? texts.Lbl_TradeInput_LowestSellingPriceWM : texts.Txt_TradeInput_Price
          "
          [currencySymbol]="form.quote.currencyCode"
          [digitLength]="form.quote.typedDecimals"
          [value]="typed.price"
          [errorText]="error('price', texts)"
          (onChangeEmitter)="type('price', $event)"
          (focusInEmitter)="typing = 'price'"
          (focusOutEmitter)="typing = undefined"
        />
      } @else {
        <div class="card">
          <div list-row>
            <small>{{
              terms.isStopLoss ? texts.Lbl_TradeInput_LowestSellingPriceWM : texts.Txt_TradeInput_Price
            }}</small>
            {{ isAuction ? texts.Txt_PrevailingMarketPrice : texts.Txt_AtAnyMarketPrice }}
            <small>{{
              isAuction ? texts.Txt_PrevailingMarketPrice_Desc : texts.Txt_AtAnyMarketPrice_Desc
            }}</small>
          </div>
        </div>
      }
      <div>
        @let wrong = error('quantity', texts);
        <zorv-textbox
          valueType="amount"
          [decimalFormat]="false"
          [labelText]="texts.Txt_TradeInput_Quantity"
          [value]="typed.quantity"
          [errorText]="wrong"
          (onChangeEmitter)="type('quantity', $event)"
          (focusInEmitter)="typing = 'quantity'"
          (focusOutEmitter)="typing = undefined"
        />
        @if (!wrong) {
          <small>{{ hint(texts) }}</small>
        }
      </div>
      @if (form.quote.lotSize > 1) {
        <div class="card">
          <zorv-switch
            [toggleSwitchLabel]="texts.Txt_OddLot"
            [toggleState]="order.isOddLot"
            (toggleOutPut)="changed.emit({ isOddLot: $event.switchState })"
          />
        </div>
      }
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
export class OrderAmounts implements DoCheck {
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('TradeNow300');
  protected readonly termsOf = termsOf;
  /**
   * Starts empty, and is filled from the order by the first ngDoCheck.
   */
  protected readonly typed: Record<Field, string> = { stopLossPrice: '', price: '', quantity: '' };
  /**
   * The field that has the focus. Its error waits until the focus leaves, unless he has tried to
   * go on.
   */
  protected typing?: Field;

  @Input({ required: true }) order!: StockDraft;
  @Input({ required: true }) form!: StockOrderForm;
  /** He wants to go on. */
  @Input() isTried = false;
  /**
   * Carries only what has changed. If the parent doesn't take it into the order, the next
   * ngDoCheck puts the order's old amount back into the box.
   */
  @Output() readonly changed = new EventEmitter<Partial<StockDraft>>();

  /** What he has typed stays as it is, unless the order has another amount by now. */
  ngDoCheck(): void {
    // This runs at every change detection, so it must stay cheap and emit nothing.
    for (const field of fields) {
      const amount = this.order[field];
      // Amounts are compared, not texts: another way of writing the same amount is left alone.
      // When the order loses its price, as when it turns into a stop-loss order, the box is
      // emptied.
      if (amount !== this.utils.readTyped(this.typed[field]))
        this.typed[field] = amount ? this.utils.amountFormatter(amount) : '';
    }
  }

  /**
   * The auction order with a limit needs no mention, as it has a price and so gets the box instead
   * of this wording.
   */
  protected get isAuction(): boolean {
    return this.order.orderType === 'AT_AUCTION_MARKET_ORDER';
  }

  protected type(field: Field, typed: string): void {
    // Without this, the next check would find the old text at odds with the new amount and
    // overwrite what he is typing with the formatted one.
    this.typed[field] = typed;
    this.changed.emit({ [field]: this.utils.readTyped(typed) });
  }

  protected error(field: Field, texts: Texts['TradeNow300']): string {
    // Faults of the side or of the total amount are also found there, but have no box here and
    // don't show.
    const fault = faultsIn(this.order, this.form)[field];
    // An untouched, empty quantity is already "missing", yet shows nothing until isTried is set.
    // From then on even the field in focus shows its fault.
    const isFinished = this.isTried || (this.typing !== field && this.typed[field] !== '');
    if (!fault || !isFinished) return '';
    // Only the stop price can have this fault. With a last price of 50, a stop at 50 has it and
    // one at 49 doesn't.
    if (fault === 'reached') return texts.Err_TriggerReached;
    // For both prices, "missing" is all that is left here, and it covers zero as well as an empty
    // box.
    if (field !== 'quantity') return texts.Txt_PriceEmpty_Error;
    // Three faults can arrive here. With lots of 100, a quantity of 150 gives "lots", unless odd
    // lots are chosen.
    return quantityError(fault, this.order, this.form, texts, this.utils.format);
  }

  /**
   * Shown only while the quantity has no error text, so the two never stand together.
   */
  protected hint(texts: Texts['TradeNow300']): string {
    return quantityHint(this.order, this.form, texts, this.utils.format);
  }
}
