import { amount, flag, id, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const accountClosure = {
  /** Which accounts the customer can close, what stands in the way, and who can get the balance. */
  'accountClosure/offer': {
    reply: {
      accounts: [
        {
          accountId: id,
          accountDetails: {
            accountName: text,
            accountNumber: text,
            /** What is available, then all. */
            balInfo: [{ balance: amount }],
          },
          /** They draw on the account, and end with it. */
          debitCardDetails: [{ lastFourDigitsOfZorvCardNo: id }],
          balanceGreaterThanZero: flag,
          /** What the customer has to settle in person before it can be closed. */
          obstacle: word(
            'DORMANT',
            'LOCKED',
            'OWED',
            'KEPT',
            'PENDING',
            'PAYOUT',
            'CERTIFICATE',
            'LOAN',
            'INSURANCE',
            'LAST',
          ),
        },
      ],
      banks: [{ bankCode: id, bankName: text }],
    },
  },

  /** Closes an account, and pays out what is left in it. */
  'accountClosure/update': {
    body: {
      accountId: text,
      /** As the customer has seen it. */
      balance: amount,
      reason: text,
      remarks: maybe(text),
      /** Gets the balance, if there is any: one of his accounts, or one at another bank. */
      beneficiary: maybe({
        accountId: maybe(text),
        bankCode: maybe(text),
        accountNumber: maybe(text),
        holderName: maybe(text),
      }),
    },
    reply: { accountClosureReferenceId: text },
  },
} as const satisfies ServiceRows;
