import {
  ChangeDetectionStrategy,
  Component,
  EventEmitter,
  inject,
  Input,
  type OnChanges,
  Output,
  type SimpleChanges,
} from '@angular/core';
import { type BankAmount, currencyDecimals, isWritten } from '#base/money';
import { AppUtils } from '#core/market/app-utils';
import { cells, type ListCells, TransactionRow } from './transaction-row';

/** Only a row with an id can be tapped. */
export interface ListRow extends ListCells {
  readonly id?: string;
}

export interface ListSection<Row extends ListRow = ListRow> {
  readonly header: string;
  readonly menus: readonly Row[];
}

/** For the section at the same place. The class of a cell can be "initialLoad" or "errorMessage". */
interface ListSectionStyle {
  readonly header?: { readonly display?: string };
  readonly menus?: readonly Partial<ListCells>[];
}

type Styles = Readonly<Record<string, string>>;

/** Transactions and what looks like them, by section. A keyword leaves only the rows that have it. */
@Component({
  selector: 'transaction-details-list',
  imports: [TransactionRow],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div #body class="body" [style]="listBodyStyle" (scroll)="scroll(body)">
      @for (section of sections; track $index) {
        @if (section.header && section.menus.length && listStyle[$index]?.header?.display !== 'none') {
          <h2 [style]="headerStyle">{{ section.header }}</h2>
        }
        <ul [style.contain-intrinsic-height]="'auto ' + section.menus.length * 4 + 'rem'">
          @for (row of section.menus; track $index) {
            <li>
              @if (row.id) {
                <button
                  type="button"
                  [transactionRow]="row"
                  [amountIn]="amount"
                  [classes]="styles.get(row)"
                  (click)="onClickMenu.emit(row)"
                ></button>
              } @else {
                <div [transactionRow]="row" [amountIn]="amount" [classes]="styles.get(row)"></div>
              }
            </li>
          }
        </ul>
      }

      @if (rejectedTxn && !hasRows) {
        <div class="end" role="status">
          <strong>{{ noTransactionMessage }}</strong>
          <p>{{ noTransactionDesc }}</p>
        </div>
      } @else if (bottomMessage) {
        <p class="end" role="status" [style]="bottomMessageStyle">
          {{ bottomMessage }}
          @if (bottomMessage === unableToLoadTxnMessage) {
            <button type="button" (click)="retryLoadingTransactions.emit()">
              {{ unableToLoadTxnRetryMessage }}
            </button>
          }
        </p>
      } @else if (hasRows && !nextStartIndex) {
        <p class="end">{{ allTransactionsLoaded }}</p>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .body {
      overflow-y: auto;
      overscroll-behavior: contain;
    }

    h2 {
      position: sticky;
      top: 0;
      padding: var(--space-2) var(--space-4);
      background: var(--ground);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    /* Long lists are laid out and painted only where they show. */
    ul {
      content-visibility: auto;
    }

    li {
      border-bottom: var(--hairline) solid var(--line);
    }

    .end {
      padding: var(--space-5) var(--space-4);
      color: var(--ink-soft);
      text-align: center;
    }

    .end:empty {
      display: none;
    }

    .end > button {
      min-height: var(--touch);
      border: 0;
      background: none;
      color: var(--action);
      text-decoration: underline;
    }
  `,
})
export class TransactionDetailsList<Row extends ListRow = ListRow> implements OnChanges {
  private readonly utils = inject(AppUtils);

  @Input() listData: readonly ListSection<Row>[] = [];
  @Input() listStyle: readonly ListSectionStyle[] = [];
  @Input() listBodyStyle: Styles = {};
  @Input() headerStyle: Styles = {};

  /** The keyword. Bind it both ways: the list drops it when it is emptied, as for another card. */
  @Input() doFilter = '';
  /** The cell that is searched; empty: all of them. */
  @Input() filterField: (typeof cells)[number] | '' = '';

  /** Both rules are applied, the separator first, to amounts that the screen has not formatted itself. */
  @Input() amountThousandSeparator?: (amount: BankAmount) => string;
  @Input() amountFormatter?: (amount: string) => string;
  /** Amounts show the code in place of the sign. */
  @Input() countryCurrency = '';
  @Input() localCurrencySym = '';

  /** Nothing: all rows are there. */
  @Input() nextStartIndex?: string | number;
  @Input() allTransactionsLoaded = '';
  @Input() bottomMessage = '';
  @Input() bottomMessageStyle: Styles = {};
  /** As the message at the bottom, it comes with the offer to try again. */
  @Input() unableToLoadTxnMessage = '';
  @Input() unableToLoadTxnRetryMessage = '';

  /** The list is one of rejected transactions: it says so when there are none. */
  @Input() rejectedTxn = false;
  @Input() noTransactionMessage = '';
  @Input() noTransactionDesc = '';

  @Output() readonly onClickMenu = new EventEmitter<Row>();
  /** The customer has come to the end: once for each list. */
  @Output() readonly onCompleteScroll = new EventEmitter<void>();
  @Output() readonly retryLoadingTransactions = new EventEmitter<void>();
  /** Pixels. */
  @Output() readonly scrollTopChange = new EventEmitter<number>();
  @Output() readonly doFilterChange = new EventEmitter<string>(true);
  /** The rows that the keyword leaves, told once the screen is drawn. */
  @Output() readonly onFilter = new EventEmitter<readonly ListSection<Row>[]>(true);

  sections: readonly ListSection<Row>[] = [];
  styles = new Map<Row, Partial<ListCells>>();
  private isAtEnd = false;

  get hasRows(): boolean {
    return this.sections.some(({ menus }) => menus.some(({ id }) => id));
  }

  ngOnChanges({ listData, listStyle, doFilter, filterField }: SimpleChanges): void {
    if (listData) this.isAtEnd = false;
    if (listData && !doFilter && this.doFilter && this.listData.length === 0) {
      this.doFilter = '';
      this.doFilterChange.emit('');
    }
    if (listData || listStyle)
      this.styles = new Map(
        this.listData.flatMap(({ menus }, section) =>
          menus.flatMap((row, index) => {
            const style = this.listStyle[section]?.menus?.[index];
            return style ? [[row, style] as const] : [];
          }),
        ),
      );
    if (!listData && !doFilter && !filterField) return;
    this.sections = this.filtered();
    if (this.doFilter) this.onFilter.emit(this.sections);
  }

  scroll({ scrollTop, clientHeight, scrollHeight }: HTMLElement): void {
    this.scrollTopChange.emit(scrollTop);
    if (this.isAtEnd || scrollTop + clientHeight < scrollHeight - 1) return;
    this.isAtEnd = true;
    this.onCompleteScroll.emit();
  }

  readonly amount = (text: string): string => {
    const withCode = this.localCurrencySym
      ? text.replace(this.localCurrencySym, `${this.countryCurrency} `)
      : text;
    const [currency = this.utils.format.currency] = /\b[A-Z]{3}\b/.exec(withCode) ?? [];
    const decimals = currencyDecimals(currency);
    return withCode.replace(/\d([\d.,\s]*\d)?/, (digits) => {
      if (isWritten(digits, this.utils.format)) return digits;
      // The two rules would round it to the decimals of the market's own currency.
      if (decimals !== currencyDecimals(this.utils.format.currency))
        return this.utils.formatAmount(digits, decimals);
      const grouped = this.amountThousandSeparator?.(digits) ?? digits;
      return this.amountFormatter?.(grouped) ?? grouped;
    });
  };

  private filtered(): readonly ListSection<Row>[] {
    // Some of the blanks in an amount are those that keep it on one line. Nobody types them.
    const plain = (text: string) => text.toLowerCase().replace(/\s/g, ' ');
    const wanted = plain(this.doFilter.trim());
    if (!wanted) return this.listData;
    const searched = this.filterField ? [this.filterField] : cells;
    const isWanted = (row: Row) => searched.some((cell) => plain(row[cell]).includes(wanted));
    return this.listData.map((section) => ({ ...section, menus: section.menus.filter(isWanted) }));
  }
}
