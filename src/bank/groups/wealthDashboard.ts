import { loose, text } from '../fields';
import type { ServiceRows } from '../rows';

/** What investors see of all that they have with the bank. */
export const wealthDashboard = {
  /** How much risk suits the customer, in what he holds alone or with the same people. */
  'wealthDashboard/investmentProfileSummaryForIRP': {
    reply: {
      riskProfileList: [
        {
          relationshipId: text,
          /** From 1, the most careful, to 6. */
          riskRating: loose,
          riskExpiryDate: text,
        },
      ],
    },
  },
} as const satisfies ServiceRows;
