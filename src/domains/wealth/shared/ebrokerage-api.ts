import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { saveFile } from '#business/api/save-file';
import type { ServiceReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type {
  AnalystConsensus,
  BrokerageAccount,
  ChartInterval,
  ChartSpan,
  CoverageStatus,
  CustomerAgreement,
  DerivativeKnowledge,
  NamedStock,
  NewsHeadline,
  NewsStory,
  PlacedStockOrder,
  PricedStock,
  RankedStock,
  RankingCriterion,
  ReviewedStockOrder,
  StockChart,
  StockChangeWish,
  StockHoldings,
  StockMarket,
  StockOrderList,
  StockOrderRecord,
  StockOrderWish,
  StockQuote,
  StockTradeAdvice,
  StockWatchlist,
  TradeFilter,
} from './stock-records';

type Reply<Data> = Observable<ServiceReply<Data> | null>;

export interface NewsWish {
  readonly stockMarket?: StockMarket;
  readonly stockCode?: string;
  readonly newsCategory?: string;
  readonly nextStartIndex?: string;
  readonly numberOfRecords?: string;
}

export interface CurrencyPair {
  readonly fromCurrencyCode: string;
  readonly toCurrencyCode: string;
}

/** Places in the lists from which the customer has chosen. */
export interface SheetPlace {
  readonly selectedAccountIndex: string;
  readonly selectedMarketIndex: string;
}

interface HistoryChoice
  extends SheetPlace, Pick<TradeFilter, 'securityBrokerageOrderType' | 'orderDuration'> {
  readonly selectedTradeActionIndex: string;
  readonly selectedChannelIndex: string;
  /** Among the statuses. */
  readonly selectedFilterIndex: string;
  readonly startDate: string;
  readonly endDate: string;
  readonly txtSymbol: string;
}

const group = 'ebrokerage';

/** Several markets as the bank takes them. */
const joined = (markets: readonly StockMarket[]) => markets.join('|');

/** The markets' shares, and all that it takes to trade in them, for screens and pages alike. */
@Injectable({ providedIn: 'root' })
export class EBrokerageApiService extends ApiBase {
  private readonly steps = inject(Steps);

  /** With a market, those that trade there. */
  getBrokerageEquitySettlementAccounts(
    stockMarket?: StockMarket,
  ): Reply<{ readonly brokerageAccounts: readonly BrokerageAccount[] }> {
    return this.request(group, 'getBrokerageEquitySettlementAccounts', {}, { queryParam: { stockMarket } });
  }

  /** By a part of the name or of the code. Without markets, on all. */
  predictiveSearch(
    stockNameContains: string,
    markets: readonly StockMarket[] = [],
  ): Reply<{ readonly stockList: readonly NamedStock[] }> {
    const queryParam = { stockNameContains, stockMarket: joined(markets) };
    return this.request(group, 'predictiveSearch', {}, { queryParam });
  }

  retrieveQuotationProcedure(
    ...stockCodes: readonly string[]
  ): Reply<{ readonly stockCodes: readonly StockQuote[] }> {
    const queryParam = { stockCode: stockCodes.join('|') };
    return this.request(group, 'retrieveQuotationProcedure', {}, { queryParam });
  }

  /** How its price has moved. */
  retrieveStockChart(
    { stockCode, stockMarket }: Pick<NamedStock, 'stockCode' | 'stockMarket'>,
    stockActivityDuration: ChartSpan,
    stockActivityFrequency: ChartInterval,
  ): Reply<StockChart> {
    const wish = { stockMarket, stockActivityDuration, stockActivityFrequency };
    return this.request(group, 'retrieveStockChart', wish, { uriParam: [stockCode] });
  }

  retrieveAnalystConsensus(stockCode: string): Reply<AnalystConsensus> {
    return this.request(group, 'retrieveAnalystConsensus', {}, { uriParam: [stockCode] });
  }

  inquireTopRank(
    stockMarket: StockMarket,
    rankingCriteria: RankingCriterion,
  ): Reply<{ readonly securitiesProduct: readonly RankedStock[] }> {
    return this.request(group, 'topTenHoldings', {}, { queryParam: { stockMarket, rankingCriteria } });
  }

  /** The latest first, page by page. */
  getStockNewsHeadlineList(
    wish: NewsWish,
  ): Reply<{ readonly newsHeadlines: readonly NewsHeadline[]; readonly nextStartIndex?: string }> {
    return this.request(group, 'retrieveStockNewsHeadlines', {}, { queryParam: { ...wish } });
  }

  getStockNewsHeadlineDetail(storyId: string): Reply<{ readonly newsStory: NewsStory }> {
    return this.request(group, 'retrieveStockNewsHeadlinesDetails', {}, { queryParam: { storyId } });
  }

  getBulkRates(fxList: readonly CurrencyPair[]): Reply<{
    readonly bulkFxRate: readonly {
      readonly fromCurrency: string;
      readonly toCurrency: string;
      readonly foreignExchangeRate: Decimal;
    }[];
  }> {
    return this.request(group, 'bulkFxRates', { fxList });
  }

  // What he has agreed to, and what he knows

  retrieveCustomerAgreement(): Reply<CustomerAgreement> {
    return this.request(group, 'retrieveCustomerAgreement', {});
  }

  updateCustomerAgreement(
    agreement: { readonly thirdPartyAgreementFlag?: boolean; readonly stockMarkets: readonly StockMarket[] },
    whereToLook: WhereToLook,
  ): Plan<CustomerAgreement> {
    return this.steps
      .given(agreement)
      .request((given) => this.request<CustomerAgreement>(group, 'updateCustomerAgreement', given), {
        whereToLook,
      });
  }

  getCoverageStatus(): Reply<CoverageStatus> {
    return this.request(group, 'coverageStatus', {});
  }

  updateKnowledgeAndExperience(
    accountId: string,
    knowledge: DerivativeKnowledge,
    whereToLook: WhereToLook,
  ): Plan {
    return this.steps
      .given(knowledge)
      .request(
        (given) => this.request(group, 'updateKnowledgeAndExperience', given, { uriParam: [accountId] }),
        { whereToLook },
      );
  }

  // Orders

  /** Changes nothing yet. The codes of its refusals are in `StockHindrance`. */
  brokerageEquityOrderPreprocess(accountId: string, wish: StockOrderWish): Reply<ReviewedStockOrder> {
    return this.request(group, 'postOrderPreprocess', wish, { uriParam: [accountId] });
  }

  /** The same for an order that is to be changed. */
  brokerageEquityOrderPreprocessUpdate(accountId: string, wish: StockChangeWish): Reply<ReviewedStockOrder> {
    return this.request(group, 'brokerageEquityOrderPreprocess', wish, { uriParam: [accountId] });
  }

  /** Places what was reviewed, or changes the order that was. */
  brokerageEquityOrderConfirmation(
    { controlFlowId }: ReviewedStockOrder,
    whereToLook: WhereToLook,
  ): Plan<PlacedStockOrder> {
    return this.steps
      .given({ controlFlowId })
      .stepUp('tradeNow')
      .request((order) => this.request<PlacedStockOrder>(group, 'brokerageEquityOrderConfirmation', order), {
        whereToLook,
      });
  }

  /** Refused as "NO_OPEN_ORDER" when it has been carried out in the meantime. */
  brokerageEquityOrderDelete(
    { accountId, orderReferenceNumber }: Pick<StockOrderRecord, 'accountId' | 'orderReferenceNumber'>,
    whereToLook: WhereToLook,
  ): Plan {
    return this.steps
      .given({ orderReferenceNumber })
      .request((order) => this.request(group, 'brokerageStockDelete', order, { uriParam: [accountId] }), {
        whereToLook,
      });
  }

  /** Those that still wait. */
  getStockTradeList(accountId: string, filter: TradeFilter = {}): Reply<StockOrderList> {
    return this.list('getTradeStatusList', accountId, { ...filter });
  }

  /** Those that don't, the latest first. */
  getStockTransactionHistory(accountId: string, filter: TradeFilter): Reply<StockOrderList> {
    return this.list('getTransactionHistory', accountId, { ...filter });
  }

  /** Of an order that was carried out: each trade, with what it has cost. */
  getStockTradeAdvice({
    accountId,
    orderReferenceNumber,
  }: Pick<StockOrderRecord, 'accountId' | 'orderReferenceNumber'>): Reply<{
    readonly tradeAdvices: readonly StockTradeAdvice[];
  }> {
    return this.request(
      group,
      'getTransactionAdvice',
      {},
      { uriParam: [accountId], queryParam: { orderReferenceNumber } },
    );
  }

  /** @param only the market or the share, where not all are wanted. */
  getStockHoldingList(
    accountId: string,
    only: { readonly stockMarket?: StockMarket; readonly stockCode?: string } = {},
    nextStartIndex?: string,
  ): Reply<StockHoldings> {
    return this.list('getStockHoldings', accountId, { ...only, nextStartIndex });
  }

  /** Answers once the phone has the file. */
  downloadStkHoldingExcel(place: SheetPlace, fileName: string): Observable<'success'> {
    return this.download('getStockHoldingsExcel', { ...place }, fileName);
  }

  downloadStockHistoryExcel(choice: HistoryChoice, fileName: string): Observable<'success'> {
    return this.download('getStockHistroyExcel', { ...choice }, fileName);
  }

  // Watchlists

  getWatchLists(): Reply<{ readonly watchlists: readonly StockWatchlist[] }> {
    return this.request(group, 'getWatchLists', {});
  }

  /** The shares on one, with their prices. */
  getStockWatchList(
    watchlistId: string,
    markets: readonly StockMarket[] = [],
  ): Reply<{ readonly watchLists: readonly PricedStock[] }> {
    const queryParam = { watchlistId, stockMarket: joined(markets) };
    return this.request(group, 'getStockWatchList', {}, { queryParam });
  }

  /** Refused as "BAD_NAME", "NAME_TAKEN" or "TOO_MANY_LISTS". */
  createNewWatchList(
    watchlistName: string,
    stockCodes: readonly string[],
    whereToLook: WhereToLook,
  ): Plan<Pick<StockWatchlist, 'watchlistId'>> {
    return this.steps
      .given({ watchlistName, stockCodes })
      .request((list) => this.request<Pick<StockWatchlist, 'watchlistId'>>(group, 'createWatchList', list), {
        whereToLook,
      });
  }

  renameWatchList(watchlistId: string, watchlistName: string, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ watchlistId, watchlistName })
      .request((list) => this.request(group, 'renameWatchList', list), { whereToLook });
  }

  /** Refused as "LIST_FULL" at 50 shares. */
  updateStockWatchList(
    watchlistId: string,
    change: { readonly add?: readonly string[]; readonly remove?: readonly string[] },
    whereToLook: WhereToLook,
  ): Plan {
    return this.steps
      .given({ watchlistId, ...change })
      .request((list) => this.request(group, 'updateStockWatchList', list), { whereToLook });
  }

  deleteWatchList(watchlistId: string, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ watchlistId })
      .request((list) => this.request(group, 'deleteWatchList', list), { whereToLook });
  }

  private list<Data>(operation: string, accountId: string, queryParam: Fields): Reply<Data> {
    return this.request(group, operation, {}, { uriParam: [accountId], queryParam });
  }

  private download(operation: string, params: Fields, fileName: string): Observable<'success'> {
    return this.bank.getFile(group, operation, { params }).pipe(
      map((file) => {
        saveFile(file, fileName);
        return 'success' as const;
      }),
    );
  }
}
