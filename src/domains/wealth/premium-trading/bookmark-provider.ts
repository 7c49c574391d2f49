/*
 * Loads the watchlists for one share and adds it to a list, or removes it, on a tap. The share and
 * the lists lie in the state of the road, which getWatchListSearchAPITQN has to fill before
 * toggleShare can run. After a change has succeeded, toggleShare corrects the list in that state,
 * and takerOptions shows it without another load.
 */
import { of } from 'rxjs';
import type { Entry, Tap } from '#lumora/providers/calls';
import type { Watchlist } from './premium-watchlists';
import * as tags from './tags';
import { PremiumWatchlistProvider } from './watchlist-provider-base';

/** A share that a premium client wants to place, and the watchlists that can take it. */
export class TqnBookmarkFdm extends PremiumWatchlistProvider {
  /** Whoever opens the page names the share by `stockCode` and `stockName`. */
  getWatchListSearchAPITQN({ params }: Entry) {
    const { stockCode, stockName } = params;
    // Unless both names come as strings, the share already in the state is used; with none there,
    // the outcome is 'lost' and nothing is loaded.
    const share =
      typeof stockCode === 'string' && typeof stockName === 'string'
        ? { stockCode, stockName, currencyCode: '' }
        : this.road.state.share;
    if (!share) return of('lost' as const);
    this.road.set({ share });
    return this.load(this.watchlists.getWatchlistSearchAPITQN(share.stockCode), {
      ok: (takers) => {
        this.road.state.change.renew();
        this.road.set({ takers, lists: takers });
        return takers.length > 0 ? 'success' : 'norecord';
      },
      failed: (why) => this.fail(why),
    });
  }

  takerOptions = () =>
    this.road.live(({ takers }) =>
      takers.map((payload) => ({
        title: payload.watchlistName,
        note: payload.stockAlreadyExistsFlag ? this.text.Txt_OnList : undefined,
        isChosen: payload.stockAlreadyExistsFlag,
        payload,
      })),
    );

  addRemoveTag = ({ stockAlreadyExistsFlag }: Watchlist) =>
    tags.stockToggled(stockAlreadyExistsFlag === true);

  toggleShare({ payload: list }: Tap<Watchlist>) {
    const { stockCode } = this.road.need('share');
    const { watchlistId, stockAlreadyExistsFlag: isOn } = list;
    // The flag of the tapped list decides: true removes the share, false or missing adds it.
    const plan = isOn
      ? this.watchlists.remove(watchlistId, [stockCode], this.whereToLook)
      : this.watchlists.add(watchlistId, stockCode, this.whereToLook);
    return this.send(plan, {
      once: this.road.nextChange(),
      ok: () => {
        const changed = { ...list, stockAlreadyExistsFlag: !isOn };
        const { takers } = this.road.state;
        // The list is found by identity, which works because takerOptions hands out the very
        // objects of the state as payloads. The others keep their place and their object.
        this.road.set({ takers: takers.map((one) => (one === list ? changed : one)) });
        return 'changed';
      },
      failed: (why) => {
        if (why.customCode !== 'LIST_FULL') return this.fail(why);
        this.road.set({ open: list });
        return 'full';
      },
    });
  }
}
