/*
 * Lets a premium client look for a share by words and market, beginning with those he found
 * before. Typing or choosing a market changes one `Search` state, `ask` writes the bank's answer
 * into it, and the live methods show it. `found` has two sources: recent shares while the words
 * are blank, hits of the bank otherwise. `initTQNTradeNowManualSearch` comes first, since it puts
 * the recent shares there.
 */
import { inject } from '@angular/core';
import { map, type Observable, of, switchMap, timer } from 'rxjs';
import { dataOr } from '#business/api/answers';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { stockLine } from '../shared/stock-lines';
import { StockMarketCode } from '../shared/stock-records';
import { PremiumTrades, type Share } from './premium-trades';
import { PremiumSearches } from './recent-searches';
import * as tags from './tags';
import { searchText } from './texts';

interface Search {
  readonly words: string;
  readonly market?: string;
  /** Missing until the bank has answered to what is asked now. */
  readonly found?: readonly Share[];
  /**
   * Tells a failed search from one still waiting, as `found` is missing in both.
   */
  readonly hasFailed?: boolean;
}

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 200;

/** Premium clients look for a share. */
export class TqnSearchFdm extends LumoraProviderBase {
  private readonly trades = inject(PremiumTrades);
  private readonly recent = inject(PremiumSearches);
  private readonly text = this.texts(searchText);
  private readonly search = this.pageRoad((): Search => ({ words: '' }));

  initTQNTradeNowManualSearch() {
    this.search.begin({ found: this.recent.all });
    return 'ready' as const;
  }

  searchBox = () => this.search.live(({ words }) => ({ value: words }));

  /**
   * An undefined market and '' both mean all markets, so the first entry is ticked before he has
   * chosen as well as after he has chosen it.
   */
  markets = () =>
    this.search.live(({ market }) => [
      { name: this.text.Txt_AllMarkets, value: '', checked: !market },
      ...Object.values(StockMarketCode).map((value) => ({
        name: this.text.markets[value],
        value,
        checked: value === market,
      })),
    ]);

  searchFor({ payload: words }: Tap<string>): Observable<void> {
    // Old hits go at once, so they don't stand under new words; blank words bring the recent
    // shares back without a call.
    this.search.set({ words, found: words.trim() ? undefined : this.recent.all, hasFailed: false });
    // Three letters typed 100 ms apart lead to one question, 200 ms after the last.
    return this.search.latest('found', timer(pause)).pipe(switchMap(() => this.ask()));
  }

  /**
   * A choice is complete as it is made, so it asks without the pause.
   */
  filterPartialSearchByMarketTQN({ payload: { clickedItem: market } }: Tap<Selection>): Observable<void> {
    this.search.set({ market, hasFailed: false });
    return this.ask();
  }

  /**
   * Reads the state when it runs, after the pause, and so asks with the words and market of that
   * moment.
   */
  private ask(): Observable<void> {
    const { words, market } = this.search.state;
    if (!words.trim()) return of(undefined);
    // A failure becomes null, while an empty answer is an array and truthy; so `!found` means
    // failure and not "nothing found".
    return this.search.latest('found', this.trades.getPredictiveSearchAPITQN(words.trim(), market)).pipe(
      dataOr(null),
      map((found): void => this.search.set({ found: found ?? undefined, hasFailed: !found })),
    );
  }

  searchFailed = () => this.search.live(({ hasFailed = false }) => hasFailed);

  /**
   * A missing `found` doesn't count: the bank is still being asked, or has failed.
   */
  hasNoResult = () => this.search.live(({ words, found }) => words.trim() !== '' && found?.length === 0);

  resultCount = () =>
    this.search.live(({ words, found }) => {
      if (!found || found.length === 0) return undefined;
      // Blank words mean that these are the recent shares, which get a title and no count.
      if (!words.trim()) return this.text.Txt_ManualSearch_RecentSearchTitle;
      const { Txt_ManualSearch_ResultFound: one, Txt_ManualSearch_ResultsFound: several } = this.text;
      return `${found.length} ${found.length === 1 ? one : several}`;
    });

  /** Nothing as long as he has neither looked for a share nor found one before. */
  matches = () =>
    this.search.live(({ words, found }) =>
      words.trim() || found?.length ? found?.map((stock) => stockLine(stock, this.appUtils)) : undefined,
    );

  /** The market in which he has looked for it goes into the tag. */
  bookmarkTag = () => {
    // Falls back from the market's name to its code. With no market chosen, the label ends up as
    // 'all markets: bookmark symbol', since `bookmarked` puts it in lower case.
    const { market } = this.search.state;
    const markets: Readonly<Record<string, string>> = this.text.markets;
    return tags.bookmarked(market ? (markets[market] ?? market) : 'ALL MARKETS');
  };
}
