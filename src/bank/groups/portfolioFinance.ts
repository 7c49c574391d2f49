import { amount, text } from '../fields';
import type { ServiceRows } from '../rows';

/** Loans against investments. */
export const portfolioFinance = {
  /** How much the customer can borrow so, what he owes, and what stands behind it. */
  'portfolioFinance/creditFacilities': {
    reply: {
      /** Alone or with others. */
      customerRelationship: [{ relationshipId: text, relationshipType: text, relationshipTitle: text }],
      creditFacilities: [
        {
          relationshipId: text,
          currencyCode: text,
          availableAmount: amount,
          approvedFacilityAmount: amount,
          /** What the securities are good for at today's prices. */
          creditLimitAmount: amount,
          outstandingLoanAmount: amount,
          /** How much of the loan they no longer cover, and in percent of it. */
          marginErosionAmount: amount,
          marginErosionPercentage: amount,
          /** What stands behind the loan, and the loan itself. */
          accounts: [
            {
              /** "MF", "FIS", "TD", "SBC", "DTL" or "OD". */
              accountType: text,
              accountNumber: text,
              currencyCode: text,
              amount,
              /** For how much of a loan it is good. */
              cva: amount,
            },
          ],
        },
      ],
    },
  },
} as const satisfies ServiceRows;
