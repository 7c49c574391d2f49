/** Shares and orders for them, as several services tell of them. Markets are called "HONGKONG_STOCK_MARKET" and so on. */
import { amount, loose, looseId, text, word } from '../fields';

/** A derivative of a share. */
const linkedStock = {
  stockCode: looseId,
  stockName: text,
  stockExchange: text,
  currencyCode: text,
  lastTradedPrice: amount,
  absoluteChange: amount,
  percentageChange: amount,
  strikePrice: amount,
};

/** Who waits to buy or to sell at this price. */
const queueEntry = { price: amount, quantity: amount, numberOfParties: amount };

export const stockQuote = {
  stockCode: loose,
  stockName: text,
  stockMarket: text,
  stockExchange: text,
  lastTradedPrice: amount,
  /** Since yesterday, and the same in percent. */
  absoluteChange: amount,
  percentageChange: amount,
  currencyCode: text,
  /** In place of `currencyCode`. */
  currency: text,
  /** No: whoever provides the market's data has no prices for now. Missing, it says nothing. */
  thirdPartyDataFlag: loose,
  lastUpdateTimeStamp: text,
  /** Of a delayed quote, in place of `lastUpdateTimeStamp`. */
  lastUpdateDate: text,
  lastUpdateTime: text,

  bidPrice: amount,
  askPrice: amount,
  previousClosePrice: amount,
  openPrice: amount,
  dayHighPrice: amount,
  dayLowPrice: amount,
  yearHighPrice: amount,
  yearLowPrice: amount,
  /** "1.2M": shares that have been traded today. */
  transactionVolume: text,
  priceEarningsRatio: amount,
  /** In percent of the price. */
  dividendYield: amount,
  /** "41.3B" */
  marketCapitalisation: text,
  /** Of a fund that is traded like a share: what whoever buys it has to read. */
  keyFactsUrl: text,
  /** It is traded in multiples of this, where lots differ from share to share. */
  lotSize: amount,
  /** The best price first. Only some markets tell. */
  bidQueue: [queueEntry],
  askQueue: [queueEntry],

  linkCallDetails: [linkedStock],
  linkPutDetails: [linkedStock],
  linkBullDetails: [linkedStock],
  linkBearDetails: [linkedStock],
};

export const stockHolding = {
  stockCode: looseId,
  stockName: text,
  stockNameInEnglish: text,
  stockMarket: text,
  stockExchange: text,
  securityCurrencyCode: text,
  unitCount: amount,
  /** Without what waits to be sold. */
  sellableQuantity: amount,
  /** In the share's currency. */
  marketValueAmount: amount,
  lastTradedPrice: amount,
  percentageChange: amount,
  /** As for a quote. */
  thirdPartyDataFlag: loose,
};

/** What is taken for an order, such as "COMMISSION". */
export const stockFee = { securityBrokerageFeeType: text, feeAmount: amount, feeCurrencyCode: text };

/** What an order comes to. */
export const stockOrderCosts = {
  tradeOrder: {
    securityCurrencyCode: text,
    securityCurrencyTransactionAmount: amount,
    /** Of the account that pays, or gets the proceeds. */
    localCurrencyCode: text,
    localCurrencyTransactionAmount: amount,
    /** What one unit of the share's currency costs in the account's: 7.8 where USD 1 is HKD 7.8. */
    fxRate: amount,
  },
  fees: [stockFee],
  /** With the fees, in the share's currency. */
  totalTransactionAmount: amount,
};

export const stockOrderStatus = word(
  'PNO',
  'PROCESSING',
  'OPEN',
  'PENDING_EXECUTION',
  'PRICE_MONITORING',
  'PARITALLY_FILLED',
  'PENDING_RETIRAL',
  'FILLED',
  'CANCELLED',
  'UNSUCCESSFUL',
);

const stockOrderType = word(
  'NORMAL_LIMIT_ORDER',
  'ENHANCED_LIMIT_ORDER',
  'MARKET_ORDER',
  'STOP_LOSS_ORDER',
  'STOP_LOSS_MARKET_ORDER',
  'AT_AUCTION_LIMIT_ORDER',
  'AT_AUCTION_MARKET_ORDER',
);

export const placedStockOrder = {
  orderReferenceNumber: looseId,
  stockCode: loose,
  stockName: text,
  stockMarket: text,
  /** In place of `stockMarket`. */
  originMarket: text,
  stockExchange: text,
  stockCurrencyCode: text,
  securityBrokerageOrderType: stockOrderType,
  /** "BUY" or "SELL", in any case. */
  securityBrokerageTradeType: text,
  securitiesBrokerageOrderStatus: stockOrderStatus,
  /** How the customer has placed it. */
  orderChannel: word('ONLINE', 'PHONE', 'BRANCH'),
  orderDate: text,
  orderValidityDate: text,
  unitCount: amount,
  /** Of them, those that have been traded, and those that have not. */
  tradeQuantity: amount,
  balanceQuantity: amount,
  /** Of an order with a limit. */
  limitPrice: amount,
  /** Missing where the market sets it. */
  price: amount,
  /** The order waits until the share costs this, and then asks for `minimumPrice` at least. */
  stopLossPrice: amount,
  minimumPrice: amount,
  averageExecutedPrice: amount,
  settlementAccountId: text,
};
