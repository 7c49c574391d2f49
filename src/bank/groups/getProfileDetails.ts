import { text } from '../fields';
import type { ServiceRows } from '../rows';

export const getProfileDetails = {
  /** The customer's profile as it is now, for his phone alone to read: JSON, once it is opened. */
  'getProfileDetails/getCustomerProfile': { reply: { encryptedValue: text } },
} as const satisfies ServiceRows;
