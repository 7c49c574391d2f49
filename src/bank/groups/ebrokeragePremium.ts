import { amount, flag, id, loose, maybe, number, text, word } from '../fields';
import { placedStockOrder, stockHolding, stockOrderStatus } from '../records/stocks';
import type { ServiceRows } from '../rows';

/** Which shares are wanted, by a part of the name or of the code. */
const search = { stockNameContains: text, stockMarket: maybe(text), numberOfRecords: maybe(text) };

const foundStocks = {
  stockList: [
    { stockCode: id, stockName: text, stockMarket: text, stockExchangeCode: text, currencyCode: text },
  ],
};

/** The account can't pay. */
const hindrances = ['INSUFFICIENT_FUNDS', 'OVER_LIMIT'] as const;

/** What the bank has made of an order. Nothing happens before its `controlFlowId` is confirmed. */
const reviewedOrder = {
  controlFlowId: text,
  stockMarket: text,
  stockCode: text,
  stockName: text,
  stockCurrencyCode: text,
  unitCount: text,
  /** Missing where the market sets it. */
  price: amount,
  orderValidityDate: text,
  tradeOrder: { securityCurrencyTransactionAmount: amount },
  /** What the account group has in cash, and what it could trade for with its securities as a pledge. */
  cashBalance: amount,
  marginValue: amount,
};

/** Both stamps are of the same instant: milliseconds since 1970, and the time in UTC. */
const confirmation = {
  body: { controlFlowId: text, orderTimestamp: text, requestTimestamp: text },
  reply: { orderReferenceNumber: text },
} as const;

/** "true" for the one that the bank keeps: what he has traded last. */
const watchlist = { watchlistId: id, watchlistName: text, defaultWatchlistFlag: flag };

/** Trading in shares as premium clients do it, whose app and whose accounts are others. */
export const ebrokeragePremium = {
  // What he may do, and has agreed to

  /** What the customer may do in this app. */
  'ebrokerage/getCustomerEntitlements': {
    reply: {
      /** One of his accounts is registered for this app. */
      isActiveEntitlement: loose,
      /** His orders are guarded against fraud: the phone is profiled, and they take the operations for high risk. */
      isCustomerTmxEntitlement: loose,
      /** He may also renew his agreements here. */
      is1DUpdateConsentCustomerEntitled: loose,
    },
  },

  /** What he still has to agree to before he trades. */
  'ebrokerage/oneTimeConsentStatusWESL': {
    reply: { onlineTradingAgreementFlag: loose, marketDataAgreementFlag: loose },
  },

  /** He agrees, for orders and for watchlists alike. */
  'ebrokerage/updateConsentStatusWESL': {
    body: { onlineTradingAgreementFlag: flag, marketDataAgreementFlag: flag },
  },

  /** His accounts, and the groups to which they belong. */
  'ebrokerage/tqnPortfolioAndAccounts': {
    reply: {
      listOfAccountsForMember: { accountsOverview: [{ accountId: id, accountGroupId: text }] },
      listOfAccountGroupsForMember: {
        accountGroupOverview: [
          {
            accountGroupId: id,
            accountGroupName: text,
            baseAccountGroupNumber: text,
            /** Where it is booked. */
            accountGroupLocation: text,
          },
        ],
      },
    },
  },

  // Shares

  /** Finds shares by a part of the name or of the code. */
  'ebrokerage/getPredictiveSearchAPITQN': { query: search, reply: foundStocks },
  /** Finds shares where the market has the rule `isPhase1DFeature`. */
  'ebrokerage/postPredictiveSearchAPITQN': { body: search, reply: foundStocks },

  /** What a share costs now. */
  'ebrokerage/getTQNStockQuoteManagement': {
    body: { stockCode: text, stockMarket: maybe(text) },
    reply: {
      stockCodes: [
        {
          stockCode: text,
          stockName: text,
          stockMarket: text,
          stockExchange: text,
          currencyCode: text,
          lastTradedPrice: amount,
          percentageChange: amount,
          bidPrice: amount,
          askPrice: amount,
          previousClosePrice: amount,
          openPrice: amount,
          dayHighPrice: amount,
          dayLowPrice: amount,
          transactionVolume: text,
          lastUpdateTimeStamp: text,
        },
      ],
    },
  },

  // Orders

  /** Reviews a new order. Nothing is placed yet. */
  'ebrokerage/tqnOrderPreprocess': {
    uri: ['accountId'],
    body: {
      stockCode: text,
      stockMarket: maybe(text),
      securityBrokerageTradeType: word('BUY', 'SELL'),
      securityBrokerageOrderType: text,
      unitCount: text,
      price: maybe(text),
      orderValidityDate: text,
    },
    reply: reviewedOrder,
    refuses: hindrances,
  },
  /** Places the order that was reviewed. */
  'ebrokerage/submitNewOrder': confirmation,
  /** Places the order of a customer whose phone is profiled. */
  'ebrokerage/submitNewOrderHRT': confirmation,

  /** How far an order has been carried out, and what can still be done with it. */
  'ebrokerage/tqnOrderDetails': {
    uri: ['accountId'],
    query: { orderReferenceNumber: text },
    reply: {
      orderDetails: {
        /** Whether he can still change the order, cancel it, or both. Missing: neither. */
        modifyCancelIndicator: word(
          'CANCEL_ORDER_ALLOWED',
          'AMEND_ORDER_ALLOWED',
          'BOTH_AMEND_CANCEL_ORDER_ALLOWED',
        ),
        orderStatus: stockOrderStatus,
        filledQuantity: amount,
      },
      /** The trades by which it has been carried out so far. */
      execution: [{ executionDate: text, executedQuantity: amount, executedPrice: amount }],
    },
  },

  /** Reviews another quantity or price. Nothing is changed yet. */
  'ebrokerage/tqnModifyOrderPreprocess': {
    uri: ['accountId'],
    body: { orderReferenceNumber: text, unitCount: text, price: maybe(text) },
    reply: reviewedOrder,
    refuses: ['NO_OPEN_ORDER', ...hindrances],
  },
  /** Changes the order as reviewed. */
  'ebrokerage/tqnModifyOrderConfirmation': confirmation,
  /** Changes the order of a customer whose phone is profiled. */
  'ebrokerage/tqnModifyOrderConfirmationV2': confirmation,

  // Watchlists

  /** His own lists, and the one that the bank keeps for him. */
  'ebrokerage/tqnGetWatchLists': { reply: { watchlistResponse: [watchlist] } },

  /** The lists that can take a share, and whether it is on them. */
  'ebrokerage/getWatchlistSearchAPITQN': {
    query: { stockCode: text },
    reply: { watchlistResponse: [{ ...watchlist, stockAlreadyExistsFlag: flag }] },
  },

  /** The shares on one, page by page. */
  'ebrokerage/tqnbrokerageswatchlistItems': {
    query: {
      watchlistId: text,
      nextStartIndex: number,
      sortType: word('LATEST', 'NAME', 'GAIN', 'LOSS'),
      stockNameContains: maybe(text),
    },
    reply: {
      watchLists: [
        {
          stockId: id,
          stockName: text,
          stockMarket: text,
          stockExchangeCode: text,
          currencyCode: text,
          latestPrice: amount,
          priceChangePercentage: amount,
        },
      ],
      nextStartIndex: number,
      /** Of all pages. */
      totalCount: number,
    },
  },

  /** Begins an empty list. */
  'ebrokerage/createWatchlistTQN': {
    body: { watchlistName: text },
    reply: { watchlistId: text },
  },
  /** Gives a list another name. */
  'ebrokerage/renameWatchlistTQN': {
    body: { watchlistId: text, watchlistName: text },
  },
  /** Deletes a list, whose record goes back whole. */
  'ebrokerage/deleteWatchlistTQN': { body: watchlist, refuses: ['NO_SUCH_LIST'] },
  /** Puts shares on a list. */
  'ebrokerage/addWatchlistItemsTQN': {
    body: { watchlistId: text, stockCodes: [text] },
    refuses: ['LIST_FULL'],
  },
  /** Takes shares off a list. */
  'ebrokerage/deleteWatchlistItemsTQN': {
    body: { watchlistId: text, stockCodes: [text] },
  },

  // Orders that wait, and holdings, for pages that the phone's own app has opened

  /** Orders that still wait, page by page. */
  'ebrokerage/brokerageTradeStatus': {
    uri: ['accountId'],
    query: { nextStartIndex: maybe(text) },
    reply: { orderDetails: [placedStockOrder], nextStartIndex: text },
  },
  /** The shares that an account holds, page by page. */
  'ebrokerage/brokerageRetrieveCustomerStockHoldings': {
    uri: ['accountId'],
    query: { stockMarket: maybe(text), nextStartIndex: text },
    reply: { brokerageHoldings: [stockHolding], nextStartIndex: text },
  },
} as const satisfies ServiceRows;
