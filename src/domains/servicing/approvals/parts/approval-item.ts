/*
 * Renders one order as its description, its amount if there is one, and its status. While the
 * order is pending, its times stand between the amount and the status. The same item and texts go
 * on to both child components, and nothing is stored here.
 */
import { Component, inject, Input } from '@angular/core';
import { AppUtils } from '#core/market/app-utils';
import { isPending, sideOfAmount, type TransactionItem } from '../items';
import type { Texts } from '../texts';
import { ApprovalStatusComponent } from './approval-status';
import { ApprovalTimes } from './approval-times';

/** One order in the list. */
@Component({
  selector: 'approval-item',
  imports: [ApprovalStatusComponent, ApprovalTimes],
  template: `
    <strong>{{ transactionItem.transaction.transactionDescription }}</strong>
    @if (transactionItem.transaction.transactionAmount; as amount) {
      <span>{{ utils.formatCurrencyHelper(currency, amount) }}</span>
    }
    @if (isPending(transactionItem)) {
      <approval-times [transactionItem]="transactionItem" [texts]="texts" />
    }
    <small><approval-status [transactionItem]="transactionItem" [texts]="texts" /></small>
  `,
  styles: `
    :host {
      display: grid;
      gap: 2px;
    }
  `,
})
export class ApprovalItemComponent {
  protected readonly utils = inject(AppUtils);
  protected readonly isPending = isPending;
  @Input({ required: true }) transactionItem!: TransactionItem;
  @Input({ required: true }) texts!: Texts;

  /**
   * Read from the account side that sideOfAmount picks for this order. Without such a side it is
   * undefined, and the amount is formatted without a currency.
   */
  protected get currency(): string | undefined {
    return sideOfAmount(this.transactionItem)?.currencyCode;
  }
}
