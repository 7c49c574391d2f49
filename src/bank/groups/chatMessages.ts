import { flag, text } from '../fields';
import type { ServiceRows } from '../rows';

const status = {
  /** The bank writes to the customer there. */
  isOptedIn: flag,
  /** His mobile number, masked. */
  phoneNumber: text,
};

/** The bank's messages in the customer's chat app. A change says what holds from now on. */
export const chatMessages = {
  'chatMessages/status': { reply: status },
  'chatMessages/optIn': { reply: status },
  'chatMessages/optOut': { reply: status },
} as const satisfies ServiceRows;
