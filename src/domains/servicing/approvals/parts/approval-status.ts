import { Component, inject, Input } from '@angular/core';
import { AppStore } from '#core/stores/app-store';
import type { TransactionItem } from '../items';
import { type Texts, textFor } from '../texts';
import { showMoment } from '../times';

/** How an order stands, and since when: "Approved, 05 MAR, 02:07 PM". */
@Component({
  selector: 'approval-status',
  template: '{{ line }}',
})
export class ApprovalStatusComponent {
  private readonly rules = inject(AppStore).getGlobalConfig().functionsEligible;
  @Input({ required: true }) transactionItem!: TransactionItem;
  @Input({ required: true }) texts!: Texts;

  protected get line(): string {
    const { transaction, orderDetails, jointAccount } = this.transactionItem;
    return [
      textFor(this.texts, 'TC_Txt_TransactionStatus_', transaction.transactionPostingStatus),
      jointAccount?.isPartiallyApproved ? this.texts.Txt_PartiallyApproved : '',
      showMoment(orderDetails.documentStatusUpdateTimeStamp, this.rules.ifDateFormat),
    ]
      .filter(Boolean)
      .join(', ');
  }
}
