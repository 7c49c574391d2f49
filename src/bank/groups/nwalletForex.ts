import { amount, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const pair = { baseCurrencyCode: text, alternateCurrencyCode: text };

/** So much leaves the one account, and so much arrives in the other. */
const amounts = { sourceAmount: amount, destinationAmount: amount };

const wish = {
  sourceAccountId: text,
  destinationAccountId: text,
  /** In the currency of the account that the side names. */
  amount,
  side: word('SOURCE', 'DESTINATION'),
};

const toConfirm = { controlFlowId: text };

/** Those who exchange money between their accounts, at once or at the rate for which they wait. */
export const nwalletForex = {
  /** Between which accounts money can be exchanged, and in which currencies. */
  'nwallet/tradingTerms': {
    reply: {
      accounts: [
        {
          accountId: text,
          /** The profile may not have an account yet that has just been opened. */
          accountName: text,
          displayAccountNumber: text,
          currencyCode: text,
          availableBalance: amount,
          /** The latter belongs to several people. */
          relationshipIdType: word('SINGLE', 'JOINT_AND_OR'),
        },
      ],
      currencies: [text],
    },
  },
  /** What one of the dearer currency has cost in the other, day by day since the first one. */
  'nwallet/fxPerformance': {
    body: { ...pair, first: text },
    reply: { values: [{ date: text, price: amount }] },
  },

  /** The rate at which the bank exchanges the amount. It stands by it for some seconds. */
  'nwallet/buySellPreprocess': {
    body: wish,
    reply: {
      ...toConfirm,
      ...amounts,
      /** What one unit of the dearer currency costs in the other. */
      unitCurrencyCode: text,
      priceCurrencyCode: text,
      price: amount,
      validFor: number,
    },
    refuses: ['TOO_LITTLE'],
  },
  /** Exchanges the money at that rate. */
  'nwallet/buySellConfirm': {
    body: toConfirm,
    reply: { transactionReferenceId: text },
    refuses: ['INSUFFICIENT_FUNDS', 'QUOTE_ENDED', 'NO_OPEN_ORDER'],
  },

  /** Reviews an order that waits for its rate. Nothing is placed yet. */
  'nwallet/futureOrderPreprocess': {
    body: { ...wish, targetRate: amount, goodTillDate: text },
    reply: toConfirm,
    refuses: ['INSUFFICIENT_FUNDS', 'RATE_REACHED', 'TOO_LITTLE'],
  },
  /** Places the order that was reviewed. */
  'nwallet/futureOrderConfirm': {
    body: toConfirm,
    reply: { orderReferenceId: text, ...amounts },
    refuses: ['INSUFFICIENT_FUNDS', 'RATE_REACHED', 'NO_OPEN_ORDER'],
  },

  /** Has the customer hear of it when a rate is reached. The yuan goes as "CNH" in Hong Kong. */
  'nwallet/priceAlertSave': {
    body: {
      offerCurrencyCode: text,
      bidCurrencyCode: text,
      targetBuyRate: amount,
      buyRateExpiryDate: text,
    },
    refuses: ['RATE_REACHED'],
  },

  /** All rates of one currency, for a kind of exchange. */
  'nwallet/fxRateEnquiry': {
    body: { baseCurrency: text, instrumentType: maybe(text) },
    reply: {
      fxInstTypeCodeList: [{ InstTypeDesc: text }],
      selectedInstType: text,
      /** What the bank pays for one of a currency, and what it takes for one. */
      fxRates: [{ currencyCode: text, customerBidrate: amount, customerSellrate: amount }],
    },
  },
} as const satisfies ServiceRows;
