import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { ServiceReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { LumoraService } from '#lumora/stores/lumora-service';
import { ApiBase } from './api-base';
import { saveFile } from './save-file';

export interface StockHoldings {
  readonly brokerageHoldings?: readonly StockHolding[];
  /** Missing on the last page. */
  readonly nextStartIndex?: string;
}

export interface StockHolding {
  readonly stockCode: string;
  readonly stockName: string;
  readonly stockNameInEnglish?: string;
  readonly stockMarket: string;
  readonly stockExchange?: string;
  readonly securityCurrencyCode: string;
}

/** Which trades are wanted. Days are written as the bank takes them. */
export interface TradeFilter {
  readonly securityBrokerageTradeType?: string;
  readonly stockMarket?: string;
  readonly orderChannel?: string;
  readonly stockCode?: string;
  readonly securitiesBrokerageOrderStatus?: string;
  readonly orderFromDate?: string;
  readonly orderToDate?: string;
  readonly nextStartIndex?: string;
}

/** Places in the lists from which the customer has chosen. */
export interface HistoryChoice {
  readonly selectedAccountIndex: string;
  readonly selectedMarketIndex: string;
  readonly selectedChannelIndex: string;
  readonly selectedTradeActionIndex: string;
  readonly selectedFilterIndex: string;
  readonly startDate: string;
  readonly endDate: string;
  readonly txtSymbol: string;
}

export interface StockChart {
  readonly stockMarket: string;
  readonly stockActivityDuration: string;
  readonly stockActivityFrequency: string;
  readonly chartHeight: number;
  readonly chartWidth: number;
  readonly stockChartDisplayFunctionCode: string;
  readonly titleStyle: string;
  readonly chartDisplayIndicator: string;
  readonly stockDataIndicator: string;
  readonly chartStyle: string;
}

export interface CurrencyPair {
  readonly baseCurrencyCode: string;
  readonly alternateCurrencyCode: string;
}

/** What a search for funds can be narrowed down by. */
export interface FundFilter {
  readonly searchByRegionFlag: boolean;
  readonly searchBySectorFlag: boolean;
  readonly searchByFundHouseFlag: boolean;
  readonly searchByCurrencyFlag: boolean;
  readonly searchByFundAssetType: string;
  readonly investmentProductType: string;
}

/** The currencies in which stocks are held beside the local one. */
const usualPairs: readonly CurrencyPair[] = ['CNY', 'USD'].map((alternateCurrencyCode) => ({
  baseCurrencyCode: 'HKD',
  alternateCurrencyCode,
}));

/** The customer's stocks, and the search for funds. */
@Injectable({ providedIn: 'root' })
export class BrokerageApi extends ApiBase {
  private readonly lumoraService = inject(LumoraService);

  getStockTradeList(accountId: string, nextStartIndex?: string): Observable<ServiceReply | null> {
    return this.list(['getTradeStatusList', 'brokerageTradeStatus'], accountId, { nextStartIndex });
  }

  getStockHoldingList(
    accountId: string,
    stockMarket: string,
    nextStartIndex = '',
  ): Observable<ServiceReply<StockHoldings> | null> {
    const operations = ['getStockHoldings', 'brokerageRetrieveCustomerStockHoldings'] as const;
    return this.list(operations, accountId, { stockMarket, nextStartIndex });
  }

  getStockTransactionHistory(accountId: string, filter: TradeFilter): Observable<ServiceReply | null> {
    return this.list(['getTransactionHistory', 'brokerageStockTransactionHistory'], accountId, { ...filter });
  }

  /** Answers once the phone has the file. */
  downloadStkHoldingExcel(
    selectedAccountIndex: string,
    selectedMarketIndex: string,
    fileName: string,
  ): Observable<'success'> {
    return this.download('getStockHoldingsExcel', { selectedAccountIndex, selectedMarketIndex }, fileName);
  }

  downloadStockHistoryExcel(choice: HistoryChoice, fileName: string): Observable<'success'> {
    const params = { ...choice, dateRangeSelected: false, selectedDateRangeIndex: '' };
    return this.download('getStockHistroyExcel', params, fileName);
  }

  getFxRatesForEbrkStkHoldings(
    fxList: readonly CurrencyPair[] = usualPairs,
    productType: string | null = null,
  ): Observable<ServiceReply | null> {
    return this.request('nwallet', 'fxRates', { fxList, productType });
  }

  /** What an order would come to. Its refusal has a code for the customer. */
  postOrderPreprocess(order: object, accountId: string): Observable<ServiceReply | null> {
    return this.request('ebrokerage', 'postOrderPreprocess', order, { uriParam: [accountId] });
  }

  /** The same for an order that is being changed. */
  brokerageEquityOrderPreprocessUpdate(order: object, accountId: string): Observable<ServiceReply | null> {
    return this.request('ebrokerage', 'brokerageEquityOrderPreprocess', order, { uriParam: [accountId] });
  }

  retrieveStockChart(stockCode: string, chart: StockChart): Observable<ServiceReply | null> {
    return this.request('ebrokerage', 'retrieveStockChart', chart, { uriParam: [stockCode] });
  }

  getFundSearchApplyFilter(filter: FundFilter): Observable<ServiceReply | null> {
    return this.request('mutualFundSearch', 'fundSearchApplyFilter', {}, { queryParam: { ...filter } });
  }

  /** Who comes from the phone's own screens is served by operations of their own. */
  private list<Data>(
    [own, fromPhone]: readonly [string, string],
    accountId: string,
    queryParam: Fields,
  ): Observable<ServiceReply<Data> | null> {
    const operation = this.lumoraService.getValue('isWESLEBRKFlow') ? fromPhone : own;
    return this.request('ebrokerage', operation, {}, { uriParam: [accountId], queryParam });
  }

  private download(operation: string, params: Fields, fileName: string): Observable<'success'> {
    return this.bank.getFile('ebrokerage', operation, { params }).pipe(
      map((file) => {
        saveFile(file, fileName);
        return 'success' as const;
      }),
    );
  }
}
