import { amount, flag, id, loose, maybe, number, text, word } from '../fields';
import {
  disbursement,
  loanPurposes,
  loanRange,
  repaymentPlan,
  repaymentSchedule,
  reviewedLoan,
} from '../records/loan';
import type { FormRows, ServiceRow, ServiceRows } from '../rows';

/** On which cards and credit lines the customer can borrow, and how much. */
export const loanEligibility = {
  /** "ALL" cards and credit lines. */
  query: { lopSupportedAccountGroup: text },
  reply: {
    loanEligibilityDetails: [
      {
        accountId: id,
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
    uvroFinancialInfo: loose,
  },
} as const satisfies ServiceRow;

const loan = {
  loanAmount: amount,
  selectedLoanType: maybe(text),
  /** For loans of a type: whether it is flexible at its end. */
  isCNNewCIP: maybe(flag),
};

/** Plans that run as long differ by what the bank earns on them. */
const plan = { tenor: text, offerIndicator: maybe(text) };

const uri = ['accountId'] as const;

/** Refused where the customer earns too little for any loan. */
export const creditCheck = {
  uri,
  body: { monthlyIncome: amount },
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
} as const satisfies ServiceRow;

export const schedule = {
  uri,
  body: { ...loan, ...plan },
  reply: { repaymentSchedule },
} as const satisfies ServiceRow;

export const loanReview = {
  uri,
  body: { ...loan, ...plan, loanPurpose: maybe(text), disbursement },
  reply: {
    ...reviewedLoan,
    /** A PDF, as Base64. */
    userAgreement: text,
  },
} as const satisfies ServiceRow;

export const bookLoan = {
  body: { controlFlowId: text },
  reply: { bookLoanReferenceId: text },
} as const satisfies ServiceRow;

/** Loans that are paid out. */
export const uvro = {
  /** On which cards and credit lines the customer can borrow, and how much. */
  'uvro/loanEligibility': loanEligibility,
  /** Refused where the customer earns too little for any loan. */
  'uvro/creditCheck': creditCheck,
  /** In how many months the loan can be paid back, the smallest instalment first. */
  'uvro/loanRepaymentPlans': loanRepaymentPlans,
  /** What would be paid back when. */
  'uvro/repaymentSchedule': schedule,
  /** What the loan comes to, with its agreement. Nothing is paid out yet. */
  'uvro/loanReview': loanReview,
  /** Books the loan that was reviewed. */
  'uvro/bookLoan': bookLoan,

  /** Tells the bank that the customer has turned away from a loan. */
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

/** A card, and how much can be borrowed on it. */
const borrowingCard = { cardId: id, cardName: text, currency: text, minimum: amount, maximum: amount };

const cardSetUp = {
  ...borrowingCard,
  /** What this card's loans ask for. */
  fieldList: [
    {
      fieldKey: word('AMOUNTOFLOAN', 'LOANDURATION', 'PAYOUTOPTION', 'LOANPURPOSE', 'INSURANCE'),
      /** Of a cover, with its price in percent of the loan. */
      values: [{ value: id, label: text, note: text, price: amount }],
      /** Paragraphs that have to be accepted. */
      terms: [text],
    },
  ],
};

/** What the loan costs when it is paid back in so many months. */
const duration = { amount, months: number, rate: amount, instalment: amount, total: amount };

const cardLoan = {
  ...duration,
  cardName: text,
  firstDueOn: text,
  payout: text,
  purpose: text,
  /** What it covers, and what that costs. Nothing for those who want none. */
  insurance: text,
  premium: amount,
};

/** Loans against the limit of a card, in the legacy pages. */
export const uvroForms = {
  /** The cards, or at once the set-up of the only one. */
  'uvro/ktro_uvro_landing': { '': { reply: { ...cardSetUp, cards: [borrowingCard] } } },
  /** What a loan on this card asks for. */
  'uvro/ktro_uvro_selectCard': { selectCard: { fields: { cardId: text }, reply: cardSetUp } },
  /** In how many months it can be paid back. */
  'uvro/ktro_uvro_durations': {
    durations: { fields: { cardId: text, amount: text }, reply: { durations: [duration] } },
  },
  /** What would be paid back when. */
  'uvro/ktro_uvro_repayments': {
    repayments: {
      fields: { cardId: text, amount: text, duration: number },
      reply: { repayments: [{ dueOn: text, amount, interest: amount, left: amount }] },
    },
  },
  /** Reviews the loan. Nothing is paid out yet. */
  'uvro/ktro_uvro_recap': {
    recap: {
      fields: {
        cardId: text,
        /** As the customer has typed it. */
        amount: text,
        duration: number,
        loanPurpose: text,
        /** One of the customer's accounts, or his own at another bank. */
        payoutAccount: maybe(text),
        payoutBank: maybe(text),
        payoutNumber: maybe(text),
        /** The keys of the covers, with commas between them. */
        INSURANCE: text,
      },
      reply: cardLoan,
    },
  },
  /** Books the loan that was reviewed. */
  'uvro/ktro_uvro_confirm': { confirm: { reply: cardLoan } },
} as const satisfies FormRows;
