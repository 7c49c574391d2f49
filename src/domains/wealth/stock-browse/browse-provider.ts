/*
 * Answers the browse page, the page of the most traded and their two sheets out of one shared
 * visit. Loading begins with the markets, which the chips, the search and the ranking need.
 * Typing, choosing a market, a criterion or a watchlist first writes the choice to the visit and
 * clears what it outdates, then asks the bank; the answer is written back and the live members
 * redraw. Words in the search bar put the search in front, and without them a watchlist, if
 * chosen, goes before the ranking.
 */
import { inject } from '@angular/core';
import { catchError, forkJoin, map, merge, type Observable, of, switchMap, takeLast, timer } from 'rxjs';
import { showShort } from '#base/money';
import { fillIn, joined } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { waitingFor } from '#lumora/widgets/core/loading';
import { stockLine } from '../shared/stock-lines';
import { StockPricesApi } from '../shared/stock-prices-api';
import type {
  NamedStock,
  PricedStock,
  RankedStock,
  RankingCriterion,
  StockMarket,
  StockWatchlist,
} from '../shared/stock-records';
import { StockWatchlistsApi } from '../shared/stock-watchlists-api';
import { BrowseVisit } from './browse-visit';
import { marketChips } from './market-chips';
import { MarketsProvider } from './markets-provider';
import { BrowseSearches } from './recent-searches';
import { listShown } from './tags';
import { browseText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The menu of stock services has the shortcuts, and the page to browse has none. */
    isStockServiceTRMenuShowInMenuPage: boolean;
  }
}

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 300;

/** The chip that stands for all markets. */
const EBRK_BROWSE_ALL = 'ALL';

/** The first page shows so many shares of a list. */
const few = 5;

/**
 * The keys are the pages that a tap leads to, and their order is that of the shortcuts on the
 * page. A new one needs its label in the texts under the same key.
 */
const shortcuts = {
  LVQ_STOCKSERVICES_TRADENOW: 'c-exchange',
  LVQ_STOCKSERVICES_TRADESTATUS: 'c-history',
  LVQ_STOCKSERVICES_STOCKHOLDINGS: 'c-portfolio',
  LVQ_STOCKSERVICES_WATCHLISTS: 'c-watchlist',
  LVQ_STOCKSERVICES_MARKETNEWS: 'c-chat',
} as const;

/** Shares by name or code, the most traded ones, and those on the customer's watchlists. */
export class StockBrowseFdm extends MarketsProvider {
  private readonly pricesApi = inject(StockPricesApi);
  private readonly watchlistsApi = inject(StockWatchlistsApi);
  private readonly visit = inject(BrowseVisit);
  private readonly recent = inject(BrowseSearches);
  private readonly text = this.texts(browseText);

  initialWESLBrowseData = () =>
    this.withMarkets((markets) => {
      // The markets go into the new visit before rank, which reads them from there.
      this.visit.begin({ markets });
      const watchlists = this.load(this.watchlistsApi.getWatchLists(), {
        ok: (watchlists) => this.visit.set({ watchlists }),
        // The page can do without watchlists: if they fail, it opens all the same and the sheet
        // offers the most traded alone.
        failed: () => undefined,
      });
      // forkJoin emits only if both sides do. That is why rank gives a value even where it has no
      // market to rank.
      return forkJoin([this.rank(), watchlists]);
    });

  initalizeWESLTop10 = () =>
    this.withMarkets((markets) => {
      // Sets the markets without beginning a new visit, so a market or criterion chosen while
      // browsing is kept.
      this.visit.set({ markets });
      return this.rank();
    });

  isOpen = () => this.visit.has('markets');

  // The market

  /** The first chip stands for all. */
  getBrowseSearchMarketOptionsRaw = () => {
    const all = this.text.browseleft_MarketfilterOptions.find(({ value }) => value === EBRK_BROWSE_ALL);
    return [
      {
        name: all?.name ?? this.text.Txt_AllMarkets,
        value: '',
        checked: this.visit.state.market === undefined,
      },
      ...this.marketChoices(this.visit.state.market),
    ];
  };

  topMarkets = () => this.marketChoices(this.topMarket);

  private marketChoices(chosen: StockMarket | undefined) {
    const { browse_marketDTO: known, browseleft_MarketfilterOptions: chips } = this.text;
    return marketChips(this.visit.need('markets'), known, chips, chosen);
  }

  /** There is no ranking of all markets together. */
  private get topMarket(): StockMarket | undefined {
    const { market, markets = [] } = this.visit.state;
    // With all markets chosen, the ranking takes the home market, and topTitle and the chips of
    // the most traded say so.
    return market ?? this.homeAmong(markets);
  }

  chooseMarket({ payload: { clickedItem } }: Tap<Selection>) {
    // The choice is stored first, as seek and rank both read it. A value that is none of the
    // markets leaves it undefined, which stands for all of them.
    this.visit.set({ market: this.visit.need('markets').find((market) => market === clickedItem) });
    // Either may end without an answer, where he has asked for something else by then. The other goes on.
    return merge(this.seek(0), this.rank()).pipe(takeLast(1));
  }

  // The search

  search = () => this.visit.live(({ words }) => ({ value: words }));
  isSearching = () => this.visit.live(({ words }) => words.trim() !== '');
  isBrowsing = () => this.visit.live(({ words }) => words.trim() === '');

  filterBrowseResultByKeywords({ payload: words }: Tap<string>): Observable<void> {
    this.visit.set({ words });
    // Each key starts the wait again, so "abc" typed quickly is searched once and not three times.
    return this.seek(pause);
  }

  searchAgain = () => this.seek(0);

  /**
   * Clears the old result at once, so it never stands under new words. An empty list is a result;
   * only a failed call sets hasNotFound.
   */
  private seek(wait: number): Observable<void> {
    this.visit.set({ found: undefined, hasNotFound: false });
    const { words, market, markets = [] } = this.visit.state;
    const found = timer(wait).pipe(
      switchMap(() => this.pricesApi.predictiveSearch(words.trim(), market ? [market] : markets)),
      catchError(() => of(undefined)),
      map((stocks) => this.visit.set({ found: stocks, hasNotFound: !stocks })),
    );
    // Emptied words go through latest as well, so that a search still under way can't bring its
    // result into the cleared page.
    return this.visit.latest('found', words.trim() ? found : of(undefined));
  }

  resultCount = () =>
    this.visit.live(({ found }) => {
      // Nothing is said for no result here; hasNoResult has its own text. One share takes the
      // singular, three fill the count into the plural.
      if (!found?.length) return undefined;
      const { Txt_ManualSearch_ResultFound: one, Txt_ManualSearch_ResultsFound: several } = this.text;
      return found.length === 1 ? one : fillIn(several, { count: found.length });
    });

  /**
   * False while the answer is pending or has failed, as found is undefined then and not empty.
   */
  hasNoResult = () => this.visit.live(({ found }) => found?.length === 0);
  hasNotFound = () => this.visit.live(({ hasNotFound }) => hasNotFound);
  results = () => this.visit.live(({ found }) => found?.map((stock) => this.lineOf(stock)));

  /** He will find it again. */
  openFound(tap: Tap<NamedStock>): void {
    this.recent.remember(tap.payload);
    this.openStock(tap);
  }

  /**
   * Filtered by market before the title is placed, so the title stands on the first share that is
   * left.
   */
  getBrowseRecentSearchList = () =>
    this.visit.live(({ market, words }) =>
      words.trim()
        ? []
        : this.recent.all
            .filter(({ stockMarket }) => !market || stockMarket === market)
            .map((stock, place) => ({
              ...this.lineOf(stock),
              sectionTitle: place === 0 ? this.text.Lbl_Browse_RECENT_SEARCHES : undefined,
            })),
    );

  private lineOf<Stock extends NamedStock & Partial<PricedStock>>(stock: Stock) {
    return stockLine(stock, this.appUtils);
  }

  // Other features

  hasShortcuts = () => (this.rule('isStockServiceTRMenuShowInMenuPage') ? false : this.isBrowsing());

  getBrowseBubblesData = () =>
    (Object.keys(shortcuts) as (keyof typeof shortcuts)[]).map((page) => ({
      iconName: shortcuts[page],
      label: this.text.Shortcuts[page],
      payload: page,
    }));

  // The most traded, or a watchlist

  private rank(criterion = this.visit.state.criterion): Observable<void> {
    // The criterion is stored, so rankAgain and a change of market keep it. No ranking and no
    // failure together mean that it is still loading.
    this.visit.set({ criterion, ranked: undefined, hasFailed: false });
    const { topMarket } = this;
    // Gives a value instead of ending empty, so that those who wait for it go on.
    if (!topMarket) return of(undefined);
    return this.load(this.visit.latest('ranked', this.pricesApi.inquireTopRank(topMarket, criterion)), {
      ok: (ranked) => this.visit.set({ ranked }),
      failed: () => this.visit.set({ hasFailed: true }),
    });
  }

  rankAgain = () => this.rank();
  hasFailed = () => this.visit.live(({ hasFailed }) => hasFailed);

  hasNoneRanked = () => this.visit.live(({ ranked }) => ranked?.length === 0);

  /** With how many have been traded. */
  getTopTenList = () =>
    this.visit.live(({ ranked = [] }) => ranked.map((stock, place) => this.rankedLine(stock, place)));

  /** As many rows as the market expects stand in for them until they come. */
  getBrowseToptenLoading = () =>
    this.visit.live(({ ranked, hasFailed }) => {
      const { browseTopTenShimmerCount: count = 8 } =
        this.lumoraRules.functionsEligible?.eBrokerageLumoraRule ?? {};
      // An empty ranking counts as come, so its rows give way to the text that nothing is ranked.
      // Without a count from the market, eight rows stand in.
      return Array.from({ length: ranked || hasFailed ? 0 : count }, () => ({
        shimmerProps: waitingFor('title', 'descValue'),
      }));
    });

  private rankedLine(stock: RankedStock, place: number) {
    // Places count from 0, so the first share is titled "1. " and its name. The volume joins the
    // note only where the bank tells one.
    const line = this.lineOf(stock);
    const { transactionVolume: volume } = stock;
    const traded =
      volume && fillIn(this.text.Txt_Traded, { volume: showShort(volume, this.appUtils.format) });
    return {
      ...line,
      title: `${place + 1}. ${line.title}`,
      note: joined(' · ', line.note, traded),
    };
  }

  /** Shares of a ranking have none by nature. */
  hidesPrices = () =>
    this.visit.live(
      ({ words, watchlist, watched = [] }) =>
        watchlist !== undefined &&
        !words.trim() &&
        watched.some(({ thirdPartyDataFlag }) => !thirdPartyDataFlag),
    );

  topTitle = () =>
    this.visit.live(({ criterion }) => {
      const { topMarket } = this;
      return topMarket && `${this.text.Markets[topMarket]} · ${this.text.Criteria[criterion]}`;
    });

  criterionName = () => this.visit.live(({ criterion }) => ({ chosen: this.text.Criteria[criterion] }));

  criteria = () =>
    (Object.keys(this.text.Criteria) as RankingCriterion[]).map((criterion) => ({
      title: this.text.Criteria[criterion],
      isChosen: criterion === this.visit.state.criterion,
      payload: criterion,
    }));

  filtertTopTradeByCriteria = ({ payload: criterion }: Tap<RankingCriterion>) => this.rank(criterion);

  listName = () =>
    this.visit.live(({ watchlist }) => ({
      chosen: watchlist?.watchlistName ?? this.text.Lbl_Browse_TopRank,
    }));

  /** Without a payload: the most traded. */
  lists = () => {
    // The chosen list is recognised by its name, which is also what its shares are asked by.
    const { watchlists, watchlist } = this.visit.state;
    return [
      { title: this.text.Lbl_Browse_TopRank, isChosen: !watchlist, payload: undefined },
      ...watchlists.map((list) => ({
        title: list.watchlistName,
        isChosen: list.watchlistName === watchlist?.watchlistName,
        payload: list,
      })),
    ];
  };

  selectWatchList({ payload: watchlist }: Tap<StockWatchlist | undefined>): Observable<void> {
    // The shares of the list before are dropped at once, so they don't stand under the new name
    // while its own are loading.
    this.visit.set({ watchlist, watched: undefined });
    if (!watchlist) return of(undefined);
    return this.load(this.watchlistsApi.getStockWatchList(watchlist.watchlistName), {
      ok: (watched) => {
        // He may have picked another list by the time this one answers; its shares would then
        // stand under the wrong name.
        if (this.visit.state.watchlist === watchlist) this.visit.set({ watched });
      },
      failed: () => {
        // Back to the most traded, whose ranking the visit still holds, so the page isn't left
        // with a list that has no shares.
        this.visit.set({ watchlist: undefined });
        this.toast(this.text.Err_Watchlist);
      },
    });
  }

  /** The first few of the ranking, or all that he watches on this market. */
  listed = () =>
    this.visit.live(({ words, market, watchlist, watched, ranked }) => {
      // Undefined means that there is no list to speak of, while searching or loading; an empty
      // array means that there is one without shares. hasEmptyList relies on the difference.
      if (words.trim()) return undefined;
      // Of ten ranked shares the first five are shown. A watchlist is shown whole, but for the
      // shares of other markets when one is chosen.
      const shown: readonly PricedStock[] | undefined = watchlist
        ? watched?.filter(({ stockMarket }) => !market || stockMarket === market)
        : ranked?.slice(0, few);
      return shown?.map((stock) => this.lineOf(stock));
    });

  whyNone = () =>
    this.visit.live(({ watchlist, watched }) => {
      if (!watchlist) return this.text.Txt_NoneRanked;
      // With three shares watched, all on another market than the chosen one, the text is
      // Txt_NoneWatched; a list without shares gets Txt_EmptyList.
      return watched?.length ? this.text.Txt_NoneWatched : this.text.Txt_EmptyList;
    });

  hasEmptyList = () => this.listed().pipe(map((rows) => rows?.length === 0));

  isRanking = () => this.visit.live(({ words, watchlist }) => !words.trim() && !watchlist);
  /**
   * The same failure is shown by hasFailed on the page of the most traded. Here it has to stay out
   * of the way of a search or a watchlist, which don't depend on the ranking.
   */
  rankingFailed = () =>
    this.visit.live(({ words, watchlist, hasFailed }) => !words.trim() && !watchlist && hasFailed);

  // What the bank's analytics hear

  listTag = (list: StockWatchlist | undefined) =>
    listShown(list?.watchlistName ?? this.text.Lbl_Browse_TopRank);
}
