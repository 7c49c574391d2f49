/*
 * Reads the customer's transfer limits and sends a changed one. Both calls carry the pricing
 * group, the first in its query and the second in its body.
 */
import { Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';

export type TransferLimits =
  Reply<'LimitMaintain/RetrievePaymentOrderProcedureTransactionBankAndCustomerLimit'>;

/** How much the customer lets leave his accounts in a day. */
@Injectable({ providedIn: 'root' })
export class LimitsApi extends ApiBase {
  getTransferLimitInquiry() {
    return this.call('LimitMaintain/RetrievePaymentOrderProcedureTransactionBankAndCustomerLimit', {
      query: this.pricing,
    });
  }

  /** The step-up is the proof: nothing is signed. */
  callLimitApi(limitType: string, newLimitAmount: Decimal) {
    return this.call('LimitMaintain/UpdatePaymentOrderProcedureTransactionCustomerLimit', {
      body: { limitType, newLimitAmount, isTransactionSigningDone: false, ...this.pricing },
    });
  }

  /**
   * Read anew for each call, so it follows the profile in the store. Without a profile the group
   * is undefined, and the call is made all the same.
   */
  private get pricing() {
    const { relationshipPricingGroup } = this.appStore.getCustomerProfile() ?? {};
    return { relationshipPricingGroup };
  }
}
