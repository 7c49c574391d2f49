/*
 * Lets the customer tick settled purchases to convert together, or tap a single pending one. Every
 * change of the ticks goes through one method, which stores the selection and then asks for its
 * plans, so that the lowest instalment can be shown below the list. A selection that is empty or
 * below the least total asks for nothing and stops a request still running. The conversion, the
 * limits and the locks are derived from the stored selection whenever they are read. The parent
 * receives a conversion by either way.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnInit, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, map, Subject, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import type { CardTransaction } from '#business/cards/records';
import type { ToggleButton } from '#core/controls/button-toggle';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { EppBookingService } from '../epp-booking-service';
import type { Conversion } from '../plans';
import { instalmentRules } from '../rules';
import { conversionOf, fillUp, isLocked, isTooLittle, leastTotal, mostOf, toggled } from '../selection';
import { type Content, loadTexts } from '../texts';

type Texts = Content['Selection'];

/** Purchases to choose from, with what their instalments would be at least. */
@Component({
  selector: 'epp-booking2-125',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (rules.pendingTransactionEppEnabled) {
        <zorv-button-toggle
          [attr.aria-label]="texts.Hdr_Selection"
          [buttonList]="texts.tabs"
          (selectedOptionBtn)="tabChangeEvent($event)"
        />
      }
      @if (showsPending) {
        <p>{{ pendingTxnList.length ? texts.Txt_Pending : texts.Txt_NoPending }}</p>
        @if (pendingTxnList.length) {
          <div class="card">
            @for (transaction of pendingTxnList; track transaction.transactionReferenceId) {
              <button type="button" list-row (click)="gotoEPPBooking100(transaction)">
                {{ transaction.transactionDescription }}
                <small>{{ showDay(transaction.transactionDate) }}</small>
                <strong end>{{ amount(transaction.transactionAmount, transaction.currencyCode) }}</strong>
              </button>
            }
          </div>
        }
      } @else if (eppTxnList.length) {
        <p>{{ fillIn(texts.Txt_MultiEPPBk_Desc1, { count: mostOf(eppTxnList, rules), card: cardName }) }}</p>
        @if (eppTxnList.length > 1) {
          <label class="all">
            <input
              type="checkbox"
              class="tick-box"
              [checked]="isFull"
              (change)="toggleSelectAll($event.target)"
            />
            {{ texts.Lbl_SelectAll }}
          </label>
        }
        <ul class="card">
          @for (transaction of eppTxnList; track transaction.transactionReferenceId) {
            @let locked = isLocked(transaction, selected, rules.noOfTxns) || isSticky(transaction);
            <li>
              <label [class.locked]="locked">
                <input
                  type="checkbox"
                  class="tick-box"
                  [checked]="selected.includes(transaction)"
                  [disabled]="locked"
                  (change)="changeSelectedTxns(toggled(transaction, selected))"
                />
                <span>
                  {{ transaction.transactionDescription }}
                  <small>{{ showDay(transaction.transactionDate) }}</small>
                  @if (category(texts, transaction); as kind) {
                    <small class="kind">{{ kind }}</small>
                  }
                </span>
                <strong>{{ amount(transaction.transactionAmount, transaction.currencyCode) }}</strong>
              </label>
            </li>
          }
        </ul>
        <div class="page-actions">
          <div class="sum" role="status">
            @if (selected.length) {
              <span>
                {{
                  selected.length > 1
                    ? fillIn(texts.Txt_MultiEPPBk_MultiEPP_Transactions, { count: selected.length })
                    : texts.Txt_MultiEPPBk_Desc3
                }}
                <strong>{{ amount(conversion.loanAmount) }}</strong>
              </span>
            }
            @if (isBelowLeast) {
              <span>
                @if (rules.minTotalAmtLmtAmount) {
                  {{ texts.Txt_EPPBkSelMinAmount_Desc }} {{ amount(leastTotal(rules), rules.currencyCode) }}
                } @else {
                  {{ texts.Txt_MultiEPPBk_Desc2 }} {{ texts.Txt_MultiEPPBk_MinAmount_Desc }}
                  {{ amount(leastTotal(rules), rules.currencyCode) }}
                }
              </span>
            } @else if (fromAmount) {
              <span>
                {{ texts.Txt_MultiEPPBk_Desc4 }} <strong>{{ amount(fromAmount) }}</strong>
                {{ texts.Txt_MultiEPPBk_Desc5 }}
              </span>
            } @else if (showLoader) {
              <span class="spinner"></span>
            }
          </div>
          @if (showError) {
            <div class="sum" role="alert">
              {{ texts.Txt_MultiEPPBk_UnableToLoad_Desc1 }}
              <button type="button" class="link" (click)="getPaymentPlans()">
                {{ texts.Txt_MultiEPPBk_UnableToLoad_Retry }}
              </button>
            </div>
          }
          <zorv-button
            [text]="texts.Btn_SeePlans"
            [disabled]="!selected.length || isBelowLeast"
            (onTapEmitter)="chosen.emit(conversion)"
          />
        </div>
      } @else {
        <notice-box [title]="texts.Txt_None" [text]="fillIn(texts.Txt_NoneDesc, { card: cardName })" />
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      flex-direction: column;
      gap: var(--space-4);
    }

    label {
      position: relative;
      cursor: pointer;
    }

    .all {
      padding-inline: var(--space-4);
    }

    ul {
      padding-block: 0;
    }

    li + li {
      border-top: var(--hairline) solid var(--line);
    }

    /* The amount gives way before words are broken. */
    li > label {
      flex-wrap: wrap;
      min-height: 3.5rem;
      padding-block: var(--space-3);
    }

    label > span {
      flex: 1 1 min-content;
      min-width: 0;
    }

    label > strong {
      margin-inline-start: auto;
    }

    .kind {
      color: var(--good);
    }

    .locked {
      color: var(--ink-soft);
      cursor: default;
    }

    strong {
      white-space: nowrap;
      font-variant-numeric: tabular-nums;
    }

    .page-actions {
      margin-inline: calc(-1 * var(--space-4));
      background: var(--paper);
      box-shadow: var(--shadow-sheet);
    }

    /* There the room below the list lies beneath it, too. */
    :host-context(zorv-peek-window) .page-actions {
      bottom: calc(-1 * var(--space-5));
    }

    .sum {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 0 var(--space-4);
    }

    .sum:empty {
      display: none;
    }
  `,
})
export class TransactionSelection implements OnInit {
  private readonly bookings = inject(EppBookingService);
  protected readonly showDay = showDay;
  private readonly utils = inject(AppUtils);
  /**
   * Undefined means that there is nothing to ask for, and ends the wait for an earlier answer.
   */
  private readonly searches = new Subject<Conversion | undefined>();
  protected readonly rules = instalmentRules();
  /**
   * The tabs are built when the texts arrive for the template, which is after ngOnInit has settled
   * the tab to start with. The mark on the tab and the list below it therefore agree.
   */
  protected readonly texts$ = loadTexts('Selection').pipe(
    map((texts) => ({
      ...texts,
      tabs: [
        { id: 'settled', label: texts.Tab_Settled, selected: !this.showsPending },
        { id: 'pending', label: texts.Tab_Pending, selected: this.showsPending },
      ],
    })),
  );
  protected readonly fillIn = fillIn;
  protected readonly isLocked = isLocked;
  protected readonly leastTotal = leastTotal;
  protected readonly mostOf = mostOf;
  protected readonly toggled = toggled;

  @Input({ required: true }) cardId!: string;
  @Input() cardName = '';
  @Input() eppTxnList: readonly CardTransaction[] = [];
  @Input() pendingTxnList: readonly CardTransaction[] = [];
  /** Reference ids of those that are chosen from the start. */
  @Input() selectedTxns: readonly string[] = [];
  @Output() readonly chosen = new EventEmitter<Conversion>();

  protected showsPending = false;
  protected selected: readonly CardTransaction[] = [];
  /**
   * Undefined while there is no answer for the present selection, so the figure of an earlier one
   * never stands beside a new total.
   */
  protected fromAmount?: Decimal;
  protected showLoader = false;
  protected showError = false;

  constructor() {
    this.searches
      .pipe(
        // Plans of an earlier selection tell nothing.
        switchMap((conversion) => (conversion ? this.bookings.getEasyPaymentPlans(conversion) : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe((plans) => {
        this.showLoader = false;
        // Taken from the first offer as the list comes; the amounts aren't compared here.
        this.fromAmount = plans?.eppOffers[0]?.installmentAmount;
        // Only a missing answer is an error. An answer with an empty list leaves both the amount
        // and the error away.
        this.showError = !plans;
      });
  }

  /**
   * Done here and not in the constructor, because the inputs aren't set before. Later changes of
   * selectedTxns don't alter the ticks.
   */
  ngOnInit(): void {
    // With no settled and two pending purchases the pending tab opens first, provided that the
    // market has that tab. Without it, the notice that there is nothing to convert is shown.
    const isAllPending = this.eppTxnList.length === 0 && this.pendingTxnList.length > 0;
    this.showsPending = isAllPending && this.rules.pendingTransactionEppEnabled === true;
    // Keeps the order of the list, not that of the ids, and passes over ids that the list doesn't
    // have.
    const chosen = this.eppTxnList.filter((one) => this.selectedTxns.includes(one.transactionReferenceId));
    if (chosen.length > 0) this.changeSelectedTxns(chosen);
  }

  /**
   * Built anew at each read, so it can't fall behind the selection.
   */
  protected get conversion(): Conversion {
    return conversionOf(this.cardId, this.selected);
  }

  protected get isBelowLeast(): boolean {
    return isTooLittle(this.conversion, this.rules);
  }

  /** The purchase with which he has come stays, until there is enough beside it. */
  protected isSticky({ transactionReferenceId: id }: CardTransaction): boolean {
    // Holds only the first of the given ids, and only in markets that set minTotalAmtLmtAmount.
    // Once the total is enough, the purchase can be unticked like the others.
    return Boolean(this.rules.minTotalAmtLmtAmount) && this.isBelowLeast && id === this.selectedTxns[0];
  }

  /** Nothing more fits. */
  protected get isFull(): boolean {
    // Full when filling up adds nothing. With 3 ticked, a result of 3 checks the box, while a
    // result of 5 leaves it open.
    return fillUp(this.eppTxnList, this.selected, this.rules.noOfTxns).length === this.selected.length;
  }

  /**
   * Changes only the list on view. Ticks among the settled purchases stay for when the customer
   * comes back.
   */
  protected tabChangeEvent({ id }: ToggleButton): void {
    this.showsPending = id === 'pending';
  }

  /**
   * Ticking fills up from the present selection, so what was chosen by hand is passed along to
   * fillUp. Unticking clears everything.
   */
  protected toggleSelectAll({ checked }: HTMLInputElement): void {
    this.changeSelectedTxns(checked ? fillUp(this.eppTxnList, this.selected, this.rules.noOfTxns) : []);
  }

  /**
   * The way for each change of the ticks. Setting the selection elsewhere would leave the amount
   * below the list belonging to the old one. It has to be stored first, as the request is built
   * from it.
   */
  protected changeSelectedTxns(selected: readonly CardTransaction[]): void {
    this.selected = selected;
    this.getPaymentPlans();
  }

  /**
   * Also called by the retry link, with the selection unchanged.
   */
  protected getPaymentPlans(): void {
    this.fromAmount = undefined;
    this.showError = false;
    // Decides at once whether to show the spinner and whether to search. It must be set before the
    // search starts, because the answer sets it back to false, and could do so immediately.
    this.showLoader = this.selected.length > 0 && !this.isBelowLeast;
    // If unticking a purchase brings the total below the least, undefined is sent. The running
    // request is then dropped, and its answer can't show up under the smaller selection.
    this.searches.next(this.showLoader ? this.conversion : undefined);
  }

  /**
   * A pending purchase goes on alone and at once. It touches neither the ticks nor the search for
   * plans, and the least total isn't checked on this way.
   */
  protected gotoEPPBooking100(transaction: CardTransaction): void {
    this.chosen.emit(conversionOf(this.cardId, [transaction]));
  }

  /**
   * The wider type lets any category be looked up. One without a name gives undefined, and the
   * template then leaves the label out.
   */
  protected category(texts: Texts, { transactionCategory = '' }: CardTransaction): string | undefined {
    const names: Readonly<Record<string, string>> = texts.Txt_Categories;
    return names[transactionCategory];
  }

  /**
   * Purchases pass their own currency and the least total that of the rules. Sums and instalments
   * fall back on the currency of the selection.
   */
  protected amount(amount: string | undefined, currencyCode = this.conversion.currencyCode): string {
    return this.utils.formatCurrencyHelper(currencyCode, amount);
  }
}
