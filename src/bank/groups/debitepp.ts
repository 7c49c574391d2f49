import { amount, id, text } from '../fields';
import { repaymentPlan, reviewedLoan } from '../records/loan';
import type { ServiceRows } from '../rows';

const uri = ['transactionId'] as const;

/** Instalments for what was bought with a debit card. The money goes back to where it has come from. */
export const debitepp = {
  /** Purchases that can be paid in instalments, the latest first. */
  'debitepp/eligibleTransactions': {
    reply: {
      transactions: [
        {
          transactionId: id,
          transactionDescription: text,
          transactionDate: text,
          transactionAmount: amount,
          currencyCode: text,
          /** From which it was paid. */
          accountId: text,
        },
      ],
    },
  },

  /** In how many months a purchase can be paid back, the smallest instalment first. */
  'debitepp/repaymentPlans': { uri, reply: [repaymentPlan] },

  /** What the chosen plan comes to, with its agreement. Nothing is booked yet. */
  'debitepp/loanReview': {
    uri,
    body: { tenor: text },
    reply: {
      ...reviewedLoan,
      /** A PDF, as Base64. */
      userAgreement: text,
    },
  },

  /** Books the plan that was reviewed. */
  'debitepp/bookLoan': {
    body: { controlFlowId: text },
    reply: { bookLoanReferenceId: text },
  },
} as const satisfies ServiceRows;
