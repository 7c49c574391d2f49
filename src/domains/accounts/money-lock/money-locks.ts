import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** An account in which money can be locked. */
export interface HoldingAccount {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  readonly currencyCode: string;
  /** What is not locked yet. */
  readonly availableAmount: Decimal;
  readonly totalLockedAmount: Decimal;
}

export interface Lock {
  readonly accountId: string;
  readonly currencyCode: string;
  readonly lockAmount: Decimal;
}

/** What is locked in the account by now. */
export type Locked = Pick<HoldingAccount, 'totalLockedAmount'>;

export const NO_ELIGIBLE_ACCOUNT = 'NO_ELIGIBLE_ACCOUNT';
const HOLD_REASON_CODE = 'MONEY_LOCK';

@Injectable({ providedIn: 'root' })
export class MoneyLocks extends ApiBase {
  private readonly steps = inject(Steps);

  /** Refused with `NO_ELIGIBLE_ACCOUNT` where there is none. */
  getHoldingAccounts(): Observable<ServiceReply<{
    readonly holdDetails: readonly HoldingAccount[];
  }> | null> {
    return this.request('moneyLock', 'getHoldingAccounts');
  }

  /** Locks so much more. */
  updateHoldingAmount(lock: Lock): Plan<Locked> {
    return this.steps
      .given({ ...lock, holdReasonCode: HOLD_REASON_CODE })
      .request((hold) => this.request<Locked>('moneyLock', 'updateHoldingAmount', hold), {
        whereToLook: 'accounts',
      });
  }
}

export const canLock = (amount: Decimal, { availableAmount }: HoldingAccount): boolean =>
  new Big(amount).gt(0) && new Big(amount).lte(availableAmount);
