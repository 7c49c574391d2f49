import { Component, inject, Input } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import type { TransactionItem } from '../items';
import type { Texts } from '../texts';
import { showMoment, showOrderTime } from '../times';

/** Until when the customer can decide, and since when. */
@Component({
  selector: 'approval-times',
  template: `
    <small>
      {{ transactionItem.jointAccount ? texts.Txt_Intermediate_ExpireDesc : texts.Txt_ExpireDesc }}
      {{ showMoment(transactionItem.transaction.transactionExpirationTimeStamp, ifDateFormat) }}
    </small>
    <small>
      {{ texts.Txt_OrderedOn }}
      {{ showOrderTime(transactionItem.orderDetails.orderTimeStamp, ifDateFormat) }}
    </small>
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
  protected readonly showMoment = showMoment;
  protected readonly showOrderTime = showOrderTime;
  @Input({ required: true }) transactionItem!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
}
