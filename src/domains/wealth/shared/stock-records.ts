/** What the bank tells of shares, and of those who trade in them. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { VcStatus } from './special-assessments';

/** As the market's rules and its buttons name them. */
export const StockMarketCode = {
  HK: 'HONGKONG_STOCK_MARKET',
  US: 'US_STOCK_MARKET',
  SG: 'SINGAPORE_STOCK_MARKET',
  SH: 'SHANGHAI_STOCK_MARKET',
  SZ: 'SHENZHEN_STOCK_MARKET',
} as const;

export type MarketId = keyof typeof StockMarketCode;
export type StockMarket = (typeof StockMarketCode)[MarketId];
export type StockExchange = 'HKEX' | 'NASDAQ' | 'ARCA' | 'CBOE' | 'SGX' | 'SHEX' | 'SZEX';
export type StockSide = 'BUY' | 'SELL';

export type StockOrderType =
  | 'NORMAL_LIMIT_ORDER'
  | 'ENHANCED_LIMIT_ORDER'
  | 'MARKET_ORDER'
  | 'STOP_LOSS_ORDER'
  | 'STOP_LOSS_MARKET_ORDER'
  | 'AT_AUCTION_LIMIT_ORDER'
  | 'AT_AUCTION_MARKET_ORDER';

/**
 * "PNO": it has not reached the exchange. "PRICE_MONITORING": its trigger has not been reached. "PENDING_RETIRAL": it is
 * being cancelled. "UNSUCCESSFUL": its price has not come in time.
 */
export type StockOrderStatus =
  | 'PNO'
  | 'PROCESSING'
  | 'OPEN'
  | 'PENDING_EXECUTION'
  | 'PRICE_MONITORING'
  | 'PARITALLY_FILLED'
  | 'PENDING_RETIRAL'
  | 'FILLED'
  | 'CANCELLED'
  | 'UNSUCCESSFUL';

export type StockFeeType =
  'COMMISSION' | 'EXCHANGE_FEE' | 'STAMP_DUTY' | 'SHANGHAI_HANDLING_FEE' | 'SECURITIES_MANAGEMENT_FEE';

export interface NamedStock {
  readonly stockCode: string;
  readonly stockName: string;
  readonly stockMarket: StockMarket;
  readonly stockExchangeCode: StockExchange;
  readonly currencyCode: string;
}

/** The market's data come from somebody else. `thirdPartyDataFlag`: they can be shown. Without it, all prices are missing. */
export interface PricedStock extends NamedStock {
  readonly thirdPartyDataFlag: boolean;
  readonly lastTradedPrice?: Decimal;
  /** Since yesterday. */
  readonly absoluteChange?: Decimal;
  /** In percent. */
  readonly percentageChange?: Decimal;
}

export interface PriceQueueEntry {
  readonly price: Decimal;
  readonly quantity: string;
  readonly numberOfParties: string;
}

/** A derivative of a share. */
export interface LinkedStock extends PricedStock {
  readonly strikePrice: Decimal;
}

export interface StockQuote extends PricedStock {
  readonly lastUpdateTimeStamp: string;
  readonly bidPrice?: Decimal;
  readonly askPrice?: Decimal;
  readonly previousClosePrice?: Decimal;
  readonly openPrice?: Decimal;
  readonly dayHighPrice?: Decimal;
  readonly dayLowPrice?: Decimal;
  readonly yearHighPrice?: Decimal;
  readonly yearLowPrice?: Decimal;
  /** Shares that have been traded today: "1.2M". */
  readonly transactionVolume?: string;
  /** Of a fund that is traded like a share: what whoever buys it has to read. */
  readonly keyFactsUrl?: string;
  /** It is traded in multiples of this. */
  readonly lotSize: number;
  /** Decimals of its price. */
  readonly priceDecimals: number;
  /** Who waits to buy and to sell, the best price first. Only some markets tell. */
  readonly bidQueue: readonly PriceQueueEntry[];
  readonly askQueue: readonly PriceQueueEntry[];
  /** Of companies, as far as they are known. */
  readonly priceEarningsRatio?: Decimal;
  /** In percent of the price. */
  readonly dividendYield?: Decimal;
  /** What all its shares are worth: "41.3B". */
  readonly marketCapitalisation?: string;
  readonly linkCallDetails: readonly LinkedStock[];
  readonly linkPutDetails: readonly LinkedStock[];
  readonly linkBullDetails: readonly LinkedStock[];
  readonly linkBearDetails: readonly LinkedStock[];
}

/** How far back a chart goes, and how far apart its prices are. */
export type ChartSpan = 'ONE_DAY' | 'ONE_MONTH' | 'ONE_YEAR' | 'FIVE_YEARS';
export type ChartInterval = 'MINUTE_5' | 'MINUTE_15' | 'MINUTE_60' | 'DAY_1' | 'WEEK_1' | 'MONTH_1';

export interface StockChart {
  /** `time` is that of the exchange: "2027-01-29T10:35". */
  readonly prices: readonly { readonly time: string; readonly price: Decimal }[];
}

/** What analysts advise to do with a share. */
export type StockRating = 'BUY' | 'OUTPERFORM' | 'HOLD' | 'UNDERPERFORM' | 'SELL';

/** In percent: since yesterday, and over the last week, month, three months and six. */
export interface PeerPerformance extends Record<'now' | 'onew' | 'onem' | 'threem' | 'sixm', Decimal> {
  readonly peers: string;
}

/** What is missing is not known: no analyst follows funds and derivatives. */
export interface AnalystConsensus {
  readonly noOfAnalysts: number;
  /** From 1, "SELL", to 5, "BUY". */
  readonly averageRating?: Decimal;
  /** How many advise this: now, a month ago, and three months ago. */
  readonly ratings: readonly {
    readonly name: StockRating;
    readonly data: readonly [now: number, monthAgo: number, quarterAgo: number];
  }[];
  /** What they expect it to cost in a year. */
  readonly targetPrice?: { readonly high: Decimal; readonly low: Decimal; readonly mean: Decimal };
  readonly closingPrice?: Decimal;
  /** The average rating, month by month. */
  readonly history: readonly { readonly day: Day; readonly averageRating: Decimal }[];
  /** Companies like this one, which comes first. */
  readonly peers: readonly PeerPerformance[];
}

export type RankingCriterion =
  'VOLUME' | 'TURNOVER' | 'PERCENTAGE_GAIN' | 'PERCENTAGE_LOSS' | 'DOLLAR_GAIN' | 'DOLLAR_LOSS';

export interface RankedStock extends PricedStock {
  readonly transactionVolume?: string;
}

export interface BrokerageSettlementAccount {
  readonly settlementAccountId: string;
  readonly accountName: string;
  readonly displayAccountNumber: string;
  readonly currencyCode: string;
  /** What it can pay, in its own currency. */
  readonly totalBuyingPower: Decimal;
  /** What is still on its way into it, if there is something. */
  readonly receivableFunds?: Decimal;
}

/** Live prices that a customer has asked for this month. */
export interface MarketDataUsage {
  readonly availableFreeUsageCount: number;
  readonly chargeableSnapshots: number;
}

export interface BrokerageAccount {
  readonly accountId: string;
  readonly accountName: string;
  readonly displayAccountId: string;
  readonly relationshipId: string;
  /** Where it trades. */
  readonly stockDetails: readonly { readonly stockMarket: StockMarket }[];
  /** The one that he has chosen for the market comes first. */
  readonly settlementAccounts: readonly BrokerageSettlementAccount[];
  /** Only where the market wants them counted. */
  readonly marketDataUsage?: MarketDataUsage;
}

export interface CustomerAgreement {
  /** He knows that the market's data come from somebody else. */
  readonly thirdPartyAgreementFlag: boolean;
  readonly marketAgreementDetails: readonly {
    readonly stockMarket: StockMarket;
    readonly marketAgreementFlag: boolean;
  }[];
}

export interface StockHolding extends PricedStock {
  readonly accountId: string;
  readonly quantity: string;
  /** Without what waits to be sold. */
  readonly sellableQuantity: string;
  /** In the share's currency. */
  readonly marketValue?: Decimal;
}

export interface StockHoldings {
  readonly brokerageHoldings: readonly StockHolding[];
  /** Missing on the last page. */
  readonly nextStartIndex?: string;
}

export interface StockOrderWish {
  readonly stockCode: string;
  readonly securityBrokerageTradeType: StockSide;
  readonly securityBrokerageOrderType: StockOrderType;
  readonly unitCount: string;
  /** Missing where the market sets it. */
  readonly price?: string;
  /** The order waits until the share costs this. */
  readonly stopLossPrice?: string;
  readonly orderValidityDate: Day;
  readonly settlementAccountId: string;
  /** The quantity need not be whole lots. */
  readonly oddLotFlag?: boolean;
}

export interface StockFee {
  readonly securityBrokerageFeeType: StockFeeType;
  readonly feeAmount: Decimal;
  readonly feeCurrencyCode: string;
}

export interface ReviewedStockOrder {
  readonly controlFlowId: string;
  readonly tradeOrder: {
    readonly securityCurrencyCode: string;
    readonly securityCurrencyTransactionAmount: Decimal;
    /** Of the account that pays, or gets the proceeds. */
    readonly localCurrencyCode: string;
    readonly localCurrencyTransactionAmount: Decimal;
    /** What one unit of the account's currency buys of the share's. */
    readonly fxRate: Decimal;
  };
  readonly fees: readonly StockFee[];
  /** With the fees: what the account pays or gets. */
  readonly totalTransactionAmount: Decimal;
  /** What he sells stands behind a loan: the proceeds will, too. */
  readonly insufficientCollateralFlag: boolean;
  /** For `vcValidationCheck`, before the recap. */
  readonly vcStatus: VcStatus;
}

/** What an order comes to. */
export type StockOrderCosts = Pick<ReviewedStockOrder, 'tradeOrder' | 'fees' | 'totalTransactionAmount'>;

/** With what it has come to, once it is carried out: the market's price can be better than the customer's. */
export interface PlacedStockOrder extends Partial<StockOrderCosts> {
  readonly orderReferenceNumber?: string;
  readonly securitiesBrokerageOrderStatus?: StockOrderStatus;
}

export interface StockOrderRecord extends NamedStock {
  readonly orderReferenceNumber: string;
  readonly accountId: string;
  readonly securityBrokerageOrderType: StockOrderType;
  readonly securityBrokerageTradeType: StockSide;
  readonly securitiesBrokerageOrderStatus: StockOrderStatus;
  readonly orderChannel: StockOrderChannel;
  readonly orderDate: Day;
  readonly orderValidityDate: Day;
  readonly unitCount: string;
  /** Of them, those that have been traded, and those that have not. */
  readonly tradeQuantity: string;
  readonly balanceQuantity: string;
  /** Missing where the market sets it. */
  readonly price?: Decimal;
  readonly stopLossPrice?: Decimal;
  readonly averageExecutedPrice?: Decimal;
  readonly settlementAccount: BrokerageSettlementAccount;
  readonly lotSize: number;
  readonly priceDecimals: number;
}

export interface StockOrderList {
  readonly orderDetails: readonly StockOrderRecord[];
  readonly nextStartIndex?: string;
}

/** One of the trades by which an order was carried out. */
export interface StockTradeAdvice {
  readonly tradeReferenceNumber: string;
  readonly tradeDate: Day;
  readonly tradeQuantity: string;
  /** Of one share. */
  readonly tradePrice: Decimal;
  readonly securityCurrencyTransactionAmount: Decimal;
  readonly fees: readonly StockFee[];
  /** With the fees: what the account has paid or got. */
  readonly totalTransactionAmount: Decimal;
}

/** How long an order waits for its price: on the day on which it was placed, or until a later one. */
export type StockOrderDuration = 'DAY' | 'GOOD_TILL_DATE';

/** How the customer has placed it. This app counts as online. */
export type StockOrderChannel = 'ONLINE' | 'PHONE' | 'BRANCH';

/** Which orders are wanted. What is missing narrows nothing. */
export interface TradeFilter {
  readonly securityBrokerageTradeType?: StockSide;
  readonly stockMarket?: StockMarket;
  readonly stockCode?: string;
  readonly securitiesBrokerageOrderStatus?: StockOrderStatus;
  readonly securityBrokerageOrderType?: StockOrderType;
  readonly orderDuration?: StockOrderDuration;
  readonly orderChannel?: StockOrderChannel;
  readonly orderFromDate?: Day;
  readonly orderToDate?: Day;
  readonly nextStartIndex?: string;
}

export interface StockChangeWish {
  readonly orderReferenceNumber: string;
  readonly unitCount: string;
  readonly price?: string;
  readonly stopLossPrice?: string;
}

export interface StockWatchlist {
  readonly watchlistId: string;
  readonly watchlistName: string;
  /** Kept by the bank: what he has traded last. */
  readonly defaultWatchlistFlag: boolean;
  readonly stockCodes: readonly string[];
}

export interface NewsHeadline {
  readonly storyId: string;
  readonly newsHeadline: string;
  readonly newsCategory: string;
  readonly stockMarket: StockMarket;
  readonly date: Day;
  /** "14:05". Of older ones only the day is known. */
  readonly time?: string;
}

export interface NewsStory extends NewsHeadline {
  readonly paragraphs: readonly string[];
}

/** Whoever works for a dealer in securities, and may have to ask there before he trades. */
export interface CoverageStatus {
  readonly policyCoverageFlag: boolean;
  readonly preClearanceStockTradingFlag: boolean;
}

/** What he says to know before he buys what is harder to judge than a share. */
export interface DerivativeKnowledge {
  readonly sourceOfDerivative: 'TRAINING' | 'WORK' | 'TRADING';
  readonly products: readonly ('ETF' | 'STRUCTURE')[];
}

/**
 * Why an order can't be reviewed yet, and what puts it right: an agreement on the market's data, the consent to be
 * named to its exchange, or knowledge of funds that are traded there, of derivatives, or of both.
 */
export type StockHindrance =
  'AGREEMENT_MISSING' | 'BCAN_HK' | 'BCAN_CN' | 'KNE_ETF' | 'KNE_STRUCTURE' | 'KNE_ETF_AND_STRUCTURE';
