import { loose, text } from '../fields';
import type { ServiceRows } from '../rows';

const status = {
  /** The bank writes to the customer there. */
  isOptedIn: loose,
  /** His mobile number, masked. */
  phoneNumber: text,
};

/** The bank's messages in the customer's chat app. A change says what holds from now on. */
export const chatMessages = {
  /** Whether the bank writes to the customer there, and at which number. */
  'chatMessages/status': { reply: status },
  /** The bank writes to the customer there from now on. */
  'chatMessages/optIn': { reply: status },
  /** The bank no longer writes to him there. */
  'chatMessages/optOut': { reply: status },
} as const satisfies ServiceRows;
