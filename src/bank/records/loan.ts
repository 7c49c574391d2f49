/** What all loans are made of, and where they can be paid out. Each kind has a group of its own. */
import { amount, id, maybe, text, word } from '../fields';

/** What the bank would lend. */
export const loanRange = {
  currencyCode: text,
  minimumAmount: amount,
  maximumAmount: amount,
};

export const loanPurposes = [{ value: id, label: text }];

export const repaymentPlan = {
  /** In months. */
  tenor: id,
  /** In percent. */
  annualRate: amount,
  installmentAmount: amount,
  totalInterestAmount: amount,
};

export const repaymentSchedule = [
  {
    installmentDate: text,
    installmentAmount: amount,
    installmentInterestAmount: amount,
    /** Still owed after it. */
    outstandingAmount: amount,
  },
];

/** The loan in the bank's words. */
export const reviewedLoan = {
  /** By which it is booked. */
  controlFlowId: text,
  payOutName: text,
  loanAmount: amount,
  ...repaymentPlan,
  totalRepaymentAmount: amount,
  firstInstallmentDate: text,
};

/** One account of the place. */
const place = {
  accountId: maybe(text),
  payeeId: maybe(text),
  bsbCode: maybe(text),
  /** At another bank, or the mobile number that leads to it. */
  accountNumber: maybe(text),
  /** A payee as the customer has seen him, and as the bank knows him. */
  selectedAccount: maybe(text),
  selectedName: maybe(text),
  payeeName: maybe(text),
  paymentType: maybe(text),
  bankCode: maybe(text),
  /** "FPS_MOBILE": the customer's own mobile number. */
  disbursementAccountId: maybe(text),
};

export const disbursement = {
  disbursalType: word(
    'OWN_ACCOUNT',
    'PAYEE_ACCOUNT',
    'BANK_ACCOUNT',
    'PROMPT_PAY_ACCOUNT_NUMBER',
    'CHEQUE',
    'FPS_MOBILE',
  ),
  ...place,
};

/** The place for a pay-out, as loans of their own name it. */
export const disbursementByType = {
  type: word('PT0', 'PT2', 'ADHOC', 'PROMPT_PAY_ACCOUNT_NUMBER', 'CHEQUE', 'FPS_MOBILE'),
  ...place,
};
