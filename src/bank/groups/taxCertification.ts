import { flag, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const reason = { value: word('Y', 'N'), remarks: text };

/** A part of an address for each name. */
const address = { '*': text };

/** Where customers are tax residents. */
export const taxCertification = {
  /** Begins the form, with what the customer has certified before. */
  'taxCertification/open': {
    reply: {
      /** Under which the bank files the declaration, the form itself and the explanation. */
      papers: {
        documentType: text,
        documentId: text,
        documentId1: text,
        documentType2: text,
        documentId2: text,
      },
      /** What the customer has certified before. */
      last: { certifiedOn: text, countries: [text] },
    },
  },

  /** Where the customer lives, and where his letters go. */
  'taxCertification/addresses': { reply: { residential: address, mailing: address } },

  /** What he declares on taxes in the United States. Changes nothing before the certification that belongs to it. */
  'taxCertification/declaration': {
    body: {
      documentType: text,
      documentId: text,
      /** In the words that the customer has read, as is his status. */
      crsFormPurpose: text,
      /** Empty, as are the other two below. */
      usTaxId: text,
      /** Empty for who is no citizen or resident there. */
      usResidencyStatus: text,
      fatcaCertificationStatus: text,
      crsCertificationStatus: text,
    },
    reply: {
      /** Only false is a no. */
      success: flag,
      controlFlowId: text,
    },
  },

  /** Takes the certification. */
  'taxCertification/certify': {
    body: {
      /** Of the declaration, if it had one. */
      controlFlowId: maybe(text),
      residencyStatusCode: text,
      countryOfBirth: text,
      taxResidencies: [{ country: text, tinNumber: text, reason: text, remarks: text }],
      reasonableExplanation: [{ country: text, reason: [reason] }],
      documents: [{ documentId: text, documentType: text }],
    },
  },
} as const satisfies ServiceRows;
