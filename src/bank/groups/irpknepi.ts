import { flag, loose, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** Profiles of investors on the pages of the design system, and which of them are professionals. */
export const irpknepi = {
  'irpknepi/piInquiry': {
    reply: {
      customerAccreditedDetails: [
        {
          /** What has come of the documents that he has sent last. "APPROVED": he is a professional investor. */
          documentReviewStatusCode: word('PENDING', 'REJECTED', 'APPROVED'),
          /** He may become one, as far as the bank knows. */
          enableProfessionalInvestorFlowFlag: loose,
        },
      ],
    },
  },

  /** He wants to become one, and shows what he owns, or to be an ordinary investor again. */
  'irpknepi/piStatusUpdate': {
    body: { professionalInvestorFlag: flag, docIds: maybe([text]) },
    /** One for each document. */
    reply: { documentReferenceIds: [text] },
  },
} as const satisfies ServiceRows;
