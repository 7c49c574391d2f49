import { inject, Injectable } from '@angular/core';
import { catchError, defaultIfEmpty, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import type { Request } from '#bank/calls';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { areLocated, onEachMarket } from './each-market';
import { StockAccountsApi } from './stock-accounts-api';
import * as read from './stock-readers';
import { marketBy, type PricedStock, type StockMarket, type StockWatchlist } from './stock-records';

/** What the bank has of a list under one of the markets. */
interface Entry {
  readonly watchListName: string;
  readonly stockMarket: StockMarket | undefined;
  /** Missing: the bank couldn't say. */
  readonly stockCodes?: readonly string[];
}

/** Each name once, with all that stands under it. */
const listsIn = (entries: readonly Entry[]): readonly StockWatchlist[] =>
  [...new Set(entries.map(({ watchListName }) => watchListName))].map((watchlistName) => {
    const own = entries.filter(({ watchListName }) => watchListName === watchlistName);
    // For each of its markets, the bank may tell of all.
    const stockCodes = [...new Set(own.flatMap((entry) => entry.stockCodes ?? []))];
    return {
      watchlistName,
      stockMarkets: own.flatMap(({ stockMarket }) => stockMarket ?? []),
      ...(own.every((entry) => entry.stockCodes) && { stockCodes }),
    };
  });

/** Shares that a customer keeps an eye on. */
@Injectable({ providedIn: 'root' })
export class StockWatchlistsApi extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly accounts = inject(StockAccountsApi);

  /**
   * With the codes on each. The bank has a list under each market on which it has shares. What is on one that fails to
   * load is not known.
   */
  getWatchLists(): Observable<readonly StockWatchlist[]> {
    return this.call('ebrokerage/getWatchLists').pipe(
      map(({ marketIdList = [] }) =>
        listed((one) => (one.stockMarket || one.watchList ? [one] : []), marketIdList)
          .map(({ stockMarket, watchList = [] }) =>
            listed('watchListName', watchList).map(({ watchListName }) =>
              this.codesOn(watchListName, marketBy(stockMarket)),
            ),
          )
          .flat(),
      ),
      switchMap((entries) => forkJoin(entries).pipe(defaultIfEmpty([]))),
      map(listsIn),
    );
  }

  private codesOn(watchListName: string, stockMarket: StockMarket | undefined): Observable<Entry> {
    const entry = { watchListName, stockMarket };
    return this.accounts
      .asking(stockMarket ?? this.accounts.home, (accountId) =>
        this.call('ebrokerage/getStockWatchList', {
          body: { watchListName, stockMarket, accountId, stockCodeOnlyRequired: true },
        }),
      )
      .pipe(
        map((reply) => listed('stockId', reply.watchLists)),
        map((stocks) => ({ ...entry, stockCodes: stocks.map(({ stockId }) => String(stockId)) })),
        catchError(() => of(entry)),
      );
  }

  /** The shares on one, with their prices: of a market, or of all. `asks`: which of the accounts that trade there. */
  getStockWatchList(
    watchListName: string,
    stockMarket?: StockMarket,
    asks?: 'first' | 'last',
  ): Observable<readonly PricedStock[]> {
    const known = this.accounts.known(stockMarket);
    return this.accounts
      .asking(
        stockMarket ?? this.accounts.home,
        (accountId) =>
          this.call('ebrokerage/getStockWatchList', { body: { watchListName, stockMarket, accountId } }),
        asks,
      )
      .pipe(
        switchMap((reply) =>
          stockMarket || areLocated(reply.watchLists, known.rules)
            ? of(read.watchedIn(reply, known))
            : onEachMarket((market) => this.getStockWatchList(watchListName, market, asks)),
        ),
      );
  }

  /** Refused as "TOO_MANY_LISTS" where he can have no more. */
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
