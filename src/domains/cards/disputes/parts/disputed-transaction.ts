/*
 * Shows the transaction under dispute as a card: description and day on one side, the amount with
 * its currency on the other, wrapping when space is short.
 */
import { Component, inject, Input } from '@angular/core';
import { showDay } from '#base/days';
import type { CardTransaction } from '#business/cards/records';
import { AppUtils } from '#core/market/app-utils';

/** What it is all about. */
@Component({
  selector: 'disputed-transaction',
  host: { class: 'card' },
  template: `
    <div>
      <strong>{{ transaction.transactionDescription }}</strong>
      <small>{{ showDay(transaction.transactionDate) }}</small>
    </div>
    <strong>{{ money(transaction.currencyCode, transaction.transactionAmount) }}</strong>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: var(--space-2) var(--space-4);
    }

    :host > strong {
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class DisputedTransaction {
  /**
   * The helper is taken off AppUtils and called from the template as a member of this component,
   * so it must not rely on this being AppUtils.
   */
  protected readonly money = inject(AppUtils).formatCurrencyHelper;
  protected readonly showDay = showDay;
  @Input({ required: true }) transaction!: CardTransaction;
}
