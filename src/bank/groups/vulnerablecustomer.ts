import { flag, id, loose, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What he decides on. Each is assessed by itself. */
const subject = word('investment', 'insurance');

/** "Y" and "N": he needs special care, or doesn't. "P": nobody has asked him yet, "E": too long ago, "D": he disagrees. */
const finding = { vcResultCode: word('P', 'E', 'D', 'Y', 'N'), expiryDate: text };

/** What was found of him, and what he is asked. */
const assessment = {
  ...finding,
  /** The last one is put with the result: whether he agrees with it. */
  questionDetails: [
    {
      questionId: id,
      questionText: text,
      responseDetails: [{ responseSequenceNumber: id, responseText: text, checked: loose }],
    },
  ],
};

/** Whether customers need special care when they decide on money. */
export const vulnerablecustomer = {
  /** What was found of the customer, what he is asked, and how the bank can help. */
  'vulnerablecustomer/checkVCAQuestionnaire': {
    reply: {
      assessments: [{ subject, ...assessment }],
      /** Where only investments are assessed, it may stand by itself. */
      ...assessment,
      /** What the bank does for whoever needs care. */
      supportDetails: [{ supportId: id, supportText: text }],
    },
  },

  /** Evaluates the answers. The result holds from then on. */
  'vulnerablecustomer/updateVCAQuestionnaire': {
    body: { subject, responses: [{ questionId: text, responseSequenceNumber: text }] },
    reply: finding,
  },

  /** What he says to the result. */
  'vulnerablecustomer/confirmVCAResult': {
    body: { subject, agreedFlag: flag, supportId: maybe(text) },
  },
} as const satisfies ServiceRows;
