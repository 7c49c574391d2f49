/*
 * Shows the latest posted transactions of the current card and opens one in the sheet that is part
 * of its template. A change of card, a change in the journal or a retry loads the list again
 * through one stream, and the newest request replaces the one before. The field sections has three
 * states that the template tells apart: undefined shows placeholders, an empty list shows a
 * message, and a filled one shows rows.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, combineLatest, EMPTY, map, of, startWith, Subject, switchMap, tap } from 'rxjs';
import { isSame } from '#base/same';
import { type Card, type CardTransaction, currencyShown } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import { type JournalQuery, TxnJournalService } from '#business/cards/txn-journal-service';
import { controls } from '#core/controls/controls';
import type { ListSection } from '#core/controls/transaction-details-list';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { TransactionsEntry } from './entry';
import { InstalmentInsight } from './instalment-insight';
import { placeholder, sectionsOf, type TransactionRow } from './journal';
import { loadTexts, type Texts } from './texts';
import { TransactionSheet } from './transaction-sheet';

const mostRows = 5;

/** The latest transactions of the current card, and the way to all of them. */
@Component({
  selector: 'transactions-widget',
  imports: [controls, InstalmentInsight, TransactionSheet],
  template: `
    @if (texts) {
      <card-section [title]="texts.Hdr_Transactions">
        <transaction-details-list
          class="list"
          [listData]="sections ?? waiting"
          [listStyle]="sections ? [] : placeholder.listStyle"
          [bottomMessage]="
            hasFailed
              ? texts.Err_UnableToLoadTxn
              : sections?.length === 0
                ? texts.Txt_NoBilledTransactions
                : ''
          "
          [unableToLoadTxnMessage]="texts.Err_UnableToLoadTxn"
          [unableToLoadTxnRetryMessage]="texts.Err_UnableToLoadTxnRetry"
          (onClickMenu)="open($event)"
          (retryLoadingTransactions)="retry.next()"
        />
        <instalment-insight />
        <button type="button" list-row (click)="entry.open()">{{ texts.Btn_All }}</button>
        <button type="button" list-row (click)="entry.open({ view: 'rejected' })">
          {{ texts.Btn_Rejected }}
        </button>
      </card-section>
      <transaction-sheet />
    }
  `,
  styles: `
    .list {
      margin: 0 calc(-1 * var(--space-4));
    }
  `,
})
export class TransactionsWidget {
  private readonly trans = inject(TransService);
  private readonly journal = inject(TxnJournalService);
  private readonly utils = inject(AppUtils);
  private readonly rule = inject(AppStore).getGlobalConfig().functionsEligible.transactionWidgetRules;

  readonly entry = inject(TransactionsEntry);
  readonly placeholder = placeholder;
  /**
   * The limit holds for each placeholder section here, while for real transactions it holds for
   * all sections together.
   */
  readonly waiting = placeholder.listData.map(({ header, menus }) => ({
    header,
    menus: menus.slice(0, mostRows),
  }));
  readonly retry = new Subject<void>();
  texts?: Texts['list'];
  /** Nothing while they are on their way. */
  sections?: readonly ListSection<TransactionRow>[];
  hasFailed = false;
  private query?: JournalQuery;

  constructor() {
    // Both startWith calls are needed, as combineLatest would otherwise wait for a first change
    // and a first retry before it loaded anything. Only the card is used of the three; the other
    // two merely set off a new load.
    const found$ = combineLatest([
      this.trans.currentCard$,
      this.journal.changes.pipe(startWith(undefined)),
      this.retry.pipe(startWith(undefined)),
    ]).pipe(switchMap(([card]) => (card ? this.load(card) : EMPTY)));
    // Rows need the texts, so the answer waits for them. The texts are also kept in a field at
    // once, so that the placeholders can show while the transactions are still loading.
    combineLatest([found$, loadTexts('list').pipe(tap((texts) => (this.texts = texts)))])
      .pipe(takeUntilDestroyed())
      .subscribe(([found, texts]) => {
        // A failure leaves sections empty as well, which is why the template asks for hasFailed
        // before it says that there are no transactions.
        this.hasFailed = found === null;
        // Cut to five before the grouping: with three from December and four from November, the
        // widget shows the three and two of the four.
        this.sections = found ? sectionsOf(found.slice(0, mostRows), texts, this.utils, this.rule) : [];
      });
  }

  /**
   * The sheet listens to this shared row. A row without a transaction sets undefined, which opens
   * nothing.
   */
  open({ transaction }: TransactionRow): void {
    this.trans.setClickRowData(transaction);
  }

  /** Null when they can't be had. */
  private load(card: Card) {
    const query: JournalQuery = {
      cardIds: [card.encodedCardNumber],
      currencyCode: currencyShown(card),
      kind: 'POSTED',
    };
    // What shows of the same card stays until the answer is there.
    if (this.hasFailed || !isSame(query, this.query)) this.sections = undefined;
    // Reset only after the check above, which needs to know how the last attempt ended: after a
    // failure the placeholders come back, even for the same card.
    this.hasFailed = false;
    // Kept for the comparison at the next load. A change in the journal gives an equal query and
    // leaves the old rows in place; another card gives a different one and clears them.
    this.query = query;
    // Null keeps a failure apart from an empty list. It is caught inside the switchMap, so the
    // outer stream lives on and a retry can work.
    return this.journal.getAPICardTxnsList(query).pipe(
      map(({ transactions }): readonly CardTransaction[] | null => transactions),
      catchError(() => of(null)),
    );
  }
}
