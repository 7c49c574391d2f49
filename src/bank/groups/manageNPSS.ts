import { id, loose, maybe, text, word } from '../fields';
import type { FormRows, ServiceRows } from '../rows';

const registration = {
  /** "PENDING": until the customer has shown that the e-mail address is his. */
  status: word('REGISTERED', 'PENDING', 'NOT_REGISTERED'),
  mobileNumber: text,
  emailAddress: text,
  /** Those that get whatever is sent to them. */
  accounts: [{ accId: id, isDefault: loose, isSuspended: loose }],
};

/** What customers of the Emirates get by their number or e-mail address, and in which accounts. */
export const manageNPSS = {
  /** Whether the customer is registered, and which of his accounts are. */
  'manageNPSS/getNPSSDetails': { reply: registration },

  /** The accounts that can be registered, page by page. */
  'manageNPSS/getNPSSEligibility': {
    query: { nextStartIndex: maybe(text) },
    reply: { accountProxyEligibility: [{ accId: id }], nextStartIndex: text },
  },

  /** Registers the customer, or changes which of his accounts get money so. */
  'manageNPSS/manageNPSSConfirm': {
    body: {
      change: word('REGISTER', 'ADD', 'BLOCK', 'UNBLOCK', 'REMOVE', 'DEFAULT'),
      /** None for a change of the default one. */
      accIds: [text],
      /** Not where no account stays active. */
      defaultAccId: maybe(text),
    },
    reply: registration,
  },

  /** Takes the customer out of the scheme. */
  'manageNPSS/manageNPSSDeleteConfirm': { reply: registration },

  /** Takes the code by which he shows that the e-mail address is his. */
  'manageNPSS/verifyEmailOtp': {
    body: { regNumber: text, verifyCode: text },
    reply: registration,
  },
} as const satisfies ServiceRows;

export const manageNPSSForms = {
  /** Sends the code that shows whose the e-mail address is. */
  'manageNPSS/sendEmailOtp': {
    '': {
      fields: {
        regType: word('EMAIL'),
        regNumber: text,
        /** Empty. */
        verifyCode: text,
        proxyAccountIdType: word('EMAIL'),
      },
    },
  },
} as const satisfies FormRows;
