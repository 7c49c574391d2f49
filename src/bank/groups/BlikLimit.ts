import { amount, text } from '../fields';
import type { ServiceRows } from '../rows';

/** How much customers can send and pay by BLIK. */
export const BlikLimit = {
  'BlikLimit/inquiry': {
    reply: {
      /** The payments come from this account. */
      assignedAccountNumber: text,
      /** What the bank allows everybody. It also has limits of other types. */
      bankLimitCheck: [{ limitType: text, minimumAmount: amount, maximumAmount: amount }],
      /** The customer's own limits, of the types MBLDL, MBLTX and ATMDL. */
      customerLimitCheck: {
        customerBlikPointToPointTrfLmtAmt: amount,
        customerBlikOneTimeTelTrfLmtAmt: amount,
        customerBlikPaymentLimitAmount: amount,
      },
    },
    /** The customer doesn't use BLIK. */
    refuses: ['notEnrolled'],
  },

  'BlikLimit/UpdatePaymentOrderProcedureBlikTransactionCustomerLimit': {
    body: { limitType: text, customerCurrentBlikLimitAmount: amount, assignedAccountNumber: text },
    refuses: ['customerSetLimitExceededBankWideLimit', 'transactionDenied'],
  },
} as const satisfies ServiceRows;
