import { flag, id, loose, maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

/** What investors have learned, worked in and traded, by which the bank judges what they understand. */
export const cka = {
  /** What investors are asked, with the answers that hold now. */
  'cka/customerKnowledgeAssessmentInquiry': {
    reply: {
      questionaire: [
        {
          /** "ACADEMIC_QUALIFICATION", "EMPLOYMENT", "INVESTMENT_EXPERIENCE" or "CUSTOMER_KNOWLEDGE_ASSESSMENT". */
          questionCategory: id,
          answerDetails: [
            {
              answerId: id,
              /** May hold markup. */
              answerText: text,
              selectedFlag: loose,
              /** What the customer adds to the answer: words of his own, or choices. */
              subAnswers: [{ answerId: id, answerText: text, remarks: text, selectedFlag: loose }],
            },
          ],
        },
      ],
      /** Missing for who has never been assessed. */
      expiryDate: text,
      /** He can't change his answers any more: today, or this month. */
      dailyUpdateLimitExceed: loose,
      monthlyUpdateLimitExceed: loose,
    },
  },

  /** What the bank makes of the answers, before the customer has declared them. */
  'cka/customerKnowledgeAssessmentPreprocess': {
    body: {
      questionaire: [
        {
          questionCategory: text,
          answerDetails: [
            {
              answerId: text,
              selectedFlag: flag,
              subAnswers: [{ answerId: text, remarks: maybe(text), selectedFlag: maybe(flag) }],
            },
          ],
        },
      ],
    },
    reply: { controlFlowId: text, assessmentResultDescription: text },
  },

  /** The customer declares the evaluated answers, which hold from then on. */
  'cka/customerKnowledgeAssessmentConfirm': { body: { controlFlowId: text } },
} as const satisfies ServiceRows;
