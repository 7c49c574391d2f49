import { amount, id, maybe, number, text, word } from '../fields';
import type { FormRows } from '../rows';

/** A certificate before and after its booking. */
const fieldInfoList = [{ fieldName: word('depositAmount', 'tenor', 'maturityDate'), fieldValue: text }];

const selectedSrcAcct = {
  /** The certificate's currency. */
  currSymbol: text,
  /** After a withdrawal its reference. */
  trancheName: text,
};

/** Certificates of deposit. All begins with the list of those that the customer has. */
export const certificateOfDeposit = {
  /** The customer's certificates, with what stands in each. */
  'certificateOfDeposit/codListDisplayScreen': {
    '': {
      /** "true": the app knows of new certificates. */
      fields: { codNewBinaryForOTP: text },
      reply: {
        codAccountInfo: [
          {
            uuid: text,
            accountName: text,
            accountNo: text,
            /** What stands in it, in words. */
            balanceTitle: text,
          },
        ],
      },
    },
  },
  'certificateOfDeposit/ktro_common_noForm': {
    /** What the bank takes for a fixed time, as long as there is room. */
    getTranchesList: {
      fields: { newBookingSupported: text },
      reply: {
        codTranchInfo: [
          {
            trancheId: text,
            /** In months. */
            tenor: number,
            interestRate: amount,
            /** In the customer's language. The market's rules list these words. */
            interestPaymentFrequency: text,
            /** Zero: there is no limit. */
            minimumAmount: amount,
            remainingTranchBar: amount,
            /** It is taken in such steps. */
            muiltipleUnitOfBookAmount: amount,
          },
        ],
        /** What can pay. Only so much of it has come in from elsewhere lately, and will do. */
        sourceAccounts: [{ accountId: id, freshFundAmount: amount }],
      },
      refuses: ['NO_ACCOUNT'],
    },
    /** Reviews a booking. Nothing is paid yet. */
    getCodRecapScreen: {
      fields: {
        trancheId: maybe(text),
        /** These two tell it, too. */
        tenor: maybe(number),
        interestPaymentFrequency: maybe(text),
        accountId: text,
        depositAmount: amount,
      },
      reply: { fieldInfoList },
      refuses: ['NOT_FRESH'],
    },
    /** Books what was reviewed last. */
    getCodConfirmScreen: {
      reply: {
        /** Without it, nothing says that it was booked. */
        transID: word('navigateToCODConfirm'),
        fieldInfoList,
        /** What follows its last "X" is the reference. */
        headerData: text,
      },
    },
  },
  /** A certificate that is ended before it is due, or a part of it. */
  'certificateOfDeposit/codEarlyBreakInput': {
    /** How much can be taken out. */
    getCodEarlyBreakScreen: {
      fields: { uuid: maybe(text) },
      /** All can be taken out, or so much that enough stays. */
      reply: { selectedSrcAcct, principal: amount, mostInPart: amount },
    },
    /** Reviews a withdrawal, with the interest that comes with it. */
    getCodEarlyBreakRecapScreen: {
      fields: { uuid: maybe(text), principalWithdrawalAmount: amount },
      reply: {
        /** Of the withdrawal. */
        uuid: text,
        principalWithdrawalAmount: amount,
        interestAmount: amount,
        totalAmount: amount,
        /** The account that gets the money. */
        accountId: text,
      },
    },
    /** Pays out what was reviewed last. */
    getCodEarlyBreakConfirmScreen: {
      fields: { uuid: maybe(text) },
      reply: { selectedSrcAcct, principalWithdrawalAmount: amount },
    },
  },
} as const satisfies FormRows;
