import { Component, inject, Input } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import type { TransactionItem } from '../items';
import type { Texts } from '../texts';
import { timesOf } from '../times';

/** Until when the customer can decide, and since when. */
@Component({
  selector: 'approval-times',
  template: `
    @for (one of timesOf(transactionItem, texts, ifDateFormat); track one.label) {
      <small>{{ one.label }} {{ one.time }}</small>
    }
  `,
  styles: `
    small {
      display: block;
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class ApprovalTimes {
  protected readonly ifDateFormat = inject(AppStore).getGlobalConfig().functionsEligible.ifDateFormat;
  protected readonly timesOf = timesOf;
  @Input({ required: true }) transactionItem!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
}
