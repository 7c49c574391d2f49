import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { Share } from './premium-trades';
import { PremiumWatchlists, type Sort, type WatchedShare, type Watchlist } from './premium-watchlists';

interface Road {
  readonly lists?: readonly Watchlist[];
  readonly open?: Watchlist;
  readonly stocks: readonly WatchedShare[];
  /** Of all pages, as soon as it is known. */
  readonly totalCount?: number;
  readonly nextStartIndex?: number;
  readonly sort: Sort;
  readonly words: string;
  /** The bank couldn't say what on the list has these words. */
  readonly hasFailed: boolean;
  /** The shares that he is about to remove. Missing while he only looks at what is on the list. */
  readonly marked?: readonly string[];
  readonly name: string;
  /** Of the list that he renames. */
  readonly formerName?: string;
  readonly nameFault?: string;
  /** The share that he wants to place, and the lists that can take it. */
  readonly share?: Share;
  readonly takers: readonly Watchlist[];
  /** What he types to find one. */
  readonly sought: string;
  readonly found?: readonly Share[];
  readonly hasSearchFailed?: boolean;
  readonly creation: Submission<Partial<Pick<Watchlist, 'watchlistId'>>>;
  readonly change: Submission;
}

/** How a list shows at first. */
export const asOpened = {
  stocks: [],
  totalCount: undefined,
  nextStartIndex: undefined,
  sort: 'LATEST',
  words: '',
  hasFailed: false,
  marked: undefined,
} as const;

/** What the pages on a premium client's watchlists share. */
@Injectable({ providedIn: 'root' })
export class TqnWatchlistRoad extends PageRoad<Road> {
  private readonly watchlists = inject(PremiumWatchlists);

  constructor() {
    super((scope) => ({
      ...asOpened,
      name: '',
      takers: [],
      sought: '',
      creation: new Submission(scope),
      change: new Submission(scope),
    }));
  }

  /** The open list from its first page on. What shows stays until that has come. */
  readOpen(): Observable<'shown'> {
    this.set({ nextStartIndex: undefined });
    return this.readMore();
  }

  readMore(): Observable<'shown'> {
    const { sort, words, nextStartIndex } = this.state;
    const { watchlistId } = this.need('open');
    return this.watchlists.getItems(watchlistId, sort, words, nextStartIndex).pipe(
      map((page) => {
        const { state } = this;
        // He may see it otherwise by now.
        if (state.open?.watchlistId === watchlistId && state.sort === sort && state.words === words)
          this.set({
            ...page,
            hasFailed: false,
            stocks: nextStartIndex === undefined ? page.stocks : [...state.stocks, ...page.stocks],
          });
        return 'shown' as const;
      }),
    );
  }

  /** One of which nobody knows the outcome keeps others off until the bank has been asked how the lists stand. */
  nextChange(): Submission {
    const { change } = this.state;
    if (change.isDone) change.renew();
    return change;
  }
}
