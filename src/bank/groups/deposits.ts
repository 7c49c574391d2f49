import { amount, flag, text } from '../fields';
import type { ServiceRows } from '../rows';

export const deposits = {
  /** What has come into an account and gone out last. */
  'deposits/latestTransactions': {
    body: { accountId: text },
    reply: [
      {
        tranDesc: text,
        tranAmt: amount,
        tranCurrency: text,
        trnPostDate: text,
        isPending: flag,
      },
    ],
  },
} as const satisfies ServiceRows;
