import { inject, Injectable } from '@angular/core';
import { catchError, defaultIfEmpty, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import type { Request } from '#bank/calls';
import { ApiBase } from '#business/api/api-base';
import { having, readBy, rsData, type ServiceReply } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { StockAccountsApi } from './stock-accounts-api';
import * as read from './stock-readers';
import type { PricedStock, StockMarket, StockWatchlist } from './stock-records';

type Reply<Data> = Observable<ServiceReply<Data> | null>;

/** Shares that a customer keeps an eye on. */
@Injectable({ providedIn: 'root' })
export class StockWatchlistsApi extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly accounts = inject(StockAccountsApi);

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
    return this.accounts
      .asking(this.accounts.home, (accountId) =>
        this.call('ebrokerage/getStockWatchList', {
          body: { watchListName, accountId, stockCodeOnlyRequired: true },
        }),
      )
      .pipe(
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
    return this.accounts
      .asking(stockMarket ?? this.accounts.home, (accountId) =>
        this.call('ebrokerage/getStockWatchList', { body: { watchListName, stockMarket, accountId } }),
      )
      .pipe(readBy((reply) => ({ watchLists: read.watchedIn(reply, this.accounts.known(stockMarket)) })));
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
