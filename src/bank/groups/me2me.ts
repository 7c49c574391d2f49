import { amount, flag, id, loose, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** Another bank. The first of its codes counts. */
const bank = { beneficiaryBankName: text, beneficiaryBankCodes: [{ beneficiaryBankCode: id }] };

/** Money between the customer's accounts here and his own at other banks. */
export const me2me = {
  /** Which banks can be asked for money, where it can go, and how much it can be at a time. */
  'me2me/requestOptions': {
    reply: {
      minAmount: amount,
      maxAmount: amount,
      /** With the flag, a bank sends money without asking the customer. */
      banks: [{ ...bank, perpetualFlag: loose }],
      accounts: [{ accountId: id }],
    },
  },

  /** Reviews what a bank is to be asked for. Changes nothing yet. */
  'me2me/review': {
    body: {
      bankCode: text,
      accountId: text,
      amount,
      /** From now on the bank is to send money without asking. */
      perpetualFlag: flag,
    },
    reply: { controlFlowId: text },
  },

  /** Asks for what was reviewed. */
  'me2me/request': {
    body: { controlFlowId: text },
    reply: { reference: text, status: word('COMPLETED', 'PENDING') },
  },

  /** The banks that may take money from here. */
  'me2me/consents': {
    reply: {
      me2meList: [{ consentId: text, creditorDetails: { bankName: text, bankCode: text }, accountId: text }],
      /** Those that have no consent yet, and the accounts that one can be given for. */
      banks: [bank],
      accounts: [{ accountId: id }],
    },
  },

  /** Lets another bank take money from an account here. */
  'me2me/giveConsent': { body: { bankCode: text, accountId: text } },
  /** A bank may no longer take money from here. */
  'me2me/endConsent': { body: { consentId: text } },
} as const satisfies ServiceRows;
