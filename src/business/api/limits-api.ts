import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import type { CallFailure } from '#core/calls/failure';
import type { ServiceReply } from '#core/calls/reply';
import { ApiBase } from './api-base';

export interface TransferLimits {
  readonly bankLimitCheck: readonly {
    readonly limitType: string;
    readonly minimumAmount: Decimal;
    readonly maximumAmount: Decimal;
    /** Holds until the customer sets a limit of his own. */
    readonly defaultAmount: Decimal;
  }[];
  readonly customerLimitCheck: readonly {
    readonly customerCurrentLimitType: string;
    readonly customerCurrentLimitAmount: Decimal;
  }[];
}

/** How much the customer lets leave his accounts in a day. */
@Injectable({ providedIn: 'root' })
export class LimitsApi extends ApiBase {
  getTransferLimitInquiry(): Observable<ServiceReply<TransferLimits> | null> {
    const operation = 'RetrievePaymentOrderProcedureTransactionBankAndCustomerLimit';
    return this.request('LimitMaintain', operation, {}, { queryParam: this.pricing });
  }

  /** `limitRefusal` has the outcome of a refusal. */
  callLimitApi(
    limitType: string,
    newLimitAmount: Decimal,
    isTransactionSigningDone: boolean,
  ): Observable<ServiceReply | null> {
    const limit = { limitType, newLimitAmount, isTransactionSigningDone, ...this.pricing };
    return this.request('LimitMaintain', 'UpdatePaymentOrderProcedureTransactionCustomerLimit', limit);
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
