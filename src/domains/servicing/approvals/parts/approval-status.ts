import { Component, inject, Input } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import type { TransactionItem } from '../items';
import type { Texts } from '../texts';
import { statusOf } from '../times';

/** How an order stands, and since when: "Approved, 05 MAR, 02:07 PM". */
@Component({
  selector: 'approval-status',
  template: '{{ statusOf(transactionItem, texts, ifDateFormat) }}',
})
export class ApprovalStatusComponent {
  protected readonly ifDateFormat = inject(AppStore).getGlobalConfig().functionsEligible.ifDateFormat;
  protected readonly statusOf = statusOf;
  @Input({ required: true }) transactionItem!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
}
