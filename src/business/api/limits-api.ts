import { Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { Reply } from '#bank/calls';
import type { Decimal } from '#base/money';
import type { CallFailure } from '#core/calls/failure';
import { havingAny, numberIn, rsData } from '#core/calls/reply';
import { unlessDone } from './answers';
import { ApiBase } from './api-base';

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

  /**
   * `limitRefusal` has the outcome of a refusal. A limit that was changed just now stays for a while, also from what the
   * browser sends a second time by itself.
   */
  callLimitApi(limitType: string, newLimitAmount: Decimal, isTransactionSigningDone: boolean) {
    const isSet = this.getTransferLimitInquiry().pipe(
      map(rsData),
      map(({ customerLimitCheck }) => havingAny('customerCurrentLimitType', customerLimitCheck)),
      map(
        (own) =>
          !own ||
          own
            .filter((one) => one.customerCurrentLimitType === limitType)
            .map((one) => numberIn(one.customerCurrentLimitAmount))
            .some((amount) => amount === undefined || amount === numberIn(newLimitAmount)),
      ),
    );
    return this.call('LimitMaintain/UpdatePaymentOrderProcedureTransactionCustomerLimit', {
      body: { limitType, newLimitAmount, isTransactionSigningDone, ...this.pricing },
    }).pipe(unlessDone(isSet));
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
