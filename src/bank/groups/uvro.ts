import { amount, flag, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** On which cards and credit lines the customer can borrow, and how much. */
export const loanEligibility = {
  /** "ALL" cards and credit lines. */
  query: { lopSupportedAccountGroup: text },
  reply: {
    loanEligibilityDetails: [
      {
        accountId: text,
        /** "ORLAVINE" is the credit line. */
        lopSupportedAccountGroup: word('CARDS', 'ORLAVINE'),
        currencyCode: text,
        minimumAmount: amount,
        maximumAmount: amount,
        /** In months. */
        minimumTenor: number,
        maximumTenor: number,
        /** The lowest, in percent. */
        annualRate: amount,
        /**
         * Beside the usual loan. What is paid back of a flexible one can be drawn again, and one that is flexible at its
         * end costs interest up to that day only.
         */
        loanTypes: [word('FLEXI', 'FLEXIBLE_CLOSURE')],
      },
    ],
    loanPurposes: [{ value: text, label: text }],
    /** The bank has to know what the customer earns. */
    uvroFinancialInfo: flag,
  },
};

/** Loans that are paid out. */
export const uvro = { 'uvro/loanEligibility': loanEligibility } as const satisfies ServiceRows;
