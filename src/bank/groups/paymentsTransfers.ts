import { amount, flag, id, loose, maybe, number, text, word } from '../fields';
import { currencySide, promisedRate, rateWish } from '../records/payment-rate';
import type { ServiceRows } from '../rows';

/** Transfers between the customer's accounts, to others here, to other banks and abroad. */

/** Somebody whom the customer has not saved: at this bank, or at the one that is named. */
const newPayee = {
  payeeName: text,
  accountNumber: text,
  bankCode: maybe(text),
  pt2AdhocType: maybe(word('EXTERNAL_DOMESTIC_ACCOUNTNO', 'EXTERNAL_DOMESTIC_CREDITCARD')),
};

/** Missing for a transfer that is made today. */
const schedule = {
  paymentScheduleType: word('IMMEDIATE', 'FUTURE_DATE'),
  scheduleDate: maybe(text),
  recurrence: maybe({ frequency: word('weekly', 'monthly'), noOfPayments: maybe(number) }),
};

/** Somebody at another bank of the United Kingdom whom the customer has not saved. */
const newPayeeInUk = {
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

/** One whom he has. */
const payeeInUk = {
  payeeId: id,
  payeeName: text,
  payeeNickName: text,
  bankDetails: { bankName: text },
  /** Masked. */
  displayPayeeAccountNumber: text,
  billRefNumber: text,
};

export const paymentsTransfers = {
  /** To whom the customer can transfer money, from where, and what that costs. */
  'payments/getPayeeList': {
    reply: {
      sourceAccounts: [
        {
          sourceAccountId: id,
          /** "OV" and "ORLAVINE": a credit line. */
          subAccountGroup: text,
          availableBalance: amount,
          /** What is left of a credit line. */
          availableCredit: amount,
        },
      ],
      payeeList: [
        {
          payeeId: id,
          payeeNickName: text,
          payeeName: text,
          /** "INTERNAL_OWN_ACC": the account of this id, which is the customer's. */
          paymentType: word(
            'INTERNAL_OWN_ACC',
            'INTERNAL_DOMESTIC',
            'EXTERNAL_DOMESTIC',
            'CROSS_BORDER_WIRE_TRANSFERS',
          ),
          /** Masked. */
          displayAccountNumber: text,
          bankName: text,
          /** How long the reference has to be that his bank abroad asks for. */
          ADDITIONALFIELDMINLENGTH: loose,
          ADDITIONALFIELDMAXLENGTH: loose,
          /** The name of the text that says what it has to be. */
          ADDITIONALFIELDERRORLABEL: text,
        },
      ],
      /** Those of this country. */
      banks: [{ name: text, code: id }],
      /** For somebody new, at this bank and at another. */
      adhocCurrencies: { PT1: [text], PT2: [text] },
      /** "C01" to "C03", which some write with the letter O, and "CHATS". */
      priorities: [{ paymentPriority: id, fee: amount }],
      routes: [{ route: word('FARTHREAD', 'SWIFT'), fee: amount }],
      feeCurrency: text,
    },
  },

  /** What is promised for a transfer between two currencies. */
  'payments/fundTransferRate': {
    body: {
      sourceAccountId: text,
      destinationAccountId: maybe(text),
      payeeId: maybe(text),
      newPayee: maybe(newPayee),
      transactionCurrencyCode: text,
      ...rateWish,
    },
    reply: promisedRate,
    refuses: ['TOO_LITTLE'],
  },

  /** Looks at a transfer between the customer's own accounts before anything is paid. */
  'payments/personalDomesticPreprocess': {
    body: {
      sourceAccountId: text,
      destinationAccountId: text,
      transferCurrencyIndicator: currencySide,
      transactionAmount: amount,
      transferPurpose: maybe(text),
      remarks: text,
      quoteId: maybe(text),
      ...schedule,
    },
    reply: { controlFlowId: text },
  },

  /** Looks at a transfer to somebody else before anything is paid. */
  'payments/transferPreprocess': {
    body: {
      sourceAccountId: text,
      payeeId: maybe(text),
      newPayee: maybe(newPayee),
      transactionCurrencyCode: text,
      transactionAmount: amount,
      transferPurpose: maybe(text),
      /** To another bank of the country. */
      paymentPriority: maybe(text),
      remarks: text,
      /** What a payee's bank abroad asks for. */
      additionalField: maybe(text),
      /** Of the payee's bank and of the payee, where the bank's partners bring the money. */
      farthreadFields: maybe({ nationalID: text, beneAddress: text, bankCode: text, taxId: text }),
      quoteId: maybe(text),
      ...schedule,
    },
    reply: { controlFlowId: text },
  },

  /** Makes the transfer that was looked at, or plans it. */
  'payments/fundTransfer': {
    body: { controlFlowId: text },
    reply: { transactionReferenceId: text },
    /** "transactionPendingReview": the bank has the transfer, and makes it once somebody has looked at it. */
    refuses: ['transactionPendingReview'],
  },

  /**
   * From where the customer can pay somebody at another bank of the United Kingdom, whom he has saved there, and what a
   * payment can be for.
   */
  'payments/externalDomesticAccounts': {
    reply: {
      sourceAccounts: [
        {
          accountId: id,
          availableBalance: amount,
          /** The most that it pays to somebody who isn't saved, in its own currency. */
          creditLimitAmount: amount,
        },
      ],
      payees: [payeeInUk],
      transferPurposes: [{ value: id, title: text }],
    },
  },

  /** What is promised for such a payment from another currency. */
  'payments/externalDomesticRate': {
    body: { sourceAccountId: text, destinationAccountId: text, ...rateWish },
    reply: promisedRate,
    refuses: ['TOO_LITTLE'],
  },

  /** Asks the payee's bank whose account it is. */
  'payments/externalDomesticAdhocNameCheck': {
    body: newPayeeInUk,
    reply: { reasonCode: word('MATCH', 'CLOSE_MATCH', 'NO_MATCH', 'OTHER_TYPE', 'NOT_CHECKED') },
  },

  /** Saves somebody, without a payment. */
  'payments/externalDomesticSavePayee': {
    body: newPayeeInUk,
    reply: payeeInUk,
  },

  /** Looks at such a payment before anything is paid. */
  'payments/externalDomesticPreprocess': {
    body: {
      sourceAccountId: text,
      payeeId: maybe(text),
      /** Somebody who isn't saved, or will be once he is paid. */
      adhocPayee: maybe(newPayeeInUk),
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
  },

  /** Makes the payment that was looked at, or plans it. */
  'payments/externalDomesticAdhocTransfer': {
    body: { controlFlowId: text },
    reply: { transactionReferenceId: text },
  },
} as const satisfies ServiceRows;
