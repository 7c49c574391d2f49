import Big from 'big.js';
import type { CardSide } from '#business/cards/records';

/** Parts of the credit limit, in percent from 0 to 100. */
export interface Gauge {
  readonly credit: number;
  /** Nothing where the bank doesn't tell. */
  readonly cash?: number;
  /** Owed beyond the limit. */
  readonly overSpent: number;
  /** Paid beyond what was owed. */
  readonly overPaid: number;
}

/** What the customer can still spend, or by how much he is over his limit. */
export function leftOf({ availableCredit }: CardSide) {
  const amount = new Big(availableCredit);
  return { isOverLimit: amount.lt(0), amount: amount.abs() };
}

export function gaugeOf({ creditLimit, balance, availableCredit, availableCash }: CardSide): Gauge {
  const limit = new Big(creditLimit);
  const share = (amount: Big) =>
    limit.gt(0) ? Math.min(100, Math.max(0, amount.div(limit).times(100).toNumber())) : 0;
  return {
    credit: share(new Big(availableCredit)),
    cash: availableCash ? share(new Big(availableCash)) : undefined,
    overSpent: share(new Big(availableCredit).neg()),
    overPaid: balance ? share(new Big(balance).neg()) : 0,
  };
}
