/*
 * Keeps the state behind the search for funds to add to a watchlist, and answers the taps on it.
 * The typed words decide what shows: without them, recent searches and best sellers, and with
 * them, what was found. Each view is derived live from one page state, which the loading methods
 * update as answers arrive. Answers may come late, so the methods compare them with the present
 * words or list. Recent searches are kept apart from that state, in the provider itself.
 */
import { inject } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import {
  FundLists,
  FundVisit,
  listText,
  rankedText,
  type ShareClasses,
  toFund,
  withClasses,
} from '../fund-explorer/public';
import { fundLine } from '../shared/fund-lines';
import type { FundList, FundRow, ListedFund } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { bestSellerOpened, fundsSearched } from './tags';
import { additionText } from './texts';

interface Road {
  readonly words: string;
  /**
   * Missing before the first answer, after a failed search and once the words are cleared. An
   * empty list is something else: the search worked and found nothing.
   */
  readonly found?: FundList;
  readonly hasFailed: boolean;
  readonly bestSellers: readonly ListedFund[];
  /**
   * By fund code: a list once loaded, "failed" if that went wrong, and no entry before the fund is
   * first opened.
   */
  readonly classes: ShareClasses;
}

/** Searched last are so many. */
const mostRecent = 3;

/** Where the customer finds funds for his watchlists. */
export class FundAdditionFdm extends LumoraProviderBase {
  private readonly funds = inject(FundsApi);
  private readonly lists = inject(FundLists);
  private readonly visit = inject(FundVisit);
  private readonly additionText = this.texts(additionText);
  private readonly listText = this.texts(listText);
  private readonly rankedText = this.texts(rankedText);
  private readonly road = this.pageRoad((): Road => ({
    words: '',
    hasFailed: false,
    bestSellers: [],
    classes: {},
  }));
  /** The latest first, for as long as he is signed on. */
  private recent: readonly string[] = [];

  /** In Hong Kong, nothing is put before him, nor before some investors from across the border. */
  topSellerForWatchlist(): Observable<'ready'> {
    this.road.begin();
    if (this.commonService.countryCode === 'HK' || this.isSimple()) return of('ready');
    return this.load(this.lists.getEMF2RankedFundsProductList('ONBESTSELL'), {
      ok: ({ funds }) => {
        this.road.set({ bestSellers: funds.slice(0, 5) });
        return 'ready';
      },
      // Best sellers are an extra. Without them the page still opens, and their heading stays
      // hidden because the list is empty.
      failed: () => 'ready',
    });
  }

  private readonly isSimple = (): boolean =>
    this.visit.isAcrossBorder && this.rule('isGBAEnchancementEnabled');

  search = () => this.road.live(({ words }) => ({ value: words }));

  watchlistSearched({ payload: words }: Tap<string>): Observable<void> | undefined {
    // The words are stored before the search starts, since the check passed to it compares against
    // them. Clearing them also drops the old result and any failure, so neither shows up beside
    // the best sellers.
    this.road.set({ words, ...(!words && { found: undefined, hasFailed: false }) });
    if (!words) return undefined;
    // A search without a result list counts as failed.
    return this.lists
      .searchTyped({ keyword: words }, () => this.road.state.words === words)
      .pipe(map((found) => this.road.set({ found, hasFailed: !found })));
  }

  displayRecentSearches = () =>
    this.road.live(({ words }) => (words ? [] : this.recent.map((one) => ({ name: one, value: one }))));

  hasRecent = () => this.road.live(({ words }) => !words && !this.isSimple() && this.recent.length > 0);
  hasBestSellers = () => this.road.live(({ words, bestSellers }) => !words && bestSellers.length > 0);

  /**
   * Goes the same way as typing, so the search bar shows the chosen words too.
   */
  searchRecent = ({ payload: { clickedItem = '' } }: Tap<{ readonly clickedItem?: string }>) =>
    this.watchlistSearched({ payload: clickedItem });

  /**
   * While words are there but no list has come yet, this gives no rows rather than undefined.
   */
  rows = () =>
    this.road.live(({ words, found }) => (words ? found?.funds : [])?.map((fund) => this.lineOf(fund)) ?? []);

  private lineOf = (fund: FundRow) =>
    fundLine(fund, { ...this.listText, earned: fund.oneYearReturn }, this.appUtils);

  /** Each opens, and shows its classes. */
  bestSellers = () =>
    this.road.live(({ words, bestSellers, classes }) =>
      (words ? [] : bestSellers).map((fund) => ({
        ...withClasses(fund, classes, this.lineOf, this.rankedText),
        accordionBody_layoutName: 'lvq-pg-mf-watchlist-rankedfunds-200-shareclass' as const,
      })),
    );

  openClasses({
    payload: { bindedData },
  }: Tap<{ readonly bindedData: { readonly payload: FundRow } }>): Observable<void> | undefined {
    const { fundCode } = bindedData.payload;
    // A loaded list is an object, so it isn't fetched again. "failed" is a string and passes this
    // check: opening the fund once more tries again.
    if (typeof this.road.state.classes[fundCode] === 'object') return undefined;
    // Reads the classes when the answer arrives, not when the fund is opened. Otherwise, of two
    // funds opened in quick succession, the later answer would wipe out the earlier one.
    const note = (found: readonly ListedFund[] | 'failed'): void =>
      this.road.set({ classes: { ...this.road.state.classes, [fundCode]: found } });
    return this.load(this.lists.getEMF2RankedFundsProductList('ONBESTSELL', '1Y', fundCode), {
      ok: ({ funds }) => note(funds),
      failed: () => note('failed'),
    });
  }

  hasMore = () => this.road.live(({ found }) => found?.nextStartIndex !== undefined);

  loadMore(): Observable<void> {
    const { words: keyword, found } = this.road.state;
    return this.load(this.funds.search({ keyword, nextStartIndex: found?.nextStartIndex }), {
      // The new funds go after the old ones, while the next start index is taken from the new
      // answer. Once that has none, hasMore turns false.
      ok: (more) => {
        // Other words may have brought another list meanwhile.
        if (found && found === this.road.state.found)
          this.road.set({ found: { ...more, funds: [...found.funds, ...more.funds] } });
      },
      // The list so far stays as it is, so he can try again.
      failed: () => this.toast(this.listText.Err_More),
    });
  }

  /**
   * Without any answer the length is undefined, not 0, so the message doesn't show before a search
   * is done or after it has failed.
   */
  watchlistSearchNoFund = () => this.road.live(({ found }) => found?.funds.length === 0);
  hasFailed = () => this.road.live(({ hasFailed }) => hasFailed);

  watchlistFundClick(tap: Tap<FundRow>) {
    const words = this.road.state.words.trim();
    // Words are remembered when a fund is tapped, not while they are typed, so half-typed ones
    // stay out. Repeated words move to the front: after a, b, c, tapping with b gives b, a, c, and
    // then d gives d, b, a.
    if (words) this.recent = [words, ...this.recent.filter((one) => one !== words)].slice(0, mostRecent);
    const { outOfReach } = tap.payload;
    if (!outOfReach) return toFund(tap);
    return { key: 'notavailable', args: { reason: this.additionText.Txt_OutOfReach[outOfReach] } } as const;
  }

  /** Of a fund that he has found, by what he has searched. */
  fundTag = ({ fundName }: FundRow) =>
    this.road.state.words ? fundsSearched(this.road.state.words) : bestSellerOpened(fundName);
}
