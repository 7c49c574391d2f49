import { loose, text } from '../fields';
import type { ServiceRows } from '../rows';

export const liveChat = {
  /** Begins a chat with somebody at the bank. */
  'liveChat/begin': {
    reply: {
      /** By which the phone gets the customer into a chat. Good for one. */
      token: text,
      /** His relationship manager answers, on the live channel. */
      talvaneSupported: loose,
    },
  },

  /** Who looks after the customer, and whether he is there for a chat and for meetings. */
  'liveChat/relationshipManager': {
    reply: { talvaneSupported: loose, isBookAppointmentSupported: loose, rmUserIDs: text, rmName: text },
  },
} as const satisfies ServiceRows;
