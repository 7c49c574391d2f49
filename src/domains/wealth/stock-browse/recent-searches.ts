import { inject, Injectable } from '@angular/core';
import { tab } from '#base/storage';
import { AppStore } from '#core/stores/app-store';
import { searchesIn, withLatest } from '../shared/recent-searches';
import type { NamedStock } from '../shared/stock-records';

const key = 'BrowseRecentSearchList';

/** What the customer has looked for and found while he browsed, the latest first. It goes with his session. */
@Injectable({ providedIn: 'root' })
export class BrowseSearches {
  private readonly store = inject(AppStore);

  get all(): readonly NamedStock[] {
    return this.kept.map(({ payload }) => payload);
  }

  remember(payload: NamedStock): void {
    tab.setItem(key, JSON.stringify(withLatest({ payload }, this.kept)));
  }

  private get kept() {
    return searchesIn<NamedStock>(this.store.getSessionStorageCache(key));
  }
}
