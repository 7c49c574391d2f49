import { flag, loose, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** Which kinds of products an investor knows. */
export const kne = {
  /** Which kinds of products the investor has said to know. */
  'kne/knowledgeAndExperienceInquiry': {
    reply: {
      knowledgeAndExperienceDetail: [
        {
          /** "MFD": funds, "BND": bonds. */
          productCategory: loose,
          productCategoryDescription: text,
          productComplexity: word('TIER1_NON_COMPLEX', 'TIER2_COMPLEX'),
          knowledgeFlag: loose,
          /** How he has come to know it. */
          sourceOfKnowledgeText: text,
          transactionCount: number,
        },
      ],
    },
  },

  /** What he knows now, whole. */
  'kne/knowledgeAndExperienceUpdate': {
    body: {
      knowledgeAndExperienceDetail: [
        {
          productCategory: text,
          knowledgeFlag: maybe(flag),
          sourceOfKnowledgeText: text,
          transactionCount: maybe(number),
        },
      ],
    },
  },

  /** The outside platform for investments goes on with its customer. */
  'kne/actionChallengeCompleted': { body: { contextId: text } },
} as const satisfies ServiceRows;
