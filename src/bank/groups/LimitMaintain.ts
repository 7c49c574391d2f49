import { amount, flag, id, maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

/** How much customers let leave their accounts in a day. */
export const LimitMaintain = {
  /** The daily limit of each kind of transfer, and between what it can be set. */
  'LimitMaintain/RetrievePaymentOrderProcedureTransactionBankAndCustomerLimit': {
    query: { relationshipPricingGroup: maybe(text) },
    reply: {
      bankLimitCheck: [
        {
          limitType: id,
          minimumAmount: amount,
          maximumAmount: amount,
          /** Holds until the customer sets a limit of his own. */
          defaultAmount: amount,
        },
      ],
      /** Those that the customer has set. */
      customerLimitCheck: [{ customerCurrentLimitType: id, customerCurrentLimitAmount: amount }],
    },
  },

  /** Sets one of the customer's own limits. */
  'LimitMaintain/UpdatePaymentOrderProcedureTransactionCustomerLimit': {
    body: {
      limitType: text,
      newLimitAmount: amount,
      isTransactionSigningDone: flag,
      relationshipPricingGroup: maybe(text),
    },
    /** He has changed it a short while ago; it is a part of another limit that doesn't allow this. */
    refuses: ['limitUnderCoolOffPeriod', 'sublimitCheckFailed'],
  },
} as const satisfies ServiceRows;
