/** What the bank tells of shares, and of those who trade in them. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import type { Heard } from '#base/words';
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
export type StockSide = 'BUY' | 'SELL';

interface Exchange {
  /** As customers read it. In the United States each share says on which of several it is traded. */
  readonly code: string;
  /** As rankings name it. */
  readonly ranked: string;
  /** In which shares are traded there. */
  readonly currency: string;
  /** What else the bank calls it, or others of the same market. */
  readonly alias: readonly string[];
}

const exchanges: Readonly<Record<MarketId, Exchange>> = {
  HK: { code: 'HKEX', ranked: 'HONGKONG_STOCK_EXCHANGE', currency: 'HKD', alias: ['HKG'] },
  US: {
    code: '',
    ranked: 'NASDAQ',
    currency: 'USD',
    alias: ['AMERICAN_STOCK_EXCHANGE', 'USEX', 'NYSE', 'ARCA', 'CBOE'],
  },
  // "NYEX" stands for Singapore here and for New York there, so it says of neither where a share is traded.
  SG: { code: 'SGX', ranked: 'SINGAPORE_STOCK_EXCHANGE', currency: 'SGD', alias: [] },
  SH: { code: 'SHEX', ranked: 'SHANGHAI_STOCK_EXCHANGE', currency: 'CNY', alias: [] },
  SZ: { code: 'SZEX', ranked: 'SHENZHEN_STOCK_EXCHANGE', currency: 'CNY', alias: [] },
};

export const marketIds = Object.keys(StockMarketCode) as readonly MarketId[];

export const marketIdOf = (market: string | undefined): MarketId | undefined =>
  marketIds.find((id) => StockMarketCode[id] === market);

export const exchangeOf = (market: StockMarket): Exchange => exchanges[marketIdOf(market) ?? 'US'];

/** By its name, its id, or one of its exchanges: the bank uses them all. */
export function marketBy(name: string | undefined): StockMarket | undefined {
  const found = marketIds.find((id) => {
    const { code, ranked, alias } = exchanges[id];
    return name && [StockMarketCode[id], id, code, ranked, ...alias].includes(name);
  });
  return found && StockMarketCode[found];
}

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
 * being cancelled. "UNSUCCESSFUL": it has ended before all of it was carried out, and nobody says why.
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

/** A share that an address names. Without a market, any with its code. */
export const stockKeyIn = (address: Pick<URLSearchParams, 'get'>) => ({
  stockCode: address.get('stockCode') ?? '',
  stockName: address.get('stockName') || undefined,
  stockMarket: marketBy(address.get('stockMarket') ?? undefined),
});

export interface NamedStock {
  readonly stockCode: string;
  readonly stockName: string;
  readonly stockMarket: StockMarket;
  /** As customers read it: "HKEX". Empty where nobody says. */
  readonly stockExchangeCode: string;
  readonly currencyCode: string;
}

/** A share: the same code can stand for another one elsewhere. */
export type StockKey = Pick<NamedStock, 'stockCode'> & Partial<Pick<NamedStock, 'stockName' | 'stockMarket'>>;

/** The market's data come from somebody else. `thirdPartyDataFlag`: they can be shown. Without it, all prices are missing. */
export interface PricedStock extends NamedStock {
  readonly thirdPartyDataFlag: boolean;
  readonly lastTradedPrice?: Decimal;
  /** Since yesterday. */
  readonly absoluteChange?: Decimal;
  /** In percent. */
  readonly percentageChange?: Decimal;
  /** Of its price, as its market has them. */
  readonly priceDecimals?: number;
}

interface PriceQueueEntry {
  readonly price?: Decimal;
  readonly quantity?: Decimal;
  readonly numberOfParties?: Decimal;
}

/** A derivative of a share. */
export interface LinkedStock extends PricedStock {
  readonly strikePrice?: Decimal;
}

export interface StockQuote extends PricedStock {
  /** The bank has no quote of it: only the share itself is known. */
  readonly isUnquoted?: true;
  readonly lastUpdateTimeStamp?: string;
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
  /** It is traded in multiples of this. Missing where nobody says. */
  readonly lotSize?: number;
  readonly priceDecimals: number;
  /** Of a price that the customer names. */
  readonly typedDecimals: number;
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
interface PeerPerformance extends Partial<Record<'now' | 'onew' | 'onem' | 'threem' | 'sixm', Decimal>> {
  readonly peers: string;
}

/** What is missing is not known: no analyst follows funds and derivatives. */
export interface AnalystConsensus {
  readonly noOfAnalysts: number;
  /** From 1, "SELL", to 5, "BUY". */
  readonly averageRating?: Decimal;
  /** How many advise this: now, a month ago, and three months ago. */
  readonly ratings: readonly {
    readonly name?: Heard<StockRating>;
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
  readonly totalBuyingPower?: Decimal;
  /** What is still on its way into it. */
  readonly receivables: readonly { readonly currencyCode: string; readonly receivableFunds: Decimal }[];
}

/** Live prices that a customer has asked for this month, as far as they are counted. */
interface MarketDataUsage {
  readonly availableFreeUsageCount?: number;
  readonly chargeableSnapshots?: number;
  readonly chargeableSmsCount?: number;
}

export interface BrokerageAccount {
  readonly accountId: string;
  readonly accountName: string;
  readonly displayAccountNumber: string;
  readonly relationshipId: string;
  /** Where it trades, and what the bank calls that in short. Missing: the bank doesn't say. */
  readonly stockDetails?: readonly { readonly stockMarket: StockMarket; readonly stockMarketCode?: string }[];
  /** The one that he has chosen for the market comes first. Missing: the bank doesn't say which these are. */
  readonly settlementAccounts?: readonly BrokerageSettlementAccount[];
}

/** An account of which the bank doesn't say it may trade on any. */
export const marketsOf = (accounts: readonly Pick<BrokerageAccount, 'stockDetails'>[]): StockMarket[] => [
  ...new Set(
    accounts.flatMap(
      ({ stockDetails }) =>
        stockDetails?.map(({ stockMarket }) => stockMarket) ?? Object.values(StockMarketCode),
    ),
  ),
];

export const tradesOn =
  (market: StockMarket | undefined) =>
  (account: Pick<BrokerageAccount, 'stockDetails'>): boolean =>
    marketsOf([account]).some((one) => one === market);

export interface BrokerageAccounts {
  readonly brokerageAccounts: readonly BrokerageAccount[];
  readonly marketDataUsage: MarketDataUsage;
}

export interface CustomerAgreement {
  /** He knows that the market's data come from somebody else. Missing: he need not. */
  readonly thirdPartyAgreementFlag?: boolean;
  readonly marketAgreementDetails: readonly {
    readonly stockMarket: StockMarket;
    readonly marketAgreementFlag: boolean | undefined;
  }[];
}

export interface StockHolding extends PricedStock {
  readonly accountId: string;
  readonly stockNameInEnglish?: string;
  readonly quantity?: Decimal;
  /** Without what waits to be sold. */
  readonly sellableQuantity?: Decimal;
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
  readonly stockMarket: StockMarket;
  readonly securityBrokerageTradeType: StockSide;
  readonly securityBrokerageOrderType: StockOrderType;
  readonly unitCount: string;
  /** Missing where the market sets it. With a loss to limit, the lowest. */
  readonly price?: string;
  /** The order waits until the share costs this. */
  readonly stopLossPrice?: string;
  readonly orderValidityDate: Day;
  readonly settlementAccountId: string;
  /** The quantity need not be whole lots. */
  readonly oddLotFlag?: boolean;
}

export interface StockFee {
  /** "COMMISSION" and others. */
  readonly securityBrokerageFeeType: string;
  readonly feeAmount?: Decimal;
  readonly feeCurrencyCode: string;
}

/** What an order comes to, as far as the bank says. */
export interface StockOrderCosts {
  readonly tradeOrder: {
    readonly securityCurrencyCode: string;
    readonly securityCurrencyTransactionAmount?: Decimal;
    /** Of the account that pays, or gets the proceeds. */
    readonly localCurrencyCode: string;
    readonly localCurrencyTransactionAmount?: Decimal;
    /** What one unit of the share's currency costs in the account's. */
    readonly fxRate?: Decimal;
  };
  readonly fees: readonly StockFee[];
  /** With the fees, in the share's currency. */
  readonly totalTransactionAmount?: Decimal;
}

export interface ReviewedStockOrder extends StockOrderCosts {
  readonly controlFlowId: string;
  /** What he sells stands behind a loan: the proceeds will, too. */
  readonly insufficientCollateralFlag: boolean;
  /** For `vcValidationCheck`, before the recap. */
  readonly vcStatus?: Heard<VcStatus>;
}

/** With what it has come to, once it is carried out: the market's price can be better than the customer's. */
export interface PlacedStockOrder extends Partial<StockOrderCosts> {
  readonly orderReferenceNumber?: string;
  readonly securitiesBrokerageOrderStatus?: Heard<StockOrderStatus>;
}

export interface StockOrderRecord extends NamedStock {
  readonly orderReferenceNumber: string;
  readonly accountId: string;
  readonly securityBrokerageOrderType?: Heard<StockOrderType>;
  /** Missing where the app doesn't know the bank's word for it. */
  readonly securityBrokerageTradeType?: StockSide;
  readonly securitiesBrokerageOrderStatus?: Heard<StockOrderStatus>;
  /** The bank has it among those that wait, where it says nothing more precise. */
  readonly isWaiting?: boolean;
  readonly orderChannel?: Heard<StockOrderChannel>;
  readonly orderDate?: Day;
  readonly orderValidityDate?: Day;
  readonly unitCount?: Decimal;
  /** Of them, those that have been traded, and those that have not. */
  readonly tradeQuantity?: Decimal;
  readonly balanceQuantity?: Decimal;
  /** Missing where the market sets it. */
  readonly price?: Decimal;
  /** With a loss to limit, the lowest for which it sells. */
  readonly minimumPrice?: Decimal;
  readonly stopLossPrice?: Decimal;
  readonly averageExecutedPrice?: Decimal;
  /** Pays, or gets the proceeds. */
  readonly settlementAccount?: BrokerageSettlementAccount;
  readonly priceDecimals: number;
  readonly typedDecimals: number;
}

/** Any other has come to its end, also one of a status that the app doesn't know. */
const openStatuses: readonly StockOrderStatus[] = [
  'OPEN',
  'PENDING_EXECUTION',
  'PRICE_MONITORING',
  'PARITALLY_FILLED',
  'PROCESSING',
  'PNO',
  'PENDING_RETIRAL',
];

export const isOpen = ({
  securitiesBrokerageOrderStatus: status,
  isWaiting = false,
}: Pick<StockOrderRecord, 'securitiesBrokerageOrderStatus' | 'isWaiting'>): boolean =>
  status === undefined ? isWaiting : openStatuses.some((one) => one === status);

/** They are listed apart: those that still wait, and those that don't. */
export type OrderKind = 'current' | 'past';

/** Where an order stands that was just confirmed. As long as the bank says no more, it is on its way. */
export const kindOf = (
  placed: Pick<PlacedStockOrder, 'securitiesBrokerageOrderStatus'> | undefined,
): OrderKind => (isOpen({ ...placed, isWaiting: true }) ? 'current' : 'past');

/** An order of which the bank has said only that it waits no longer. What has become of it shows in the list. */
export const ended = (order: StockOrderRecord): StockOrderRecord => ({
  ...order,
  securitiesBrokerageOrderStatus: undefined,
  isWaiting: false,
  averageExecutedPrice: undefined,
  tradeQuantity: undefined,
  balanceQuantity: undefined,
});

export interface StockOrderList {
  readonly orderDetails: readonly StockOrderRecord[];
  readonly nextStartIndex?: string;
}

/** One of the trades by which an order was carried out. */
export interface StockTradeAdvice {
  readonly tradeReferenceNumber: string;
  readonly tradeDate?: Day;
  readonly tradeQuantity?: Decimal;
  /** Of one share. */
  readonly tradePrice?: Decimal;
  readonly securityCurrencyTransactionAmount?: Decimal;
  readonly fees: readonly StockFee[];
  /** With the fees, in the share's currency. */
  readonly totalTransactionAmount?: Decimal;
}

/** How long an order waits for its price: on the day on which it was placed, or until a later one. */
export type StockOrderDuration = 'DAY' | 'GOOD_TILL_DATE';

/** How the customer has placed it. This app counts as online. */
export type StockOrderChannel = 'ONLINE' | 'PHONE' | 'BRANCH';

/** Which orders are wanted. What is missing narrows nothing. */
export interface TradeFilter {
  /** In a share's name or code, or in the order's reference. */
  readonly keyword?: string;
  readonly securityBrokerageTradeType?: StockSide;
  readonly stockMarket?: StockMarket;
  readonly stockCode?: string;
  readonly statusCodes?: readonly StockOrderStatus[];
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
  /** With a loss to limit, the lowest for which it sells. */
  readonly minimumPrice?: string;
}

export interface StockWatchlist {
  /** No two have the same. */
  readonly watchlistName: string;
  /** Under which the bank has it, as far as it says. */
  readonly stockMarkets: readonly StockMarket[];
  /** Missing: the bank couldn't say what is on it. */
  readonly stockCodes?: readonly string[];
}

export interface NewsHeadline {
  readonly storyId: string;
  readonly newsHeadline: string;
  /** The headline as the bank writes it, for what shows markup. */
  readonly markup: string;
  /** "MKTRPT", "BIZ" and others, and how the bank calls it. */
  readonly newsCategoryCode: string;
  readonly newsCategoryPhrase: string;
  readonly date?: Day;
  /** "14:05". Of older ones only the day is known. */
  readonly time?: string;
}

export interface NewsStory extends NewsHeadline {
  readonly paragraphs: readonly string[];
  readonly markedParagraphs: readonly string[];
}

/** Whoever works for a dealer in securities, and may have to ask there before he trades. */
export interface CoverageStatus {
  readonly policyCoverageFlag: boolean | undefined;
  readonly preClearanceStockTradingFlag: boolean | undefined;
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
