import { amount, id, loose, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const transaction = { cardId: text, transactionReferenceId: text };

/** Card transactions with which customers don't agree. */
export const disputes = {
  /** What the customer has disputed, the latest first. */
  'disputes/list': {
    reply: {
      disputes: [
        {
          disputeReferenceId: text,
          transactionDescription: text,
          transactionAmount: amount,
          currencyCode: text,
          openedOn: text,
          status: word('OPEN', 'INFORMATION_REQUIRED', 'CLOSED'),
        },
      ],
    },
  },

  /** What he is asked about a transaction. The first question begins, and each answer leads to the next. */
  'disputes/questions': {
    body: transaction,
    reply: {
      questions: [
        {
          questionId: id,
          questionText: text,
          /** A hint that stands with the answer. */
          additonalInfoText: text,
          /** "D": a day. Any other: one of the options, or documents where there are none. */
          answerType: word('O', 'D', 'U'),
          answerMandatoryFlag: loose,
          defaultValue: text,
          options: [{ value: id, nextQuestionId: text }],
          /** Where any answer leads that is no option. To no question: it ends there. */
          nextQuestionId: text,
        },
      ],
    },
  },

  /** Takes a file. It belongs to no dispute until one is submitted with it. */
  'disputes/uploadDocument': {
    body: { documentName: text, documentBase64String: text },
    reply: { documentId: text },
  },

  /** Disputes a transaction, with all answers. */
  'disputes/submit': {
    body: { ...transaction, answers: [{ questionId: text, answer: text, documentIds: [text] }] },
    reply: { disputeReferenceId: text },
  },
} as const satisfies ServiceRows;
