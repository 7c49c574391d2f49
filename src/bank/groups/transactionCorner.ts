import { amount, loose, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** An account on one side of an order. Somebody else's has no currency. */
const side = { productCode: text, displayAccountNumber: text, currencyCode: text, amount };
const buySellIndicator = word('BUY', 'SELL');

/** What an adviser has prepared for the customer, who approves or declines it. */
const order = {
  /** "FXOW": currency at a rate that is waited for. "FXT": at today's. "IPP": instalments. "RA": bonds. */
  productReference: text,
  transaction: {
    transactionDescription: text,
    /** "2" while it waits for the customer. */
    transactionPostingStatus: text,
    /** In the currency of the account that pays. */
    transactionAmount: amount,
    /** Until then he can decide. */
    transactionExpirationTimeStamp: text,
  },
  orderDetails: {
    orderReferenceNumber: text,
    orderTimeStamp: text,
    documentStatusUpdateTimeStamp: text,
    /** Why it was declined. */
    reasonText: text,
  },
  sourceAccount: side,
  destinationAccount: side,
  /** Who gets the money. */
  customer: { customerName: text },
  /** "VIEWED" once he has read it. */
  documentDetails: [{ documentDescription: text, documentViewStatus: text }],
  /** "buy", "sell", "switch" or "rsp", in any case of letters. */
  fundOrders: [{ transactionType: text, productName: text }],
  instalmentBooking: { numberOfInstalments: number, instalmentAmount: amount },
  bellquayBooking: { displayBellquayNumber: text, interestRate: amount },
  /** "0001-01-01" is no value date. */
  fxTrade: { buySellIndicator, interestRate: amount, valueDate: text, settlementForeignExchangeRate: amount },
  fxOrderWatch: {
    buySellIndicator,
    transactionClassificationIndicator: text,
    /** Only the first counts. */
    fxOrderLeg: [
      {
        targetRate: amount,
        expiryDate: text,
        valueDate: text,
        sourceAccount: side,
        destinationAccount: side,
      },
    ],
  },
  /** Several people have to approve it. */
  jointAccount: { isPartiallyApproved: loose },
};

/** "422": a document of the order is no longer valid. */
const refuses = ['422'] as const;

/** Answers only to whoever has passed the step-up ("authentication", "TransactionCorner"). */
export const transactionCorner = {
  /** The orders that wait, and those that have waited. */
  'transactionCorner/getTransactionsV2': {
    body: { isNewRequest: word('true') },
    reply: { linkedDocumentDetails: [order] },
    refuses,
  },

  /** A document of an order. From then on the bank counts it as read. */
  'transactionCorner/getDocumentV2': {
    query: { orderReferenceNumber: text, documentIndex: number },
    /** In Base64. */
    reply: { pdfBinary: text },
    refuses,
  },

  /** The order for a deposit, with its price as it is now. */
  'transactionCorner/getBellquayDetailsV2': { uri: ['orderReferenceNumber'], reply: order, refuses },
  /** The order for an exchange of currencies, with its price as it is now. */
  'transactionCorner/getCurrencyExChangeDetail': { uri: ['orderReferenceNumber'], reply: order, refuses },

  /** Whether he has accepted the terms under which he approves. */
  'transactionCorner/getTermAndConditionSatus': {
    reply: { termAndConditionStatus: word('Y', 'N') },
    refuses,
  },
  /** The customer accepts these terms. */
  'transactionCorner/updateTermAndConditionSatus': {
    body: { termAndConditionStatus: word('Y', 'N') },
    refuses,
  },

  /** Approves an order at the price that he has seen: the bank refuses any other. */
  'transactionCorner/approveTransaction': {
    body: { orderReferenceNumber: text, price: maybe(amount) },
    refuses: [...refuses, 'PRICE_CHANGED', 'ALREADY_DECIDED', 'EXPIRED', 'INSUFFICIENT_FUNDS', 'OVER_LIMIT'],
  },
  /** Declines an order. */
  'transactionCorner/declineTransaction': {
    body: { orderReferenceNumber: text, reasonText: text },
    refuses: [...refuses, 'ALREADY_DECIDED', 'EXPIRED'],
  },
} as const satisfies ServiceRows;
