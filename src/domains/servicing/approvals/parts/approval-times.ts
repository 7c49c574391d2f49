import { Component, inject, Input } from '@angular/core';
import type { TransactionItem } from '../items';
import { Notation } from '../notation';
import type { Texts } from '../texts';

/** Until when the customer can decide, and since when. */
@Component({
  selector: 'approval-times',
  template: `
    <small>
      {{ transactionItem.jointAccount ? texts.Txt_Intermediate_ExpireDesc : texts.Txt_ExpireDesc }}
      {{ notation.showMoment(transactionItem.transaction.transactionExpirationTimeStamp) }}
    </small>
    <small>
      {{ texts.Txt_OrderedOn }}
      {{ notation.showMoment(transactionItem.orderDetails.orderTimeStamp) }}
    </small>
  `,
})
export class ApprovalTimes {
  protected readonly notation = inject(Notation);
  @Input({ required: true }) transactionItem!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
}
