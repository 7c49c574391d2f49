import { amount, flag, id, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** "HK_IADS_CN_FLOW_CONSENTS". */
const flowIdentifier = text;

/** On which the other bank asks the customer. */
const handOver = { redirectUrl: text };

/** The customer sees here what he has at other banks. */
export const iadsConsentDashboard = {
  /** By which consents other banks tell what he has. Null: he has none. */
  'iadsConsentDashboard/consentList': {
    query: {
      modality: flowIdentifier,
      /** Those that have ended; without it, those in force. */
      status: maybe(word('archived')),
    },
    reply: [
      {
        consentId: id,
        bankCode: text,
        consentDate: text,
        expiryDate: text,
        /** He has taken it back before it could run out. */
        revokedDate: text,
        /** Those that he has there, while the consent is active. */
        accounts: [
          {
            productName: text,
            displayAccountNumber: text,
            currencyCode: text,
            /** Missing where the other bank has not told it. */
            balance: amount,
          },
        ],
      },
    ],
  },

  /** Ends a consent: the other bank tells nothing more. */
  'iadsConsentDashboard/consentRevoke': {
    uri: ['consentId'],
    body: { bankCode: text, flowIdentifier },
    /** Without the day it has not ended. */
    reply: { revokedDate: text },
  },

  /** Leads the customer to another bank, where he agrees. */
  'iadsConsentDashboard/consentCreate': {
    body: { bankCode: text, flowIdentifier },
    reply: handOver,
  },

  /** Leads the customer to another bank, where he renews his consent. */
  'iadsConsentDashboard/consentRenewCreate': {
    uri: ['consentId'],
    body: { bankCode: text, flowIdentifier },
    reply: handOver,
  },

  /** What has come of his latest visit at another bank. Nothing: he has been at none. */
  'iadsConsentDashboard/consentResult': {
    reply: {
      bankCode: text,
      isRenewed: flag,
      consentStatus: word('PENDING', 'ACTIVE', 'REFUSED'),
      expiryDate: text,
      consentDays: number,
    },
  },
} as const satisfies ServiceRows;
