import { amount, flag, maybe, text, word } from '../fields';
import {
  disbursement,
  loanPurposes,
  loanRange,
  repaymentPlan,
  repaymentSchedule,
  reviewedLoan,
} from '../records/loan';
import type { ServiceRow, ServiceRows } from '../rows';

/** On which cards and credit lines the customer can borrow, and how much. */
export const loanEligibility = {
  /** "ALL" cards and credit lines. */
  query: { lopSupportedAccountGroup: text },
  reply: {
    loanEligibilityDetails: [
      {
        accountId: text,
        /** "ORLAVINE" is the credit line. */
        lopSupportedAccountGroup: word('CARDS', 'ORLAVINE'),
        ...loanRange,
        /**
         * Beside the usual loan. What is paid back of a flexible one can be drawn again, and one that is flexible at its
         * end costs interest up to that day only.
         */
        loanTypes: [word('FLEXI', 'FLEXIBLE_CLOSURE')],
      },
    ],
    loanPurposes,
    /** The bank has to know what the customer earns. */
    uvroFinancialInfo: flag,
  },
} as const satisfies ServiceRow;

const loan = {
  loanAmount: amount,
  selectedLoanType: maybe(text),
  /** For loans of a type: whether it is flexible at its end. */
  isCNNewCIP: maybe(flag),
};

const uri = ['accountId'] as const;

/** Refused where the customer earns too little for any loan. */
export const creditCheck = {
  uri,
  body: { monthlyIncome: amount },
  refuses: ['TOO_MUCH_FOR_INCOME'],
} as const satisfies ServiceRow;

/** The smallest instalment first. */
export const loanRepaymentPlans = {
  uri,
  body: loan,
  reply: [
    {
      ...repaymentPlan,
      /** What the bank earns on it: the interest, or a fee. */
      offerIndicator: word('RATEBASED', 'FEEBASED'),
    },
  ],
  refuses: ['TOO_MUCH_FOR_INCOME', 'BAD_LOAN'],
} as const satisfies ServiceRow;

export const schedule = {
  uri,
  body: { ...loan, tenor: text },
  reply: { repaymentSchedule },
  refuses: ['TOO_MUCH_FOR_INCOME', 'BAD_LOAN'],
} as const satisfies ServiceRow;

export const loanReview = {
  uri,
  body: { ...loan, tenor: text, loanPurpose: maybe(text), disbursement },
  reply: {
    ...reviewedLoan,
    /** A PDF, as Base64. */
    userAgreement: text,
  },
  refuses: ['TOO_MUCH_FOR_INCOME', 'BAD_LOAN', 'UNABLE_TO_PROCEED'],
} as const satisfies ServiceRow;

export const bookLoan = {
  body: { controlFlowId: text },
  reply: { bookLoanReferenceId: text },
  refuses: ['OVER_LIMIT', 'NO_OPEN_ORDER'],
} as const satisfies ServiceRow;

/** Loans that are paid out. */
export const uvro = {
  'uvro/loanEligibility': loanEligibility,
  'uvro/creditCheck': creditCheck,
  'uvro/loanRepaymentPlans': loanRepaymentPlans,
  'uvro/repaymentSchedule': schedule,
  'uvro/loanReview': loanReview,
  'uvro/bookLoan': bookLoan,

  /** The customer has turned away. */
  'uvro/customerEventTriggering': {
    body: {
      eventType: text,
      screenId: text,
      businessFunctionId: text,
      functionId: text,
      subFunctionId: text,
      cardNumber: maybe(text),
      /** What he was about to do. */
      amount: maybe(text),
      tenor: maybe(text),
      eventProducer: maybe(text),
      eventTransmitter: maybe(text),
    },
  },
} as const satisfies ServiceRows;
