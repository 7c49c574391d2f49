import { amount, flag, maybe, number, text } from '../fields';
import type { ServiceRows } from '../rows';

const reason = {
  value: text,
  label: text,
  /** Nobody knows yet when that will be over. */
  isStartOnly: flag,
};

/** A higher credit limit for a while. */
export const tcli = {
  /** What the bank can do for the customer's cards. */
  'tcli/raisableCards': {
    reply: {
      cards: [
        {
          cardId: text,
          currencyCode: text,
          creditLimit: amount,
          leastIncrease: amount,
          mostIncrease: amount,
          /** The bank has not decided yet on what the customer has asked for. */
          isUnderReview: flag,
          /** It is raised already, or will be. */
          raise: { creditLimit: amount, fromDate: text, toDate: text },
        },
      ],
      reasons: [reason],
      /** What else the bank wants to know in some markets. */
      uiInputDetails: [{ fieldName: text, title: text, options: [reason] }],
      /** How far ahead a raise can begin, and how long it can last. */
      daysAhead: number,
      maxDays: number,
    },
  },

  'tcli/applicationAdd': {
    body: {
      cardId: text,
      fromDate: text,
      /** Without it the bank says when it ends. */
      toDate: maybe(text),
      /** By how much. */
      loanAmount: amount,
      reason: text,
      /** By the names of the further fields. */
      details: maybe({ '*': text }),
      isTncAccepted: flag,
    },
    reply: {
      /** "APPROVED", "INPROGRESS" or "ERROR". Any other word is a no to this amount. */
      applicationStatus: text,
      loanAmount: amount,
      /** To which the amount is added. */
      currentCreditLimitAmount: amount,
    },
    refuses: ['OUT_OF_RANGE'],
  },
} as const satisfies ServiceRows;
