import { flag, id, maybe, number, text } from '../fields';
import type { ServiceRows } from '../rows';

const documentTypeId = text;

/** Customers send the documents that the bank asks for. */
export const documentUpload = {
  /** What the bank takes documents for. */
  'documentUpload/topicRetrieval': { reply: [{ documentTypeId: id, serviceRequestType: text }] },

  /** What the customer has sent, and what he still has to send. */
  'documentUpload/standing': {
    reply: {
      /** The latest first. */
      sent: [{ referenceId: id, documentTypeId, sentOn: text, documentCount: number }],
      /** The customer has opened an account, and has not proved yet who he is. */
      isProofDue: flag,
    },
  },

  /** Takes a file. It belongs to nothing until it is submitted. */
  'documentUpload/upload': {
    body: { docId: text, documentName: text, documentBase64String: text },
  },

  /** Hands in the files that make up one document. */
  'documentUpload/submit': {
    body: {
      documentTypeId,
      docIds: [text],
      /** Of a topic: what the bank makes of it, and the accounts that it is about. */
      serviceRequestType: maybe(text),
      accountIds: maybe([text]),
    },
    reply: {
      referenceId: text,
      /** Where each document has one of its own. */
      documentReferenceIds: [text],
    },
  },
} as const satisfies ServiceRows;
