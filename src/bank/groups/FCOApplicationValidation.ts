import { text } from '../fields';
import type { ServiceRows } from '../rows';

/** The documents of people who apply for an account. */
export const FCOApplicationValidation = {
  /** Takes the files of one document, and numbers them. */
  'FCOApplicationValidation/documentReferenceNumbers': {
    uri: ['applicationId'],
    body: {
      controlFlowId: text,
      documents: [{ documentName: text, documentBase64String: text }],
      /** "true": he banks here already. */
      ETBFlow: text,
    },
    reply: { documentReferenceNumbers: [text] },
  },

  /** Hands in the numbered files, and says what they prove. */
  'FCOApplicationValidation/FCOIncomeUploadSubmit': {
    uri: ['applicationId'],
    body: {
      controlFlowId: text,
      proofType: text,
      documentIdType: text,
      documentReferenceNumbers: [text],
    },
  },
} as const satisfies ServiceRows;
