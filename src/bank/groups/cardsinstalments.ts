import { amount, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What customers pay back in instalments, on all their accounts. */
export const cardsinstalments = {
  /** The latest first. */
  'cardsinstalments/loanSummary': {
    reply: {
      instalments: [
        {
          loanReferenceId: text,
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

  /** Empty where the customer has signed none. */
  'cardsinstalments/userAgreement': {
    uri: ['loanReferenceId'],
    reply: {
      /** A PDF. */
      base64UAPDF: text,
    },
  },
} as const satisfies ServiceRows;
