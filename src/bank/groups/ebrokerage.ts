import { amount, anything, flag, id, loose, looseId, maybe, number, text, word } from '../fields';
import { pendingDocuments } from '../records/investor';
import {
  placedStockOrder,
  stockFee,
  stockHolding,
  stockOrderCosts,
  stockOrderStatus,
  stockQuote,
} from '../records/stocks';
import type { ServiceRows } from '../rows';

/** Why there can't be such an order. */
const hindrances = [
  // An agreement, a consent, or knowledge of the product has to come first.
  'AGREEMENT_MISSING',
  'BCAN_HK',
  'BCAN_CN',
  'KNE_ETF',
  'KNE_STRUCTURE',
  'KNE_ETF_AND_STRUCTURE',
  // So has a new review of what he knows of investing: the last one has run out.
  'REVIEW_DUE',
  // The account can't pay.
  'INSUFFICIENT_FUNDS',
  'OVER_LIMIT',
  // It was carried out or cancelled in the meantime, or its review is too old.
  'NO_OPEN_ORDER',
] as const;

/** He still has orders to buy there. */
const consentHindrances = ['OPEN_ORDERS'] as const;

/** What the bank has made of an order. Nothing is placed or changed before its `controlFlowId` is confirmed. */
const reviewedOrder = {
  controlFlowId: text,
  ...stockOrderCosts,
  /** What he sells stands behind a loan: the proceeds will, too. */
  insufficientCollateralFlag: flag,
  /** Whether the customer needs special care. */
  vcStatus: word('P', 'E', 'D', 'Y', 'N'),
};

/** One page of orders, the latest first. */
const orderList = { orderDetails: [placedStockOrder], nextStartIndex: text };

/** Which past orders are wanted. What is missing or empty narrows nothing. */
const pastOrders = {
  securityBrokerageTradeType: maybe(text),
  stockMarket: maybe(text),
  orderChannel: maybe(text),
  stockCode: maybe(text),
  /** Several are joined by "|". */
  securitiesBrokerageOrderStatus: maybe(text),
  orderFromDate: maybe(text),
  orderToDate: maybe(text),
  nextStartIndex: maybe(text),
};

/** A share on a watchlist. */
const watchedStock = {
  /** Its code. */
  stockId: looseId,
  stockName: text,
  stockExchangeCode: text,
  latestPrice: amount,
  changeInPrice: amount,
  priceChangePercentage: amount,
  currencyCode: text,
};

/** Shares: their prices and what is told of them, the customer's watchlists, and his orders. */
export const ebrokerage = {
  // Accounts and agreements

  /** The accounts in which he holds shares, on one market or on all, each with those that can pay for them. */
  'ebrokerage/getBrokerageEquitySettlementAccounts': {
    query: { stockMarket: maybe(text), /** Empty: from the first on. */ nextStartIndex: text },
    reply: {
      brokerageAccounts: [
        {
          accountId: id,
          /** Masked. */
          displayAccountNumber: text,
          relationshipId: text,
          stockDetails: [{ stockMarket: id, /** In short, for a button: "HK". */ stockMarketCode: text }],
          /** The one that he has chosen for the market comes first. */
          settlementAccounts: [
            {
              settlementAccountId: id,
              displayAccountNumber: text,
              currencyCode: text,
              totalBuyingPower: amount,
              /** What is still on its way into it. */
              receivableFundDetails: [{ currencyCode: text, receivableFunds: amount }],
            },
          ],
        },
      ],
      /** Live prices that he has asked for this month. Each count is there only where it is kept. */
      availableFreeUsageCount: loose,
      chargeableSnapshots: loose,
      chargeableSmsCount: loose,
    },
  },

  /** What the customer has agreed to. What is missing comes before he trades. */
  'ebrokerage/retrieveCustomerAgreement': {
    reply: {
      /** He knows that the market's data come from somebody else. Missing: he need not. */
      thirdPartyAgreementFlag: loose,
      /** With the exchange of each market, on its data. */
      marketAgreementDetails: [{ stockMarket: id, marketAgreementFlag: loose }],
    },
  },

  /** Adds to what he has agreed to. */
  'ebrokerage/updateCustomerAgreement': {
    body: {
      thirdPartyAgreementFlag: maybe(flag),
      marketAgreementDetails: [{ stockMarket: text, marketAgreementFlag: flag }],
    },
  },

  /** Whether an exchange gets to know his name: in Hong Kong, and in mainland China. Only markets on which he can trade. */
  'ebrokerage/retrieveInvestorConsents': {
    reply: {
      consents: [
        {
          marketKey: word('HK', 'CN'),
          /** Missing: he has not decided yet. */
          agreeFlag: loose,
        },
      ],
    },
  },
  /** Lets Hong Kong's exchange know his name, or no longer. */
  'ebrokerage/showHKConsent': { body: { agreeFlag: flag }, refuses: consentHindrances },
  /** Lets the exchanges of mainland China know his name, or no longer. */
  'ebrokerage/showCNConsent': { body: { agreeFlag: flag }, refuses: consentHindrances },

  /** Whether he works for a dealer in securities, and has to ask there before he trades. */
  'ebrokerage/getCoverageStatusReminderFlag': {
    body: { checkType: text, stockCode: maybe(text), stockMarket: maybe(text) },
    reply: { policyCoverageFlag: loose, preClearanceStockTradingFlag: loose },
  },

  /** What he says to know of products that are harder to judge than a share. */
  'ebrokerage/updateKnowledgeAndExperience': {
    uri: ['accountId'],
    body: {
      /** Where he knows them from. */
      sourceOfDerivative: maybe(word('TRAINING', 'WORK', 'TRADING')),
      products: [{ productClass: word('ETF', 'STRUCTURE'), knowledgeFlag: flag, experienceFlag: flag }],
    },
  },

  /** Which accounts can pay for shares in each currency. Without any, no account can be opened. */
  'ebrokerage/getSecuBrokerageCurrencyCheckList': {
    reply: {
      currencyCodeList: [
        {
          currencyCode: id,
          eligibleProductDetails: [
            {
              /** The lower, the sooner it is used. */
              productPriorityCode: number,
              /** Missing for products that can't settle. */
              eligibleSettlementAccounts: [
                {
                  accountId: id,
                  /** Masked. */
                  displayAccountNumber: text,
                  accountProductCode: text,
                  accountCurrencyCode: text,
                },
              ],
            },
          ],
        },
      ],
    },
  },

  /** What the customer has applied for, until nothing is missing any more. No data: there is nothing of the kind. */
  'ebrokerage/getLiabilityPendingList': {
    reply: {
      applicationDetails: [
        {
          /** "AWAITING_DOC": the account is open, and waits for the tax form. "BOOKED": it waits for nothing. */
          applicationStage: word(
            'AWAITING_DOC',
            'BOOKED',
            'IN_PROGRESS',
            'LEGAL_CHECK_PENDING',
            'LEGAL_CHECK_FAILED',
          ),
          pendingDocuments,
        },
      ],
    },
  },

  // Shares and their prices

  /** Finds shares by a part of the name or of the code. */
  'ebrokerage/predictiveSearch': {
    query: {
      stockNameContains: text,
      /** Several are joined by "|". Missing: all. */
      stockMarket: maybe(text),
    },
    reply: { stockList: [{ stockCode: looseId, stockName: text, stockExchangeCode: text }] },
  },

  /** The ten shares that lead their exchange. */
  'ebrokerage/topTenHoldings': {
    query: {
      /** "HONGKONG_STOCK_EXCHANGE", "NASDAQ" and others. */
      stockExchangeCode: text,
      rankingCriteria: word(
        'VOLUME',
        'TURNOVER',
        'PERCENTAGE_GAIN',
        'PERCENTAGE_LOSS',
        'DOLLAR_GAIN',
        'DOLLAR_LOSS',
      ),
      accountId: maybe(text),
    },
    reply: {
      securitiesProduct: [
        {
          /** Its code. */
          stockId: looseId,
          stockName: text,
          stockMarket: text,
          stockExchange: text,
          /** "1.2M" */
          transactionVolume: text,
        },
      ],
    },
  },

  /** What shares cost at this moment. */
  'ebrokerage/retrieveQuotationProcedure': {
    query: {
      stockMarket: text,
      /** Several are joined by "|". */
      stockCode: text,
      accountId: maybe(text),
    },
    reply: { stockCodes: [stockQuote] },
  },

  /** What shares have cost some minutes ago. Unlike the price of this moment, that is free. */
  'ebrokerage/retrieveQuotationProcedureForDelayStock': {
    uri: ['stockCode'],
    query: { stockMarket: text, accountId: maybe(text) },
    reply: { stockCodes: [stockQuote] },
  },

  /** How a share's price has moved. */
  'ebrokerage/retrieveStockChart': {
    uri: ['stockCode'],
    body: {
      stockMarket: text,
      /** How far back the chart goes, and how far apart its prices are. */
      stockActivityDuration: text,
      stockActivityFrequency: text,
      chartHeight: text,
      chartWidth: text,
      stockChartDisplayFunctionCode: text,
      titleStyle: text,
      chartDisplayIndicator: text,
      stockDataIndicator: text,
      chartStyle: text,
    },
    reply: { prices: [{ time: text, price: amount }] },
  },

  /** What analysts say of a share. */
  'ebrokerage/retrieveAnalystConsensus': {
    uri: ['stockCode'],
    reply: {
      noOfAnalysts: loose,
      /** From 1, "SELL", to 5, "BUY". */
      average_rating_point: amount,
      /** How many advise this: now, a month ago, and three months ago. */
      ratings: [{ name: word('BUY', 'OUTPERFORM', 'HOLD', 'UNDERPERFORM', 'SELL'), data: [loose] }],
      target_price: { high: amount, low: amount, mean: amount },
      closing_price: amount,
      /** The average rating, month by month. */
      history: [{ date: text, average_rating_point: amount }],
      /** In percent: since yesterday, and over a week, a month, three months and six. */
      peers: [{ peers: text, now: amount, onew: amount, onem: amount, threem: amount, sixm: amount }],
    },
  },

  /** Access to what the provider of the market's data shows inside the app. */
  'ebrokerage/getTrToken': {
    uri: ['key'],
    document: { trToken: text, trHostURL: text, trChannelId: text, trId: text, trRegion: text },
  },

  /** Whether a share is a fund that he may trade in: a yes without `RetrieveETFStockResponse`. */
  'ebrokerage/getETFstocks': {
    query: { stockMarket: text, stockCode: text },
    reply: { RetrieveETFStockResponse: anything },
  },

  /** What is told of a share, of a market or of all, the latest first. */
  'ebrokerage/retrieveStockNewsHeadlines': {
    query: { accountid: maybe(text) },
    body: {
      stockMarket: maybe(text),
      stockCode: maybe(text),
      newsCategoryCode: maybe(text),
      pageNumber: maybe(text),
      numberOfRecords: maybe(text),
    },
    reply: {
      newsHeadlines: [
        {
          storyId: id,
          /** May hold markup. */
          newsHeadline: text,
          date: text,
          time: text,
          /** "MKTRPT", "BIZ" and others, and how the bank calls it. */
          newsCategoryCode: text,
          newsCategoryPhrase: text,
          /** The page in which it has come, and how many there are. */
          pageNumber: loose,
          totalPageCount: loose,
        },
      ],
    },
  },

  /** One story, whole. */
  'ebrokerage/retrieveStockNewsHeadlinesDetails': {
    query: { storyId: text, accountId: maybe(text) },
    reply: {
      newsStory: {
        newsHeadline: text,
        date: text,
        time: text,
        newsCategoryCode: text,
        newsCategoryPhrase: text,
        /** Markup. */
        newsDetail: text,
      },
    },
  },

  /** What money is worth in other currencies. */
  'ebrokerage/getBulkRatesForEbrkStkHoldings': {
    body: { fxList: [{ fromCurrencyCode: text, toCurrencyCode: text, fromAmount: amount }] },
    reply: {
      bulkFxRate: [
        {
          fromCurrency: text,
          toCurrency: text,
          /** What `fromAmount` comes to. */
          toAmount: amount,
          foreignExchangeRate: amount,
          /** Yes: the rate is that from the first currency to the second. Otherwise it is the one back. */
          directRateIndicator: loose,
        },
      ],
    },
  },

  /** What the bank keeps under an index. "TRADENOW_ODDLOT": by market, how many shares make a lot there. */
  'ebrokerage/getBrokerageMultipleRetrieve': {
    body: { codedValue: [{ codeIndex: text }] },
    reply: { codedValue: [{ codeIndex: text, codeValue: text, codeDescription: text }] },
  },

  // Orders

  /** The days until which an order can wait on a market. */
  'ebrokerage/inquireTradingDates': {
    query: { stockMarket: text },
    reply: { tradingDates: [text] },
  },

  /** What he holds of one share, and how many of them he can sell. */
  'ebrokerage/brokerageEquityHoldingsMiniDetailsInquiry': {
    query: { accountId: text, stockCode: text, stockCurrency: text, stockMarket: text },
    reply: {
      accountId: text,
      displayAccountId: text,
      brokerageHoldings: [
        {
          stockCode: text,
          stockNameInEnglish: text,
          securityCurrencyCode: text,
          stockMarket: text,
          stockExchange: text,
          sellableQuantity: amount,
        },
      ],
      /** Some markets answer with this in its place: all that he holds, by account. */
      holdingDetails: [{ accountId: text, securityCode: loose, availableUnitsCount: amount }],
    },
  },

  /** Reviews a new order. Nothing is placed yet. */
  'ebrokerage/postOrderPreprocess': {
    uri: ['accountId'],
    body: {
      stockCode: text,
      stockMarket: text,
      securityBrokerageTradeType: word('BUY', 'SELL'),
      securityBrokerageOrderType: text,
      unitCount: text,
      price: maybe(text),
      stopLossPrice: maybe(text),
      minimumPrice: maybe(text),
      orderValidityDate: text,
      settlementAccountId: text,
      /** The quantity need not be whole lots. */
      oddLotFlag: maybe(flag),
    },
    reply: reviewedOrder,
    refuses: hindrances,
  },

  /** Reviews the change of an order that waits. Nothing is changed yet. */
  'ebrokerage/brokerageEquityOrderPreprocess': {
    uri: ['accountId'],
    body: {
      orderReferenceNumber: text,
      unitCount: text,
      price: maybe(text),
      stopLossPrice: maybe(text),
      minimumPrice: maybe(text),
    },
    reply: reviewedOrder,
    refuses: hindrances,
  },

  /** Places what was reviewed, or changes the order that was. */
  'ebrokerage/brokerageEquityOrderConfirmation': {
    body: { controlFlowId: text },
    reply: {
      orderReferenceNumber: loose,
      securitiesBrokerageOrderStatus: stockOrderStatus,
      ...stockOrderCosts,
    },
    refuses: hindrances,
  },

  /** Cancels an order that still waits. */
  'ebrokerage/brokerageStockDelete': {
    uri: ['accountId'],
    query: { orderReferenceNumber: text },
    /** It has been carried out in the meantime. */
    refuses: ['NO_OPEN_ORDER'],
  },

  /** Orders that still wait. */
  'ebrokerage/getTradeStatusList': {
    uri: ['accountId'],
    query: { nextStartIndex: maybe(text) },
    reply: orderList,
  },

  /** Orders that no longer wait. */
  'ebrokerage/getTransactionHistory': { uri: ['accountId'], query: pastOrders, reply: orderList },

  /** Orders that no longer wait, for screens, and for pages that the phone's own app has opened. */
  'ebrokerage/brokerageStockTransactionHistory': { uri: ['accountId'], query: pastOrders, reply: orderList },

  /** An order as it is at this moment, for whoever wants to change it. */
  'ebrokerage/getStockTradeModification': {
    uri: ['accountId'],
    query: { orderReferenceNumber: text },
    reply: placedStockOrder,
    refuses: ['NO_OPEN_ORDER'],
  },

  /** The trades by which an order was carried out, each with what it has cost. */
  'ebrokerage/getTransactionAdvice': {
    uri: ['accountId'],
    query: { orderReferenceNumber: text },
    reply: {
      tradeAdvices: [
        {
          tradeReferenceNumber: text,
          tradeDate: text,
          tradeQuantity: amount,
          /** Of one share. */
          tradePrice: amount,
          securityCurrencyTransactionAmount: amount,
          fees: [stockFee],
          /** With the fees. */
          totalTransactionAmount: amount,
        },
      ],
    },
  },

  /** A spreadsheet of past orders. Spelt so. */
  'ebrokerage/getStockHistroyExcel': {
    method: 'GET',
    query: {
      selectedAccountIndex: text,
      selectedMarketIndex: text,
      selectedChannelIndex: text,
      selectedTradeActionIndex: text,
      startDate: text,
      endDate: text,
      /** Of the status. */
      selectedFilterIndex: text,
      txtSymbol: text,
      dateRangeSelected: flag,
      selectedDateRangeIndex: text,
    },
  },

  // Holdings

  /** The shares that an account holds, page by page. */
  'ebrokerage/getStockHoldings': {
    uri: ['accountId'],
    query: {
      stockMarket: maybe(text),
      /** Empty for the first page. */
      nextStartIndex: text,
    },
    reply: {
      brokerageHoldings: [stockHolding],
      /** Missing on the last page. */
      nextStartIndex: text,
    },
  },

  /** A spreadsheet of them. */
  'ebrokerage/getStockHoldingsExcel': {
    method: 'GET',
    query: {
      /** The account's id. */
      selectedAccountIndex: text,
      /** By the market's rule `seMarketMapping`. */
      selectedMarketIndex: text,
    },
  },

  // Watchlists

  /** The customer's lists. Each is known by its name, and stands under each market of whose shares it has some. */
  'ebrokerage/getWatchLists': {
    reply: { marketIdList: [{ stockMarket: text, watchList: [{ watchListName: id }] }] },
  },

  /** The shares on one list: of all markets, or of one. */
  'ebrokerage/getStockWatchList': {
    body: {
      watchListName: text,
      stockMarket: maybe(text),
      accountId: maybe(text),
      /** Without names and prices. */
      stockCodeOnlyRequired: maybe(flag),
    },
    reply: { watchLists: [watchedStock], thirdPartyDataFlag: loose },
  },

  /** Begins a list, gives it another name, or deletes it. */
  'ebrokerage/updateWatchLists': {
    body: {
      actionCode: word('CREATE', 'RENAME', 'DELETE'),
      watchListName: text,
      newWatchListName: maybe(text),
      /** For a new one to begin with. */
      stockCodes: maybe([text]),
    },
    refuses: ['TOO_MANY_LISTS', 'NO_SUCH_LIST'],
  },

  /** Puts shares on a list, or takes them off. */
  'ebrokerage/updateStockWatchList': {
    body: { actionCode: word('ADD', 'DELETE'), watchListName: text, stockCodes: [text] },
    refuses: ['LIST_FULL'],
  },

  // Offers

  /** What has become of an offer to the customer. */
  'ebrokerage/updateOfferStatus': {
    body: {
      offerId: maybe(text),
      offerStatus: word('ACCEPTED', 'CONVERTED'),
      campaignId: maybe(text),
      waveId: maybe(text),
    },
  },
} as const satisfies ServiceRows;
