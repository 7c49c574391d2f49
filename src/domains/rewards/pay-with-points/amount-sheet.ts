/*
 * Asks in a bottom sheet how much of one purchase the points are to pay. A new purchase sets the
 * limits and the first amount from the choice and the terms; after that only the amount changes,
 * and the line about the cost and the save button follow from it. The sheet stores nothing: it
 * emits the amount on saving and no value on being closed, and stays up until the parent takes the
 * purchase away.
 */
import { AsyncPipe } from '@angular/common';
import {
  Component,
  EventEmitter,
  inject,
  Input,
  type OnChanges,
  Output,
  type SimpleChanges,
} from '@angular/core';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AmountInRange } from '../shared/amount-in-range';
import { earnedWords } from '../shared/earned-words';
import {
  cheaperWhole,
  type Choice,
  isPayable,
  isTooDear,
  leastPartOf,
  offerFor,
  partOf,
  paymentOf,
  type Purchase,
  type Terms,
  writtenPart,
} from './payment';
import { loadTexts, type Texts } from './texts';
import { InUnits } from './units';

/** How much of a chosen purchase the points pay. */
@Component({
  selector: 'app-pay-with-points-250',
  imports: [AmountInRange, AsyncPipe, controls, InUnits],
  template: `
    <zorv-bottomsheet [status]="!!transaction" (resetContent)="closed.emit()">
      @if (texts$ | async | inUnits: rewardCategoryCode; as texts) {
        @if (transaction; as one) {
          <h2>{{ one.transactionDescription }}</h2>
          <p>{{ fillIn(texts.Txt_Whole, { amount: money(one) }) }}</p>
          <form (submit)="save($event)">
            <amount-in-range
              [label]="texts.Lbl_Amount"
              [least]="least"
              [most]="most"
              [currency]="one.currencyCode"
              [hasDecimals]="terms.step % 1 > 0 || most % 1 > 0"
              [isFixed]="least === most"
              [movesPoint]="true"
              [(amount)]="amount"
            />
            <p class="cost" role="status">{{ result(one, texts) }}</p>
            <button type="submit" class="button" [disabled]="!isFine(one)">{{ texts.Btn_Save }}</button>
          </form>
        }
      }
    </zorv-bottomsheet>
  `,
  styles: `
    form {
      display: grid;
      gap: var(--space-3);
    }

    .cost {
      min-height: 1.5em;
      text-align: center;
    }
  `,
})
export class AmountSheet implements OnChanges {
  private readonly utils = inject(AppUtils);
  private readonly earned = earnedWords();
  protected readonly texts$ = loadTexts('PayWithPoints_250');
  protected readonly fillIn = fillIn;

  /** The sheet shows while there is one. */
  @Input() transaction?: Purchase;
  @Input() rewardCategoryCode?: string;
  @Input({ required: true }) choice!: Choice;
  @Input({ required: true }) terms!: Terms;
  /** With the new amount, or none where the customer keeps the one that he had. */
  @Output() readonly closed = new EventEmitter<Decimal | undefined>();

  /**
   * Undefined while the field holds no amount, which shows no cost.
   */
  protected amount?: Decimal;
  protected least = 0;
  /** As much as the points that are left pay. */
  protected most = 0;

  /**
   * Works only when the purchase itself has changed. A new choice or new terms alone must not
   * overwrite what the customer is typing, and on closing, when the purchase becomes undefined,
   * the old values simply stay until the next one arrives.
   */
  ngOnChanges({ transaction: change }: SimpleChanges): void {
    const { transaction, choice, terms } = this;
    if (!change || !transaction) return;
    const chosen = partOf(transaction, choice);
    const offer = offerFor(transaction, choice, terms);
    // A purchase that has no part chosen yet starts with an empty field.
    this.amount = chosen && writtenPart(chosen, terms);
    const least = leastPartOf(transaction, terms).toNumber();
    // Where there is no offer, both limits become the least part, and the template then shows the
    // field as fixed.
    this.most = offer ? Number(writtenPart(offer, terms)) : least;
    // Keeps the range from turning upside down. With a least part of 12 and an offer of 8, both
    // limits become 8 and the field is fixed at that.
    this.least = Math.min(least, this.most);
  }

  protected isFine(transaction: Purchase): boolean {
    return isPayable(this.amount, transaction, this.choice, this.terms);
  }

  protected money({ currencyCode, transactionAmount }: Purchase): string {
    return this.utils.formatCurrencyHelper(currencyCode, transactionAmount);
  }

  /** What it takes. An amount beyond the limits has been answered by the field. */
  protected result(transaction: Purchase, texts: Texts<'PayWithPoints_250'>): string {
    // The order of the checks picks the message: nothing typed gives no text, an amount that is
    // too dear gets its own words, and whatever else makes it unpayable is answered as a wrong
    // step. Only a payable amount reaches the cost.
    if (!this.amount) return '';
    if (isTooDear(this.amount, transaction, this.choice)) return texts.Err_TooDear;
    if (!this.isFine(transaction)) return texts.Err_Step;
    const part = this.earned(paymentOf(transaction, this.amount)?.points, this.rewardCategoryCode);
    // If this finds a payment for the whole, both costs are shown, so that the customer can
    // compare them before he saves.
    const whole = cheaperWhole(transaction, this.amount);
    return whole
      ? fillIn(texts.Txt_WholeTakesLess, { part, whole: this.earned(whole.points, this.rewardCategoryCode) })
      : part;
  }

  /**
   * Without preventDefault the browser would submit the form itself and load the page anew. The
   * check is the one behind the disabled button, repeated so that no unpayable amount is emitted
   * however the submit came about.
   */
  protected save(event: Event): void {
    event.preventDefault();
    if (this.transaction && this.isFine(this.transaction)) this.closed.emit(this.amount);
  }
}
