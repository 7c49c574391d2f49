import { amount, loose, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** An account that pays the instalments. */
const directDebitAccount = { accountNumber: text, bankBranchNumber: text, bankName: text };

/** The pay-later card, and the account from which it is paid back. */
export const bnplServicing = {
  /** How the card stands, and which account pays it back. */
  'bnplServicing/accountDetails': {
    body: { accountId: text },
    reply: {
      /** The first two: the card can't be paid back yet. */
      accountStatus: word('NOT_VERIFIED', 'PENDING_CONSENT', 'VERIFIED'),
      /** The customer has taken the card into use. */
      digitallySeenFlag: loose,
      billingCurrencyCode: text,
      /** Instalments of the next purchases. */
      loanTenor: number,
      loanProcessingFeeAmount: amount,
      availableAmount: amount,
      outstandingAmount: amount,
      overdueAmount: amount,
      directDebitAccount,
      /** Waits for its code, and then takes the other's place. The key names it. */
      newDirectDebitAccount: directDebitAccount,
      controlFlowId: text,
    },
  },

  /** The bank that has this branch. */
  'bnplServicing/getBankDetailsForBNPL': { query: { bankCode: text }, reply: { bankName: text } },

  /** Sends a penny to the account. One at this bank is known to be the customer's, and needs no code. */
  'bnplServicing/pennyTransfer': {
    body: { accountId: text, categoryIdentifier: text, directDebitAccount },
    reply: { controlFlowId: text },
    refuses: ['maximumAttemptsLimitExceeded'],
  },

  /** Takes the code that has come with the penny. */
  'bnplServicing/verifyTransactionToken': {
    body: { transactionAuthenticationToken: text, controlFlowId: text },
  },
} as const satisfies ServiceRows;
