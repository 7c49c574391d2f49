import { amount, flag, id, loose, maybe, number, text } from '../fields';
import { profileAccount } from '../records/profile';
import type { FormRows, ServiceRows } from '../rows';

const reason = {
  value: id,
  label: text,
  /** Nobody knows yet when that will be over. */
  isStartOnly: loose,
};

/** A higher credit limit for a while. */
export const tcli = {
  /** What the bank can do for the customer's cards. */
  'tcli/raisableCards': {
    reply: {
      cards: [
        {
          cardId: id,
          currencyCode: text,
          creditLimit: amount,
          leastIncrease: amount,
          mostIncrease: amount,
          /** The bank has not decided yet on what the customer has asked for. */
          isUnderReview: loose,
          /** It is raised already, or will be. */
          raise: { creditLimit: amount, fromDate: text, toDate: text },
        },
      ],
      reasons: [reason],
      /** What else the bank wants to know in some markets. */
      uiInputDetails: [{ fieldName: id, title: text, options: [reason] }],
      /** How far ahead a raise can begin, and how long it can last. */
      daysAhead: number,
      maxDays: number,
    },
  },

  /** Asks for the higher limit, which the bank may give at once. */
  'tcli/applicationAdd': {
    body: {
      cardId: text,
      fromDate: text,
      /** Without it the bank says when it ends. */
      toDate: maybe(text),
      /** By how much. */
      loanAmount: amount,
      /** Where the bank has reasons to choose from. */
      reason: maybe(text),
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
  },
} as const satisfies ServiceRows;

/** The limit that a card has from the first of these days to the last. */
const raisedLimit = { creditLimit: amount, startDate: text, endDate: text };

/** A higher credit limit for some weeks, in the legacy pages. */
export const tcliForms = {
  /** The customer's cards, with the higher limit that some have already. */
  'TCLI/ktro_tcli_cards': {
    '': { reply: { cards: [{ ...profileAccount, raise: raisedLimit }] } },
  },
  'TCLI/ktro_tcli_maxCredit': {
    /** How high the limit of a card can be, and how long. The card goes by its place in the list. */
    selectedCard: {
      fields: { 'card-index': number },
      reply: {
        minCredit: amount,
        maxCredit: amount,
        /** On which the higher limit can begin to hold. */
        startDates: { earliest: text, latest: text },
        /** How long it can hold. */
        maxDays: number,
        reasons: [{ value: id, label: text }],
        /** Where the terms stand, if not in the pages. */
        tncUrl: text,
        /** What this card requires. */
        validationVal: {
          startDateFlag: loose,
          endDateFlag: loose,
          reasonNeedFlag: loose,
          tncNeedFlag: loose,
        },
      },
    },
  },
  /** Raises the limit. */
  'TCLI/ktro_tcli_confirmation': {
    confirm: {
      fields: {
        'card-index': number,
        creditLimit: maybe(amount),
        startDate: maybe(text),
        endDate: maybe(text),
        reason: maybe(text),
        isTncAccepted: maybe(flag),
      },
      reply: raisedLimit,
    },
  },
} as const satisfies FormRows;
