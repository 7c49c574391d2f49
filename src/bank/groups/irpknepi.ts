import { flag, id, loose, maybe, number, text, word } from '../fields';
import { existingRiskProfile, investorDetails, productKnowledge } from '../records/investor';
import type { ServiceRows } from '../rows';

const options = [{ value: id, title: text }];

/** Profiles of investors on the pages of the design system, and which of them are professionals. */
export const irpknepi = {
  /** What the bank has of the customer's profile, and what he can choose from. Without a relationship: what he knows. */
  'irpknepi/irpKneInquiry': {
    body: { relationshipId: maybe(text) },
    reply: {
      existingRiskProfileDetails: existingRiskProfile,
      ...investorDetails,
      profilingQuestionaire: [
        {
          /** "841": currencies, "107": his objective, "102" to "104", "108" and "109": places on a scale. */
          questionId: id,
          questionText: text,
          /** The text may explain itself behind a " - ". */
          profilingAnswer: [{ answerText: text, answerSelectedFlag: loose, answerSequenceNumber: number }],
        },
      ],
      knowledgeAndExperienceDetail: [
        { ...productKnowledge, productCategoryDescription: id, knowledgeFlag: loose },
      ],
      KANDEDATA_SourceOfKnowledge: options,
      KANDEDATA_NoOfTransaction: options,
      KANDEDATA_Volume_Online: options,
    },
  },

  /** Finds the rating that follows from the answers. */
  'irpknepi/irpPreprocess': {
    body: {
      relationshipId: text,
      ...investorDetails,
      profilingQuestionaire: [{ questionId: text, profilingAnswer: [{ answerSequenceNumber: number }] }],
      /** Without it, what he has told before holds. */
      knowledgeAndExperienceDetail: maybe([productKnowledge]),
    },
    reply: {
      sessionId: text,
      calculatedRiskScore: loose,
      calculatedRiskRatingDescription: text,
      /** All ratings, the most careful first. */
      profileMasterDetail: [{ investmentRiskRating: loose, investmentRiskDescription: text }],
      warningDetails: [{ code: text, details: text }],
    },
  },

  /** The answers make the new risk profile. */
  'irpknepi/irpConfirm': {
    /** The rating may be lower than the one that follows from the answers. */
    body: { sessionId: text, selectedRiskScore: text, keyFactConsentFlag: flag },
  },

  /** Evaluates what the customer knows of investments. */
  'irpknepi/knePreprocess': {
    body: {
      ...investorDetails,
      profilingQuestionaire: [{ questionId: text, profilingAnswer: [{ answerSequenceNumber: number }] }],
      knowledgeAndExperienceDetail: maybe([productKnowledge]),
    },
    reply: { sessionId: text },
  },

  /** What was evaluated holds from now on. The flag is spelt so. */
  'irpknepi/kneConfirm': { body: { sessionId: text, keyfactConsentFlag: flag } },

  /** Whether the customer is a professional investor, or may become one. */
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
    refuses: ['NOT_ELIGIBLE', 'NOT_PROFESSIONAL'],
  },
} as const satisfies ServiceRows;
