/** What the debit card gives back of whatever the customer pays with it. */
import { Injectable } from '@angular/core';
import { ApiBase } from '#business/api/api-base';
import { numberIn, readBy } from '#core/calls/reply';
import { type EarnedMoney, earnedMoneyIn } from '../shared/money-back';

/** The bank's codes. Who has any other still sees what has come back. */
export const accountStatus = { eligible: 1, notEligible: 2 } as const;

export interface RebateAccount extends EarnedMoney {
  readonly accountStatusId?: number;
}

@Injectable({ providedIn: 'root' })
export class RebateApi extends ApiBase {
  getMasterCardCustAccDetails() {
    return this.call('debitRewards/rebateAccount').pipe(
      readBy((told): RebateAccount => ({
        ...earnedMoneyIn(told),
        accountStatusId: numberIn(told.accountStatusId),
      })),
    );
  }
}
