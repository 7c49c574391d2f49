import { amount, anything, flag, id, loose, looseId, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const accountDetails = [
  {
    accountId: id,
    currencyCode: text,
    /** The card draws on it. */
    enrollmentStatusFlag: loose,
    /** It is the card's own: it pays where no other account has the currency. */
    primaryAccountFlag: loose,
    displayAccountNumber: text,
    accountBalance: amount,
  },
];

const card = {
  cardId: looseId,
  displayCardNumber: text,
  /** "ENROLLED": the card's own account pays what the foreign one can't. */
  autoTopUpIndicator: text,
  /** Those that the card can pay in. */
  currencyDetails: [{ currencyCode: id }],
  /** What the card draws on or could draw on. */
  accountDetails,
};

const enrolment = {
  uri: ['cardId'],
  body: {
    /**
     * From pages the ids of the accounts, from screens all that the bank has told of them. Without any the bank chooses:
     * screens then send an empty record.
     */
    account: maybe(anything),
    autoTopUpFlag: maybe(flag),
  },
  /** The flag is true: the card has a wallet now. */
  reply: { enrollmentStatusFlag: loose, accountDetails },
} as const;

/** The flags say what stays. */
const ending = {
  uri: ['cardId'],
  query: { enrollmentStatusFlag: flag, autoTopUpFlag: flag },
  /** True: the card still has its wallet. Beside these data the reply's `errorData` may say why. */
  reply: { enrollmentStatusFlag: loose },
  /** Perhaps it can be ended later. */
  refuses: ['serverUnavailable', 'NOT_ENROLLED'],
} as const;

/** The customer gets an account in the currency unless he has one. */
const addition = {
  uri: ['cardId'],
  /** One on which the card draws already. */
  body: { currencyCode: text, accountId: text },
  reply: { accountDetails: { newAccountOpenedFlag: loose, accountId: text } },
} as const;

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

/**
 * Debit cards that pay in several currencies, and the exchange between accounts. Operations with a "V2" are for markets
 * where every card can have a wallet, not only the first.
 */
export const nwallet = {
  // Cards and their currencies

  /** The first card, with the currencies in which it pays or could pay. */
  'nwallet/multiCurrencyAccountEligibility': { reply: card },
  /** All cards, each with the currencies in which it pays or could pay. */
  'nwallet/multiCurrencyAccountEligibilityV2': {
    reply: {
      multiCurrencyAccountEligibility: [
        {
          ...card,
          /** All others have a wallet. */
          cardEnrollmentStatus: word('NOT_ENROLLED', 'DISENROLLED', 'ENROLLED'),
          /** The card's own account, by which the customer knows it. */
          currencyCode: text,
          accountBalance: amount,
          accountName: text,
          displayAccountNumber: text,
        },
      ],
    },
  },
  /** Gives the card its wallet: it draws on these accounts, each in its currency. */
  'nwallet/multiCurrencyAccountEnrollment': enrolment,
  /** Gives any card its wallet. */
  'nwallet/multiCurrencyAccountEnrollmentV2': enrolment,
  /** Ends the card's wallet, or only its top-up. */
  'nwallet/multiCurrencyAccountDeEnrollment': ending,
  /** Ends the wallet of any card, or only its top-up. */
  'nwallet/multiCurrencyAccountDeEnrollmentV2': ending,
  /** Adds a currency to the card's wallet. */
  'nwallet/multiCurrencyAccountEnrollmentWithCurrency': addition,
  /** Adds a currency to the wallet of any card. */
  'nwallet/multiCurrencyAccountEnrollmentWithCurrencyV2': addition,

  // Rates, and what waits for them

  /** What one unit of each currency costs the customer, and what he gets for it. */
  'nwallet/fxRates': {
    body: {
      fxList: [{ baseCurrencyCode: text, alternateCurrencyCode: text }],
      /** Of no product: null. */
      productType: anything,
    },
    reply: {
      fxRates: [
        {
          /** The alternate one. */
          currencyCode: text,
          currencyPrecision: text,
          customerBidrate: amount,
          customerSellrate: amount,
          transactionTimeStamp: text,
          varianceBidRate: amount,
          varianceOfferRate: amount,
          crossVariance: text,
        },
      ],
    },
  },

  /** The customer hears of it when two currencies are at the rate that he wants. */
  'nwallet/priceAlertGet': {
    query: { nextStartIndex: maybe(text) },
    reply: {
      userAlerts: [
        {
          callAlertReferenceId: id,
          /** "ACTIVE": waits for the rate, "MATCHED": has seen it. All others have ended. */
          rateAlertStatus: text,
          /** What is sold, and what is bought. */
          offerCurrencyCode: text,
          bidCurrencyCode: text,
          /** The rate for which it waits, as it was saved, ... */
          buyTargetRate: amount,
          buyRateExpiryTimeStamp: text,
          /** ... or what one of the currency that is sold has to bring. */
          sellTargetRate: amount,
          sellRateExpiryTimeStamp: text,
        },
      ],
      /** Missing on the last page. */
      paginationDetails: { nextStartIndex: text },
    },
  },
  /** Ends alerts on exchange rates. */
  'nwallet/priceAlertDelete': {
    body: { alertList: [{ bidCurrencyCode: text, offerCurrencyCode: text, callAlertReferenceId: text }] },
    /** One for each, "SUCCESS" where it is gone. */
    reply: { alertStatusList: [{ alertStatus: text }] },
  },

  /** The orders that wait for their rate. */
  'nwallet/viewOrders': {
    query: { nextStartIndex: maybe(text) },
    reply: {
      orders: [
        {
          orderReferenceId: id,
          orderWatchSequenceNumber: text,
          orderUuid: text,
          offerCurrencyCode: text,
          bidCurrencyCode: text,
          /** The target rate is what one of it costs in the other currency. */
          unitCurrencyCode: text,
          targetRate: amount,
          /** Leaves the one account. */
          offerAmount: amount,
          offerAccount: text,
          /** Arrives in the other. */
          bidAmount: amount,
          bidAccount: text,
          expiryDate: text,
          /** Why nothing was exchanged when the market had reached the rate. */
          failureCode: text,
        },
      ],
      nextStartIndex: text,
    },
  },
  /** Cancels an order that waits for its rate, or says why it can't. */
  'nwallet/cancelOrder': {
    body: { orderReferenceId: text, orderSequenceNumber: text, orderUuid: text },
    reply: { errorResponse: anything },
  },

  // Exchanging money between accounts, at once or at the rate for which somebody waits

  /** Between which accounts money can be exchanged, and in which currencies. */
  'nwallet/tradingTerms': {
    reply: {
      accounts: [
        {
          accountId: id,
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
      successResponse: {
        ...toConfirm,
        ...amounts,
        /** What one unit of the dearer currency costs in the other. */
        unitCurrencyCode: text,
        priceCurrencyCode: text,
        price: amount,
        validFor: number,
      },
    },
    refuses: ['TOO_LITTLE'],
  },
  /** Exchanges the money at that rate. */
  'nwallet/buySellConfirm': {
    body: toConfirm,
    reply: { transactionReferenceId: text },
    refuses: ['INSUFFICIENT_FUNDS'],
  },

  /** Reviews an order that waits for its rate. Nothing is placed yet. */
  'nwallet/futureOrderPreprocess': {
    body: { ...wish, targetRate: amount, goodTillDate: text },
    reply: { successResponse: toConfirm },
    refuses: ['INSUFFICIENT_FUNDS', 'TOO_LITTLE'],
  },
  /** Places the order that was reviewed. */
  'nwallet/futureOrderConfirm': {
    body: toConfirm,
    reply: { orderReferenceId: text, ...amounts },
    refuses: ['INSUFFICIENT_FUNDS'],
  },

  /** Has the customer hear of it when a rate is reached. The yuan goes as "CNH" in Hong Kong. */
  'nwallet/priceAlertSave': {
    body: {
      offerCurrencyCode: text,
      bidCurrencyCode: text,
      targetBuyRate: amount,
      buyRateExpiryDate: text,
    },
  },

  /** All rates of one currency, for a kind of exchange. */
  'nwallet/fxRateEnquiry': {
    body: { baseCurrency: text, instrumentType: maybe(text) },
    reply: {
      fxInstTypeCodeList: [{ InstTypeDesc: id }],
      selectedInstType: text,
      /** What the bank pays for one of a currency, and what it takes for one. */
      fxRates: [{ currencyCode: text, customerBidrate: amount, customerSellrate: amount }],
    },
  },
} as const satisfies ServiceRows;
