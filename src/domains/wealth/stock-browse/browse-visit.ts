import { Injectable } from '@angular/core';
import { PageRoad } from '#lumora/providers/page-road';
import type {
  NamedStock,
  PricedStock,
  RankedStock,
  RankingCriterion,
  StockMarket,
  StockWatchlist,
} from '../shared/stock-records';

interface Visit {
  /** Where the customer trades. Missing until the bank has said so. */
  readonly markets?: readonly StockMarket[];
  /** The one on which he looks around. Missing: all. */
  readonly market?: StockMarket;
  readonly words: string;
  /** Missing while the bank is asked. */
  readonly found?: readonly NamedStock[];
  readonly hasNotFound: boolean;
  readonly criterion: RankingCriterion;
  readonly ranked?: readonly RankedStock[];
  readonly watchlists: readonly StockWatchlist[];
  /** The one that shows in place of the ranking. */
  readonly watchlist?: StockWatchlist;
  readonly watched?: readonly PricedStock[];
  readonly hasFailed: boolean;
}

/** On which market the customer looks around, and what he sees there. */
@Injectable({ providedIn: 'root' })
export class BrowseVisit extends PageRoad<Visit> {
  constructor() {
    super(() => ({ words: '', hasNotFound: false, criterion: 'VOLUME', watchlists: [], hasFailed: false }));
  }
}
