import { amount, id, text } from '../fields';
import type { ServiceRows } from '../rows';

/** Money that a customer locks in an account, so that nobody can take it from there. */
export const moneyLock = {
  /** The accounts in which money can be locked. */
  'moneyLock/getHoldingAccounts': {
    reply: {
      holdDetails: [
        {
          accountId: id,
          currencyCode: text,
          /** What is not locked yet. */
          availableAmount: amount,
          totalLockedAmount: amount,
        },
      ],
    },
    /** None of the customer's accounts can hold money. */
    refuses: ['NO_ELIGIBLE_ACCOUNT'],
  },

  /** Locks so much more. */
  'moneyLock/updateHoldingAmount': {
    body: { accountId: text, lockAmount: amount, currencyCode: text, holdReasonCode: text },
    reply: { totalLockedAmount: amount },
  },
} as const satisfies ServiceRows;
