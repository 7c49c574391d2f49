/*
 * Shows one statement of the current card, lets the customer turn to another month and leads on to
 * the ways to settle it. The constructor joins the current card with reloads; for each it runs
 * load, which picks the statement, and ofMonth, which answers the month input, and one
 * subscription writes both results to this.statement. The template, the getters and the outgoing
 * links read that field. Links that expect the customer back call awaitReturn before they
 * navigate, and load and comeBack use what it noted.
 */
import { Component, DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import {
  catchError,
  combineLatest,
  EMPTY,
  filter,
  finalize,
  map,
  merge,
  type Observable,
  of,
  startWith,
  Subject,
  switchMap,
  tap,
} from 'rxjs';
import { type Day, showDay, today } from '#base/days';
import { type Card, currencyShown, type Statement } from '#business/cards/records';
import { StatementService } from '#business/cards/statement-service';
import { TransService } from '#business/cards/trans-service';
import { TxnJournalService } from '#business/cards/txn-journal-service';
import { AppService } from '#core/app/app-service';
import { needed } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AutoNavigationService } from '#core/routing/auto-navigation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { transactionsRoute } from '#domains/cards/transactions/public';
import { InstalmentEntries, RepaymentSchedule } from '#domains/lending/card-instalments/public';
import { type Instalment, Instalments } from '#domains/lending/instalments-inquiry/public';
import { CardPaymentApiService } from '#domains/payments/pay-to-card/public';
import { HowToPay } from './how-to-pay';
import {
  cardBalanceStatus,
  dueMark,
  isConverted,
  isPaidInFull,
  monthsOf,
  offersConversion,
  offersPayment,
  rewardsOf,
} from './statement';
import { loadTexts, type Texts } from './texts';

/** What the sheet says of a tapped amount. */
interface Explanation {
  readonly title: string;
  readonly text: string;
  readonly close: string;
}

/** What the current card's holder owes for a month, and how he can settle it. */
@Component({
  selector: 'statements-widget',
  imports: [controls, HowToPay, RepaymentSchedule],
  template: `
    @if (texts && card) {
      <card-section [title]="texts.Hdr_Statement">
        @if (hasFailed) {
          <p class="empty">
            {{ texts.Err_Statement }}
            <button type="button" class="link" (click)="retry.next()">{{ texts.Btn_Retry }}</button>
          </p>
        } @else if (isLoading) {
          <div class="shimmer"></div>
        } @else if (!statement) {
          <p class="empty-list">{{ texts.Txt_NoStatement }}</p>
        } @else {
          <div class="month">
            <span>{{ texts.Lbl_Month }}</span>
            <strong>{{ showDay(statement.statementDate, 'MMMM YYYY') }}</strong>
            <input
              #month
              type="month"
              [attr.aria-label]="texts.Lbl_Month"
              [min]="months.first"
              [max]="months.last"
              [defaultValue]="statement.statementDate.slice(0, 7)"
              [value]="statement.statementDate.slice(0, 7)"
              (change)="checkSixYearsDate(month)"
            />
          </div>

          <div [attr.aria-busy]="isTurning || null">
            <div class="balance">
              @if (statement.isOverdue) {
                <notice-box kind="bad" [title]="texts.Hdr_Overdue" [text]="texts.Txt_Overdue" />
              }
              @if (isPaidInFull(statement)) {
                <strong>{{ texts.Txt_PaidInFull }}</strong>
              } @else {
                <span>{{
                  status === 'showStmtBalance' ? texts.Lbl_StatementBalance : texts.Lbl_RemainingBalance
                }}</span>
                <strong>{{
                  money(
                    status === 'showStmtBalance' ? statement.statementBalance : statement.outstandingBalance
                  )
                }}</strong>
              }
            </div>
            @if (!isPaidInFull(statement)) {
              <div>
                <zorv-label-value
                  [labelValue]="texts.Lbl_MinimumDue"
                  [contentValue]="money(statement.minimumDueAmount)"
                />
                <zorv-label-value
                  [labelValue]="texts.Lbl_DueDate"
                  [contentValue]="showDay(statement.paymentDueDate)"
                />
                @if (statement.directDebitFrom) {
                  <zorv-label-value
                    [labelValue]="texts.Lbl_DirectDebit"
                    [contentValue]="statement.directDebitFrom"
                  />
                }
              </div>
            }

            @if (isConverted(statement)) {
              <notice-box [title]="texts.Txt_StmtEPPConvertedTitle" [text]="texts.Txt_StmtEPPConvertedDesc" />
              <button type="button" list-row [spinnerBtn]="isFindingPlan" (click)="openTable(texts)">
                {{ texts.Btn_Schedule }}
              </button>
            }

            <button type="button" list-row (click)="explained = outstanding">
              {{ texts.Lbl_OutstandingBalance }}
              <span end class="amount">
                @if (dueMark(statement); as mark) {
                  <line-icon [class]="mark" [name]="mark === 'late' ? 'warning' : 'info'" />
                }
                <strong>{{ money(statement.outstandingBalance) }}</strong>
              </span>
            </button>
            <button type="button" list-row (click)="explained = received">
              {{ texts.Lbl_Dashboard_PymntAndCreditReceived }}
              <strong end>{{ money(statement.paymentAndCreditReceived) }}</strong>
            </button>
            @if (statement.rewardPoints !== undefined) {
              <div class="rewards">
                @let rewards = rewardsOf(statement);
                <line-icon [name]="rewards.icon" />
                <span>{{ texts[rewards.label] }}</span>
                <span>{{ points(statement.rewardPoints) }}</span>
              </div>
            }
            @if (isLatest && offersConversion(card, statement, features)) {
              <button type="button" list-row (click)="convert()">
                {{ texts.Lbl_TxnDetailsConvertToEpp }}
                <small>{{ texts.Txt_ConvertStatement }}</small>
              </button>
            }
            <button type="button" list-row (click)="showTransactions(statement)">
              {{ texts.Btn_StatementTransactions }}
            </button>
            <button type="button" list-row (click)="openAll()">{{ texts.Btn_AllStatements }}</button>
            @if (canPay) {
              <zorv-button class="pay" [text]="texts.Lbl_StatementPayNow" (onTapEmitter)="payNow()" />
            } @else {
              <button type="button" list-row (click)="isAskingHowToPay = true">
                {{ texts.Btn_HowToPay }}
              </button>
            }
          </div>
        }
      </card-section>

      <question-sheet
        [status]="!!explained"
        [title]="explained?.title ?? ''"
        [text]="explained?.text ?? ''"
        [noText]="explained?.close ?? ''"
        (no)="explained = undefined"
      />
      <question-sheet
        [status]="isOldMissing"
        [title]="texts.Err_ViewOldStmt_Heading"
        [text]="texts.Err_ViewOldStmt_CopyText"
        [noText]="texts.Lbl_OverlayClose"
        (no)="isOldMissing = false"
      />
      @if (plan) {
        <repayment-schedule
          [showTable]="showTable"
          [of]="{ cardId: plan.accountId, loanReferenceId: plan.loanReferenceId }"
          [currencyCode]="plan.currencyCode"
          (closeTableEmitter)="showTable = false"
        />
      }
      <how-to-pay [isOpen]="isAskingHowToPay" (closed)="isAskingHowToPay = false" />
    }
  `,
  styles: `
    .month {
      position: relative;
      display: flex;
      flex-wrap: var(--row);
      align-items: center;
      justify-content: space-between;
      gap: var(--space-3);
      min-height: var(--touch);
      border-bottom: var(--hairline) solid var(--line);
      color: var(--ink-soft);
    }

    .month > strong {
      color: var(--action);
    }

    .month:has(:focus-visible) {
      outline: 2px solid var(--action);
    }

    /* Takes the taps for the words beneath it: some phones write months as "2026-12". */
    input,
    input::-webkit-calendar-picker-indicator {
      position: absolute;
      inset: 0;
      width: 100%;
      height: 100%;
      opacity: 0;
      cursor: pointer;
    }

    .balance {
      display: grid;
      gap: var(--space-1);
      padding: var(--space-3) 0;
    }

    .balance > span {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    .balance > strong {
      font-size: var(--text-xl);
      font-variant-numeric: tabular-nums;
    }

    .amount {
      display: flex;
      flex-wrap: var(--row);
      align-items: center;
      justify-content: end;
      gap: var(--space-2);
    }

    .late {
      color: var(--bad);
    }

    .due {
      color: var(--info);
    }

    [aria-busy] {
      opacity: 0.4;
    }

    .rewards {
      display: flex;
      align-items: center;
      gap: var(--space-2);
      padding: var(--space-3) 0;
      border-top: var(--hairline) solid var(--line);
    }

    .rewards > :last-child {
      margin-left: auto;
    }

    .pay {
      margin: var(--space-3) 0 var(--space-4);
    }

    .empty {
      padding: var(--space-4) 0;
    }

    .shimmer {
      min-height: 12rem;
      margin: var(--space-4) 0;
    }
  `,
})
export class StatementsWidget {
  private readonly trans = inject(TransService);
  private readonly statements = inject(StatementService);
  private readonly store = inject(AppStore);
  private readonly utils = inject(AppUtils);
  private readonly animation = inject(AnimationService);
  private readonly instalments = inject(InstalmentEntries);
  private readonly plans = inject(Instalments);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigation = inject(AutoNavigationService);
  private readonly app = inject(AppService);
  /**
   * Kept so that comeBack can scroll the widget itself into view.
   */
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /**
   * A template reaches only members of its class, so the imported functions are repeated here as
   * fields.
   */
  readonly showDay = showDay;
  readonly dueMark = dueMark;
  readonly isConverted = isConverted;
  readonly isPaidInFull = isPaidInFull;
  readonly offersConversion = offersConversion;
  readonly rewardsOf = rewardsOf;
  /**
   * Worked out once, when the widget is created. With a today in 2026-12 the input runs from
   * 2020-12 to 2026-12.
   */
  readonly months = monthsOf(today());
  readonly features = this.store.getGlobalConfig().functionsEligible;
  /**
   * A failed load ends in undefined and not in an error, so the subscription is still alive when
   * this fires.
   */
  readonly retry = new Subject<void>();
  /**
   * Carries the element and not just its value, because ofMonth has to write the old month back
   * into it after a failure.
   */
  private readonly month = new Subject<HTMLInputElement>();

  /**
   * Nothing is rendered until both these and the card are there.
   */
  texts?: Texts['statement'];
  /** Of the two amounts that can be tapped. */
  outstanding?: Explanation;
  received?: Explanation;
  card?: Card;
  /**
   * Undefined while the first load runs, after a failure and for a card without statements. The
   * template tells these apart by asking hasFailed and isLoading first.
   */
  statement?: Statement;
  /**
   * Set by load from the head of the full list. ofMonth leaves it alone, so turning to an older
   * month makes isLatest false.
   */
  private latestDate?: Day;
  /** To which the customer comes back from another screen, until it shows. */
  private left = this.navigation.take('statements');
  /**
   * True only while there is nothing to show for the card; a reload of the same card keeps its
   * statement on the screen.
   */
  isLoading = true;
  /** Another month is on its way. */
  isTurning = false;
  /**
   * Comes before every other state in the template, and the next load clears it.
   */
  hasFailed = false;
  /** The bank has no statement of the month that was chosen. */
  isOldMissing = false;
  isAskingHowToPay = false;
  /**
   * Holds whichever of the two was tapped. Its presence alone opens the sheet, and closing sets it
   * back to undefined.
   */
  explained?: Explanation;
  /** By which the statement is paid. */
  plan?: Instalment;
  /**
   * Drives the button's spinner and also blocks a second request in openTable.
   */
  isFindingPlan = false;
  /**
   * Separate from plan, so that closing the table leaves the schedule component in place.
   */
  showTable = false;

  /**
   * inject() and takeUntilDestroyed() without an argument work only in an injection context, so
   * these subscriptions have to be set up here and not in a later method.
   */
  constructor() {
    loadTexts('statement')
      .pipe(takeUntilDestroyed())
      .subscribe((texts) => (this.texts = texts));
    // The two descriptions become one string, since the question sheet takes a single text.
    loadTexts('dashboard105')
      .pipe(takeUntilDestroyed())
      .subscribe((texts) => {
        this.outstanding = {
          title: texts.Hdr_StatementBalRemainder,
          text: `${texts.Txt_StatementBalRemainder_Desc1} ${texts.Txt_StatementBalRemainder_Desc2}`,
          close: texts.Txt_StatementBalRemainder_Close,
        };
      });
    loadTexts('dashboard106')
      .pipe(takeUntilDestroyed())
      .subscribe((texts) => {
        this.received = {
          title: texts.Hdr_PaymentsAndCreditsRcvd,
          text: `${texts.Txt_PaymentsAndCreditsRcvd_Desc1} ${texts.Txt_PaymentsAndCreditsRcvd_Desc2}`,
          close: texts.Txt_PaymentsAndCreditsRcvd_Close,
        };
      });
    // startWith lets the first card through without waiting for a retry or a journal change. After
    // that a new card, a retry or a change each drop the running requests and load again. Because
    // load and ofMonth are merged inside the switchMap they end together, so a month asked for on
    // the previous card can't arrive under the next one. Without a card, EMPTY leaves the fields
    // as they are.
    combineLatest([
      this.trans.currentCard$,
      merge(this.retry, inject(TxnJournalService).changes).pipe(startWith(undefined)),
    ])
      .pipe(
        switchMap(([card]) => (card ? merge(this.load(card), this.ofMonth(card)) : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe((statement) => {
        this.statement = statement;
        // An answer without a statement keeps the pending return, so a retry still looks for the
        // remembered month.
        if (statement) this.comeBack();
      });
    // Where that can't be had, the customer learns how to pay without the app.
    if (this.features.enablePayToCard !== false && !this.store.getCustStore('CardPaymentDestAccounts'))
      inject(CardPaymentApiService)
        .loadCards()
        .pipe(
          takeUntilDestroyed(),
          catchError(() => EMPTY),
        )
        .subscribe();
  }

  /** The only one that can be paid in instalments. */
  get isLatest(): boolean {
    // Two undefined dates would be equal as well; the template asks only where a statement is
    // there.
    return this.statement?.statementDate === this.latestDate;
  }

  /**
   * With 100.00 billed and 60.00 left this is 'showStmtRemainingBalance', and both the label and
   * the amount switch to what is outstanding. With TWCOToggle on, they stay with the statement's
   * balance.
   */
  get status() {
    return this.statement && cardBalanceStatus(this.statement, this.features);
  }

  /**
   * Looks into the store at each check, so a list that arrives later counts without further
   * wiring. A missing list is taken as empty by offersPayment, and the customer sees how to pay
   * elsewhere.
   */
  get canPay(): boolean {
    const payable = this.store.getCustStore('CardPaymentDestAccounts');
    return !!this.card && offersPayment(this.card, this.features, payable);
  }

  /**
   * Uses the currency of the statement that is showing, so amounts and currency come from the same
   * answer.
   */
  money(amount: Statement['statementBalance']): string {
    return this.utils.formatCurrencyHelper(this.statement?.currencyCode, amount);
  }

  points(count: number): string {
    return this.utils.formatAmount(count, 0);
  }

  /**
   * Only passes the input on. ofMonth does the asking, where a quick second change replaces the
   * first.
   */
  checkSixYearsDate(month: HTMLInputElement): void {
    this.month.next(month);
  }

  /**
   * Empties the filter held by TransService, then hands over the statement's own first and last
   * day as the period.
   */
  showTransactions({ statementStartDate: startDate, statementDate: endDate }: Statement): void {
    this.trans.setFilterParams({});
    this.awaitReturn();
    const queryParams = { cardId: this.card?.encodedCardNumber, startDate, endDate };
    this.animation.routingService('upward', '', transactionsRoute, { queryParams });
  }

  openAll(): void {
    this.awaitReturn();
    const { encodedCardNumber: cardId } = this.card ?? {};
    // With the flag set to true, findCards sends a card it recognises straight to the list by
    // year, without asking whether the customer reads by year.
    this.app.navigateWithDeeplink('LUMORA_CARDSTATEMENTS', { cardId, statementLvqV2Enable: true });
  }

  /** When each instalment is due of what the statement was turned into. */
  openTable({ Err_Schedule: customMessage }: Texts['statement']): void {
    // Both are held as they were at the tap, so that the answer can be compared with what shows by
    // then.
    const { card, statement } = this;
    if (this.isFindingPlan || !card || !statement) return;
    this.isFindingPlan = true;
    this.plans
      .getStatementPlan(card.encodedCardNumber, statement.statementDate)
      .pipe(
        map(needed),
        finalize(() => (this.isFindingPlan = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        // The comparison is by object, so a reload that brings a new object for the same month
        // drops the plan, too.
        next: (plan) => {
          // Meanwhile the customer may have turned to another one.
          if (statement !== this.statement) return;
          // The plan puts the schedule into the template and showTable opens it, so both are
          // needed.
          this.plan = plan;
          this.showTable = true;
        },
        // The statement stays as it is, and finalize frees the button for another try.
        error: () => this.utils.notifyError({ customMessage }),
      });
  }

  convert(): void {
    this.instalments.convertStatement();
  }

  /**
   * The month to return to and the payment's origin are stored before routing, so both are in
   * place when the payment screen opens.
   */
  payNow(): void {
    this.awaitReturn();
    this.store.addCustStore('paymentOriginUrl', home);
    const queryParams = { singleCardFlow: true, selectedCardId: this.card?.encodedCardNumber };
    this.animation.routingService('upward', '', 'pnt/paytocard_300', { queryParams });
  }

  /** The latest, or what shows already: that stays until the same card's answer is there. */
  private load(card: Card): Observable<Statement | undefined> {
    // Has to be worked out before this.card is replaced below, or the card would be compared with
    // itself. The same card in its other currency counts as a different one, because its amounts
    // differ.
    const isSameSide =
      card.encodedCardNumber === this.card?.encodedCardNumber &&
      currencyShown(card) === currencyShown(this.card);
    const shown = isSameSide ? this.statement : undefined;
    // A statement that shows goes first, then the month remembered from before the customer left.
    // If 2026-11 is showing when a payment triggers a reload, the new list is searched for that
    // date again.
    const { statementDate: wanted } = shown ?? this.left ?? {};
    this.isLoading = !shown;
    // A month request cut off by this load never reaches its own reset, and the content would stay
    // dimmed.
    this.isTurning = false;
    // After a change of card the old statement is still in its field, but isLoading keeps it out
    // of the template until the answer comes.
    this.card = card;
    this.hasFailed = false;
    return this.statements.getStatements(card.encodedCardNumber, currencyShown(card)).pipe(
      map((all) => {
        this.latestDate = all[0]?.statementDate;
        // A wanted date that isn't in the list falls back to the first entry. An empty list gives
        // undefined, which shows the text for no statement.
        return all.find(({ statementDate }) => statementDate === wanted) ?? all[0];
      }),
      catchError(() => {
        // Caught inside the inner stream: an error that reached the constructor's subscription
        // would end it, and later cards and retries would do nothing.
        this.hasFailed = true;
        return of(undefined);
      }),
      tap(() => (this.isLoading = false)),
    );
  }

  /**
   * Has to be subscribed alongside load, since a plain Subject drops what is sent while nobody
   * listens. A cleared input reports '' and is passed over, so the statement stays. A month that
   * is found replaces the statement through the same subscription as load's answer.
   */
  private ofMonth(card: Card): Observable<Statement | undefined> {
    return this.month.pipe(
      filter(({ value }) => value !== ''),
      tap(() => (this.isTurning = true)),
      switchMap((month) =>
        this.statements.getStatementByPeriod(month.value, currencyShown(card)).pipe(
          tap(() => (this.isTurning = false)),
          catchError(() => {
            // The tap above runs only for an answer, so a failure has to end the dimming itself.
            this.isTurning = false;
            this.isOldMissing = true;
            // The statement hasn't changed, so Angular sees no new value to bind and would leave
            // the failed month in the input. defaultValue is bound to the same date and still
            // holds the month that shows.
            month.value = month.defaultValue;
            // Ends this one request without a value; the stream of months goes on.
            return EMPTY;
          }),
        ),
      ),
    );
  }

  /**
   * Notes the tab and the month under which the navigation service finds them again when the
   * widget is next created. Without a statement the date is undefined, and load then picks the
   * latest.
   */
  private awaitReturn(): void {
    const { statementDate } = this.statement ?? {};
    this.navigation.leave({ tab: 'statements', statementDate });
  }

  /** He finds the statement in sight, as he left it. */
  private comeBack(): void {
    if (!this.left) return;
    // Cleared at the first statement, so later ones don't scroll again and another card isn't
    // searched for this month.
    this.left = undefined;
    // The statement has only just been set and isn't rendered yet; the timeout lets that happen
    // before the scroll.
    setTimeout(() => this.element.scrollIntoView());
  }
}
