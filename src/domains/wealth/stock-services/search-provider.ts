/*
 * Keeps one search state, made up of the words typed, the market chosen and the answer, and shows
 * it as live views for the search box, the market choice, the matches and the failure. Typing and
 * choosing a market both clear the last answer first, so old matches never stand beside a new
 * question. Typing then waits for a pause, while a market is asked for at once. Both end in `ask`,
 * which writes the answer back into the state.
 */
import { inject } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, timer } from 'rxjs';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { stockLine } from '../shared/stock-lines';
import { StockPricesApi } from '../shared/stock-prices-api';
import type { NamedStock, StockMarket } from '../shared/stock-records';
import { allMarkets, CustomerMarkets, StockOffers } from '../stock-trade/public';
import { tradeText } from './texts';

interface Search {
  readonly words: string;
  /** Missing: all of them. */
  readonly market?: StockMarket;
  /** Missing until the bank has answered to what is asked now. */
  readonly found?: readonly NamedStock[];
  /**
   * Tells a failed request from one that is still running, as `found` is missing in both cases.
   */
  readonly hasFailed?: boolean;
}

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 200;

/** Which share it is to be. */
export class StockSearchFdm extends LumoraProviderBase {
  private readonly customerMarkets = inject(CustomerMarkets);
  private readonly offers = inject(StockOffers);
  private readonly stocks = inject(StockPricesApi);
  private readonly text = this.texts(tradeText);
  private readonly search = this.pageRoad((): Search => ({ words: '' }));

  /** Before anything is typed: those on his watchlists, or that he has found before, or the most traded. */
  getTradeNowSearchBoxData() {
    this.search.begin();
    return this.withLoader(this.ask()).pipe(map(() => 'ready' as const));
  }

  private ask(): Observable<void> {
    const { words, market } = this.search.state;
    // Blanks alone count as nothing typed, so they lead to the offers. Other words are passed on
    // as typed, untrimmed.
    const found = words.trim()
      ? this.stocks.predictiveSearch(words, market && [market])
      : this.offers.stocksOf(market);
    // A failure becomes `undefined` and the stream still ends normally, so the page gets its
    // 'ready' either way. An empty list is an answer: it leaves `hasFailed` false.
    return this.search.latest('found', found).pipe(
      map((stocks) => stocks.filter(({ stockMarket }) => this.customerMarkets.takesPurchases(stockMarket))),
      catchError(() => of(undefined)),
      map((stocks): void => this.search.set({ found: stocks, hasFailed: !stocks })),
    );
  }

  searchBox = () => this.search.live(({ words }) => ({ value: words }));

  partialSearch({ payload: words }: Tap<string>): Observable<void> {
    // Clears the matches before the pause, not after it, so they vanish with the first key.
    this.search.set({ words, found: undefined, hasFailed: false });
    return this.search.latest('found', timer(pause)).pipe(switchMap(() => this.ask()));
  }

  markets = () =>
    this.search.live(({ market }) => [
      { name: this.text.Txt_AllMarkets, value: '', checked: market === undefined },
      ...allMarkets.filter(this.customerMarkets.takesPurchases).map((one) => ({
        name: this.text.List_TradeNow_Market_Mapping[one],
        value: one,
        checked: one === market,
      })),
    ]);

  filterPartialSearchByMarket({ payload: { clickedItem } }: Tap<Selection>): Observable<void> {
    // The entry for all markets matches none in the list, so `market` becomes `undefined` and the
    // search is no longer narrowed. The words stay as they are.
    const market = allMarkets.find((one) => one === clickedItem);
    this.search.set({ market, found: undefined, hasFailed: false });
    return this.ask();
  }

  /**
   * Stays `undefined` until there is an answer, which the page can tell from an empty list.
   */
  matches = () => this.search.live(({ found }) => found?.map((stock) => stockLine(stock, this.appUtils)));

  searchFailed = () => this.search.live(({ hasFailed = false }) => hasFailed);
}
