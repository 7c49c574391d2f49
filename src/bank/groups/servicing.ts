import { maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What customers hand in for people to look at. */
export const servicing = {
  /** What the customer has learnt, worked in and traded: only what is true of him. */
  'servicing/submitCustomerAccountReview': {
    body: {
      financeQualification: maybe([text]),
      education: maybe({ highestEducationQualification: text, majorHighestEducationQualification: text }),
      tradingExperience: maybe(word('YES', 'NO')),
      workExperience: maybe({ work: text, employer: text }),
      onlineEducation: maybe({ assessmentDate: text, score: number }),
    },
    reply: { referenceNumber: text },
  },

  /** The application for a securities account where the bank takes it on paper: the form, and what proves it. */
  'servicing/submitBrokerageForm': {
    body: { relationshipId: text, stockMarket: text, docIds: [text] },
    reply: { referenceNumber: text },
  },
} as const satisfies ServiceRows;
