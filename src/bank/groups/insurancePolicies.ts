import { id, text } from '../fields';
import type { ServiceRows } from '../rows';

export const insurancePolicies = {
  /** What the customer has insured, by its accounts. */
  'insurancePolicies/getPolicies': {
    reply: [
      {
        accountId: id,
        productName: text,
        insurerName: text,
        /** Ready for display. */
        insurancePolicyMaturityDate: text,
      },
    ],
  },
} as const satisfies ServiceRows;
