import { text } from '../fields';
import type { ServiceRows } from '../rows';

export const blikCode = {
  /** The customer declines a payment by BLIK. */
  'blikCode/NotifyPaymentOrderProcedureAuthorizeIncomingTransactionDeclineResult': {
    query: { controlFlowId: text },
    body: { controlFlowId: text, actionMessage: text },
  },
} as const satisfies ServiceRows;
