/** What new loans and more on an old one have in common: each has a group of its own. */
import { amount, flag, id, maybe, number, text, word } from '../fields';
import type { ServiceRow } from '../rows';
import { disbursementByType, loanRange, repaymentPlan, repaymentSchedule, reviewedLoan } from './loan';

const choices = [{ key: id, title: text }];

/** The bank pays out at once, or once it has seen what the customer earns, or once an officer agrees, or not at all. */
const creditDecision = word('APPROVED', 'NEEDS_PROOF_OF_INCOME', 'NEEDS_OFFICER_APPROVAL', 'DECLINED');

/** Of a loan that is paid out. */
const loanReferenceId = text;

const uri = ['applicationId'] as const;

const wish = { loanAmount: amount, tenor: text };

export const offer = {
  reply: {
    ...loanRange,
    /** In months. */
    minimumTenor: number,
    maximumTenor: number,
    /** The lowest, in percent. */
    annualRate: amount,
    /** What he owes on his loan already. */
    outstandingAmount: amount,
    choices: {
      jobTitles: choices,
      territories: choices,
      businessCategories: choices,
      /** Each in its category. */
      businesses: [{ key: id, title: text, category: text }],
      maritalStatuses: choices,
    },
  },
  refuses: ['NO_OFFER', 'HAS_LOAN', 'HAS_NO_LOAN'],
} as const satisfies ServiceRow;

export const applicationAdd = {
  reply: {
    applicationId: text,
    controlFlowId: text,
    /** Of one that was sent before. */
    creditDecision,
  },
  refuses: ['NO_OFFER', 'HAS_LOAN', 'HAS_NO_LOAN'],
} as const satisfies ServiceRow;

export const applicationCancel = { uri } as const satisfies ServiceRow;

/** What the bank has to know before it says what a loan costs. */
export const applicationUpdate = {
  uri,
  body: {
    applicationId: text,
    /** As the bank has named it with the application, if it has. */
    controlFlowId: maybe(text),
    applicant: {
      // For a new loan
      jobTitle: maybe(text),
      territory: maybe(text),
      businessCategory: maybe(text),
      business: maybe(text),
      maritalStatus: maybe(text),
      /** To somebody who manages the bank. */
      isRelatedToBank: maybe(flag),
      // For more on an old one
      financialInformation: maybe({
        expenseDetails: [
          {
            expenseType: word('UTILITIES', 'RENT_PAID'),
            expenseAmount: amount,
            frequency: word('MONTHLY'),
          },
        ],
      }),
    },
  },
} as const satisfies ServiceRow;

/** The smallest instalment first. */
export const installmentSimulator = {
  uri,
  body: { loanAmount: amount },
  reply: [repaymentPlan],
} as const satisfies ServiceRow;

export const repaymentSchedules = {
  uri,
  body: wish,
  reply: { repaymentSchedule },
} as const satisfies ServiceRow;

export const review = {
  uri,
  body: { ...wish, loanPurpose: maybe(text), disbursement: disbursementByType },
  reply: {
    ...reviewedLoan,
    /** What he owes already: the plan pays that back, too. */
    outstandingAmount: amount,
  },
} as const satisfies ServiceRow;

export const booking = {
  uri,
  body: { controlFlowId: text },
  reply: { creditDecision, loanReferenceId },
} as const satisfies ServiceRow;

/** The last page of it, so that the bank can decide. It may do so later. */
export const proofOfIncome = {
  uri,
  body: { pageType: word('L'), documentName: text, documentBase64String: text },
  reply: { creditDecision, loanReferenceId },
} as const satisfies ServiceRow;
