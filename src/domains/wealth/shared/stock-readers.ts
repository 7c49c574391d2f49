/** Makes the records of screens and pages of what the bank tells of shares. It alone knows both names of a thing. */
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import type { Received } from '#bank/fields';
import type {
  placedStockOrder,
  stockFee,
  stockHolding,
  stockOrderCosts,
  stockQuote,
} from '#bank/records/stocks';
import { readDay } from '#base/days';
import { type Decimal, readDecimal, type UnreadAmount } from '#base/money';
import { holdsWords, joined, maskNumber } from '#base/text';
import { type Having, isNo, isSet, listedIfTold, listedOrNone, numberIn, unlessTold } from '#base/told';
import { type Heard, lookUp } from '#base/words';
import { listed, needed } from '#core/calls/reply';
import { accountBy } from '#core/stores/customer-profile';
import type { FunctionsEligible } from '#core/stores/global-config';
import type { KnownAccounts } from './known-accounts';
import { sideIn } from './placed-order';
import {
  type AnalystConsensus,
  type BrokerageAccounts,
  type BrokerageSettlementAccount,
  type CustomerAgreement,
  exchangeOf,
  type LinkedStock,
  marketBy,
  type NamedStock,
  type NewsHeadline,
  type NewsStory,
  type PlacedStockOrder,
  type PricedStock,
  type RankedStock,
  type ReviewedStockOrder,
  type StockFee,
  type StockHolding,
  type StockMarket,
  type StockOrderCosts,
  type StockOrderList,
  type StockOrderRecord,
  type StockOrderType,
  type StockQuote,
  type StockTradeAdvice,
  type TradeFilter,
} from './stock-records';
import { marketOfExchange, priceDecimalsOf, typedDecimalsOf } from './stock-rules';

/** What the bank leaves out and the app knows. */
export interface Known extends KnownAccounts {
  /** The market that was asked for, or the one at home. */
  readonly market: StockMarket;
  /**
   * Handed on to find the market of an exchange and the decimals of a price.
   */
  readonly rules: Readonly<FunctionsEligible>;
}

/**
 * Parses into a document of its own, where scripts don't run, and takes the text without tags and
 * with entities decoded. Missing markup gives an empty text.
 */
const textOf = (markup = ''): string =>
  new DOMParser().parseFromString(markup, 'text/html').body.textContent.trim();

/**
 * The fields by which replies name a share, loose enough for all readers that pass through
 * stockIn. A code may come as a number, and each reader first renames its own fields to these.
 */
interface Named {
  readonly stockCode?: string | number | boolean | undefined;
  readonly stockName?: string | undefined;
  readonly stockMarket?: string | undefined;
  readonly stockExchange?: string | undefined;
  readonly currencyCode?: string | undefined;
}

/** As customers read an exchange of the United States, where a share's market goes by its name. */
const exchangeCodes = { AMERICAN_STOCK_EXCHANGE: 'USEX', NASDAQ: 'NASDAQ' } as const;

/**
 * Gives a share its identity for the other readers. A missing name becomes the code, and a missing
 * code an empty text, so that both are texts in the record.
 */
function stockIn(
  { stockCode: code = '', stockName = String(code), stockExchange, currencyCode, ...given }: Named,
  { market, rules }: Pick<Known, 'market' | 'rules'>,
): NamedStock {
  // The market told comes first, then the one to which the rules or the exchange itself point, and
  // last the one that was asked for. It has to be settled here, as the exchange code and the
  // currency below fall back on it.
  const stockMarket = marketBy(given.stockMarket) ?? marketOfExchange(rules, stockExchange) ?? market;
  // An exchange that the reply names is kept as it is. Without one, a market given as
  // AMERICAN_STOCK_EXCHANGE is shown as USEX, and any that exchangeCodes doesn't list gets the
  // code of the market found above.
  return {
    stockCode: String(code),
    stockName,
    stockMarket,
    stockExchangeCode:
      stockExchange ?? lookUp(exchangeCodes, given.stockMarket, exchangeOf(stockMarket).code),
    currencyCode: currencyCode ?? exchangeOf(stockMarket).currency,
  };
}

/** No share is free: where there is no price or sum yet, the bank may say zero. */
export function priceOf(given: UnreadAmount | undefined): Decimal | undefined {
  // A Decimal is a text, so 0.00 would count as true by itself; only as a number is it falsy. A
  // missing price turns into NaN and ends as undefined in the same way.
  const price = readDecimal(given);
  return Number(price) ? price : undefined;
}

/** What a share was last traded for. */
function lastPriceIn(
  given: UnreadAmount | undefined,
  { stockMarket }: NamedStock,
  { rules }: Pick<Known, 'rules'>,
) {
  // The decimals depend on the price as well as on the market, so a zero has to be dropped before
  // they are worked out.
  const lastTradedPrice = priceOf(given);
  return { lastTradedPrice, priceDecimals: priceDecimalsOf(rules, stockMarket, lastTradedPrice) };
}

/**
 * A missing stockList counts as nothing found. Readers that hand their list to listed without such
 * a default fail on a missing one instead, as ordersIn does. The exchange is renamed because
 * stockIn knows it only as stockExchange.
 */
export const foundIn = ({ stockList = [] }: Reply<'ebrokerage/predictiveSearch'>, known: Known) =>
  listed('stockCode', stockList).map(({ stockExchangeCode: stockExchange, ...stock }) =>
    stockIn({ ...stock, stockExchange }, known),
  );

/** The bank names them without their prices. */
export const rankedIn = (
  { securitiesProduct }: Reply<'ebrokerage/topTenHoldings'>,
  known: Known,
): readonly RankedStock[] =>
  listed('stockId', securitiesProduct).map(({ stockId: stockCode, transactionVolume, ...stock }) => ({
    ...stockIn({ ...stock, stockCode }, known),
    thirdPartyDataFlag: true,
    transactionVolume,
  }));

/**
 * The thirdPartyDataFlag stands once on the reply and holds for the whole list, not for a single
 * share.
 */
export const watchedIn = (
  { watchLists, thirdPartyDataFlag }: Reply<'ebrokerage/getStockWatchList'>,
  known: Known,
): readonly PricedStock[] =>
  listed('stockId', watchLists).map(({ stockId: stockCode, stockExchangeCode: stockExchange, ...given }) => {
    // Comes first, as lastPriceIn needs the market that stockIn has settled.
    const stock = stockIn({ ...given, stockCode, stockExchange }, known);
    // Only an outright no takes the prices away, even if the reply has some. A flag left out
    // counts as a yes.
    if (isNo(thirdPartyDataFlag)) return { ...stock, thirdPartyDataFlag: false };
    return {
      ...stock,
      ...lastPriceIn(given.latestPrice, stock, known),
      thirdPartyDataFlag: true,
      absoluteChange: readDecimal(given.changeInPrice),
      percentageChange: readDecimal(given.priceChangePercentage),
    };
  });

/** How many shares he can sell from the account: none, if he holds none there. Else the bank has to say it. */
export function sellableIn(
  {
    brokerageHoldings: [held] = [],
    holdingDetails = [],
  }: Reply<'ebrokerage/brokerageEquityHoldingsMiniDetailsInquiry'>,
  accountId: string,
  stockCode: string,
): Decimal {
  // The reply has one of two shapes: brokerageHoldings, whose first entry is taken as it is, or
  // holdingDetails, which can list other accounts and shares and has to be searched by both. The
  // code is made a text before it is compared, as it may come as a number.
  const detail = holdingDetails.find(
    (one) => one.accountId === accountId && String(one.securityCode) === stockCode,
  );
  // Of entries that name no account nobody knows whose they are.
  if (!held && !detail) return needed(listedIfTold('accountId', holdingDetails) && ('0' as Decimal));
  // Reached only when an entry was found. If it has no readable quantity, needed throws, so an
  // unknown number of shares never passes for 0.
  return needed(readDecimal(held?.sellableQuantity ?? detail?.availableUnitsCount));
}

type GivenQuote = Received<typeof stockQuote>;

/**
 * The flag comes from the quote to which these belong, not from the entries themselves.
 */
const linkedIn = (
  linked: GivenQuote['linkCallDetails'],
  known: Known,
  thirdPartyDataFlag: boolean,
): readonly LinkedStock[] =>
  listedOrNone('stockCode', linked).map((given) => {
    // The market found here decides the decimals of the price below.
    const stock = stockIn(given, known);
    return {
      ...stock,
      ...lastPriceIn(given.lastTradedPrice, stock, known),
      thirdPartyDataFlag,
      absoluteChange: readDecimal(given.absoluteChange),
      percentageChange: readDecimal(given.percentageChange),
      strikePrice: readDecimal(given.strikePrice),
    };
  });

/**
 * A missing queue becomes an empty one. A level with an unreadable price stays in place with
 * undefined, so that the positions of the others don't shift.
 */
const queueIn = (queue: GivenQuote['bidQueue']): StockQuote['bidQueue'] =>
  (queue ?? []).map(({ price, quantity, numberOfParties }) => ({
    price: readDecimal(price),
    quantity: readDecimal(quantity),
    numberOfParties: readDecimal(numberOfParties),
  }));

/**
 * Puts together the share, its price with decimals, and the shares linked to it. The order of the
 * first steps matters: the stock gives the market, on which the price and the linked shares
 * depend.
 */
export function quoteIn(given: GivenQuote, known: Known): StockQuote {
  // The currency can come under either of two names; currencyCode wins, and without both stockIn
  // takes that of the market.
  const stock = stockIn({ ...given, currencyCode: given.currencyCode ?? given.currency }, known);
  // Counts as a yes unless the bank says no. It is also passed down to the linked shares.
  const thirdPartyDataFlag = !isNo(given.thirdPartyDataFlag);
  // Linked shares that name no market get that of the quoted one instead of the one asked for. If
  // a quote turns out to be from the US while known.market is Hong Kong, its linked shares are put
  // in the US, too.
  const linked = (list: GivenQuote['linkCallDetails']) =>
    linkedIn(list, { ...known, market: stock.stockMarket }, thirdPartyDataFlag);
  // Kept apart because typedDecimals is worked out from the same cleaned price, where zero is
  // already undefined.
  const price = lastPriceIn(given.lastTradedPrice, stock, known);
  return {
    ...stock,
    ...price,
    typedDecimals: typedDecimalsOf(known.rules, stock.stockMarket, price.lastTradedPrice),
    thirdPartyDataFlag,
    absoluteChange: readDecimal(given.absoluteChange),
    percentageChange: readDecimal(given.percentageChange),
    lastUpdateTimeStamp:
      given.lastUpdateTimeStamp ?? (joined(' ', given.lastUpdateDate, given.lastUpdateTime) || undefined),
    bidPrice: readDecimal(given.bidPrice),
    askPrice: readDecimal(given.askPrice),
    previousClosePrice: readDecimal(given.previousClosePrice),
    openPrice: readDecimal(given.openPrice),
    dayHighPrice: readDecimal(given.dayHighPrice),
    dayLowPrice: readDecimal(given.dayLowPrice),
    yearHighPrice: readDecimal(given.yearHighPrice),
    yearLowPrice: readDecimal(given.yearLowPrice),
    transactionVolume: given.transactionVolume,
    priceEarningsRatio: readDecimal(given.priceEarningsRatio),
    dividendYield: readDecimal(given.dividendYield),
    marketCapitalisation: given.marketCapitalisation,
    keyFactsUrl: given.keyFactsUrl,
    lotSize: numberIn(given.lotSize),
    bidQueue: queueIn(given.bidQueue),
    askQueue: queueIn(given.askQueue),
    linkCallDetails: linked(given.linkCallDetails),
    linkPutDetails: linked(given.linkPutDetails),
    linkBullDetails: linked(given.linkBullDetails),
    linkBearDetails: linked(given.linkBearDetails),
  };
}

/** Of a share for which the bank has no quote. */
export const unpriced = (share: Named, known: Known): StockQuote => ({
  ...quoteIn({ ...share, thirdPartyDataFlag: false }, known),
  isUnquoted: true,
});

// What is told of them

export function headlinesIn({ newsHeadlines = [] }: Reply<'ebrokerage/retrieveStockNewsHeadlines'>) {
  // Entries without a storyId are left out, also when it comes to the page numbers read next.
  const told = listed('storyId', newsHeadlines);
  // The page numbers stand on the headlines, not on the reply, and are read from the last one. An
  // empty list has none, hence the empty object.
  const { pageNumber, totalPageCount } = told.at(-1) ?? {};
  const [page, last] = [numberIn(pageNumber), numberIn(totalPageCount)];
  // On page 2 of 5 the next index is 3. On page 5 of 5, or if either number is missing, the spread
  // adds nothing and the key is absent, which ends the paging.
  return {
    newsHeadlines: told.map(({ storyId, ...headline }): NewsHeadline => ({
      ...headlineIn(headline),
      storyId,
    })),
    ...(page !== undefined && last !== undefined && page < last && { nextStartIndex: String(page + 1) }),
  };
}

/**
 * A story has the fields of a headline and its text besides, so headlineIn can read both.
 */
type GivenStory = NonNullable<Reply<'ebrokerage/retrieveStockNewsHeadlinesDetails'>['newsStory']>;

/**
 * The headline is kept twice: as plain text, and as markup with the tags and entities as they
 * came.
 */
const headlineIn = ({
  newsHeadline = '',
  date,
  time,
  newsCategoryCode = '',
  newsCategoryPhrase = '',
}: Omit<GivenStory, 'newsDetail'>): Omit<NewsHeadline, 'storyId'> => ({
  newsHeadline: textOf(newsHeadline),
  markup: newsHeadline,
  newsCategoryCode,
  newsCategoryPhrase,
  date,
  time,
});

/**
 * The storyId is passed in by the caller, as this reader takes none from the reply.
 */
export function storyIn({ newsDetail = '', ...story }: GivenStory, storyId: string): NewsStory {
  // Splits at opening and closing paragraph tags, at line breaks and at newlines. Two paragraphs,
  // the second with one break in it, give three pieces; the empty ones between tags are filtered
  // out. A tag that merely begins with p, such as pre, doesn't split. The group must stay
  // non-capturing, or split would put what it matched among the pieces.
  const markedParagraphs = newsDetail
    .split(/<\/?p(?:\s[^>]*)?>|<br\s*\/?>|\n/i)
    .filter((paragraph) => textOf(paragraph));
  // Both lists are made from the same filtered pieces, so an index means the same paragraph in
  // each.
  return { ...headlineIn(story), storyId, markedParagraphs, paragraphs: markedParagraphs.map(textOf) };
}

/** Analysts whom the bank doesn't count are none. */
const countIn = (analysts: Parameters<typeof numberIn>[0]): number => unlessTold(numberIn(analysts), 0);

export const consensusIn = (given: Reply<'ebrokerage/retrieveAnalystConsensus'>): AnalystConsensus => {
  // The names in the list and the variables on the left must keep the same order.
  const [high, low, mean] = (['high', 'low', 'mean'] as const).map((name) =>
    readDecimal(given.target_price?.[name]),
  );
  // The target price is all or nothing: if one of high, low and mean can't be read, the key is
  // absent. Each rating has exactly three counts, for now, a month ago and a quarter ago, however
  // few the bank sends.
  return {
    noOfAnalysts: countIn(given.noOfAnalysts),
    averageRating: readDecimal(given.average_rating_point),
    ratings: (given.ratings ?? []).map(({ name, data: [now, monthAgo, quarterAgo] = [] }) => ({
      name,
      data: [countIn(now), countIn(monthAgo), countIn(quarterAgo)],
    })),
    ...(high && low && mean && { targetPrice: { high, low, mean } }),
    closingPrice: readDecimal(given.closing_price),
    history: (given.history ?? []).flatMap(({ date: day, average_rating_point: rating }) => {
      // A point needs both its day and its rating, or it is left out. A rating of 0 stays, as it
      // is a text and not empty.
      const averageRating = readDecimal(rating);
      return day && averageRating ? [{ day, averageRating }] : [];
    }),
    peers: (given.peers ?? []).map(({ peers = '', ...changes }) => ({
      peers,
      now: readDecimal(changes.now),
      onew: readDecimal(changes.onew),
      onem: readDecimal(changes.onem),
      threem: readDecimal(changes.threem),
      sixm: readDecimal(changes.sixm),
    })),
  };
};

// Accounts and agreements

export const accountsIn = (
  { brokerageAccounts, ...usage }: Reply<'ebrokerage/getBrokerageEquitySettlementAccounts'>,
  known: KnownAccounts,
): BrokerageAccounts => ({
  brokerageAccounts: listed('accountId', brokerageAccounts).map(
    ({ accountId, displayAccountNumber, relationshipId = '', stockDetails, settlementAccounts }) => {
      // The customer's profile fills in what the reply lacks; an account in neither gets an empty
      // name and number.
      const own = accountBy(known.profile, accountId);
      return {
        accountId,
        accountName: own?.accountName ?? '',
        displayAccountNumber: displayAccountNumber ?? own?.accountNumber ?? '',
        relationshipId,
        stockDetails: listedIfTold('stockMarket', stockDetails)?.flatMap((one) => {
          // Markets that the app doesn't know are dropped. An account without any stockDetails
          // keeps undefined, which tradesOn lets pass, so that must not be turned into an empty
          // list.
          const stockMarket = marketBy(one.stockMarket);
          return stockMarket ? [{ stockMarket, stockMarketCode: one.stockMarketCode }] : [];
        }),
        settlementAccounts: listedIfTold('settlementAccountId', settlementAccounts)?.map((one) =>
          payerIn(one, known),
        ),
      };
    },
  ),
  marketDataUsage: {
    availableFreeUsageCount: numberIn(usage.availableFreeUsageCount),
    chargeableSnapshots: numberIn(usage.chargeableSnapshots),
    chargeableSmsCount: numberIn(usage.chargeableSmsCount),
  },
});

type GivenPayer = EntryOf<
  EntryOf<Reply<'ebrokerage/getBrokerageEquitySettlementAccounts'>['brokerageAccounts']>['settlementAccounts']
>;

/**
 * Serves accountsIn with a full entry and orderIn with nothing but the id; then name, number and
 * currency all come from the profile.
 */
const payerIn = (
  { settlementAccountId, receivableFundDetails = [], ...given }: Having<'settlementAccountId', GivenPayer>,
  { profile, mask }: KnownAccounts,
): BrokerageSettlementAccount => {
  // The name is taken from here alone, while number and currency are so only if the reply has
  // none.
  const known = accountBy(profile, settlementAccountId);
  const currencyCode = given.currencyCode ?? known?.currency ?? '';
  return {
    settlementAccountId,
    accountName: known?.accountName ?? '',
    displayAccountNumber: maskNumber(given.displayAccountNumber ?? known?.accountNumber, mask),
    currencyCode,
    totalBuyingPower: readDecimal(given.totalBuyingPower),
    receivables: receivableFundDetails.flatMap((one) => {
      // An amount that can't be read drops its entry. One without a currency is in that of the
      // account.
      const receivableFunds = readDecimal(one.receivableFunds);
      return receivableFunds ? [{ currencyCode: one.currencyCode ?? currencyCode, receivableFunds }] : [];
    }),
  };
};

/**
 * If the bank says nothing of the thirdPartyAgreementFlag, the key is absent, so that not told
 * differs from not agreed.
 */
export const agreementIn = ({
  thirdPartyAgreementFlag,
  marketAgreementDetails = [],
}: Reply<'ebrokerage/retrieveCustomerAgreement'>): CustomerAgreement => ({
  ...(thirdPartyAgreementFlag !== undefined && { thirdPartyAgreementFlag: isSet(thirdPartyAgreementFlag) }),
  marketAgreementDetails: listed((one) => {
    // An agreement for a market that the app doesn't know is left out, as no screen could name it
    // by a StockMarket.
    const stockMarket = marketBy(one.stockMarket);
    return stockMarket ? [{ stockMarket, marketAgreementFlag: isSet(one.marketAgreementFlag) }] : [];
  }, marketAgreementDetails),
});

// Holdings and orders

export const holdingIn = (
  {
    stockName,
    stockNameInEnglish,
    securityCurrencyCode: currencyCode,
    unitCount,
    sellableQuantity,
    marketValueAmount,
    ...given
  }: Received<typeof stockHolding>,
  accountId: string,
  known: Known,
): StockHolding => {
  // Without a stockName the English one is taken, and without that stockIn falls back on the code.
  const stock = stockIn({ ...given, stockName: stockName ?? stockNameInEnglish, currencyCode }, known);
  const thirdPartyDataFlag = !isNo(given.thirdPartyDataFlag);
  // Without third-party data only the price and its change are missing. The quantities and the
  // market value are read in any case.
  return {
    ...stock,
    thirdPartyDataFlag,
    ...(thirdPartyDataFlag && {
      ...lastPriceIn(given.lastTradedPrice, stock, known),
      percentageChange: readDecimal(given.percentageChange),
    }),
    accountId,
    ...(stockNameInEnglish && { stockNameInEnglish }),
    quantity: readDecimal(unitCount),
    sellableQuantity: readDecimal(sellableQuantity),
    marketValue: readDecimal(marketValueAmount),
  };
};

/**
 * A fee's own currency goes before the one passed in. A fee of 0 stays in the list as 0, since it
 * is read by readDecimal and not by priceOf.
 */
const feesIn = (
  fees: readonly Received<typeof stockFee>[] | undefined,
  currency: string,
): readonly StockFee[] =>
  (fees ?? []).map(({ securityBrokerageFeeType = '', feeAmount, feeCurrencyCode = currency }) => ({
    securityBrokerageFeeType,
    feeAmount: readDecimal(feeAmount),
    feeCurrencyCode,
  }));

/** What the app knows of them, where the bank names only amounts. */
export interface KnownCurrencies {
  /**
   * Used where the trade names no currency, and also for the local one if neither side knows that.
   */
  readonly securityCurrencyCode: string;
  /**
   * Without it the currency of the security stands in.
   */
  readonly localCurrencyCode?: string | undefined;
}

/**
 * Shared by the review of an order and its confirmation, whose costs have the same shape. Sums of
 * zero become undefined by priceOf.
 */
function costsIn(given: Received<typeof stockOrderCosts>, known: KnownCurrencies): StockOrderCosts {
  const { tradeOrder: trade = {}, fees, totalTransactionAmount } = given;
  // Has to be settled before the local currency, which falls back on it. With USD and HKD known
  // and no trade in the reply, fees are in HKD; with only USD known, they are in USD.
  const { securityCurrencyCode = known.securityCurrencyCode } = trade;
  const { localCurrencyCode = known.localCurrencyCode ?? securityCurrencyCode } = trade;
  return {
    tradeOrder: {
      securityCurrencyCode,
      securityCurrencyTransactionAmount: priceOf(trade.securityCurrencyTransactionAmount),
      localCurrencyCode,
      localCurrencyTransactionAmount: priceOf(trade.localCurrencyTransactionAmount),
      fxRate: priceOf(trade.fxRate),
    },
    fees: feesIn(fees, localCurrencyCode),
    totalTransactionAmount: priceOf(totalTransactionAmount),
  };
}

/**
 * Without a controlFlowId the review fails as a whole. Only the boolean true sets
 * insufficientCollateralFlag; a missing value gives false.
 */
export const reviewIn = (
  given: Reply<'ebrokerage/postOrderPreprocess'>,
  known: KnownCurrencies,
): ReviewedStockOrder => ({
  ...costsIn(given, known),
  controlFlowId: needed(given.controlFlowId),
  insufficientCollateralFlag: given.insufficientCollateralFlag === true,
  vcStatus: given.vcStatus,
});

/**
 * Adds by Big, since floats would bring rounding errors, and writes with toFixed, which never uses
 * an exponent. If one side is missing there is no sum at all, but 0 counts, as it is a text: 0 and
 * 500 make 500.
 */
const sum = (one: Decimal | undefined, other: Decimal | undefined): Decimal | undefined =>
  one && other ? (new Big(one).plus(other).toFixed() as Decimal) : undefined;

/** The one that the customer has named. */
function priceIn(given: Received<typeof placedStockOrder>, type: Heard<StockOrderType> | undefined) {
  // The limitPrice counts only for a type with LIMIT in its name. As priceOf turns zero into
  // undefined, a limitPrice of 0 beside a price of 12.5 gives 12.5, and minimumPrice comes last.
  const limit = type?.includes('LIMIT') ? given.limitPrice : undefined;
  return priceOf(limit) ?? priceOf(given.price) ?? priceOf(given.minimumPrice);
}

/**
 * Reads an order both for a list and, by way of orderNow, for its later state. What is missing
 * stays undefined, and orderNow relies on that to tell what to keep.
 */
export function orderIn(
  given: Received<typeof placedStockOrder>,
  accountId: string,
  known: Known,
): StockOrderRecord {
  const type = given.securityBrokerageOrderType;
  // The market may come as originMarket, and the currency comes as stockCurrencyCode; both are
  // renamed for stockIn.
  const stock = stockIn(
    { ...given, stockMarket: given.stockMarket ?? given.originMarket, currencyCode: given.stockCurrencyCode },
    known,
  );
  // Read ahead of the record, as both kinds of decimals depend on it.
  const price = priceIn(given, type);
  // Read first because their sum stands in for a missing unitCount: 200 traded and 300 open make
  // 500.
  const [tradeQuantity, balanceQuantity] = [
    readDecimal(given.tradeQuantity),
    readDecimal(given.balanceQuantity),
  ];
  // Without this id the record gets no settlementAccount at all, rather than one with empty
  // fields.
  const { settlementAccountId } = given;
  return {
    ...stock,
    orderReferenceNumber: String(given.orderReferenceNumber ?? ''),
    accountId,
    securityBrokerageOrderType: type,
    securityBrokerageTradeType: sideIn(given.securityBrokerageTradeType),
    securitiesBrokerageOrderStatus: given.securitiesBrokerageOrderStatus,
    orderChannel: given.orderChannel,
    orderDate: readDay(given.orderDate),
    orderValidityDate: readDay(given.orderValidityDate),
    unitCount: readDecimal(given.unitCount) ?? sum(tradeQuantity, balanceQuantity),
    tradeQuantity,
    balanceQuantity,
    price,
    minimumPrice: readDecimal(given.minimumPrice),
    stopLossPrice: priceOf(given.stopLossPrice),
    averageExecutedPrice: priceOf(given.averageExecutedPrice),
    ...(settlementAccountId && {
      settlementAccount: payerIn({ settlementAccountId }, known),
    }),
    priceDecimals: priceDecimalsOf(known.rules, stock.stockMarket, price),
    typedDecimals: typedDecimalsOf(known.rules, stock.stockMarket, price),
  };
}

/** An order as it stands by now. What the bank leaves out is as it was. */
export function orderNow(
  given: Received<typeof placedStockOrder>,
  before: StockOrderRecord,
  known: Known,
): StockOrderRecord {
  // The type is taken from the listed order, even if the new reply has one, since priceIn chooses
  // by it which price counts.
  const { securityBrokerageOrderType } = before;
  const now = orderIn({ ...given, securityBrokerageOrderType }, before.accountId, known);
  // These defaults apply where the new value is undefined. Spreading now over before wouldn't do:
  // orderIn sets its keys even when they are undefined, and they would wipe out what was known. A
  // price of 0 is undefined by then, too, so the old price stays.
  const {
    securitiesBrokerageOrderStatus = before.securitiesBrokerageOrderStatus,
    orderValidityDate = before.orderValidityDate,
    unitCount = before.unitCount,
    tradeQuantity = before.tradeQuantity,
    balanceQuantity = before.balanceQuantity,
    price = before.price,
    stopLossPrice = before.stopLossPrice,
  } = now;
  // Names, accounts and days not listed here stay as they were. The decimals are worked out anew,
  // as the price may have changed, but with the market from before: now may only have the fallback
  // one.
  return {
    ...before,
    securitiesBrokerageOrderStatus,
    orderValidityDate,
    unitCount,
    tradeQuantity,
    balanceQuantity,
    price,
    stopLossPrice,
    priceDecimals: priceDecimalsOf(known.rules, before.stockMarket, price),
    typedDecimals: typedDecimalsOf(known.rules, before.stockMarket, price),
  };
}

/**
 * No currency is known here to fall back on, so a fee that names none gets an empty one. Sums are
 * read by readDecimal and keep a zero.
 */
export const adviceIn = (
  given: EntryOf<Reply<'ebrokerage/getTransactionAdvice'>['tradeAdvices']>,
): StockTradeAdvice => ({
  tradeReferenceNumber: given.tradeReferenceNumber ?? '',
  tradeDate: readDay(given.tradeDate),
  tradeQuantity: readDecimal(given.tradeQuantity),
  tradePrice: readDecimal(given.tradePrice),
  securityCurrencyTransactionAmount: readDecimal(given.securityCurrencyTransactionAmount),
  fees: feesIn(given.fees, ''),
  totalTransactionAmount: readDecimal(given.totalTransactionAmount),
});

/** Of an order that was carried out at once, the bank can say what it has come to. */
export function placedIn(
  {
    orderReferenceNumber,
    securitiesBrokerageOrderStatus,
    ...costs
  }: Reply<'ebrokerage/brokerageEquityOrderConfirmation'>,
  known: KnownCurrencies,
): PlacedStockOrder {
  // The currencies are filled in from known, so this tradeOrder is an object even if the reply has
  // none.
  const { tradeOrder, fees, totalTransactionAmount } = costsIn(costs, known);
  // That is why the conditions ask costs, the raw reply, and not the tradeOrder made above, which
  // would be true each time. Fees are shown only with a trade in the reply, while a total alone is
  // enough for the sums.
  return {
    ...(orderReferenceNumber !== undefined && { orderReferenceNumber: String(orderReferenceNumber) }),
    securitiesBrokerageOrderStatus,
    ...((costs.tradeOrder || totalTransactionAmount) && { tradeOrder, totalTransactionAmount }),
    ...(costs.tradeOrder && { fees }),
  };
}

/** Where the next page begins. One that would begin where this one did is none: it would come again and again. */
export const pageAfter = (start: string | undefined, next: string | undefined): string | undefined =>
  next && next !== start ? next : undefined;

/**
 * Orders without a number are left out, but a missing list, or one in which no entry has a number,
 * throws instead of passing for no orders. An empty nextStartIndex becomes undefined, so that it
 * doesn't look like a further page.
 */
export const ordersIn = (
  reply: Reply<'ebrokerage/getTradeStatusList'>,
  accountId: string,
  known: Known,
): StockOrderList => ({
  orderDetails: listed('orderReferenceNumber', reply.orderDetails).map((order) =>
    orderIn(order, accountId, known),
  ),
  nextStartIndex: reply.nextStartIndex || undefined,
});

/** As the bank takes it. It can't tell orders apart by words, by their type, and by how long they wait. */
export const queryOf = ({
  keyword: _,
  statusCodes = [],
  securityBrokerageOrderType,
  orderDuration,
  ...filter
}: TradeFilter) => ({ ...filter, securitiesBrokerageOrderStatus: statusCodes.join('|') || undefined });

/**
 * Whatever is unknown or not asked for fits; only two values that differ don't.
 */
const fits = (known: string | undefined, wanted: string | undefined): boolean =>
  !known || !wanted || known === wanted;

/**
 * What a filter leaves out narrows nothing. Neither do channels and statuses that the bank doesn't tell. By days it has
 * narrowed the list itself: an order may count by that on which it was placed, or on which it ended.
 */
export const isWanted =
  ({
    keyword = '',
    statusCodes,
    orderDuration,
    orderChannel,
    orderFromDate: _first,
    orderToDate: _last,
    ...wish
  }: TradeFilter) =>
  (order: StockOrderRecord): boolean => {
    // What is left in wish is compared with the order's field of the same name. Here an order that
    // lacks the field doesn't pass, unlike with channel, status and duration, which go through
    // fits.
    const { orderDate, orderValidityDate, securitiesBrokerageOrderStatus: status } = order;
    // The bank's order has no such field, so it is worked out from two days. They are written year
    // first and compare rightly as texts: placed on 2026-12-31 and valid until 2027-01-07 is
    // GOOD_TILL_DATE, the same day twice is DAY. If either is missing, any duration fits.
    const duration =
      orderDate && orderValidityDate && (orderValidityDate > orderDate ? 'GOOD_TILL_DATE' : 'DAY');
    // All conditions have to hold. The keyword is looked for in name, code and order number
    // together, so its words may be spread over them.
    return (
      (Object.keys(wish) as (keyof typeof wish & keyof StockOrderRecord)[]).every(
        (name) => !wish[name] || wish[name] === order[name],
      ) &&
      holdsWords(`${order.stockName} ${order.stockCode} ${order.orderReferenceNumber}`, keyword) &&
      (!statusCodes || statusCodes.some((one) => fits(status, one))) &&
      fits(order.orderChannel, orderChannel) &&
      fits(duration, orderDuration)
    );
  };
