import { ChangeDetectionStrategy, Component, Input } from '@angular/core';

/** Two lines, each with a cell on the left and one on the right. `data11` is the amount. */
export interface ListCells {
  readonly data00: string;
  readonly data01: string;
  readonly data10: string;
  readonly data11: string;
  /** The amount has come to the customer. */
  readonly isIncoming?: boolean;
}

export const cells = ['data00', 'data01', 'data10', 'data11'] as const;

/** How a row of transactions looks, whether it can be tapped or not. */
@Component({
  selector: '[transactionRow]',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (cell of cells; track cell) {
      @let style = classes?.[cell] ?? '';
      <span
        class="{{ cell }} {{ style }}"
        [class.shimmer]="style.includes('initialLoad')"
        [class.incoming]="cell === 'data11' && transactionRow.isIncoming"
        >{{ cell === 'data11' ? amountIn(transactionRow.data11) : transactionRow[cell] }}</span
      >
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: var(--pair);
      gap: 2px var(--space-4);
      align-items: baseline;
      width: 100%;
      min-height: 4rem;
      padding: var(--space-3) var(--space-4);
      border: 0;
      outline-offset: -3px;
      background: var(--paper);
      text-align: start;
    }

    :host(button) {
      cursor: pointer;
    }

    :host(button:active) {
      background: var(--brand-soft);
    }

    /* Without a right cell the line is the left one's. */
    .data00:has(+ :empty) {
      grid-column: 1 / -1;
    }

    .data01:empty {
      display: none;
    }

    .data01,
    .data10 {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    .data11 {
      justify-self: end;
      font-weight: 600;
      font-variant-numeric: tabular-nums;
      white-space: nowrap;
    }

    .incoming {
      color: var(--good);
    }

    .shimmer {
      min-width: 4rem;
      min-height: 0.875rem;
    }

    .errorMessage {
      color: var(--bad);
    }
  `,
})
export class TransactionRow {
  readonly cells = cells;
  @Input({ required: true }) transactionRow!: ListCells;
  /** Brings `data11` into the market's form. */
  @Input() amountIn = (text: string): string => text;
  @Input() classes?: Partial<ListCells>;
}
