import { loose, maybe, text } from '../fields';
import { existingRiskProfile } from '../records/investor';
import type { ServiceRows } from '../rows';

/** How much risk suits an investor, together with what he wants to protect. */
export const irpfna = {
  /** The rating that holds and what he wants to protect, for one relationship. */
  'irpfna/irpfnaInquiry': {
    body: { relationshipId: text, relationshipType: maybe(text) },
    reply: {
      /** "N": he has not said yet what he wants to protect. */
      fnaStatus: text,
      existingRiskProfileDetails: existingRiskProfile,
      /** What he has said of it. */
      needsDetails: { maritalStatus: text, needs: [text] },
      knowledgeAndExperienceDetail: [{ productCategoryDescription: text, knowledgeFlag: loose }],
    },
  },

  /** Takes what he wants to protect. */
  'irpfna/irpfnaUpdate': { body: { relationshipId: text, maritalStatus: text, needs: [text] } },
} as const satisfies ServiceRows;
