import { flag, text } from '../fields';
import type { ServiceRows } from '../rows';

export const liveChat = {
  /** Who looks after the customer, and whether he is there for a chat and for meetings. */
  'liveChat/relationshipManager': {
    reply: { talvaneSupported: flag, isBookAppointmentSupported: flag, rmUserIDs: text, rmName: text },
  },
} as const satisfies ServiceRows;
