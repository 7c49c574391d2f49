import { amount, flag, id, maybe, number, text, word } from '../fields';
import { planCosts } from '../records/instalment-plan';
import type { ServiceRows } from '../rows';

/** Something that was bought with the card, and can be paid in instalments. */
const purchase = {
  transactionReferenceId: id,
  transactionDate: text,
  transactionDescription: text,
  transactionAmount: amount,
  currencyCode: text,
  transactionStatus: word('PENDING', 'POSTED'),
  /** Only purchases of one category go into one plan. */
  transactionCategory: text,
};

/** What is to be paid so: purchases, or a part of the latest statement. */
const conversion = {
  isStatement: flag,
  /** The shop hasn't settled the purchase yet. */
  isPending: flag,
  loanAmount: amount,
  /** Joined by commas; empty for a statement. */
  selectedTxnRefIds: text,
};

/** One of the plans for it. Several can run as long, so its place in their list says which. */
const chosenPlan = { ...conversion, tenor: text, selectedRepaymentPlanIndex: number };

/** Purchases and statements of credit cards that are paid in instalments. */
export const EPP = {
  /** From how little a month the purchases on a card could be paid, and which they are. */
  'EPP/eppInsights': { query: { cardId: text }, reply: { fromAmount: amount, eppTxnList: [purchase] } },

  /** Purchases with a card that can be paid in instalments, the latest first. */
  'EPP/eligibleTransactions': {
    uri: ['cardId'],
    reply: { eppTxnList: [purchase], pendingTxnList: [purchase] },
  },

  /** In how many months an amount can be paid, and what each plan costs. */
  'EPP/easyPaymentPlans': {
    uri: ['cardId'],
    body: {
      ...conversion,
      /** Of the offer by which the bank has led the customer here, or empty. */
      offerId: text,
      /** The bank's older system works out the plans. */
      hostSupportedFlag: flag,
    },
    reply: {
      offerIndicator: text,
      eppOffers: [{ ...planCosts, installmentAmount: amount, totalLoanCost: amount }],
    },
  },

  /** The rates of one plan. */
  'EPP/effectiveInterestRate': {
    uri: ['cardId'],
    body: chosenPlan,
    reply: { effectiveInterestRate: amount, annualPercentageRate: amount },
  },

  /** One page: of a plan that is offered, or of one that is booked, which `loanReferenceId` names. */
  'EPP/repaymentSchedule': {
    uri: ['cardId'],
    query: { nextStartIndex: maybe(text) },
    body: {
      isStatement: maybe(flag),
      isPending: maybe(flag),
      loanAmount: maybe(amount),
      selectedTxnRefIds: maybe(text),
      tenor: maybe(text),
      selectedRepaymentPlanIndex: maybe(number),
      loanReferenceId: maybe(text),
    },
    reply: {
      repaymentSchedule: [
        {
          installmentNumber: number,
          installmentDate: text,
          installmentAmount: amount,
          principalAmount: amount,
          installmentInterestAmount: amount,
        },
      ],
      /** Missing: this is the last page. */
      nextStartIndex: text,
    },
  },

  /** What will be booked. Some markets want an agreement, a PDF in Base64, to be accepted first. */
  'EPP/loanReview': {
    uri: ['cardId'],
    body: chosenPlan,
    reply: { controlFlowId: text, userAgreement: text },
  },

  /** Takes the agreement that the customer has accepted. */
  'EPP/userAgreement': { uri: ['cardId'], body: { controlFlowId: text, userAgreement: text } },

  /** Books what was reviewed. */
  'EPP/eppLoanBooking': {
    uri: ['cardId'],
    body: { controlFlowId: text },
    reply: { loanReferenceId: text, installmentAmount: amount, initialInterestAmount: amount },
    refuses: ['OVER_LIMIT'],
  },
} as const satisfies ServiceRows;
