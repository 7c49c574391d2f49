import { amount, id, maybe, number, text, word } from '../fields';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

const functionCode = word('OTD', 'RTD', 'TTD', 'PWD', 'BTD', 'EBD');

/** Amounts, days, rates and words by name, such as "balance", "maturesOn" and "rate". */
const facts = { '*': text };

/** What the customer can choose from for the function that he has chosen. Whoever ends a deposit gives a code first. */
const offer = {
  btdVerifyDetails: {
    fields: { functionCode: text },
    reply: {
      currency: text,
      srcAccList: [profileAccount],
      /** Limits of the amount. */
      least: amount,
      most: amount,
      /** How long a deposit can last. The longest comes last. */
      offers: [{ months: number, rate: amount, interestPaid: [text] }],
      /** What is certain already. */
      facts,
      /** Paragraphs, or where they stand. */
      terms: [text],
      termsUrl: text,
    },
  },
} as const;

/** What he has entered, as far as the function asks for it. */
const entered = {
  'OTD-fromClick': maybe(text),
  selectedDestionationAccount: maybe(text),
  'OTD-amount-input': maybe(text),
  'OTD-tenure-value': maybe(text),
  'OTD-interestFreq-value': maybe(text),
  /** "renew", which may name the account that gets the interest, or the account that gets everything. */
  'OTD-renew-value': maybe(text),
};

/** Time deposits, in the legacy pages. */
export const otd = {
  /** The customer's time deposits. */
  'otd/ktro_otd_dashboard': {
    '': {
      reply: {
        deposits: [{ uuid: id, name: text, currency: text, balance: amount, rate: amount, maturesOn: text }],
      },
    },
  },
  /** One of them, with what can be done with it. */
  'otd/ktro_otd_details': {
    depositDetails: {
      fields: { uuid: text },
      reply: {
        name: text,
        currency: text,
        facts,
        /** What can be done with the deposit; everything, unless it says. */
        functions: [functionCode],
      },
    },
  },
  /** What there is to choose from for a new deposit. */
  'otd/ktro_otd_setupOTD': offer,
  /** What he can choose for the day on which a deposit is due. */
  'otd/ktro_otd_changeOTD': offer,
  /** What he can choose when he puts more into a deposit. */
  'otd/ktro_otd_topupOTD': offer,
  /** What he can choose when he takes out a part of a deposit. */
  'otd/ktro_otd_partialwithdrawalOTD': offer,
  /** What he can choose when he closes a deposit. */
  'otd/ktro_otd_breakOTD': offer,
  /** What he can choose when he breaks a deposit early. */
  'otd/ktro_otd_earlyBreakOTD': offer,
  /** Tells what would come of it. */
  'otd/ktro_otd_verify': { verify: { fields: entered, reply: { facts } } },
  /** Does what was reviewed. */
  'otd/ktro_otd_confirm': {
    confirm: { fields: { ...entered, 'otd-password': maybe(text) }, reply: { reference: text } },
  },
} as const satisfies FormRows;
