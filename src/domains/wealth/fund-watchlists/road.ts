import { Injectable } from '@angular/core';
import { PageRoad } from '#lumora/providers/page-road';
import type { ListedFund } from '../shared/fund-records';
import { usualView, type View } from './arranged';
import type { FundWatchlist } from './watchlists';

interface Road extends View {
  /** Missing until the bank has told them. */
  readonly lists?: readonly FundWatchlist[];
  /** All his lists, each with whether the fund on show is on it. */
  readonly ofFund?: readonly FundWatchlist[];
  readonly traded: readonly ListedFund[];
  /** The list that is open. Without a name, what he has traded last. */
  readonly name?: string;
  readonly funds: readonly ListedFund[];
  /** Codes of those that are to go. */
  readonly marked: readonly string[];
  /** The list that is to go, or that is full. */
  readonly concerned?: string;
  readonly newName: string;
  readonly refusal?: string;
  /** The new list is for the fund on show. */
  readonly isForFund?: boolean;
  /** Something has changed since the lists were read. */
  readonly isStale?: boolean;
  /** The bank could only tell what he has traded. */
  readonly areUntold?: boolean;
}

/** What the pages on watchlists share, with the bookmark on the page of a fund. */
@Injectable({ providedIn: 'root' })
export class FundWatchlistsRoad extends PageRoad<Road> {
  constructor() {
    super(() => ({ traded: [], funds: [], marked: [], newName: '', ...usualView, words: '' }));
  }

  /** Of a new list, for the fund on show or for none yet. */
  startCreation({ isForFund }: { readonly isForFund: boolean }): void {
    this.set({ newName: '', refusal: undefined, isForFund });
  }
}
