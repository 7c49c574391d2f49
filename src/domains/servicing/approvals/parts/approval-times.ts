/*
 * Shows up to two lines for an order, the deadline with its label and the time of ordering. Each
 * line hangs on what the notation makes of its time stamp: if that is empty or missing, the label
 * disappears together with the value.
 */
import { Component, inject, Input } from '@angular/core';
import { deadlineLabel } from '../facts';
import type { TransactionItem } from '../items';
import { Notation } from '../notation';
import type { Texts } from '../texts';

/** Until when the customer can decide, and since when. */
@Component({
  selector: 'approval-times',
  template: `
    @if (notation.showMoment(transactionItem.transaction.transactionExpirationTimeStamp); as deadline) {
      <small>{{ deadlineLabel(transactionItem, texts) }} {{ deadline }}</small>
    }
    @if (notation.showOrderTime(transactionItem.orderDetails.orderTimeStamp); as time) {
      <small>{{ texts.Txt_OrderedOn }} {{ time }}</small>
    }
  `,
})
export class ApprovalTimes {
  protected readonly notation = inject(Notation);
  protected readonly deadlineLabel = deadlineLabel;
  @Input({ required: true }) transactionItem!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
}
