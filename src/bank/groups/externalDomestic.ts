import { amount, flag, maybe, number, text, word } from '../fields';
import { currencySide, promisedRate, rateWish } from '../records/payment-rate';
import type { ServiceRows } from '../rows';

/** Payments to people at other banks of the United Kingdom, whom the customer has saved or not. */

const newPayee = {
  country: word('UK'),
  /** As the customer has chosen it: its code and its name. */
  bankName: { value: text, title: text },
  payeeName: text,
  payeeNickName: text,
  accountType: { value: word('Personal', 'Business') },
  accountNumber: text,
  /** What payments to him say. It may be empty. */
  billRefNumber: text,
};

const savedPayee = {
  payeeId: text,
  payeeName: text,
  payeeNickName: text,
  bankDetails: { bankName: text },
  /** Masked. */
  displayPayeeAccountNumber: text,
  billRefNumber: text,
};

export const externalDomestic = {
  /** From where the customer can pay, whom he has saved, and what a payment can be for. */
  'payments/externalDomesticAccounts': {
    reply: {
      sourceAccounts: [
        {
          accountId: text,
          availableBalance: amount,
          /** The most that it pays to somebody who isn't saved, in its own currency. */
          creditLimitAmount: amount,
        },
      ],
      payees: [savedPayee],
      transferPurposes: [{ value: text, title: text }],
    },
  },

  /** What is promised for a payment between two currencies. */
  'payments/externalDomesticRate': {
    body: { sourceAccountId: text, destinationAccountId: text, ...rateWish },
    reply: promisedRate,
    refuses: ['TOO_LITTLE'],
  },

  /** Asks the payee's bank whose account it is. */
  'payments/externalDomesticAdhocNameCheck': {
    body: newPayee,
    reply: { reasonCode: word('MATCH', 'CLOSE_MATCH', 'NO_MATCH', 'OTHER_TYPE', 'NOT_CHECKED') },
    refuses: ['BAD_FIELD', 'BAD_REFERENCE', 'PAYEE_EXISTS'],
  },

  /** Saves somebody, without a payment. */
  'payments/externalDomesticSavePayee': {
    body: newPayee,
    reply: savedPayee,
    refuses: ['BAD_FIELD', 'PAYEE_EXISTS'],
  },

  /** Looks at the payment before anything is paid. */
  'payments/externalDomesticPreprocess': {
    body: {
      sourceAccountId: text,
      payeeId: maybe(text),
      /** Somebody who isn't saved, or will be once he is paid. */
      adhocPayee: maybe(newPayee),
      savePayee: maybe(flag),
      transactionAmount: amount,
      chargeBearer: word('SOURCE'),
      transferCurrencyIndicator: currencySide,
      transferPurpose: maybe(text),
      quoteId: maybe(text),
      scheduleDate: maybe(text),
      recurrence: maybe({ frequency: word('weekly', 'monthly'), noOfPayments: maybe(number) }),
    },
    reply: { controlFlowId: text },
    refuses: [
      'NO_PAYEE',
      'OVER_LIMIT',
      'EXCEEDED_LIMITS',
      'INSUFFICIENT_FUNDS',
      'QUOTE_ENDED',
      'BAD_DATE',
      'BAD_FIELD',
      'PAYEE_EXISTS',
    ],
  },

  /** Makes the payment that was looked at, or plans it. */
  'payments/externalDomesticAdhocTransfer': {
    body: { controlFlowId: text },
    reply: { transactionReferenceId: text },
    refuses: ['EXCEEDED_LIMITS', 'INSUFFICIENT_FUNDS', 'BAD_FIELD', 'PAYEE_EXISTS'],
  },
} as const satisfies ServiceRows;
