import { inject } from '@angular/core';
import { perSession } from '#base/session';
import type { PageStorage } from '#base/storage';
import { AppStore } from '#core/stores/app-store';
import { jsonOrText } from '#core/stores/json-or-text';
import { markOf } from './found-stocks';

interface Sought {
  readonly stockCode: string;
  readonly stockMarket?: string;
}

interface RecentSearch<Stock> {
  readonly payload: Stock;
  readonly customer?: string;
}

/** How many are kept. */
const most = 10;

/**
 * Shares that the customer has looked for on pages and found, the latest first. They outlast a reload, and go with him.
 * Where the app had no time to forget them, nobody else sees them.
 */
export abstract class RecentSearches<Stock extends Sought> {
  protected abstract readonly key: string;
  protected abstract readonly storage: PageStorage;
  private readonly store = inject(AppStore);
  private readonly owner = perSession((scope) => {
    scope.onEnd(() => this.storage.removeItem(this.key));
    return { customer: markOf(this.store) };
  });

  get all(): readonly Stock[] {
    const { customer: mine } = this.owner();
    const kept = jsonOrText(this.storage.getItem(this.key) ?? '');
    return Array.isArray(kept)
      ? (kept as readonly RecentSearch<Stock>[])
          .filter(({ customer = mine }) => customer === mine)
          .map(({ payload }) => payload)
      : [];
  }

  remember(found: Stock): void {
    const others = this.all.filter(
      ({ stockCode, stockMarket }) => stockCode !== found.stockCode || stockMarket !== found.stockMarket,
    );
    const searches = [found, ...others].slice(0, most).map((payload) => ({ payload, ...this.owner() }));
    this.storage.setItem(this.key, JSON.stringify(searches));
  }
}
