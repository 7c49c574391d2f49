import { flag, id, maybe, text } from '../fields';
import { evaluation, needsStatus, profilingAnswer } from '../records/profiling';
import type { ServiceRows } from '../rows';

/** The profile has been renewed too often today, or within a month. */
const limits = ['DAILY_LIMIT', 'MONTHLY_LIMIT'] as const;

/** How much risk suits customers of digital wealth. */
export const krqRiskProfile = {
  /** What they are asked, with the answers that they gave last. */
  'krqRiskProfile/riskProfileInquiry': {
    uri: ['relationshipId'],
    reply: {
      profilingQuestionaire: [
        {
          questionId: id,
          profilingAnswer: [profilingAnswer],
          /** Of what he has set aside: the amount. The text of its one answer is the currency. */
          remarks: text,
        },
      ],
    },
    refuses: limits,
  },

  /** Evaluates the answers. */
  'krqRiskProfile/riskProfilePreprocess': {
    uri: ['relationshipId'],
    body: {
      profilingQuestionaire: [
        {
          questionId: text,
          profilingAnswer: [{ answerId: text, selectedFlag: flag }],
          remarks: maybe(text),
        },
      ],
    },
    reply: {
      ...evaluation,
      /** With this renewal the customer has used up all that he may make for now. */
      permissibleLimitExceeded: flag,
    },
    refuses: limits,
  },

  /** The evaluated answers make the new profile. */
  'krqRiskProfile/riskProfileConfirm': {
    uri: ['relationshipId'],
    body: { controlFlowId: text },
    refuses: limits,
  },

  /** Whether the customer has yet to say what he needs his money for. */
  'krqRiskProfile/eFNAStatus': { body: { containerId: text }, reply: needsStatus },
} as const satisfies ServiceRows;
