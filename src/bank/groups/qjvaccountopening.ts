import { amount, flag, id, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** Of the customer's relationship, which says what he can open. */
const accountType = word('Solvane', 'Velgrave', 'Pellander', 'ZorvKRQ');

const cashReward = { amount, currencyCode: text };

const begun = {
  applicationId: text,
  /** The bank first wants to know where his money comes from. */
  sourceOfWealthFlag: flag,
  /** It comes from his partner, in the first place. */
  primarySourceOfWealthFlag: flag,
};

/** Who is a customer already opens a further account. */
export const qjvaccountopening = {
  /** The accounts that the customer can open, and the one that he has left unfinished. */
  'qjvaccountopening/products': {
    reply: {
      accountType,
      products: [
        {
          productCode: id,
          productName: text,
          description: text,
          /** Percent a year. */
          interestRate: amount,
          currencyCode: text,
        },
      ],
      /** For his next account. */
      cashReward,
      /** He has left it unfinished. */
      pendingApplication: { applicationId: text, segmentCode: text, productCode: text },
    },
  },

  /** Begins an account, with the offer that has led there, if there was one. */
  'qjvaccountopening/begin': {
    body: { segCode: text, pcode: text, cpid: text, wvid: text },
    reply: begun,
  },

  /** Goes on with an unfinished application. */
  'qjvaccountopening/resume': {
    body: { segCode: text, applicationId: text },
    reply: begun,
  },

  /** Opens the account, or has people look at the application first. */
  'qjvaccountopening/finalAccountOpeningSubmit': {
    body: {
      applicationId: text,
      /** Whether he earns on cannabis. */
      cannabisFlag: word('Y', 'N'),
      /** Of a digital wealth customer: he pays no taxes in the United States. */
      usTaxFlag: maybe(word('N')),
    },
    reply: {
      /** Only "BOOKED" opens the account. */
      applicationStatus: word('BOOKED', 'PENDING', 'NEEDS_OFFICER_APPROVAL'),
      account: { accountName: text, displayAccountNumber: text },
      /** It is in the account already. */
      cashReward,
    },
  },
} as const satisfies ServiceRows;
