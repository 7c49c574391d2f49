/** What the debit card gives back of whatever the customer pays with it. */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import { numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { AppUtils } from '#core/market/app-utils';
import { type EarnedMoney, earnedMoneyIn } from '../shared/money-back';

/** The bank's codes. Who has any other still sees what has come back. */
export const accountStatus = { eligible: 1, notEligible: 2 } as const;

export interface RebateAccount extends EarnedMoney {
  readonly accountStatusId?: number;
}

@Injectable({ providedIn: 'root' })
export class RebateApi extends ApiBase {
  private readonly utils = inject(AppUtils);

  getMasterCardCustAccDetails() {
    return this.call('debitRewards/rebateAccount').pipe(
      map((told): RebateAccount => ({
        ...earnedMoneyIn(told, this.utils.getLocalCurrency()),
        accountStatusId: numberIn(told.accountStatusId),
      })),
    );
  }
}
