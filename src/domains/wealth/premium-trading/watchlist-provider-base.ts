/*
 * Gives the watchlist providers one shared road, so that a list opened through one is open for the
 * other, and the text that goes along with each change they send.
 */
import { inject } from '@angular/core';
import { PremiumProvider } from './premium-provider';
import { PremiumWatchlists } from './premium-watchlists';
import { watchlistsText } from './texts';
import { TqnWatchlistRoad } from './watchlist-road';

/** What all pages on watchlists need. */
export abstract class PremiumWatchlistProvider extends PremiumProvider {
  protected readonly watchlists = inject(PremiumWatchlists);
  protected readonly road = inject(TqnWatchlistRoad);
  protected readonly text = this.texts(watchlistsText);

  protected get whereToLook() {
    return { text: this.text.Txt_WhereToLook };
  }
}
