/*
 * Shows a bottom sheet in which a customer drafts a filter for transactions. Opening it copies the
 * filter held by TransService into text and checkbox fields, which the controls then edit.
 * Applying reads the amounts, has the draft checked, and either shows one error or emits a filter
 * holding just the parts that restrict something. Clearing emits an empty filter without any
 * check. The sheet neither stores the filter nor closes itself: both are left to whoever listens
 * to its outputs.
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
import Big from 'big.js';
import { type Day, today } from '#base/days';
import type { Decimal } from '#base/money';
import type { AccountCard } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import type { TransactionFilter } from '#business/cards/txn-journal-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { Theme } from '#lumora/frame/theme';
import { loadTexts, type Texts } from './texts';

/** In place of the card's id. */
const allCards = 'All';

/** Narrows the list of transactions, by day, amount, direction and card. */
@Component({
  selector: 'filter-sheet',
  imports: [AsyncPipe, controls],
  host: { '[class]': 'colours' },
  template: `
    <zorv-bottomsheet [status]="isOpen" (resetContent)="closed.emit()">
      @if (texts$ | async; as texts) {
        <h2>{{ texts.Hdr_Filter }}</h2>
        <div class="pair">
          <date-field [label]="texts.Lbl_From" [last]="today" [(day)]="startDate" />
          <date-field [label]="texts.Lbl_To" [last]="today" [(day)]="endDate" />
        </div>
        <div class="pair">
          <zorv-textbox
            valueType="amount"
            [labelText]="texts.Lbl_LeastAmount"
            [value]="least"
            (onChangeEmitter)="least = $event"
          />
          <zorv-textbox
            valueType="amount"
            [labelText]="texts.Lbl_MostAmount"
            [value]="most"
            (onChangeEmitter)="most = $event"
          />
        </div>
        <div>
          <zorv-checkbox
            [checkBoxInputs]="{ labelText: texts.Lbl_TxnFilterDebit, checked: isDebit }"
            (checkboxResult)="isDebit = $event.checked"
          />
          <zorv-checkbox
            [checkBoxInputs]="{ labelText: texts.Lbl_TxnFilterCredit, checked: isCredit }"
            (checkboxResult)="isCredit = $event.checked"
          />
        </div>
        @if (cards.length > 1) {
          <zorv-custom-select
            [desc]="texts.Lbl_TxnFilterCardUsed"
            [options]="cardsUsed(texts)"
            [chosen]="cloakId"
            (newValue)="cloakId = $event"
          />
        }
        <notice-box kind="bad" [text]="error" />
        <zorv-button [text]="texts.Btn_Apply" (onTapEmitter)="apply(texts)" />
        <button type="button" class="button button-quiet" (click)="applied.emit({})">
          {{ texts.Btn_Clear }}
        </button>
      }
    </zorv-bottomsheet>
  `,
  styles: `
    .pair {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(10rem, 1fr));
      align-items: start;
      gap: var(--space-3);
    }
  `,
})
export class FilterSheet implements OnChanges {
  private readonly utils = inject(AppUtils);
  private readonly trans = inject(TransService);

  readonly texts$ = loadTexts('filter');
  readonly colours = inject(Theme).filterTheme;
  readonly today = today();
  @Input() isOpen = false;
  /** The days of the statement whose transactions are listed. */
  @Input() period: Pick<TransactionFilter, 'startDate' | 'endDate'> = {};
  /** Those on the account, where several people have one. */
  @Input() cards: readonly AccountCard[] = [];
  @Output() readonly applied = new EventEmitter<TransactionFilter>();
  @Output() readonly closed = new EventEmitter<void>();

  /**
   * The draft. It lives here alone until apply emits it, so closing the sheet leaves the filter in
   * TransService as it was.
   */
  startDate = '';
  endDate = '';
  least = '';
  most = '';
  isDebit = true;
  isCredit = true;
  cloakId = allCards;
  error = '';

  /** Begins with what holds. */
  ngOnChanges({ isOpen }: SimpleChanges): void {
    // Reacts to the opening alone. A new period or card list that arrives while the sheet is open
    // must not overwrite what has been typed.
    if (!isOpen?.currentValue) return;
    const [first, last] = this.ownDays;
    // The defaults step in for undefined only. A filter that leaves out its days therefore shows
    // those of the period, and one without a card shows the choice of all cards.
    const {
      startDate = first,
      endDate = last,
      leastAmount,
      mostAmount,
      direction,
      cloakId = allCards,
    } = this.trans.getFilterParams();
    const write = (amount: typeof leastAmount) => (amount ? this.utils.amountFormatter(amount) : '');
    Object.assign(this, { startDate, endDate, cloakId, error: '' });
    [this.least, this.most] = [write(leastAmount), write(mostAmount)];
    // A filter without a direction ticks both boxes. With 'DEBIT', isDebit becomes true and
    // isCredit false; apply turns that back into 'DEBIT'.
    [this.isDebit, this.isCredit] = [direction !== 'CREDIT', direction !== 'DEBIT'];
  }

  /**
   * The first option carries the same value that cloakId has by default, so the select has a match
   * when no card was chosen.
   */
  cardsUsed({ Txt_AllCards }: Texts['filter']) {
    return [
      { label: Txt_AllCards, value: allCards },
      ...this.cards.map(({ cloakId, cardNumber, cardMember }) => ({
        label: `${cardMember} ${cardNumber}`,
        value: cloakId,
      })),
    ];
  }

  apply(texts: Texts['filter']): void {
    // Typed text becomes a decimal here. Text that can't be read has to come back falsy, for
    // faultIn compares the result with the raw field to tell "empty" from "unreadable".
    const [leastAmount, mostAmount] = [this.least, this.most].map((text) => this.utils.readTyped(text));
    const { startDate, endDate } = this;
    this.error = this.faultIn(texts, leastAmount, mostAmount);
    if (this.error) return;
    const [first, last] = this.ownDays;
    // Days left as the period set them are not emitted as a filter. If the period runs from the
    // 1st to the 31st, an untouched draft emits no days, while moving the end to the 15th emits
    // both the 1st and the 15th.
    const isNarrower = startDate !== first || endDate !== last;
    // Spreading false or undefined adds nothing, so a part that doesn't restrict is missing from
    // the object instead of being present and empty. Direction appears when exactly one box is
    // ticked; faultIn has already refused none.
    this.applied.emit({
      ...(startDate && isNarrower && { startDate, endDate }),
      // "From nothing" is no bound.
      ...(Number(leastAmount) > 0 && { leastAmount }),
      ...(mostAmount && { mostAmount }),
      ...(this.isDebit !== this.isCredit && { direction: this.isDebit ? 'DEBIT' : 'CREDIT' }),
      ...(this.cloakId !== allCards && { cloakId: this.cloakId }),
    });
  }

  /** With which the filter begins. Where only one is known, there are none: it takes both. */
  private get ownDays(): readonly [first: Day, last: Day] {
    const { startDate, endDate } = this.period;
    return startDate && endDate ? [startDate, endDate] : ['', ''];
  }

  /** What would make another filter of it than the customer sees. */
  private faultIn(texts: Texts['filter'], leastAmount?: Decimal, mostAmount?: Decimal): string {
    const { startDate, endDate } = this;
    // Both days or neither: two empty fields pass, a single filled one doesn't.
    if (Boolean(startDate) !== Boolean(endDate)) return texts.Err_OneDay;
    // Compares text, which works as long as a Day is written so that it sorts by date. The same
    // day twice is allowed and means that one day.
    if (startDate > endDate) return texts.Err_Dates;
    // Empty fields pass. A lower bound of 0 is accepted here and dropped by apply, but an upper
    // bound must be above 0.
    if ((this.least && !leastAmount) || (this.most && !(Number(mostAmount) > 0))) return texts.Err_Amount;
    // Amounts are decimal strings, and as text '100' would sort before '20'; Big compares their
    // values. Equal bounds are allowed.
    if (leastAmount && mostAmount && new Big(leastAmount).gt(mostAmount)) return texts.Err_Amounts;
    return this.isDebit || this.isCredit ? '' : texts.Err_Direction;
  }
}
