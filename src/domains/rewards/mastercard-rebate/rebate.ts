/** What the debit card gives back of whatever the customer pays with it. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import type { EarnedMoney } from '../shared/money-back';

/** The bank's codes. Who has any other still sees what has come back. */
export const accountStatus = { eligible: 1, notEligible: 2 } as const;

export interface RebateAccount extends EarnedMoney {
  readonly accountStatusId?: number;
}

@Injectable({ providedIn: 'root' })
export class RebateApi extends ApiBase {
  getMasterCardCustAccDetails(): Observable<ServiceReply<RebateAccount> | null> {
    return this.requestWithoutRow('debitRewards', 'rebateAccount');
  }
}
