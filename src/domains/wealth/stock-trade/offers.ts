import { inject, Injectable } from '@angular/core';
import { catchError, defaultIfEmpty, forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { numberIn } from '#base/told';
import { needed } from '#core/calls/reply';
import { FoundStocks } from '../shared/found-stocks';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import { StockPricesApi } from '../shared/stock-prices-api';
import type { PricedStock, RankedStock, StockMarket } from '../shared/stock-records';
import { StockWatchlistsApi } from '../shared/stock-watchlists-api';

interface WatchedStocks {
  readonly watchlistName: string;
  /** Missing: they couldn't be loaded. */
  readonly stocks?: readonly PricedStock[];
}

/** Shares of one market to begin with: on his watchlists, or those that he has found before, or the most traded. */
export type StockOffer =
  | { readonly kind: 'watched'; readonly lists: readonly WatchedStocks[] }
  | { readonly kind: 'found'; readonly stocks: readonly PricedStock[] }
  | { readonly kind: 'ranked'; readonly stocks: readonly RankedStock[] };

const units: Readonly<Record<string, number>> = { K: 1e3, M: 1e6, B: 1e9 };

/** "1.2M" as a number. */
function countOf({ transactionVolume = '' }: RankedStock): number {
  const count = numberIn(transactionVolume.replace(/[KMB]$/, ''));
  return count ? count * (units[transactionVolume.slice(-1)] ?? 1) : 0;
}

/** By the shares that have been traded today. */
export const byVolume = (stocks: readonly RankedStock[], order: 'desc' | 'asc'): readonly RankedStock[] =>
  stocks.toSorted((one, other) => (order === 'desc' ? 1 : -1) * (countOf(other) - countOf(one)));

@Injectable({ providedIn: 'root' })
export class StockOffers {
  private readonly accounts = inject(StockAccountsApi);
  private readonly pricesApi = inject(StockPricesApi);
  private readonly watchlistsApi = inject(StockWatchlistsApi);
  private readonly found = inject(FoundStocks);

  /** The shares on offer as one list. Without a market, it is the one where he is at home. */
  stocksOf(market?: StockMarket): Observable<readonly PricedStock[]> {
    return this.offer(market ?? this.accounts.home).pipe(
      map((offer) => {
        if (offer.kind !== 'watched') return offer.stocks;
        const watched = offer.lists.flatMap(({ stocks = [] }) =>
          stocks.map((one) => [one.stockCode, one] as const),
        );
        return [...new Map(watched).values()];
      }),
    );
  }

  offer(market: StockMarket): Observable<StockOffer> {
    return this.watched(market).pipe(
      switchMap((lists) => (lists.length ? of({ kind: 'watched', lists } as const) : this.unwatched(market))),
    );
  }

  private unwatched(market: StockMarket): Observable<StockOffer> {
    const codes = this.found.codesOn(market);
    if (!codes.length) return this.ranked(market);
    return this.pricesApi
      .retrieveQuotationProcedure(market, ...codes)
      .pipe(
        switchMap((stocks) => (stocks.length ? of({ kind: 'found', stocks } as const) : this.ranked(market))),
      );
  }

  /** Some shares are always the most traded: a market without any has not been loaded. */
  private ranked(market: StockMarket): Observable<StockOffer> {
    return this.pricesApi.inquireTopRank(market, 'VOLUME').pipe(
      tap(([first]) => needed(first)),
      map((stocks) => ({ kind: 'ranked', stocks }) as const),
    );
  }

  /** Those under this market that have shares, or may have some. */
  private watched(market: StockMarket): Observable<readonly WatchedStocks[]> {
    return this.watchlistsApi.getWatchLists().pipe(
      switchMap((all) =>
        forkJoin(
          all
            .filter(({ stockMarkets }) => !stockMarkets.length || stockMarkets.includes(market))
            .filter(({ stockCodes }) => stockCodes?.length !== 0)
            .map(({ watchlistName }) =>
              this.watchlistsApi.getStockWatchList(watchlistName, market).pipe(
                map((stocks) => ({ watchlistName, stocks })),
                catchError(() => of({ watchlistName })),
              ),
            ),
        ).pipe(defaultIfEmpty([])),
      ),
      map((lists: readonly WatchedStocks[]) => lists.filter(({ stocks }) => stocks?.length !== 0)),
    );
  }
}
