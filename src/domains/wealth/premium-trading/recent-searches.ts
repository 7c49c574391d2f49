/*
 * Gives the shared `RecentSearches` its key and storage, so that premium searches are kept apart.
 */
import { Injectable } from '@angular/core';
import { local } from '#base/storage';
import { RecentSearches } from '../shared/recent-searches';
import type { Share } from './premium-trades';

@Injectable({ providedIn: 'root' })
export class PremiumSearches extends RecentSearches<Share> {
  /**
   * Under another key, earlier searches would no longer be found.
   */
  protected readonly key = 'BrowseRecentSearchListTQN';
  protected readonly storage = local;
}
