import { maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const linked = {
  body: { proxyId: text, accountId: text },
  refuses: ['LINKED_ELSEWHERE', 'ALREADY_LINKED', 'NOT_LINKED'],
} as const;

/** The numbers by which customers get money from all banks of Singapore. */
export const payNow = {
  /** The customer's numbers, linked or not, and the accounts that can be linked. */
  'payments/managePayNowProxyList': {
    reply: {
      accountProxyDetails: [
        {
          proxyId: text,
          proxyType: word('MOBILE', 'NRIC'),
          /** Masked. */
          displayProxyValue: text,
          /** Where its money arrives. */
          accountId: text,
          nickname: text,
          /** The other bank at which it is linked. */
          otherBank: text,
        },
      ],
      /** To which numbers can be linked. */
      sourceAccounts: [{ accountId: text }],
    },
  },

  /** Links a number to an account. */
  'payID/payNowRegistration': { ...linked, body: { ...linked.body, nickname: maybe(text) } },
  /** Links a number to another account. */
  'payID/payNowUpdate': linked,
  /** Ends a number's link. */
  'payID/payNowDeRegistration': { body: { proxyId: text }, refuses: ['NOT_LINKED'] },
} as const satisfies ServiceRows;
