import { amount, id, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What customers pay back in instalments, on all their accounts. */
export const cardsinstalments = {
  /** Loans and purchases that are paid back in instalments, the latest first. */
  'cardsinstalments/loanSummary': {
    reply: {
      instalments: [
        {
          loanReferenceId: id,
          /**
           * "CCLOP", "OPLOP", "TOPUP" and "UVRO" are loans, "TEPP" is a purchase, "SEPP" a statement, and "BNPL" what was
           * bought to be paid later.
           */
          loanType: word('CCLOP', 'OPLOP', 'TOPUP', 'UVRO', 'TEPP', 'SEPP', 'BNPL'),
          accountId: text,
          transactionDescription: text,
          currencyCode: text,
          loanAmount: amount,
          outstandingAmount: amount,
          /** Percent a year. */
          annualRate: amount,
          bookingDate: text,
          /** Instalments in all, and those still to come. */
          tenor: number,
          remainingTenor: number,
          /** Missing once it is paid back. */
          nextInstallmentDate: text,
          nextInstallmentAmount: amount,
        },
      ],
    },
  },

  /** What the customer has signed for a loan. Empty where he has signed nothing. */
  'cardsinstalments/userAgreement': {
    uri: ['loanReferenceId'],
    reply: {
      /** A PDF. */
      base64UAPDF: text,
    },
  },
} as const satisfies ServiceRows;
