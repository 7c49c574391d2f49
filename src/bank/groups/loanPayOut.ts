import { id, text } from '../fields';
import { disbursement, disbursementByType } from '../records/loan';
import type { ServiceRows } from '../rows';

/** Where loans of all kinds can be paid out. */
export const loanPayOut = {
  /** The places for a pay-out that the bank knows already. */
  'loanPayOut/options': {
    body: { currencyCode: text },
    reply: {
      disbursementOptions: [
        {
          /** Loans of their own have other words for it. */
          disbursement: { ...disbursementByType, ...disbursement },
          name: text,
          /** Masked, as is a telephone number. */
          displayAccountNumber: text,
        },
      ],
    },
  },

  /** The other banks, by their codes, for an account that the customer types. */
  'loanPayOut/otherBanks': { reply: { banks: [{ bankName: text, bsbCode: id }] } },

  /** The bank whose branch has this code. */
  'loanPayOut/bankOfBranch': {
    body: { bsbCode: text },
    reply: { bankName: text },
  },

  /** Refused where the bank would not pay the money there. */
  'loanPayOut/validate': {
    body: { disbursement },
  },
} as const satisfies ServiceRows;
