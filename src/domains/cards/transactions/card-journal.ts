/*
 * Shows the transactions of a card, to search, to filter and to open one by one. The constructor
 * joins the current card, the filter, the kind and the journal's changes into one stream; each new
 * combination with a card goes to list, which has load fetch the first page and a further one when
 * older fires. load keeps the rows in transactions, and draw makes of them the sections that the
 * template shows. When choosing the card or loading a page fails, fail shows it, and older then
 * serves to try again. The address decides between all transactions, a statement and the rejected
 * ones.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import {
  BehaviorSubject,
  catchError,
  combineLatest,
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  finalize,
  map,
  type Observable,
  of,
  retry,
  startWith,
  Subject,
  switchMap,
  tap,
} from 'rxjs';
import type { Day } from '#base/days';
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import { CardManageService } from '#business/cards/card-manage-service';
import { type Card, type CardTransaction, currencyShown, sideShown } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import {
  type JournalKind,
  type JournalPage,
  type JournalQuery,
  type TransactionFilter,
  TxnJournalService,
} from '#business/cards/txn-journal-service';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { LoggerService } from '#core/analytics/loggers';
import { controls } from '#core/controls/controls';
import type { ListSection } from '#core/controls/transaction-details-list';
import { AppUtils } from '#core/market/app-utils';
import { MarketDays } from '#core/market/market-days';
import { SessionExtService } from '#core/session/session-ext-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { EppBookingService } from '#domains/lending/card-instalments/public';
import { FilterSheet } from './filter-sheet';
import { InstalmentInsight } from './instalment-insight';
import {
  type KnownRows,
  placeholder,
  processFilterParams,
  resultOf,
  sectionsOf,
  type TransactionRow,
} from './journal';
import { PointsTip } from './points-tip';
import type { OnTop } from './status-bar';
import { searchTag } from './tags';
import { loadTexts, type Texts } from './texts';
import { TransactionSheet } from './transaction-sheet';

/** All transactions of the current card, or those that the address names, to search and to filter. */
@Component({
  selector: 'card-journal',
  imports: [AsyncPipe, controls, FilterSheet, InstalmentInsight, PointsTip, TransactionSheet],
  template: `
    @if (texts) {
      @if (card) {
        <div>
          <p>{{ card.cardName }} {{ card.cardNumber }}</p>
          @if (statementDate) {
            <p>{{ stickyHeader(texts, statementDate) }}</p>
          } @else if (balance$ | async; as balance) {
            <p>
              {{ texts.Lbl_CurrentBalance }} <strong>{{ balance }}</strong>
            </p>
          }
        </div>
      }
      @if (isRejected) {
        <zorv-button-toggle [buttonList]="directions" (selectedOptionBtn)="kind.next($event.id)" />
      } @else {
        <div class="tools">
          <input
            type="search"
            enterkeyhint="search"
            autocomplete="off"
            [placeholder]="texts.Lbl_Search"
            [attr.aria-label]="texts.Lbl_Search"
            [value]="keyword"
            (focus)="enterSearchMode()"
            (blur)="searchMode.next(keyword !== '')"
            (input)="search($event)"
          />
          <button
            type="button"
            class="link"
            [class.on]="isFiltered"
            [attr.aria-description]="isFiltered ? texts.Lbl_FilterIsOn : null"
            (click)="openFilter()"
          >
            {{ texts.Txt_TxnFilter }}
          </button>
        </div>
        @if (isReady && (keyword || isFiltered) && (sections.length || !hasFailed)) {
          @let result = resultOf(keyword ? found : sections, currency, money);
          <p class="result" role="status">
            <span>{{ result.count }} {{ texts.Lbl_TxnSearchResults }}</span>
            <strong>{{ result.amount }}</strong>
          </p>
        }
      }
      <transaction-details-list
        class="list"
        [listData]="isReady ? sections : placeholder.listData"
        [listStyle]="isReady ? [] : placeholder.listStyle"
        [(doFilter)]="keyword"
        [nextStartIndex]="nextStartIndex || (hasFailed ? '-' : '')"
        [allTransactionsLoaded]="texts.Txt_NoMoreTransactions"
        [bottomMessage]="bottomMessage(texts)"
        [unableToLoadTxnMessage]="texts.Err_UnableToLoadTxn"
        [unableToLoadTxnRetryMessage]="texts.Err_UnableToLoadTxnRetry"
        [rejectedTxn]="isRejected && isReady && !hasFailed"
        [noTransactionMessage]="texts.Lbl_rejected_no_txn"
        [noTransactionDesc]="
          kind.value === 'INCOMING' ? texts.Lbl_incoming_no_txn : texts.Lbl_outgoing_no_txn
        "
        (onClickMenu)="open($event)"
        (onFilter)="found = $event"
        (retryLoadingTransactions)="older.next()"
      />
      @if (isReady && nextStartIndex && !hasFailed) {
        <zorv-button
          class="shows-more"
          [text]="texts.Btn_Older"
          [spinnerBtn]="isLoadingMore"
          (onTapEmitter)="older.next()"
        />
      }
      @if (!isRejected && !statementDate) {
        <instalment-insight class="card" />
        <points-tip [payWithPointsEligible]="payWithPointsEligible" />
      }
      <filter-sheet
        [isOpen]="isFiltering"
        [period]="period"
        [cards]="card?.accountCards ?? []"
        (applied)="applyFilter($event)"
        (closed)="isFiltering = false"
      />
      <transaction-sheet (closed)="closed.emit()" />
    }
  `,
  styles: `
    /* Its parts stand among those of the page. */
    :host {
      display: contents;
    }

    instalment-insight:not(:has(details)) {
      display: none;
    }

    /* These lie over the page, and leave no gap in the middle of it. */
    :is(points-tip, filter-sheet, transaction-sheet) {
      order: 1;
    }

    .tools {
      display: flex;
      flex-wrap: var(--row);
      align-items: center;
      gap: var(--space-3);
    }

    input {
      flex: 1 1 15em;
      min-width: 0;
      min-height: var(--touch);
      padding: 0 var(--space-4);
      border: 1px solid var(--line);
      border-radius: var(--touch);
      background: var(--paper);
    }

    .on {
      font-weight: 600;
      text-decoration: underline;
    }

    .result {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: var(--space-2);
      color: var(--ink-soft);
    }

    .result strong {
      color: var(--ink);
      font-variant-numeric: tabular-nums;
    }

    .list {
      margin: 0 calc(-1 * var(--space-4));
    }
  `,
})
export class CardJournal {
  private readonly trans = inject(TransService);
  private readonly journal = inject(TxnJournalService);
  private readonly stepUp = inject(StepUp);
  private readonly sessionExt = inject(SessionExtService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly logger = inject(LoggerService);
  private readonly utils = inject(AppUtils);
  private readonly days = inject(MarketDays);
  private readonly cards = inject(CardManageService);
  private readonly bookings = inject(EppBookingService);
  /**
   * A snapshot: if the address changes while this component lives, nothing here follows it.
   */
  private readonly address = inject(ActivatedRoute).snapshot.queryParamMap;
  /** The list is that of a statement. */
  readonly statementDate = this.address.get('endDate');
  /** A statement has its days, which the filter can only narrow. */
  readonly period = {
    startDate: this.address.get('startDate') ?? undefined,
    endDate: this.statementDate ?? undefined,
  };
  private readonly rule =
    inject(AppStore).getGlobalConfig().functionsEligible[
      this.statementDate ? 'statementWidgetRules' : 'transactionWidgetRules'
    ];

  /**
   * The template sees only members of the class, so what it needs from the journal module is
   * repeated here.
   */
  readonly resultOf = resultOf;
  readonly placeholder = placeholder;
  /**
   * Taken off AppUtils and also handed to resultOf as a plain function, so it has to work without
   * AppUtils as its this.
   */
  readonly money = this.utils.formatCurrencyHelper;
  readonly isRejected = this.address.get('view') === 'rejected';
  /**
   * Holds a value from the start, without which combineLatest in the constructor would wait. Only
   * the toggle of the rejected view changes it; elsewhere it stays POSTED.
   */
  readonly kind = new BehaviorSubject<JournalKind>(this.isRejected ? 'INCOMING' : 'POSTED');
  /** The customer wants the next page, or the one that has failed. */
  readonly older = new Subject<void>();
  /**
   * True from the moment the field has the focus. Leaving the field ends it only if the keyword is
   * empty, so a search whose results still show goes on counting as one.
   */
  readonly searchMode = new BehaviorSubject(false);
  /** Who uses somebody else's card isn't told. */
  readonly balance$ = this.trans.currentCard$.pipe(
    map((card) => (card && !card.cardHolderType?.startsWith('C') ? this.balanceOf(card) : undefined)),
  );

  texts?: Texts['list'];
  directions: readonly { id: JournalKind; label: string; selected?: boolean }[] = [];
  card?: Card;
  keyword = '';
  isFiltering = false;
  /**
   * Where the next page begins, or empty if there is none. After a failure it is the index that
   * failed, so that older asks for the same page again.
   */
  nextStartIndex = '';
  /**
   * False shows the placeholder instead of the sections. A failure and a missing card make it true
   * as well, since there is a message to show then.
   */
  isReady = false;
  isLoadingMore = false;
  hasFailed = false;
  sections: readonly ListSection<TransactionRow>[] = [];
  /** What the keyword leaves. */
  found: readonly ListSection<TransactionRow>[] = [];
  /**
   * All pages of the current query that have come so far, in their order. The template shows
   * sections, not these, so whoever changes them has to call draw.
   */
  private transactions: readonly CardTransaction[] = [];
  /**
   * The same map goes to sectionsOf at each draw, so what it holds outlasts a single draw. Being
   * weak, it doesn't keep transactions alive that the list has dropped.
   */
  private readonly known: KnownRows = new WeakMap();
  private query?: JournalQuery;

  /** What lies on top, by which the phone's status bar has its colour. */
  @Output() readonly onTop = combineLatest([this.searchMode, this.trans.clickRowData$]).pipe(
    map(([isSearching, row]): OnTop => (row ? 'details' : isSearching ? 'search' : 'list')),
    distinctUntilChanged(),
  );
  /** The customer has seen enough of one transaction. */
  @Output() readonly closed = new EventEmitter<void>();

  constructor() {
    loadTexts('list')
      .pipe(takeUntilDestroyed())
      .subscribe((texts) => {
        this.texts = texts;
        // The button selected here has to agree with the value kind starts with in the rejected
        // view, INCOMING. Otherwise the toggle would name one direction and the list show the
        // other.
        this.directions = [
          { id: 'INCOMING', label: texts.Btn_Incoming, selected: true },
          { id: 'OUTGOING', label: texts.Btn_Outgoing },
        ];
        // The transactions may have come before the texts, and draw does nothing without texts.
        // Without this call they would stay unseen until something else draws.
        this.draw();
      });

    const card$ = this.chooseCard(this.address.get('cardId') ?? undefined).pipe(
      tap(() => this.openNamed()),
      switchMap(() => this.trans.currentCard$),
      retry({
        // The first value of older subscribes to the choice of card again. What fail returns is
        // dropped on purpose: it completes without a value, and retry would then end the stream
        // instead of waiting for the customer.
        delay: () => {
          this.fail();
          return this.older;
        },
      }),
    );
    // Nothing is emitted until each source has a value, hence the startWith: the first page
    // mustn't wait for a change in the journal. What a change carries is ignored; that it comes is
    // enough to ask again.
    combineLatest([card$, this.trans.filter$, this.kind, this.journal.changes.pipe(startWith(undefined))])
      .pipe(
        // Only the newest question counts: a late answer would show another card's transactions.
        switchMap(([card, wanted, kind]) => {
          if (card) return this.list(card, wanted, kind);
          // Links lead here whoever has none.
          this.isReady = true;
          // Ends only this turn. The outer stream goes on, so a card that comes later is still
          // listed.
          return EMPTY;
        }),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  /** Some of these can be paid so. */
  get payWithPointsEligible(): boolean {
    // Looks only at the pages that have come, so it can turn true when an older page arrives.
    return this.transactions.some(({ programConversionRate }) => programConversionRate);
  }

  /**
   * Counts keys, not values: a key that is there but undefined still makes the list a filtered
   * one. The days of a statement don't count, as they are added only in within.
   */
  get isFiltered(): boolean {
    return Object.keys(this.trans.getFilterParams()).length > 0;
  }

  get currency(): string {
    return (this.card && currencyShown(this.card)) || (this.card?.sides[0]?.currencyCode ?? '');
  }

  stickyHeader({ Txt_StatementAsOf }: Texts['list'], date: Day): string {
    return fillIn(Txt_StatementAsOf, { Date: this.days.showDay(date) });
  }

  /**
   * The order of the checks matters. A failure comes first, then silence while loading or while
   * rows show, and only then the reasons for an empty list. A keyword without a match gives
   * Txt_NoMatchYet while nextStartIndex is set, and Txt_NoMatch once the last page is there.
   */
  bottomMessage(texts: Texts['list']): string {
    if (this.hasFailed) return texts.Err_UnableToLoadTxn;
    const shown = this.keyword ? this.found : this.sections;
    // Sections are judged by their menus, because a section without any would still leave the list
    // empty.
    if (!this.isReady || this.isRejected || shown.some(({ menus }) => menus.length > 0)) return '';
    if (!this.card) return texts.Txt_NoCard;
    // The words are looked for among those that have come.
    if (this.keyword && this.nextStartIndex) return texts.Txt_NoMatchYet;
    return this.keyword || this.isFiltered ? texts.Txt_NoMatch : texts.Txt_NoBilledTransactions;
  }

  /**
   * Asks the bank for nothing: the keyword isn't part of the query. It is bound to the list, which
   * hands back through onFilter what it leaves of the loaded rows.
   */
  search({ target }: Event): void {
    this.keyword = (target as HTMLInputElement).value;
  }

  /**
   * Runs each time the field gets the focus, so the session is extended and the tag sent again on
   * every return to it.
   */
  enterSearchMode(): void {
    this.searchMode.next(true);
    this.sessionExt.extendSession();
    this.analytics.triggerSiteCatalyst('ACTION', ...searchTag('Search icon clicked'));
  }

  openFilter(): void {
    this.isFiltering = true;
    this.sessionExt.extendSession();
    this.analytics.triggerSiteCatalyst('ACTION', ...searchTag('Filter button clicked'));
    this.logger.logMsgToServer('Filter button clicked.');
  }

  /**
   * Loads nothing itself: the stream in the constructor follows trans.filter$ and asks anew from
   * there.
   */
  applyFilter(wanted: TransactionFilter): void {
    this.isFiltering = false;
    this.trans.setFilterParams(wanted);
    this.logger.logMsgToServer('Filter applied.');
    this.analytics.triggerSiteCatalyst('ACTION', ...searchTag('Apply button clicked'));
  }

  /**
   * The sheet has no input for the row, so the transaction goes through TransService, where onTop
   * follows it too.
   */
  open({ transaction }: TransactionRow): void {
    this.trans.setClickRowData(transaction);
  }

  /** For one that isn't his, the customer sees the first card on which he can have instalments. */
  private chooseCard(cardId?: string): Observable<unknown> {
    // Without a cardId an empty answer is taken as it is: there is no card. With one, a
    // convertible statement is looked for, and if that fails, chooseCard decides without an id. A
    // failure of this first call isn't caught here but reaches the retry in the constructor.
    return this.cards
      .chooseCard(cardId)
      .pipe(
        switchMap((card) =>
          card || !cardId
            ? of(card)
            : this.bookings.findConvertibleStatement().pipe(catchError(() => this.cards.chooseCard())),
        ),
      );
  }

  /** The transaction to which something outside of this page has led. */
  private openNamed(): void {
    // Called before currentCard$ is followed, so that a later change of the card doesn't open the
    // transaction again. Only its id is known here; whoever reads the clicked row can't count on
    // the other fields.
    const transactionReferenceId = this.address.get('transactionId');
    if (transactionReferenceId) this.trans.setClickRowData({ transactionReferenceId });
  }

  private balanceOf(card: Card): string | undefined {
    // Without a side or a balance the result is falsy, and the template leaves out the whole line.
    const side = sideShown(card);
    return side?.balance && this.money(side.currencyCode, side.balance);
  }

  private list(card: Card, wanted: TransactionFilter, kind: JournalKind): Observable<unknown> {
    this.card = card;
    // The rejected view has no filter button, so a filter that TransService still holds is left
    // out: nothing on the page would tell why rows are lacking.
    const query: JournalQuery = {
      currencyCode: currencyShown(card),
      kind,
      ...processFilterParams(card, this.isRejected ? {} : this.within(wanted)),
    };
    // When money has moved, the same question is asked again: what shows stays until the answer is there.
    if (!isSame(query, this.query)) {
      this.transactions = [];
      this.nextStartIndex = '';
      // The sections still hold the old rows at this point. While this is false the template shows
      // the placeholder in their place, until load or fail draws again.
      this.isReady = false;
    }
    this.query = query;
    // The empty index asks for the first page at once. If its reply names 'B' as nextStartIndex,
    // the next tap loads from 'B'. exhaustMap ignores taps while a page is on its way; otherwise
    // the same page could be added twice.
    return this.older.pipe(
      map(() => this.nextStartIndex),
      startWith(''),
      exhaustMap((startIndex) => this.load(query, startIndex)),
    );
  }

  private within(wanted: TransactionFilter): TransactionFilter {
    // The later start and the earlier end win. For a statement from 2026-03-05 to 2026-04-04, a
    // filter that starts on 2026-03-20 gives 2026-03-20 to 2026-04-04, and one that starts on
    // 2026-01-01 changes nothing. Days are compared as text, which works because the year comes
    // first and the parts have fixed lengths.
    const startDate = latest(wanted.startDate, this.period.startDate);
    const endDate = [wanted.endDate, this.period.endDate].filter(Boolean).sort()[0];
    // A day that neither side names is left out, not set to undefined.
    return { ...wanted, ...(startDate && { startDate }), ...(endDate && { endDate }) };
  }

  private load(query: JournalQuery, startIndex: string): Observable<JournalPage> {
    // After a failure an empty list says nothing yet.
    if (this.hasFailed && this.transactions.length === 0) this.isReady = false;
    this.hasFailed = false;
    // Only for further pages, whose button has the spinner; a first page has the placeholder.
    this.isLoadingMore = startIndex !== '';
    // The first page comes without further proof; for each later one the customer has to pass the
    // step-up first.
    const proof = startIndex
      ? this.stepUp.begin({ group: 'authentication', screen: 'viewMoreTransactions' })
      : of(true);
    // A proof that isn't given loads nothing and is no failure: the rows and nextStartIndex stay,
    // so the button can be tapped again. finalize also runs when a newer question cancels this
    // one, so the spinner can't be left turning.
    return proof.pipe(
      filter(Boolean),
      switchMap(() => this.journal.getAPICardTxnsList(startIndex ? { ...query, startIndex } : query)),
      tap(({ transactions, nextStartIndex }) => {
        // A first page replaces everything, also when the same query is asked again after a
        // change. Older pages loaded before are gone then, and have to be asked for again.
        this.transactions = startIndex ? [...this.transactions, ...transactions] : transactions;
        this.nextStartIndex = nextStartIndex;
        this.isReady = true;
        this.draw();
      }),
      catchError(() => {
        // When a repeated first page fails, nextStartIndex may still point to a later page.
        // Setting it back makes older repeat the page that failed instead of skipping it.
        this.nextStartIndex = startIndex;
        return this.fail();
      }),
      finalize(() => (this.isLoadingMore = false)),
    );
  }

  /**
   * Rows that have come already stay in the list; only the message is added.
   */
  private fail(): Observable<never> {
    this.hasFailed = true;
    this.isReady = true;
    this.draw();
    // Completing instead of throwing keeps list listening to older, so that the next tap can try
    // again.
    return EMPTY;
  }

  private draw(): void {
    if (this.texts)
      this.sections = sectionsOf(this.transactions, this.texts, this.utils, this.rule, this.known);
  }
}

/**
 * Sorting puts the latest day last. With one day missing the other is the answer, with both
 * missing undefined.
 */
const latest = (one?: Day, other?: Day): Day | undefined => [one, other].filter(Boolean).sort().at(-1);
