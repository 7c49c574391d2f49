import { flag, loose } from '../fields';
import type { ServiceRows } from '../rows';

/** Whether the customer wants to hear of the bank's offers, too. The reply says what holds from now on. */
export const staticAlert = {
  /** Whether the customer hears of offers now. */
  'staticAlert/getStaticAlertData': { reply: { okToPushNotification: loose } },
  /** Whether he hears of them from now on. */
  'staticAlert/postStaticAlertData': {
    body: { okToPushNotification: flag },
    reply: { okToPushNotification: loose },
  },
} as const satisfies ServiceRows;
