import { amount, id, number, text } from '../fields';
import { describedField } from '../records/described-field';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

const installments = {
  key: id,
  /** How many, and how much each of them is. */
  payments: number,
  amount,
};

const wish = { orlavineAmount: amount, 'orlavine-maturityDate': text };

const loan = {
  amount,
  /** To which the money goes. */
  account: profileAccount,
  maturityDate: text,
  installments,
  /** Percent a year. */
  interestRate: amount,
  /** Gets the agreement. */
  emailId: text,
};

/** Money from the revolving credit line, in the legacy pages. */
export const orlavineSetup = {
  /** How much can be drawn, until when it can be paid back, and where it can go. */
  'orlavineSetup/ktro_orlavine_setup': {
    '': {
      reply: {
        /** The limits of "AMOUNT". */
        fieldType: [describedField],
        accounts: [profileAccount],
        earliestMaturity: text,
        latestMaturity: text,
        /** The customer's, masked. */
        emailId: text,
      },
    },
  },
  /** The plans by which so much can be paid back until that day. */
  'orlavineSetup/ktro_orlavine_installments': {
    installments: { fields: wish, reply: { installments: [installments] } },
  },
  /** Reviews what the customer draws. Nothing is paid out yet. */
  'orlavineSetup/ktro_orlavine_review': {
    continue: {
      fields: {
        ...wish,
        'orlavine-From': text,
        'orlavine-installment': text,
        /** "email", or "none" for who wants no agreement. */
        'orlavine-Email': text,
      },
      reply: loan,
    },
  },
  /** Pays out what was reviewed. */
  'orlavineSetup/ktro_orlavine_confirm': { confirm: { reply: { ...loan, referenceNo: text } } },
} as const satisfies FormRows;
