import { inject, Injectable } from '@angular/core';
import { catchError, defaultIfEmpty, forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import type { Request } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { saveFile } from '#business/api/save-file';
import { having, isSet, needed, numberIn, readBy, rsData, type ServiceReply } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountBy } from '#core/stores/customer-profile';
import { LumoraService } from '#lumora/stores/lumora-service';
import { type CrossRates, crossRates, pairsOf } from './exchange-rates';
import * as read from './stock-readers';
import {
  type AnalystConsensus,
  type BrokerageAccount,
  type BrokerageAccounts,
  type ChartInterval,
  type ChartSpan,
  type CoverageStatus,
  type CustomerAgreement,
  type DerivativeKnowledge,
  exchangeOf,
  isOpen,
  marketBy,
  type NamedStock,
  type NewsHeadline,
  type NewsStory,
  type PlacedStockOrder,
  type PricedStock,
  type RankedStock,
  type RankingCriterion,
  type ReviewedStockOrder,
  type StockChart,
  type StockChangeWish,
  type StockHoldings,
  type StockMarket,
  StockMarketCode,
  type StockOrderList,
  type StockOrderRecord,
  type StockOrderStatus,
  type StockOrderWish,
  type StockQuote,
  type StockTradeAdvice,
  type StockWatchlist,
  type TradeFilter,
} from './stock-records';

type Reply<Data> = Observable<ServiceReply<Data> | null>;

export interface NewsWish {
  readonly stockMarket?: StockMarket;
  readonly stockCode?: string;
  readonly newsCategoryCode?: string;
  readonly nextStartIndex?: string;
  readonly numberOfRecords?: string;
}

/** A share: the same code can stand for another one elsewhere. */
export type StockKey = Pick<NamedStock, 'stockCode'> & Partial<Pick<NamedStock, 'stockName' | 'stockMarket'>>;

type LocatedStock = StockKey & Pick<NamedStock, 'stockMarket'>;

/** What screens and pages want drawn is their own affair. The bank draws a picture, too, if it hears how. */
const chartStyle = {
  ...{ chartHeight: '240', chartWidth: '360', stockChartDisplayFunctionCode: 'PRICE', titleStyle: 'NONE' },
  ...{ chartDisplayIndicator: 'N', stockDataIndicator: 'Y', chartStyle: 'LINE' },
};

/** Pages that the phone's own app has opened ask for the same by other names. */
const services = {
  here: {
    waiting: 'ebrokerage/getTradeStatusList',
    holdings: 'ebrokerage/getStockHoldings',
    past: 'ebrokerage/getTransactionHistory',
  },
  native: {
    waiting: 'ebrokerage/brokerageTradeStatus',
    holdings: 'ebrokerage/brokerageRetrieveCustomerStockHoldings',
    /** With those that still wait. */
    past: 'ebrokerage/brokerageStockTransactionHistory',
  },
} as const;

declare module '#core/stores/values' {
  interface CustomerValues {
    /** Why the bank couldn't say how many shares the customer can sell, the last time that it couldn't. */
    EbrokerageError: {
      readonly EbrokerageErrorcode: unknown;
      readonly Identifier: string;
      readonly ContentIdentifier: string;
    };
  }
}

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** The phone's own app has opened the pages on shares. */
    isWESLEBRKFlow: boolean;
  }
}

/** Several as the bank takes them. */
const joined = (texts: readonly string[]): string | undefined => texts.join('|') || undefined;

/** The markets' shares, and all that it takes to trade in them, for screens and pages alike. */
@Injectable({ providedIn: 'root' })
export class EBrokerageApiService extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly common = inject(CommonService);
  private readonly values = inject(LumoraService);
  /** As the bank has told of them last. */
  @Lasts('session') private accounts?: readonly BrokerageAccount[] = undefined;

  private get services() {
    return services[this.values.getValue('isWESLEBRKFlow') ? 'native' : 'here'];
  }

  /** With a market, those that trade there. */
  getBrokerageEquitySettlementAccounts(stockMarket?: StockMarket): Reply<BrokerageAccounts> {
    const query = { stockMarket, nextStartIndex: '' };
    return this.call('ebrokerage/getBrokerageEquitySettlementAccounts', { query }).pipe(
      readBy((reply) => read.accountsIn(reply, this.known())),
      tap((reply) => {
        if (!stockMarket && reply?.rs?.success) this.accounts = reply.rs.rsData.brokerageAccounts;
      }),
    );
  }

  /** What the bank leaves out of its replies. */
  private known(market = this.home): read.Known {
    const config = this.appStore.getGlobalConfig();
    return {
      market,
      rules: config.functionsEligible,
      profile: this.appStore.getCustomerProfile(),
      mask: config.getMaskCharacter() || undefined,
    };
  }

  /** Where the customer is at home, if shares are traded there. */
  private get home(): StockMarket {
    return marketBy(this.common.countryCode) ?? StockMarketCode.US;
  }

  /**
   * The bank wants to hear which of his accounts asks: the first that trades on the market, or just his first. Nobody
   * needs one to ask.
   */
  private asking<Answer>(
    market: StockMarket | undefined,
    ask: (accountId?: string) => Observable<Answer>,
  ): Observable<Answer> {
    const accounts = this.accounts
      ? of(this.accounts)
      : this.once('brokerageAccounts', () => this.getBrokerageEquitySettlementAccounts()).pipe(
          map((found) => found?.brokerageAccounts ?? []),
        );
    return accounts.pipe(
      map(
        (all) =>
          all.find(({ stockDetails }) => stockDetails.some((one) => one.stockMarket === market)) ?? all[0],
      ),
      switchMap((account) => ask(account?.accountId)),
    );
  }

  /** By a part of the name or of the code. Without markets, on all. */
  predictiveSearch(
    stockNameContains: string,
    markets: readonly StockMarket[] = [],
  ): Reply<{ readonly stockList: readonly NamedStock[] }> {
    const query = { stockNameContains, stockMarket: joined(markets) };
    return this.call('ebrokerage/predictiveSearch', { query }).pipe(
      readBy((reply) => ({ stockList: read.foundIn(reply, this.known(markets[0])) })),
    );
  }

  /**
   * Of one share. Who doesn't say where it is traded means the first market on which the bank finds its code. Prices of
   * this moment are counted, and can cost; delayed ones don't. Where the bank has none, the share is all that is known.
   */
  getQuote({ stockCode, stockName, stockMarket }: StockKey, isDelayed = false): Reply<StockQuote> {
    const share: Observable<LocatedStock | undefined> = stockMarket
      ? of({ stockCode, stockName, stockMarket })
      : this.predictiveSearch(stockCode).pipe(
          map((reply) => rsData(reply).stockList.find((one) => one.stockCode === stockCode)),
        );
    return share.pipe(
      switchMap((found = { stockCode, stockName, stockMarket: this.home }) =>
        (isDelayed
          ? this.retrieveQuotationProcedureForDelayStock(found)
          : this.retrieveQuotationProcedure(found.stockMarket, stockCode)
        ).pipe(readBy(({ stockCodes: [quote] }) => quote ?? read.unpriced(found, this.known()))),
      ),
    );
  }

  /** Of several on one market. */
  retrieveQuotationProcedure(
    stockMarket: StockMarket,
    ...stockCodes: readonly string[]
  ): Reply<{ readonly stockCodes: readonly StockQuote[] }> {
    return this.asking(stockMarket, (accountId) =>
      this.call('ebrokerage/retrieveQuotationProcedure', {
        query: { stockMarket, stockCode: stockCodes.join('|'), accountId },
      }),
    ).pipe(
      readBy(({ stockCodes: quotes = [] }) => ({
        stockCodes: quotes.map((quote) => read.quoteIn(quote, this.known(stockMarket))),
      })),
    );
  }

  /** The same some minutes late, which costs nothing. */
  retrieveQuotationProcedureForDelayStock({
    stockCode,
    stockMarket,
  }: Pick<NamedStock, 'stockCode' | 'stockMarket'>): Reply<{ readonly stockCodes: readonly StockQuote[] }> {
    return this.asking(stockMarket, (accountId) =>
      this.call('ebrokerage/retrieveQuotationProcedureForDelayStock', {
        uri: [stockCode],
        query: { stockMarket, accountId },
      }),
    ).pipe(
      readBy(({ stockCodes: quotes = [] }) => ({
        stockCodes: quotes.map((quote) => read.quoteIn({ stockCode, ...quote }, this.known(stockMarket))),
      })),
    );
  }

  /** How its price has moved. */
  retrieveStockChart(
    { stockCode, stockMarket }: Pick<NamedStock, 'stockCode' | 'stockMarket'>,
    stockActivityDuration: ChartSpan,
    stockActivityFrequency: ChartInterval,
  ): Reply<StockChart> {
    const body = { stockMarket, stockActivityDuration, stockActivityFrequency, ...chartStyle };
    return this.call('ebrokerage/retrieveStockChart', { uri: [stockCode], body }).pipe(
      readBy(({ prices = [] }) => ({
        prices: prices.flatMap(({ time, price: given }) => {
          const price = readDecimal(given);
          return time && price ? [{ time, price }] : [];
        }),
      })),
    );
  }

  retrieveAnalystConsensus(stockCode: string): Reply<AnalystConsensus> {
    return this.call('ebrokerage/retrieveAnalystConsensus', { uri: [stockCode] }).pipe(
      readBy(read.consensusIn),
    );
  }

  inquireTopRank(
    stockMarket: StockMarket,
    rankingCriteria: RankingCriterion,
  ): Reply<{ readonly securitiesProduct: readonly RankedStock[] }> {
    const stockExchangeCode = exchangeOf(stockMarket).ranked;
    return this.asking(stockMarket, (accountId) =>
      this.call('ebrokerage/topTenHoldings', { query: { stockExchangeCode, rankingCriteria, accountId } }),
    ).pipe(readBy((reply) => ({ securitiesProduct: read.rankedIn(reply, this.known(stockMarket)) })));
  }

  /** The latest first, page by page. */
  getStockNewsHeadlineList({
    nextStartIndex: pageNumber,
    ...wish
  }: NewsWish): Reply<{ readonly newsHeadlines: readonly NewsHeadline[]; readonly nextStartIndex?: string }> {
    return this.asking(wish.stockMarket ?? this.home, (accountid) =>
      this.call('ebrokerage/retrieveStockNewsHeadlines', {
        query: { accountid },
        body: { ...wish, pageNumber },
      }),
    ).pipe(readBy(read.headlinesIn));
  }

  getStockNewsHeadlineDetail(storyId: string): Reply<{ readonly newsStory: NewsStory }> {
    return this.asking(this.home, (accountId) =>
      this.call('ebrokerage/retrieveStockNewsHeadlinesDetails', { query: { storyId, accountId } }),
    ).pipe(readBy(({ newsStory }) => ({ newsStory: read.storyIn(needed(newsStory), storyId) })));
  }

  /** Where the provider of the market's data shows more of it. */
  fetchTrToken(key: string): Observable<string> {
    return this.call('ebrokerage/getTrToken', { uri: [key] }).pipe(
      map((access) => {
        const { trHostURL, trChannelId = '', trId = '', trRegion = '', trToken = '' } = access ?? {};
        const query = { channel: trChannelId, id: trId, region: trRegion, token: trToken.replace('\n', '') };
        return `${needed(trHostURL)}?${new URLSearchParams(query)}`;
      }),
    );
  }

  /** Whether the share is a fund in which he may trade. */
  fetchETFStocks({ stockCode, stockMarket }: Pick<NamedStock, 'stockCode' | 'stockMarket'>): Reply<boolean> {
    return this.call('ebrokerage/getETFstocks', { query: { stockMarket, stockCode } }).pipe(
      readBy((reply) => !('RetrieveETFStockResponse' in reply)),
    );
  }

  /** Between each two of the currencies. */
  getBulkRates(currencies: readonly string[]): Reply<CrossRates> {
    const { functionsEligible } = this.appStore.getGlobalConfig().getLumoraRules();
    const amount = functionsEligible?.eBrokerageLumoraRule?.bulkFXRateFromAmount;
    const fromAmount = readDecimal(amount) ?? ('1000' as Decimal);
    const fxList = pairsOf(currencies, fromAmount);
    if (fxList.length === 0) return of({ rs: { success: true, rsData: {} } });
    return this.call('ebrokerage/getBulkRatesForEbrkStkHoldings', { body: { fxList } }).pipe(
      readBy(({ bulkFxRate = [] }) => crossRates(bulkFxRate, fromAmount)),
    );
  }

  // What he has agreed to, and what he knows

  retrieveCustomerAgreement(): Reply<CustomerAgreement> {
    return this.call('ebrokerage/retrieveCustomerAgreement').pipe(readBy(read.agreementIn));
  }

  updateCustomerAgreement(
    {
      stockMarkets,
      ...agreement
    }: { readonly thirdPartyAgreementFlag?: boolean; readonly stockMarkets: readonly StockMarket[] },
    whereToLook: WhereToLook,
  ): Plan {
    const marketAgreementDetails = stockMarkets.map((stockMarket) => ({
      stockMarket,
      marketAgreementFlag: true,
    }));
    return this.steps
      .given({ ...agreement, marketAgreementDetails })
      .request((body) => this.call('ebrokerage/updateCustomerAgreement', { body }), { whereToLook });
  }

  /** For an order, of the share that he wants to trade. */
  getCoverageStatus(
    stock: Partial<StockKey> = {},
    checkType = 'CHECK_COVERAGE_STATUS',
  ): Reply<CoverageStatus> {
    const { stockCode, stockMarket } = stock;
    return this.call('ebrokerage/getCoverageStatusReminderFlag', {
      body: { checkType, stockCode, stockMarket },
    }).pipe(
      readBy((reply) => ({
        policyCoverageFlag: isSet(reply.policyCoverageFlag),
        preClearanceStockTradingFlag: isSet(reply.preClearanceStockTradingFlag),
      })),
    );
  }

  updateKnowledgeAndExperience(
    accountId: string,
    { sourceOfDerivative, products }: DerivativeKnowledge,
    whereToLook: WhereToLook,
  ): Plan {
    const known = products.map((productClass) => ({
      productClass,
      knowledgeFlag: true,
      experienceFlag: true,
    }));
    return this.steps
      .given({ sourceOfDerivative, products: known })
      .request((body) => this.call('ebrokerage/updateKnowledgeAndExperience', { uri: [accountId], body }), {
        whereToLook,
      });
  }

  /** What has become of the offer with which he has come. It is told of customers in a campaign only; nobody waits for it. */
  updateOfferStatus(offerId: string, offerStatus: 'ACCEPTED' | 'CONVERTED'): void {
    const { retailOfferId, retailWaveId, retailCampaignId } = this.appStore.getCustomerProfile() ?? {};
    if (!retailOfferId) return;
    const body = { offerId, offerStatus, waveId: retailWaveId, campaignId: retailCampaignId };
    this.call('ebrokerage/updateOfferStatus', { body }).subscribe({ error: () => undefined });
  }

  // Orders

  /** The days until which an order can wait on the market. Where the bank tells none, it can be for today. */
  inquireTradingDates(stockMarket: StockMarket): Reply<readonly string[]> {
    return this.call('ebrokerage/inquireTradingDates', { query: { stockMarket } }).pipe(
      readBy(({ tradingDates = [] }) => tradingDates),
    );
  }

  /** By market, how many shares make a lot there. Asked for once. */
  getOddLotValidation(): Observable<Readonly<Partial<Record<StockMarket, number>>>> {
    const body = { codedValue: [{ codeIndex: 'TRADENOW_ODDLOT' }] };
    return this.once('oddLotValidationMapping', () =>
      this.call('ebrokerage/getBrokerageMultipleRetrieve', { body }),
    ).pipe(
      map((found) =>
        Object.fromEntries(
          (found?.codedValue ?? []).flatMap(({ codeValue, codeDescription }) => {
            const [market, lot] = [marketBy(codeValue), numberIn(codeDescription)];
            return market && lot ? [[market, lot]] : [];
          }),
        ),
      ),
    );
  }

  /** How many of these shares he can sell from the account. */
  sellableQuantity(
    accountId: string,
    { stockCode, stockMarket, currencyCode: stockCurrency }: NamedStock,
  ): Reply<Decimal> {
    return this.call('ebrokerage/brokerageEquityHoldingsMiniDetailsInquiry', {
      query: { accountId, stockCode, stockCurrency, stockMarket },
    }).pipe(
      readBy((found) => read.sellableIn(found, accountId, stockCode)),
      tap({
        error: (EbrokerageErrorcode: unknown) =>
          this.appStore.addCustStore('EbrokerageError', {
            EbrokerageErrorcode,
            Identifier: 'BrokerageEquityHoldingInquiry',
            ContentIdentifier: 'TradeNow200',
          }),
      }),
    );
  }

  /** Changes nothing yet. The codes of its refusals are in `StockHindrance`. */
  brokerageEquityOrderPreprocess(accountId: string, wish: StockOrderWish): Reply<ReviewedStockOrder> {
    const { price, ...rest } = wish;
    const isLowest = wish.securityBrokerageOrderType === 'STOP_LOSS_ORDER';
    const currencies = {
      securityCurrencyCode: exchangeOf(wish.stockMarket).currency,
      localCurrencyCode: accountBy(this.appStore.getCustomerProfile(), wish.settlementAccountId)?.currency,
    };
    return this.call('ebrokerage/postOrderPreprocess', {
      uri: [accountId],
      body: { ...rest, ...(isLowest ? { minimumPrice: price } : { price }) },
    }).pipe(readBy((reply) => read.reviewIn(reply, needed(reply.controlFlowId), currencies)));
  }

  /** An order that is to be changed, as it stands by now. Refused as "NO_OPEN_ORDER" once it doesn't wait any longer. */
  getStockTradeModification(order: StockOrderRecord): Reply<StockOrderRecord> {
    const { accountId, orderReferenceNumber } = order;
    return this.call('ebrokerage/getStockTradeModification', {
      uri: [accountId],
      query: { orderReferenceNumber },
    }).pipe(readBy((reply) => read.orderNow(reply, order, this.known(order.stockMarket))));
  }

  /** Reviews a change of it. Changes nothing yet. */
  brokerageEquityOrderPreprocessUpdate(
    { accountId, currencyCode, settlementAccount }: StockOrderRecord,
    body: StockChangeWish,
  ): Reply<ReviewedStockOrder> {
    const currencies = {
      securityCurrencyCode: currencyCode,
      localCurrencyCode: settlementAccount?.currencyCode,
    };
    return this.call('ebrokerage/brokerageEquityOrderPreprocess', { uri: [accountId], body }).pipe(
      readBy((reply) => read.reviewIn(reply, needed(reply.controlFlowId), currencies)),
    );
  }

  /** Places what was reviewed, or changes the order that was. */
  brokerageEquityOrderConfirmation(
    { controlFlowId, tradeOrder }: ReviewedStockOrder,
    whereToLook: WhereToLook,
  ): Plan<PlacedStockOrder> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('tradeNow')
      .request(
        (body) =>
          this.call('ebrokerage/brokerageEquityOrderConfirmation', { body }).pipe(
            readBy((reply) => read.placedIn(reply, tradeOrder)),
          ),
        { whereToLook },
      );
  }

  /** Refused as "NO_OPEN_ORDER" when it has been carried out in the meantime. */
  brokerageEquityOrderDelete(
    { accountId, orderReferenceNumber }: Pick<StockOrderRecord, 'accountId' | 'orderReferenceNumber'>,
    whereToLook: WhereToLook,
  ): Plan {
    return this.steps
      .given({ orderReferenceNumber })
      .request((query) => this.call('ebrokerage/brokerageStockDelete', { uri: [accountId], query }), {
        whereToLook,
      });
  }

  /** Those that still wait. The bank gives all of them: the filter is the app's. */
  getStockTradeList(
    accountId: string,
    { nextStartIndex, ...filter }: TradeFilter = {},
  ): Reply<StockOrderList> {
    return this.filled(read.isWanted(filter), nextStartIndex, (next) =>
      this.call(this.services.waiting, { uri: [accountId], query: { nextStartIndex: next } }).pipe(
        readBy((reply) => read.ordersIn(reply, accountId, this.known())),
      ),
    );
  }

  /** Those that don't, the latest first. */
  getStockTransactionHistory(
    accountId: string,
    { nextStartIndex, ...filter }: TradeFilter,
  ): Reply<StockOrderList> {
    const isMeant = (order: StockOrderRecord) => !isOpen(order) && read.isWanted(filter)(order);
    return this.filled(isMeant, nextStartIndex, (next) =>
      this.call(this.services.past, {
        uri: [accountId],
        query: { ...read.queryOf(filter), nextStartIndex: next },
      }).pipe(readBy((reply) => read.ordersIn(reply, accountId, this.known()))),
    );
  }

  /** Those of these statuses, or all that don't wait. */
  consumerInvestments(
    accountId: string,
    statusCodes: readonly StockOrderStatus[] | 'past',
    start?: string,
  ): Reply<StockOrderList> {
    const filter = statusCodes === 'past' ? {} : { statusCodes };
    const isMeant = (order: StockOrderRecord) =>
      statusCodes === 'past' ? !isOpen(order) : read.isWanted(filter)(order);
    return this.filled(isMeant, start, (nextStartIndex) =>
      this.call('ebrokerage/brokerageStockTransactionHistory', {
        uri: [accountId],
        query: { ...read.queryOf(filter), nextStartIndex },
      }).pipe(readBy((reply) => read.ordersIn(reply, accountId, this.known()))),
    );
  }

  /** A page on which no order is meant is passed over. */
  private filled(
    isMeant: (order: StockOrderRecord) => boolean,
    start: string | undefined,
    ask: (nextStartIndex?: string) => Reply<StockOrderList>,
  ): Reply<StockOrderList> {
    return ask(start).pipe(
      readBy(({ orderDetails, nextStartIndex }) => ({
        orderDetails: orderDetails.filter(isMeant),
        nextStartIndex,
      })),
      switchMap((reply) => {
        const { orderDetails = [], nextStartIndex } = reply?.rs?.success ? reply.rs.rsData : {};
        return nextStartIndex && orderDetails.length === 0
          ? this.filled(isMeant, nextStartIndex, ask)
          : of(reply);
      }),
    );
  }

  /** Of an order that was carried out: each trade, with what it has cost. */
  getStockTradeAdvice({
    accountId,
    orderReferenceNumber,
  }: Pick<StockOrderRecord, 'accountId' | 'orderReferenceNumber'>): Reply<{
    readonly tradeAdvices: readonly StockTradeAdvice[];
  }> {
    return this.call('ebrokerage/getTransactionAdvice', {
      uri: [accountId],
      query: { orderReferenceNumber },
    }).pipe(readBy(({ tradeAdvices = [] }) => ({ tradeAdvices: tradeAdvices.map(read.adviceIn) })));
  }

  /** On one market, or on all. */
  getStockHoldingList(
    accountId: string,
    stockMarket?: StockMarket,
    nextStartIndex = '',
  ): Reply<StockHoldings> {
    return this.call(this.services.holdings, {
      uri: [accountId],
      query: { stockMarket, nextStartIndex },
    }).pipe(
      readBy(({ brokerageHoldings, nextStartIndex: next }) => ({
        brokerageHoldings: having('stockCode', brokerageHoldings).map((held) =>
          read.holdingIn(held, accountId, this.known(stockMarket)),
        ),
        nextStartIndex: next || undefined,
      })),
    );
  }

  /** Answers once the phone has the file. */
  downloadStkHoldingExcel(
    selectedAccountIndex: string,
    selectedMarketIndex: string,
    fileName: string,
  ): Observable<'success'> {
    const query = { selectedAccountIndex, selectedMarketIndex };
    return this.saved(this.bank.readFile('ebrokerage/getStockHoldingsExcel', { query }), fileName);
  }

  downloadStockHistoryExcel(
    query: Omit<
      Request<'ebrokerage/getStockHistroyExcel'>['query'],
      'dateRangeSelected' | 'selectedDateRangeIndex'
    >,
    fileName: string,
  ): Observable<'success'> {
    const range = { dateRangeSelected: false, selectedDateRangeIndex: '' };
    return this.saved(
      this.bank.readFile('ebrokerage/getStockHistroyExcel', { query: { ...query, ...range } }),
      fileName,
    );
  }

  private saved(file$: Observable<Blob>, fileName: string): Observable<'success'> {
    return file$.pipe(
      map((file) => {
        saveFile(file, fileName);
        return 'success' as const;
      }),
    );
  }

  // Watchlists

  /** With the codes on each. What is on a list that fails to load is not known. */
  getWatchLists(): Reply<{ readonly watchlists: readonly StockWatchlist[] }> {
    return this.call('ebrokerage/getWatchLists').pipe(
      map(rsData),
      map(({ marketIdList = [] }) => [
        ...new Set(
          marketIdList.flatMap(({ watchList }) =>
            having('watchListName', watchList).map(({ watchListName }) => watchListName),
          ),
        ),
      ]),
      switchMap((names) => forkJoin(names.map((name) => this.codesOn(name))).pipe(defaultIfEmpty([]))),
      map((watchlists) => ({ rs: { success: true, rsData: { watchlists } } })),
    );
  }

  private codesOn(watchListName: string): Observable<StockWatchlist> {
    const list = { watchlistId: watchListName, watchlistName: watchListName, defaultWatchlistFlag: false };
    return this.asking(this.home, (accountId) =>
      this.call('ebrokerage/getStockWatchList', {
        body: { watchListName, accountId, stockCodeOnlyRequired: true },
      }),
    ).pipe(
      map((reply) => having('stockId', rsData(reply).watchLists)),
      map((stocks) => ({ ...list, stockCodes: stocks.map(({ stockId }) => stockId) })),
      catchError(() => of(list)),
    );
  }

  /** The shares on one, with their prices. */
  getStockWatchList(
    watchListName: string,
    stockMarket?: StockMarket,
  ): Reply<{ readonly watchLists: readonly PricedStock[] }> {
    return this.asking(stockMarket ?? this.home, (accountId) =>
      this.call('ebrokerage/getStockWatchList', { body: { watchListName, stockMarket, accountId } }),
    ).pipe(readBy((reply) => ({ watchLists: read.watchedIn(reply, this.known(stockMarket)) })));
  }

  /** Refused as "BAD_NAME", "NAME_TAKEN" or "TOO_MANY_LISTS". */
  createNewWatchList(watchListName: string, stockCodes: readonly string[], whereToLook: WhereToLook): Plan {
    return this.updateWatchLists({ actionCode: 'CREATE', watchListName, stockCodes }, whereToLook);
  }

  renameWatchList(watchListName: string, newWatchListName: string, whereToLook: WhereToLook): Plan {
    return this.updateWatchLists({ actionCode: 'RENAME', watchListName, newWatchListName }, whereToLook);
  }

  deleteWatchList(watchListName: string, whereToLook: WhereToLook): Plan {
    return this.updateWatchLists({ actionCode: 'DELETE', watchListName }, whereToLook);
  }

  private updateWatchLists(
    change: Request<'ebrokerage/updateWatchLists'>['body'],
    whereToLook: WhereToLook,
  ): Plan {
    return this.steps
      .given(change)
      .request((body) => this.call('ebrokerage/updateWatchLists', { body }), { whereToLook });
  }

  /** Refused as "LIST_FULL" at 50 shares. */
  updateStockWatchList(
    watchListName: string,
    actionCode: 'ADD' | 'DELETE',
    stockCodes: readonly string[],
    whereToLook: WhereToLook,
  ): Plan {
    return this.steps
      .given({ actionCode, watchListName, stockCodes })
      .request((body) => this.call('ebrokerage/updateStockWatchList', { body }), { whereToLook });
  }
}
