import { text } from '../fields';
import type { ServiceRows } from '../rows';

export const customerProfile = {
  /** What of the bank's research the customer may be shown. */
  'customerProfile/visibilityTags': {
    reply: { loggedInCustomer: { positiveTags: [{ tag: text }] } },
  },
} as const satisfies ServiceRows;
