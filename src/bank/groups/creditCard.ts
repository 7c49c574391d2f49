import { text } from '../fields';
import type { ServiceRows } from '../rows';

export const creditCard = {
  /** Whether something was bought on the account to be paid later. */
  'creditCard/payLaterBundleDetails': {
    uri: ['accountId'],
    reply: {
      /** "BUNDLE_DATA_AVAILABLE" where there is. */
      bundleResponseIndicator: text,
    },
  },
} as const satisfies ServiceRows;
