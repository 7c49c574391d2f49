/*
 * Drives the pages of one open watchlist: reading it page by page, searching, sorting, taking
 * shares off and putting new ones on. The state lives in the shared road; handlers write to it,
 * and what the pages show is read from it. A handler that loads answers with a key, 'shown' where
 * the page has come, and some turn that into where to go next. openList has to come first, since
 * reading and changing need the road's open list.
 */
import { inject } from '@angular/core';
import { EMPTY, expand, filter, last, map, type Observable, of, switchMap, tap, timer } from 'rxjs';
import { fillIn } from '#base/text';
import { dataOr } from '#business/api/answers';
import { toggled } from '#lumora/primitives/core/selection';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView } from '#lumora/providers/views';
import { stockLine } from '../shared/stock-lines';
import { PremiumTrades, type Share } from './premium-trades';
import type { Sort, Watchlist } from './premium-watchlists';
import { PremiumSearches } from './recent-searches';
import * as tags from './tags';
import { searchText, watchlistText } from './texts';
import { PremiumWatchlistProvider } from './watchlist-provider-base';
import { asOpened } from './watchlist-road';

/** So many shares are on a list. */
const mostStocks = 50;

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 200;

const sorts: readonly Sort[] = ['LATEST', 'NAME', 'GAIN', 'LOSS'];

/** The shares on one of a premium client's watchlists. */
export class TqnWatchedSharesFdm extends PremiumWatchlistProvider {
  private readonly trades = inject(PremiumTrades);
  private readonly recent = inject(PremiumSearches);
  private readonly listText = this.texts(watchlistText);
  private readonly searchText = this.texts(searchText);

  openList({ payload: open }: Tap<Watchlist>) {
    // asOpened clears the rows, words, sort and marks of the list seen before. The load reads open
    // from the road, so it has to be there by then.
    this.road.set({ ...asOpened, open });
    return this.fetchViewSearchListApi().pipe(
      map((key) => (key === 'shown' ? (open.defaultWatchlistFlag ? 'lastTraded' : 'own') : key)),
    );
  }

  /**
   * Starts again at the first page, while loadMoreTQNViewFullList goes on from nextStartIndex.
   * Both take sort and words from the road, so a caller sets these first.
   */
  fetchViewSearchListApi = () => this.ask(this.road.readOpen());
  loadMoreTQNViewFullList = () => this.ask(this.road.readMore());

  isOpen = () => this.road.has('open');
  listName = () => this.road.live(({ open }) => open?.watchlistName ?? '');
  hasMore = () =>
    this.road.live(({ nextStartIndex, open }) => nextStartIndex !== undefined && !open?.defaultWatchlistFlag);
  hasStocks = () => this.road.live(({ stocks, words }) => stocks.length > 0 || words !== '');
  /**
   * Words count too: with the rows alone as the test, a search without a match would take away the
   * field in which he could change them.
   */
  canSearch = () =>
    this.road.live(
      ({ stocks, words }) => this.rule('isPhase1EFeature') && (stocks.length > 0 || words !== ''),
    );

  getViewFullListSubHeader = () =>
    this.road.live(({ totalCount }) =>
      totalCount
        ? `${totalCount} ${this.listText.Lbl_WL_Out_Of} ${this.listText.Lbl_WL_Records_Range}`
        : undefined,
    );

  rows = () => this.road.live(({ stocks }) => stocks.map((stock) => stockLine(stock, this.appUtils)));

  /** He can put something on it, which he can't on the list of last-traded shares. */
  isBlank = () =>
    this.road.live(
      ({ stocks, words, open }) => stocks.length === 0 && words === '' && !open?.defaultWatchlistFlag,
    );

  hasNoMatch = () =>
    this.road.live(({ stocks, words, hasFailed }) => stocks.length === 0 && words !== '' && !hasFailed);

  whyNone = () =>
    this.road.live(({ stocks, words, hasFailed }) => {
      if (stocks.length > 0) return undefined;
      // A failed search leaves no rows but has words, so this test comes first; otherwise a
      // failure would read as no match.
      if (hasFailed) return this.searchText.Err_Search;
      return words ? this.listText.Txt_ManualSearch_Noresults_Title : this.listText.Txt_WL_Empty;
    });

  search = () => this.road.live(({ words }) => ({ value: words }));

  /**
   * Rows that come are put in the road by readMore, so only a failure is handled here: the old
   * rows go, as they don't belong to the new words.
   */
  searchKeywordChanged({ payload: words }: Tap<string>): Observable<void> {
    // Set before the wait, so that a later key makes the check for earlier words fail: of "a" and
    // "ab", typed 100 ms apart, only "ab" is asked for.
    this.road.set({ words });
    return timer(pause).pipe(
      filter(() => this.road.state.words === words),
      switchMap(() => this.fetchViewSearchListApi()),
      filter((key) => key !== 'shown' && this.road.state.words === words),
      map((): void => this.road.set({ stocks: [], totalCount: undefined, hasFailed: true })),
    );
  }

  sortName = () => this.road.live(({ sort }) => ({ chosen: this.listText.sorts[sort] }));
  sortOptions = () =>
    sorts.map((payload) => ({
      title: this.listText.sorts[payload],
      isChosen: payload === this.road.state.sort,
      payload,
    }));

  sortDoneBtnClicked({ payload: sort }: Tap<Sort>) {
    // The load reads the order from the road, so the new one is set before it. If the load fails,
    // the rows are still in the former order, which is then put back.
    const { sort: before } = this.road.state;
    this.road.set({ sort });
    return this.fetchViewSearchListApi().pipe(
      tap((key) => key !== 'shown' && this.road.set({ sort: before })),
    );
  }

  // Taking shares off

  isFilled = () => this.road.live(({ stocks }) => stocks.length > 0);

  isMarking = () => this.road.has('marked');
  isReading = () => this.road.live(({ marked }) => marked === undefined);

  /** He can take off whatever is on the list, also what he has not seen yet. */
  startEditing() {
    // Words would leave shares out, so they go before the load. While nextStartIndex is set,
    // expand asks for the next page: three pages give 'shown' three times, and last passes on the
    // third. A page that fails ends the chain with its own key.
    this.road.set({ marked: undefined, words: '' });
    return this.fetchViewSearchListApi().pipe(
      expand((key) =>
        key === 'shown' && this.road.state.nextStartIndex !== undefined
          ? this.loadMoreTQNViewFullList()
          : EMPTY,
      ),
      last(),
    );
  }

  turnMarking(): void {
    // An empty array is truthy, so marking with nothing ticked yet also goes back to undefined.
    // Testing the length instead would keep him in it.
    this.road.set({ marked: this.road.state.marked ? undefined : [] });
  }

  getWatchListEditSymbolsStockList = () =>
    this.road.live(({ stocks, marked }) =>
      stocks.map(({ stockCode, stockName, stockExchangeCode: note }) => ({
        title: `${stockCode}${this.text.Lbl_WL_EditSymbol_colon}${stockName}`,
        note,
        isTicked: marked?.includes(stockCode),
        payload: stockCode,
      })),
    );

  mark({ payload }: Tap<string>): void {
    this.road.set({ marked: toggled(this.road.need('marked'), payload) });
  }

  getWatchListEditSymbolsSelectAllCheckbox = () =>
    this.road.live(({ stocks, marked }) =>
      consentView(this.text.Lbl_WL_EditSymbol_Select_all, marked?.length === stocks.length),
    );

  markAll({ payload: { checked } }: BoxTap): void {
    this.road.set({ marked: checked ? this.road.state.stocks.map(({ stockCode }) => stockCode) : [] });
  }

  hasMarked = () => this.road.live(({ marked = [] }) => marked.length > 0);

  /** Who came because the list was full goes on with his share. */
  returnEditWatchlistTQN() {
    return this.road.state.share ? 'watchlistFullPopup' : 'editFlow';
  }

  /**
   * The bank removes the shares, the list is read again from its first page, and 'shown' becomes
   * the key for where he goes on. The marks go only after the bank has agreed, so a refusal leaves
   * them in place.
   */
  removeMarked() {
    const marked = this.road.need('marked');
    return this.send(this.watchlists.remove(this.road.need('open').watchlistId, marked, this.whereToLook), {
      once: this.road.nextChange(),
      ok: () => {
        this.road.set({ marked: undefined });
        this.toast(this.text.Txt_WL_Removed, { variation: 'positive' });
        return 'removed';
      },
      failed: (why) => this.fail(why),
    }).pipe(
      switchMap((key) => (key === 'removed' ? this.fetchViewSearchListApi() : of(key))),
      map((key) => (key === 'shown' ? this.returnEditWatchlistTQN() : key)),
    );
  }

  // Further shares

  /** Who has a full list learns it before he looks for one. */
  tqnAddSymbol() {
    // An unknown count passes as 0; addShare can still answer 'full' when the bank says LIST_FULL.
    // Where the rule holds, 50 shares stop him here and 49 don't.
    const { totalCount = 0 } = this.road.state;
    if (this.rule('isPhase1EFeature') && totalCount >= mostStocks) return 'full';
    this.road.set({ sought: '', found: this.recent.all, hasSearchFailed: false, share: undefined });
    return 'success';
  }

  /** Before he has looked for a share, those that he has found before. */
  matches = () =>
    this.road.live(({ sought, found }) => ({
      options: found?.map((stock) => stockLine(stock, this.appUtils)),
      noResult: sought.trim() && found ? this.searchText.Txt_ManualSearch_Noresults_Title : '',
    }));

  findShare({ payload: words }: Tap<string>): Observable<void> {
    // Blank words bring back earlier finds at once, without a call. Otherwise found is emptied, so
    // that matches doesn't speak of no result before the answer is there.
    const known = words.trim() ? undefined : this.recent.all;
    this.road.set({ sought: words, found: known, hasSearchFailed: false });
    // The words are compared again after the answer, so that a slow one for "ab" can't replace
    // what belongs to "abc".
    return timer(pause).pipe(
      filter(() => this.road.state.sought === words && words.trim() !== ''),
      switchMap(() => this.trades.getPredictiveSearchAPITQN(words.trim()).pipe(dataOr(null))),
      filter(() => this.road.state.sought === words),
      map((found): void => this.road.set(found ? { found } : { hasSearchFailed: true })),
    );
  }

  searchFailed = () => this.road.live(({ hasSearchFailed = false }) => hasSearchFailed);

  /**
   * After 'added' the list is read again, so the key for success that reaches the page is 'shown'.
   */
  addShare({ payload: { stockCode } }: Tap<Share>) {
    const { watchlistId } = this.road.need('open');
    return this.send(this.watchlists.add(watchlistId, stockCode, this.whereToLook), {
      once: this.road.nextChange(),
      ok: () => 'added',
      failed: (why) => (why.customCode === 'LIST_FULL' ? 'full' : this.fail(why)),
    }).pipe(switchMap((key) => (key === 'added' ? this.fetchViewSearchListApi() : of(key))));
  }

  fullText = () => fillIn(this.text.Txt_Full, { most: mostStocks });

  // What the analytics hear

  sortTag = () => tags.sortShown(this.isDefault);
  tradeTag = () => tags.tradeFromList(this.isDefault);

  private get isDefault(): boolean {
    return this.road.state.open?.defaultWatchlistFlag === true;
  }
}
