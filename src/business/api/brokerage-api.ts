import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ServiceReply } from '#core/calls/reply';
import { ApiBase } from './api-base';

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

/** Rates between currencies, and the search for funds. */
@Injectable({ providedIn: 'root' })
export class BrokerageApi extends ApiBase {
  getFxRatesForEbrkStkHoldings(
    fxList: readonly CurrencyPair[] = usualPairs,
    productType: string | null = null,
  ): Observable<ServiceReply | null> {
    return this.request('nwallet', 'fxRates', { fxList, productType });
  }

  getFundSearchApplyFilter(filter: FundFilter): Observable<ServiceReply | null> {
    return this.request('mutualFundSearch', 'fundSearchApplyFilter', {}, { queryParam: { ...filter } });
  }
}
