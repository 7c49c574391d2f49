import { flag, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** An account that holds bonds. */
const bondsAccount = [
  {
    /** Masked. */
    accountNumber: text,
    /** By which the bank's services know it. */
    encryptedAccountNumber: text,
  },
];

/** Opening the accounts that hold bonds. */
export const ebondsAccounts = {
  /** From which accounts of a relationship a new one can be paid. */
  'ebonds/fetchSettlementAccount': {
    query: { relationshipId: text },
    reply: {
      settlementAccountDetails: [{ productCode: text, encryptedAccountNumber: text, currencyCode: text }],
    },
    /** From none. */
    refuses: ['204'],
  },

  /** Whether these people can open one. */
  'ebonds/eBondsAOEligibility': {
    query: { relationshipId: text, productCode: maybe(text) },
    reply: {
      /** Opens the account. Missing where they can't. */
      controlFlowId: text,
      /** Of the tax form. */
      w8BenCheckResult: word('VALID'),
      /** Why they can't. */
      reasons: [
        {
          code: text,
          /** What the customer reads of it. */
          content: text,
          /** He can put it right in the app. */
          canUpdate: flag,
        },
      ],
    },
    /** Too many people would have the account together. Spelt so. */
    refuses: ['moreThanTwoCusomerUnderJorRelationship'],
  },

  /** Opens an account for bonds, and says from where they are paid. */
  'ebonds/eBondsAccountOpening': {
    body: {
      controlFlowId: text,
      /** The first one pays for all that has no account in its currency. */
      settlementAccount: [
        {
          productCode: text,
          encryptedAccountNumber: text,
          currencyCode: text,
          preferenceIndicator: word('DEFAULT'),
        },
      ],
    },
    reply: {
      /** "PENDING": the account waits for the tax form. With any other word than these, there will be none. */
      applicationStatus: word('BOOKED', 'PENDING'),
      applicationId: text,
      bondsAccount,
      /** "0001": the account takes some time to show in lists. */
      warningDetails: [{ code: text }],
    },
  },

  /** Takes the tax form W-8BEN, and opens the accounts that have waited for it. */
  'ebonds/signW8Ben': {
    body: { isForeignOwner: flag },
    reply: { bondsAccount },
  },
} as const satisfies ServiceRows;
