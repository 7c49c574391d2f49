import { amount, id, loose, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** In how many months something can be paid back. */
const tenors = [{ eligibleTenor: loose }];

/** What was bought to be paid later, and how it is paid back. */
export const BNPL = {
  /** What was bought on the account to be paid later, the latest first. */
  'BNPL/purchases': {
    uri: ['accountId'],
    reply: {
      /** Of the next purchases, and what it could be. */
      loanTenor: number,
      accountTenorList: tenors,
      purchases: [
        {
          loanReferenceNumber: id,
          merchantName: text,
          transactionDate: text,
          currencyCode: text,
          transactionAmount: amount,
          loanProcessingFeeAmount: amount,
          loanTenor: number,
          eligibleTenorList: tenors,
          remainingDueAmount: amount,
          overdueAmount: amount,
          nextDueDate: text,
          nextDueAmount: amount,
        },
      ],
    },
  },

  /** The instalments of one purchase, also those that are paid. */
  'BNPL/repayment_schedules': {
    uri: ['accountId', 'loanReferenceNumber'],
    reply: [
      {
        dueDate: text,
        instalmentAmount: amount,
        /** What of it is not paid yet. */
        openAmount: amount,
        status: word('PAID', 'OVERDUE', 'DUE'),
      },
    ],
  },

  /** Another plan for one purchase, or for the account's next ones. Changes nothing yet. */
  'BNPL/payment_plan_change_preprocess': {
    uri: ['accountId'],
    body: {
      tenorUpdateCategory: word('TRANSACTION', 'ACCOUNT'),
      /** The purchase. */
      transactionIdentifier: maybe(text),
      requestedTenorUpdate: text,
    },
    reply: {
      controlFlowId: text,
      loanTenor: number,
      nextDueDate: text,
      nextDueAmount: amount,
      lastDueDate: text,
    },
  },
  /** Changes the plan as reviewed. */
  'BNPL/payment_plan_change_confirmation': { body: { controlFlowId: text } },

  /** Pays what is overdue of a purchase, or all that is left of it. With a key, only once that is confirmed. */
  'BNPL/payment_preprocess': {
    uri: ['accountId'],
    body: {
      loanReferenceNumber: text,
      paymentAmount: amount,
      paymentOption: word('PAYMENT_FULL', 'PAYMENT_OVERDUE'),
    },
    reply: { controlFlowId: text, paymentAmount: amount, referenceNumber: text },
  },
  /** Pays what was reviewed. */
  'BNPL/payment_confirmation': {
    body: { controlFlowId: text },
    reply: { referenceNumber: text },
  },
} as const satisfies ServiceRows;
