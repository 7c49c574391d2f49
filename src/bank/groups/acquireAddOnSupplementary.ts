import { anything, id, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const application = {
  applicationId: text,
  controlFlowId: text,
  /** Who gets the card. */
  cardMember: text,
  /** Missing: none. */
  requiredDocumentsGrouped: [
    {
      proofType: id,
      /** Nothing is missing once this is empty. */
      pendingDocuments: [{ documentIdType: id, proofType: text }],
      uploadedDocuments: [{ documentId: id, documentIdType: text, documentName: text }],
    },
  ],
};

const uri = ['applicationId'] as const;

/** Cards that others have on a customer's account. */
export const acquireAddOnSupplementary = {
  /** What he has begun and not sent, of which the bank keeps one for each card. */
  'acquireAddOnSupplementary/pendingApplications': {
    reply: { applicationDetails: [{ cardId: id, ...application }] },
  },

  /** Begins an application. The form's fields go by their names, which differ by market. */
  'acquireAddOnSupplementary/applicationAdd': {
    body: { cardId: text, fields: anything },
    reply: application,
  },

  /** Takes a document. The reply says what is still missing. */
  'acquireAddOnSupplementary/documentAdd': {
    uri,
    body: { controlFlowId: text, documentType: text, documentName: text, documentBase64String: text },
    reply: application,
  },

  /** Removes a document. The reply says what is missing then. */
  'acquireAddOnSupplementary/documentDelete': {
    uri,
    body: { controlFlowId: text, documentId: text },
    reply: application,
  },

  /** Hands in the application. Without the signatures it ends: the phone sends it so when the customer leaves. */
  'acquireAddOnSupplementary/finalSubmit': {
    uri,
    body: {
      controlFlowId: text,
      primarySignature: maybe(text),
      secondarySignature: maybe(text),
    },
    /** Without this word the bank has the application, and no more is known. */
    reply: { applicationStatus: word('BOOKED') },
  },
} as const satisfies ServiceRows;
