import { flag, maybe, text } from '../fields';
import { movement } from '../records/posting';
import type { FormRows } from '../rows';

const list = {
  transactions: [
    {
      ...movement,
      /** The account that pays. */
      source: text,
      /** "Every month". Empty for a single payment. */
      recurrence: text,
      /** False where the payee is gone, say. */
      canChange: flag,
      /** False where it pays back what the customer owes. */
      canDelete: flag,
      /** Of a premium: the day on which the insurance ends if this isn't paid. */
      coverEndsOn: text,
      /** The card that it concerns. */
      cardId: text,
    },
  ],
};

/** Payments that are still to come, in the legacy pages: those of one account, or all. */
export const viewScheduled = {
  'viewScheduled/ktro_common_noForm': {
    /** What is still to be paid. "pnt": the customer comes from the payments. */
    viewScheduled: { begins: true, fields: { uuidfield: maybe(text), triggerPoint: text }, reply: list },
    /** Cancels one, or all that are left of a row. */
    deleteScheduled: { fields: { uuidfield: maybe(text), levelThreeReferenceNo: text }, reply: list },
  },
} as const satisfies FormRows;
