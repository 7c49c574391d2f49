/*
 * Gives the shared list of recent searches its own storage key and keeps it in `tab`, app-wide.
 */
import { Injectable } from '@angular/core';
import { tab } from '#base/storage';
import { RecentSearches } from '../shared/recent-searches';
import type { NamedStock } from '../shared/stock-records';

@Injectable({ providedIn: 'root' })
export class BrowseSearches extends RecentSearches<NamedStock> {
  protected readonly key = 'BrowseRecentSearchList';
  protected readonly storage = tab;
}
