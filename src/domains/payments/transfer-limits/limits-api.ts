import { Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { CallFailure } from '#core/calls/failure';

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

  /** `limitRefusal` has the outcome of a refusal. */
  callLimitApi(limitType: string, newLimitAmount: Decimal, isTransactionSigningDone: boolean) {
    return this.call('LimitMaintain/UpdatePaymentOrderProcedureTransactionCustomerLimit', {
      body: { limitType, newLimitAmount, isTransactionSigningDone, ...this.pricing },
    });
  }

  private get pricing() {
    const { relationshipPricingGroup } = this.appStore.getCustomerProfile() ?? {};
    return { relationshipPricingGroup };
  }
}

/** Why a transfer limit stays as it was. */
export function limitRefusal({ customCode }: CallFailure): 'limitCoolDown' | 'subLimitFail' | 'error' {
  if (customCode === 'limitUnderCoolOffPeriod') return 'limitCoolDown';
  return customCode === 'sublimitCheckFailed' ? 'subLimitFail' : 'error';
}
