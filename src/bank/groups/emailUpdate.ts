import { flag, text } from '../fields';
import type { ServiceRows } from '../rows';

/** A new e-mail address has to be the customer's own: he opens the link in the letter that goes there. */
export const emailUpdate = {
  /** Writes to the new address. */
  'emailUpdate/sendVerification': { body: { emailAddress: text } },
  /** Whether the customer has opened the link. */
  'emailUpdate/verificationStatus': {
    body: { emailAddress: text },
    reply: { isVerified: flag },
  },
} as const satisfies ServiceRows;
