import { text } from '../fields';
import type { ServiceRows } from '../rows';

/** The bank introduces private clients to a partner's research platform. */
export const research = {
  /** A token that tells the platform who the customer is. */
  'research/token': {
    /** For whom the token is, and with which key the bank signs it. */
    body: { institutionalDivision: text, signingKeyId: text, issuerId: text },
    reply: { token: text },
    refuses: ['NOT_PRIVATE_CLIENT'],
  },
} as const satisfies ServiceRows;
