import { Component, inject, Input } from '@angular/core';
import { deadlineLabel } from '../facts';
import type { TransactionItem } from '../items';
import { Notation } from '../notation';
import type { Texts } from '../texts';

/** Until when the customer can decide, and since when. */
@Component({
  selector: 'approval-times',
  template: `
    <small>
      {{ deadlineLabel(transactionItem, texts) }}
      {{ notation.showMoment(transactionItem.transaction.transactionExpirationTimeStamp) }}
    </small>
    <small>
      {{ texts.Txt_OrderedOn }}
      {{ notation.showOrderTime(transactionItem.orderDetails.orderTimeStamp) }}
    </small>
  `,
})
export class ApprovalTimes {
  protected readonly notation = inject(Notation);
  protected readonly deadlineLabel = deadlineLabel;
  @Input({ required: true }) transactionItem!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
}
