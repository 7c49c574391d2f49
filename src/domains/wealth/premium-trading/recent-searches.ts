import { inject, Injectable } from '@angular/core';
import { perSession } from '#base/session';
import { local } from '#base/storage';
import { AppStore } from '#core/stores/app-store';
import { markOf } from '../shared/found-stocks';
import { searchesIn, withLatest } from '../shared/recent-searches';
import type { Share } from './premium-trades';

const key = 'BrowseRecentSearchListTQN';

/**
 * What premium clients have looked for and found, the latest first. It outlasts a reload, and goes with them. Where the
 * app had no time to forget it, nobody else sees it.
 */
@Injectable({ providedIn: 'root' })
export class RecentSearches {
  private readonly store = inject(AppStore);
  private readonly owner = perSession((scope) => {
    scope.onEnd(() => local.removeItem(key));
    return { customer: markOf(this.store) };
  });

  get all(): readonly Share[] {
    return this.own.map(({ payload }) => payload);
  }

  remember(payload: Share): void {
    local.setItem(key, JSON.stringify(withLatest({ payload, ...this.owner() }, this.own)));
  }

  private get own() {
    const { customer: mine } = this.owner();
    return searchesIn<Share>(this.store.getLocalStorageCache(key)).filter(
      ({ customer = mine }) => customer === mine,
    );
  }
}
