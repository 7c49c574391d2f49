import { amount, id, loose, maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

/** How much customers can send and pay by BLIK. */
export const BlikLimit = {
  /** Whether the customer uses BLIK. By saying nothing, the bank means that he doesn't. */
  'BlikLimit/dpEnrollCheck': { reply: { enrollmentStatusFlag: loose } },

  /** How much the customer can send and pay by BLIK, and how far he can change that. */
  'BlikLimit/inquiry': {
    reply: {
      /** The payments come from this account. */
      assignedAccountNumber: text,
      /** What the bank allows everybody. It also has limits of other types. */
      bankLimitCheck: [{ limitType: id, minimumAmount: amount, maximumAmount: amount }],
      /** The customer's own limits, of the types MBLDL, MBLTX and ATMDL. */
      customerLimitCheck: {
        customerBlikPointToPointTrfLmtAmt: amount,
        customerBlikOneTimeTelTrfLmtAmt: amount,
        customerBlikPaymentLimitAmount: amount,
      },
    },
  },

  /** Sets one of the customer's own limits. */
  'BlikLimit/UpdatePaymentOrderProcedureBlikTransactionCustomerLimit': {
    body: { limitType: text, customerCurrentBlikLimitAmount: amount, assignedAccountNumber: maybe(text) },
    refuses: ['customerSetLimitExceededBankWideLimit', 'transactionDenied'],
  },
} as const satisfies ServiceRows;
