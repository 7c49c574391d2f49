/*
 * Reads the shares in an account, one page at a time. Which service answers depends on a shared
 * value that is looked up at each call, and `StockAccountsApi` supplies what the reply leaves out.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { LumoraService } from '#lumora/stores/lumora-service';
import { StockAccountsApi } from './stock-accounts-api';
import { stockListServices } from './stock-list-services';
import * as read from './stock-readers';
import type { StockHoldings, StockMarket } from './stock-records';

/** The shares that a customer has. */
@Injectable({ providedIn: 'root' })
export class StockHoldingsApi extends ApiBase {
  private readonly accounts = inject(StockAccountsApi);
  private readonly values = inject(LumoraService);

  /** On one market, or on all. */
  getStockHoldingList(
    accountId: string,
    stockMarket?: StockMarket,
    nextStartIndex = '',
  ): Observable<StockHoldings> {
    // Without a market the query names none, but `known` then falls back on the home market for
    // reading each share. The reply's index is renamed to `next`, because `pageAfter` needs it
    // beside the one that was asked for.
    return this.call(stockListServices(this.values).holdings, {
      uri: [accountId],
      query: { stockMarket, nextStartIndex },
    }).pipe(
      map(({ brokerageHoldings, nextStartIndex: next }) => ({
        brokerageHoldings: listed('stockCode', brokerageHoldings).map((held) =>
          read.holdingIn(held, accountId, this.accounts.known(stockMarket)),
        ),
        nextStartIndex: read.pageAfter(nextStartIndex, next),
      })),
    );
  }
}
