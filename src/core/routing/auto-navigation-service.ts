import { Injectable } from '@angular/core';
import type { Day } from '#base/days';
import { Lasts } from '#core/session/lasts';

/** What the customer looks at, by the dashboard's tab on which it stands. */
export type Place =
  | { readonly tab: 'transactions'; readonly transactionId?: string }
  /** Without a day it is the latest statement. */
  | { readonly tab: 'statements'; readonly statementDate?: Day }
  | { readonly tab: 'instalments' };

/** Has the customer find again what he has left for another screen. */
@Injectable({ providedIn: 'root' })
export class AutoNavigationService {
  @Lasts('session') private place?: Place = undefined;
  @Lasts('session') private comesBack = false;

  /** Where the place is that he comes back to. */
  get tab(): Place['tab'] | undefined {
    return this.comesBack ? this.place?.tab : undefined;
  }

  /**
   * Without a place, he finds everything as it always is.
   * @param comesBack false on a road that may end elsewhere: he finds the place only after `goBack`.
   */
  leave(place?: Place, comesBack = true): void {
    this.place = place;
    this.comesBack = comesBack;
  }

  goBack(): void {
    this.comesBack = true;
  }

  /** The place, if it is on this tab. From then on it is forgotten. */
  take<Tab extends Place['tab']>(tab: Tab): Extract<Place, { tab: Tab }> | undefined {
    if (this.tab !== tab) return undefined;
    const { place } = this;
    this.place = undefined;
    return place as Extract<Place, { tab: Tab }>;
  }
}
