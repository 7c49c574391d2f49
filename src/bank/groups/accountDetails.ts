import { amount, maybe, number, text } from '../fields';
import { cardOnAccount, posting } from '../records/posting';
import { profileAccount } from '../records/profile';
import type { FormRows, ServiceRows } from '../rows';

const creditAccount = {
  accountId: text,
  accountName: text,
  accountNumber: text,
  currencyCode: text,
  /** Its limit at present. */
  creditLimitAmount: amount,
};

export const accountDetails = {
  /** The account of a credit card, or of a revolving credit line, with its limit. */
  'accountDetails/accountDetails': {
    uri: ['accountId'],
    reply: { creditCardAccount: creditAccount, orlavineAccount: creditAccount },
  },

  /** An insurance policy, by its account. */
  'accountDetails/getInsurancePolicy': {
    body: { accountId: text },
    reply: {
      insuredPersonDetails: { insuredName: text },
      /** Ready for display. */
      insurancePolicyMaturityDate: text,
      /** Missing once all premiums are paid. */
      nextPremiumAmount: amount,
      sumAssuredAmount: amount,
      /** Of a policy that saves, too: in the market's money, and each fund ready for display in its own. */
      totalFundValue: amount,
      fundItems: [{ balanceInProductCurrency: text }],
      /** The premiums that were paid, the latest first. */
      transactions: [{ transactionDate: text, transactionAmount: amount }],
    },
  },
} as const satisfies ServiceRows;

/** The account that is asked about. Without either it is the customer's first. */
const which = { accountId: maybe(text), accountNumber: maybe(number) };

const transactions = {
  /** The latest first. */
  transactions: [posting],
  /** "Y": there are more. */
  paginationFlag: text,
};

const details = {
  account: profileAccount,
  listOfCards: [cardOnAccount],
  /** Where it is there, it says in place of `listOfCards` whether the customer can search by card. */
  flagCLW: [cardOnAccount],
  /** Of a partner's card: whose it is. */
  userRoleType: text,
  objAccountDetails: {
    /** The statements, the latest first. */
    dateInfo: [{ statementDate: text }],
    /** In percent. */
    interestRate: amount,
    maturityDate: text,
    objMinPymtWarning: {
      minPaymentDue: amount,
      paymentDueDate: text,
      /** What becomes of the debt, ready for display. A key is the column of its cell and then the row. */
      minPymtDetails: [{ key: text, value: text }],
    },
    holdings: [{ name: text, quantity: amount, worth: amount }],
  },
  pendingTransactions: [posting],
  ...transactions,
};

/** An account or a card with its transactions, in the legacy pages. Each question is a flow of its own. */
export const accountDetailsForms = {
  'accountDetails/ktro_ada_accountDetails': {
    /** An account or a card, with its latest transactions. */
    '': { fields: which, reply: details },
    /** As it is now, with no fewer transactions than `rows`, or with all of one card. */
    refresh: { begins: true, fields: { ...which, rows: maybe(number), cardId: maybe(text) }, reply: details },
  },
  /** More of its transactions, from the last that the page has. */
  'accountDetails/ktro_ada_nextTransactions': {
    nextTransactions: { begins: true, fields: { ...which, after: maybe(text) }, reply: transactions },
  },
  /** What is still to come, the next first. */
  'accountDetails/ktro_ada_futureTransaction': {
    scheduleTrans: { begins: true, fields: which, reply: { transactions: [posting] } },
  },
  /** The address of the picture of a cheque that was paid. */
  'accountDetails/ktro_ada_chequeImage': {
    getCheckImage: { begins: true, fields: { ...which, refNo: text }, reply: { chequeImage: text } },
  },
} as const satisfies FormRows;
