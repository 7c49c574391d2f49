import { flag } from '../fields';
import type { ServiceRows } from '../rows';

/** Whether the customer wants to hear of the bank's offers, too. The reply says what holds from now on. */
export const staticAlert = {
  'staticAlert/getStaticAlertData': { reply: { okToPushNotification: flag } },
  'staticAlert/postStaticAlertData': {
    body: { okToPushNotification: flag },
    reply: { okToPushNotification: flag },
  },
} as const satisfies ServiceRows;
