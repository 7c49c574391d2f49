import { amount, flag, loose, number, text } from '../fields';
import type { ServiceRows } from '../rows';

/** Cheques that customers photograph in the design system's pages. */
export const checkDeposit = {
  /** What the customer has agreed to. Whoever has given no consent of the type "KYC" can deposit no cheque. */
  'checkDeposit/getCustomerConsentDetails': {
    reply: {
      customerConsentDetails: [{ customerConsentType: text, consentGivenFlag: loose }],
      /** What he may still deposit, where there is a limit over several cheques. */
      aggregateLimit: amount,
    },
  },

  /** Announces a cheque. The app makes up the token, which names the cheque from then on. */
  'checkDeposit/InitiateMobileBankingCheckDeposit': {
    body: {
      accountId: text,
      depositAmount: amount,
      /** Always 1. */
      chequeDepositCount: number,
      accountType: text,
      depositToken: text,
    },
  },

  /** Deposits it, with the pictures that the phone has taken for the token. */
  'checkDeposit/submitCheckDeposit': {
    body: { depositToken: text, frontImage: text, rearImage: text },
    reply: { referenceNo: text },
  },

  /** The cheques that the customer has deposited, the latest first. */
  'checkDeposit/getCheckDepositHistory': {
    reply: {
      deposits: [
        {
          accountId: text,
          depositAmount: amount,
          depositDate: text,
          referenceNo: text,
          /** The cheque has not cleared yet. */
          pendingFlag: flag,
        },
      ],
    },
  },
} as const satisfies ServiceRows;
