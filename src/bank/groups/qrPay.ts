import { amount, flag, id, maybe, number, text, word } from '../fields';
import { cashMachine } from '../records/cash-machine';
import { payingAccount } from '../records/paying-account';
import type { ServiceRows } from '../rows';

/** Payments by QR code from the customer's accounts, at home and abroad. */

/** Only the first counts. "ACCEPTED": he can pay. */
const consent = { customerConsentDetails: [{ consentStatusCode: text }] };

const refusals = [
  'QUOTE_ENDED',
  'FX_RATE_BLOCKED',
  'PAID_ALREADY',
  'INSUFFICIENT_FUNDS',
  'OVER_DAY',
  'NO_ESIGNATURE',
  'NOT_ACTIVE',
  // The payee's bank has said these.
  'accountVerficationTimeoutICL',
  'invalidAccountICL',
  'invalidPayeeNameICL',
  'invalidMaskedPayeeNameICL',
  'creditTransferFailedICL',
] as const;

export const qrPay = {
  /** Whether the customer has switched payments by QR code on. */
  'qrPay/getCustomerConsent': { reply: consent },
  /** Switches payments by QR code on or off. */
  'qrPay/customerConsentUpdate': {
    body: { accept: flag, countryCode: text, transmitSigningEnabled: flag },
    reply: consent,
  },

  /** Who gets money by the code, or which machine pays out cash: a machine has notes. */
  'qrPay/resolveCode': {
    body: { content: text },
    reply: {
      PayeeCurrencyCode: text,
      proxyNickName: text,
      /** Missing where the customer says how much he pays. */
      transactionAmount: amount,
      purposeOfTransfer: [{ pot_key: id, pot_value: text }],
      /** Those of the group "CREDIT_CARD" can't pay. */
      accountDetails: [{ ...payingAccount, accountGroup: text }],
      ...cashMachine,
    },
    refuses: ['NOT_ENABLED'],
  },

  /** What is promised for a payment between two currencies. */
  'qrPay/exchangeRate': {
    body: {
      content: text,
      sourceAccountId: text,
      amount,
      /** The one that the customer has typed. */
      amountChangeField: word('SOURCE', 'DESTINATION'),
    },
    reply: {
      quoteId: text,
      /** In seconds. */
      validFor: number,
      exchangeRate: amount,
      /** What one unit of the first buys of the other. */
      forexConversionIndicator: word('SOURCE_TO_DESTINATION', 'DESTINATION_TO_SOURCE'),
      debitDetails: { transactionDebitAmount: amount },
      creditDetails: { transactionCreditAmount: amount },
    },
    refuses: ['TOO_LITTLE'],
  },

  /** Looks at the payment before anything is paid. */
  'qrPay/preprocess': {
    body: {
      content: text,
      sourceAccountId: text,
      /** What the payee gets. */
      transactionAmount: amount,
      quoteId: maybe(text),
      /** Of those that the code has come with, if it has any. */
      purposeOfTransfer: maybe(text),
      remarks: text,
    },
    reply: {
      controlFlowId: text,
      proxyAccountId: text,
      proxyAccountIdType: text,
      transactionCurrencyCode: text,
    },
    refuses: refusals,
  },

  /** Makes the payment that was looked at. It may not be done at once. */
  'qrPay/transfer': {
    body: { controlFlowId: text },
    reply: {
      transactionReferenceId: text,
      /** Missing for a payment that is done. */
      paymentStatusCode: word('SUCCESS', 'RECEIVED', 'TIMEOUT'),
    },
    refuses: refusals,
  },
} as const satisfies ServiceRows;
