import { amount, id, loose, maybe, number, text } from '../fields';
import { evaluation, needsStatus, profilingAnswer } from '../records/profiling';
import type { ServiceRows } from '../rows';

const answers = [{ ...profilingAnswer, answerSequenceNumber: number }];

/** How much risk suits an investor. */
export const riskProfile = {
  /** With whom the customer holds accounts. Each relationship has a profile of its own. */
  'riskProfile/getRelationshipList': {
    reply: {
      customerRelationship: [
        {
          relationshipId: id,
          /** "SOLE_OWNER", "JOINT", or another part that he has in it. */
          ownershipCode: text,
          /** "ACT" while it is in use. */
          statusCode: text,
        },
      ],
    },
  },

  /** The profile that holds, and what is asked for another, with the answers that he gave last. */
  'riskProfile/riskProfileInquiry': {
    body: { relationshipId: text },
    reply: {
      /** From 1, the most careful, to 6. */
      riskRating: loose,
      expiryDate: text,
      profileDate: text,
      /** He has renewed it too often today, or within a month. */
      dailyLimitExceeded: loose,
      monthlyLimitExceeded: loose,
      financialInfo: {
        /** In his own words. */
        otherSourceOfIncomeDescription: text,
        /** In a month. */
        netCashFlowAmount: amount,
        liquidNetWorthAmount: amount,
      },
      sourceOfIncome: answers,
      employmentStatus: answers,
      investmentCurrencies: answers,
      profilingQuestionaire: [
        {
          /**
           * "eldestAccountHolderAgeQuestion" is not asked: its answer says how old the eldest of them is.
           * "investmentCurrenciesQuestion" has the currencies where they don't stand by themselves.
           */
          questionId: id,
          /** Which page asks it. */
          sequenceNumber: number,
          profilingAnswer: answers,
        },
      ],
      knowledgeAndExperienceDetail: [{ productCategoryDescription: text, knowledgeFlag: loose }],
    },
  },

  /** Evaluates the answers. */
  'riskProfile/riskProfilePreprocess': {
    body: {
      relationshipId: text,
      sourceOfIncome: maybe([text]),
      employmentStatus: maybe(text),
      investmentCurrencies: maybe([text]),
      financialInfo: {
        otherSourceOfIncomeDescription: text,
        netCashFlowAmount: maybe(amount),
        liquidNetWorthAmount: maybe(amount),
      },
      profilingQuestionaire: [{ questionId: text, answerId: text }],
    },
    reply: {
      ...evaluation,
      riskRating: loose,
      /** Until when the new profile would hold. */
      expiryDate: text,
    },
    refuses: ['liquidNetWorthCannotBeZeroOrBlank'],
  },

  /** The evaluated answers make the new profile. */
  'riskProfile/riskProfileConfirm': {
    body: { controlFlowId: text, riskRating: text },
    refuses: ['NO_OPEN_ORDER', 'DAILY_LIMIT', 'MONTHLY_LIMIT'],
  },

  /** Whether the customer has yet to say what he needs his money for. */
  'riskProfile/eFNAStatus': { body: { containerId: text }, reply: needsStatus },
} as const satisfies ServiceRows;
