/*
 * Shows the one line that statusOf makes of the order, the texts and the notation, worked out
 * again whenever the component is checked, so a replaced order brings its new status along.
 */
import { Component, inject, Input } from '@angular/core';
import { statusOf } from '../facts';
import type { TransactionItem } from '../items';
import { Notation } from '../notation';
import type { Texts } from '../texts';

/** How an order stands, and since when: "Approved, 05 MAR, 02:07 PM". */
@Component({
  selector: 'approval-status',
  template: '{{ statusOf(transactionItem, texts, notation) }}',
})
export class ApprovalStatusComponent {
  protected readonly notation = inject(Notation);
  protected readonly statusOf = statusOf;
  @Input({ required: true }) transactionItem!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
}
