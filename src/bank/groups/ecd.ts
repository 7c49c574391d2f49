import { amount, flag, id, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What a list says of a certificate that can be ordered. Rates are in percent a year. */
const offered = {
  securityName: text,
  yieldRate: amount,
  minimumSubscriptionAmount: amount,
  /** The last day on which it can be ordered. */
  ipoEndDate: text,
};

const order = {
  securityName: text,
  investmentAmount: amount,
  investmentAmountCurrencyCode: text,
  /** Holds the certificate. */
  tradeAccount: { currencyCode: text, displayAccountName: text, displayAccountNumber: text },
  /** Pays for it. */
  settlementAccount: { displayAccountNumber: text },
  ipoEndDate: text,
  valueDate: text,
  /** For 100 of it. */
  askPrice: amount,
  yieldRate: amount,
  /** With the fee. */
  settlmentAmount: amount,
  settlmentAmountCurrencyCode: text,
  transactionDate: text,
  orderType: text,
  /** In percent, or a code for which the market's texts have the rate. */
  serviceFeeRate: text,
  transactionClassificationIndicator: text,
  transactionSuitabilityIndicator: text,
  /** What the account that pays lacks, until the value date. */
  topUpAmount: amount,
};

const placed = { ...order, orderId: id };

const page = { securityType: text, nextStartIndex: maybe(text) };

/** Certificates of deposit. They lie in the same accounts as bonds. */
export const ecd = {
  /** The certificates that somebody can order with the people of this relationship, page by page. */
  'ecd/checkAccountStatus': {
    uri: ['relationshipId'],
    query: { fixIncomeType: text, nextStartIndex: maybe(text) },
    reply: {
      investmentDetails: [
        {
          ...offered,
          securityCode: id,
          /** Where it is issued. */
          stockMarket: text,
          securityCurrencyCode: text,
        },
      ],
      nextStartIndex: text,
    },
  },

  /** All that the bank tells of one certificate. */
  'ecd/getCredIPO': {
    body: { securityCode: text, stockMarket: text, currencyCode: text },
    reply: {
      investmentDetails: {
        ...offered,
        currencyCode: text,
        /** From "1", the most careful, to "6". */
        productRiskRating: text,
        /** In months. */
        originalTenure: number,
        /** On which it is paid, and begins to earn. */
        valueDate: text,
        maturityDate: text,
        /** Payments of interest a year. "0": all of it in the end. */
        couponFrequency: text,
        seniorityOfDebt: text,
      },
    },
  },

  /** What is ordered for an account, and doesn't lie there yet. */
  'ecd/getInproccessOrderList': {
    uri: ['accountId'],
    query: page,
    reply: { investmentDetails: [placed], nextStartIndex: text },
  },

  /** An order for a certificate as it is now. Spelt so. */
  'ecd/getInproccessOrderDetail': {
    uri: ['orderId'],
    reply: placed,
  },

  /** The certificates that lie in an account, page by page. Spelt so. */
  'ecd/getExsitHoldingList': {
    uri: ['accountId'],
    query: page,
    reply: {
      investmentDetails: [
        {
          securityCode: id,
          securityName: text,
          securityCurrencyCode: text,
          nominalAmount: amount,
          /** For 100 of it, as the price. */
          averageUnitCost: amount,
          referencePrice: amount,
          referencePriceCurrency: text,
          unrealizedGainOrLossPercentage: amount,
          nextCouponDate: text,
          maturityDate: text,
          /** In days. None, or less: it has matured. */
          remainingTenure: number,
        },
      ],
      nextStartIndex: text,
    },
  },

  /** From where certificates in this currency can be paid. */
  'ecd/getSettlementAccoutsList': {
    uri: ['accountId'],
    query: { displayAccountNumber: text, currencyCode: text },
    reply: {
      settlementAccount: [{ settlementAccountId: id, settlementAccountCurrencyCode: text }],
    },
  },

  /** The certificate that a customer is offered without a fee. */
  'ecd/getOfferDetail': {
    body: { offerId: text },
    reply: { campaignId: text, waveId: text, offerExpiryDate: text, ecdOffer: text },
  },

  /** Whether the customer needs special care. */
  'ecd/customerSpecialCategoryCheck': { reply: { customerSpecialCategoryFlag: flag } },

  /** What an order would be. Changes nothing yet. */
  'ecd/ecdTradePreprocess': {
    body: {
      securityCode: text,
      investmentAmount: amount,
      accountId: text,
      settlementAccountId: text,
      offerId: maybe(text),
    },
    reply: {
      ...order,
      controlFlowId: text,
      /** Where it would make up much of what the customer has. */
      concentrationItems: [
        {
          /** "1": this certificate, "2": all certificates, "3": all from its issuer. */
          categoryCode: text,
          /** The limit, in percent. */
          thresholdAdjustmentAmount: amount,
          /** What he would have of it then, in percent. */
          concentration: amount,
        },
      ],
      /** What somebody should have at least who invests so much in one certificate. */
      liquidNetWorthInfo: { currencyCode: text, liquidNetWorth: amount },
      vcStatus: word('P', 'E', 'D', 'Y', 'N'),
    },
    refuses: ['CLOSED', '4064', 'NO_RISK_PROFILE', 'NO_KNOWLEDGE', 'zjqvcheckFailed'],
  },

  /** Places the order that was reviewed. By then the certificate may be sold out. */
  'ecd/ecdTradeConfirmation': {
    body: { controlFlowId: text },
    reply: {
      ...order,
      /** "REJECTED": the others have bought all of it. */
      orderStatus: word('PLACED', 'REJECTED'),
    },
    refuses: ['CLOSED', 'INSUFFICIENT_FUNDS', 'zjqvcheckFailed'],
  },
} as const satisfies ServiceRows;
