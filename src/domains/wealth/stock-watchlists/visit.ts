import { Injectable } from '@angular/core';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { NamedStock, PricedStock, StockWatchlist } from '../shared/stock-records';
import type { View } from './watchlists';

interface Visit extends View {
  /** Missing until the bank has told them. */
  readonly lists?: readonly StockWatchlist[];
  /** The list that is open, and what is on it. */
  readonly openName?: string;
  readonly stocks: readonly PricedStock[];
  /** The share for which he looks for a list. */
  readonly stock?: NamedStock;
  /** The list that could not take it. */
  readonly full?: StockWatchlist;
  /** Codes of the shares that are to go. */
  readonly marked: readonly string[];
  readonly newName: string;
  readonly refusal?: string;
  /** Something has changed since the bank was asked. */
  readonly isStale: boolean;
  readonly change: Submission;
}

/** What the pages of watchlists share: the customer's lists, and the one at which he looks. */
@Injectable({ providedIn: 'root' })
export class WatchlistVisit extends PageRoad<Visit> {
  constructor() {
    super((scope) => ({
      stocks: [],
      marked: [],
      newName: '',
      isStale: false,
      order: 'latest',
      words: '',
      change: new Submission(scope),
    }));
  }

  get lists(): readonly StockWatchlist[] {
    return this.state.lists ?? [];
  }

  get open(): StockWatchlist | undefined {
    return this.lists.find(({ watchlistName }) => watchlistName === this.state.openName);
  }

  /** The bank has said how things stand. */
  take(lists: readonly StockWatchlist[]): void {
    this.state.change.renew();
    this.set({ lists, isStale: false });
  }

  /** For the next change. One of which nobody knows the outcome keeps others off until the bank has been asked. */
  nextChange(): Submission {
    const { change } = this.state;
    if (change.isDone) change.renew();
    this.set({ isStale: true });
    return change;
  }
}
