import { amount, flag, id, loose, maybe, number, text, word } from '../fields';
import { promisedRate, rateWish } from '../records/payment-rate';
import type { ServiceRows } from '../rows';

/** Payments by the Faster Payment System. */

/** By what it knows a payee. */
const proxy = {
  /** "MobileNo", "emailAddress" and "fpsIdentifier". */
  regType: text,
  regNo: id,
  /** Of a mobile number that is written without it. */
  countryCode: text,
};

const payee = {
  ...proxy,
  accountName: text,
  /** Others have reported him. */
  isSuspicious: loose,
  /** A company wants to know which bill is paid, in so many characters at least. */
  billRefMinLength: number,
};

/** From where, to whom, and where he is to get it if not at his usual bank. */
const parties = {
  sourceAccountId: text,
  payee: proxy,
  bankCode: maybe(text),
  destinationCurrency: text,
};

const noSuchPlace = ['NOT_REGISTERED', 'beneBankNotAvailableOnFast', 'INVALID_CURRENCY'] as const;

const refusals = [
  ...noSuchPlace,
  'MerchantFPSNotRegistered',
  'FPSNotAvailable',
  'INVALID_SCHEDULE',
  'CUT_OFF_TIME',
  'DAILY_LIMIT',
  'FX_BLOCKED',
  'CHAT_FIRST',
] as const;

export const paymentsFps = {
  /** Whom the customer has saved, and what a payment can be like. */
  'payments/fpsPayeeList': {
    reply: {
      payeeAccounts: [payee],
      sourceAccounts: [{ sourceAccountId: id, sourceAccountCurrency: text, availableBalance: amount }],
      /** In which payees can get money. */
      currencies: [text],
      purposes: [{ key: id, value: text }],
    },
  },

  /** Who gets money by a number, an address or an identifier. */
  'payments/fpsProxyDetails': {
    body: { ...proxy, bankCode: maybe(text), destinationCurrency: maybe(text) },
    reply: payee,
    refuses: noSuchPlace,
  },

  /** What is promised for a payment between two currencies. */
  'payments/fxrateFpsDetails': {
    body: { ...parties, ...rateWish },
    reply: promisedRate,
    refuses: [...noSuchPlace, 'TOO_LITTLE'],
  },

  /** Looks at the payment before anything is paid. */
  'payments/fpsTransferPreprocess': {
    body: {
      ...parties,
      /** What the payee gets. */
      amount,
      quoteId: maybe(text),
      /** A gift, in one red envelope or in two. */
      isAngbao: flag,
      isInPairs: flag,
      transferDate: maybe(text),
      recurrence: maybe({ frequency: word('weekly', 'monthly'), untilDate: maybe(text) }),
      purpose: maybe(text),
      remarks: text,
    },
    reply: { controlFlowId: text },
    refuses: refusals,
  },

  /** Makes the payment that was looked at. The payee may have to wait for the money. */
  'payments/fpsFundTransfer': {
    body: { controlFlowId: text },
    reply: {
      transactionReferenceId: text,
      /** Why the payee doesn't have the money yet, or can't get it at all. */
      confirmationErrorCode: word(
        'sanctionsScreening',
        'dailyLimitExceeded',
        'transactionPendingReview',
        'FPSNotAvailable',
        'MerchantFPSNotRegistered',
        'beneBankNotAvailableOnFast',
      ),
    },
    refuses: refusals,
  },
} as const satisfies ServiceRows;
