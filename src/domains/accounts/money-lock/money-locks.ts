/*
 * Reads the accounts in which money can be locked, and prepares the request that locks it. Replies
 * are joined with the customer profile, which supplies names and account numbers. `canLock` holds
 * the rule for amounts, which callers check themselves, as `updateHoldingAmount` doesn't.
 */
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { map } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, isPositive, readDecimal } from '#base/money';
import type { Having } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';

/** An account in which money can be locked. */
export interface HoldingAccount {
  readonly accountId: string;
  readonly accountName: string;
  /** Masked. */
  readonly displayAccountNumber: string;
  /**
   * The one from the bank, or else that of the profile.
   */
  readonly currencyCode: string;
  /** What is not locked yet. */
  readonly availableAmount?: Decimal;
  readonly totalLockedAmount?: Decimal;
}

/** How much is locked in the account by now, if the bank says so. */
export type Locked = Reply<'moneyLock/updateHoldingAmount'>;

/**
 * The provider treats this refusal like an empty list.
 */
export const NO_ELIGIBLE_ACCOUNT = 'NO_ELIGIBLE_ACCOUNT';
const HOLD_REASON_CODE = 'MONEY_LOCK';

@Injectable({ providedIn: 'root' })
export class MoneyLocks extends ApiBase {
  private readonly steps = inject(Steps);

  /** Refused with `NO_ELIGIBLE_ACCOUNT` where there is none. */
  getHoldingAccounts() {
    // Taken when the method is called, not when the reply arrives, so a profile that is stored in
    // between isn't used.
    const profile = this.appStore.getCustomerProfile();
    return this.call('moneyLock/getHoldingAccounts').pipe(
      map(({ holdDetails }) =>
        listed('accountId', holdDetails).map((held) => holdingAccountIn(held, profile)),
      ),
    );
  }

  /** Locks so much more than the account has locked now. */
  updateHoldingAmount(account: HoldingAccount, lockAmount: Decimal): Plan<Locked> {
    // Only these two go into the request. The balances in `account` may be out of date and stay
    // here.
    const { accountId, currencyCode } = account;
    // Returns a plan and leaves it to the caller to send it.
    return this.steps
      .given({ accountId, currencyCode, lockAmount, holdReasonCode: HOLD_REASON_CODE })
      .request((body) => this.call('moneyLock/updateHoldingAmount', { body }), {
        whereToLook: 'accounts',
      });
  }
}

/**
 * An entry that surely has its id, without which it couldn't be found in the profile.
 */
type Held = Having<'accountId', EntryOf<Reply<'moneyLock/getHoldingAccounts'>['holdDetails']>>;

function holdingAccountIn(
  { accountId, currencyCode, availableAmount, totalLockedAmount }: Held,
  profile: CustomerProfile | undefined,
): HoldingAccount {
  const { accountName, accountNumber, currency } = knownBy(profile, accountId);
  return {
    accountId,
    accountName,
    displayAccountNumber: accountNumber,
    currencyCode: currencyCode ?? currency,
    availableAmount: readDecimal(availableAmount),
    totalLockedAmount: readDecimal(totalLockedAmount),
  };
}

/**
 * The whole available amount may be locked: 300 of 300 passes, 301 doesn't. Where the bank tells
 * no available amount, the default compares the amount with itself, so every positive amount
 * passes and the bank has to decide.
 */
export const canLock = (amount: Decimal, { availableAmount = amount }: HoldingAccount): boolean =>
  isPositive(amount) && new Big(amount).lte(availableAmount);
