import { Injectable } from '@angular/core';
import { tab } from '#base/storage';
import { jsonOrText } from '#core/stores/json-or-text';
import type { Share } from './premium-trades';

const key = 'BrowseRecentSearchListTQN';

/** How many are kept. */
const most = 10;

/** What premium clients have looked for and found, the latest first. It outlasts a reload, and goes with them. */
@Injectable({ providedIn: 'root' })
export class RecentSearches {
  get all(): readonly Share[] {
    const kept = jsonOrText(tab.getItem(key) ?? '[]');
    return Array.isArray(kept) ? kept.map(({ payload }: { readonly payload: Share }) => payload) : [];
  }

  remember(share: Share): void {
    const others = this.all.filter(
      ({ stockCode, stockMarket }) => stockCode !== share.stockCode || stockMarket !== share.stockMarket,
    );
    const kept = [share, ...others].slice(0, most).map((payload) => ({ payload }));
    tab.setItem(key, JSON.stringify(kept));
  }
}
