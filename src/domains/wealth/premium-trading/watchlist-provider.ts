import { inject } from '@angular/core';
import { EMPTY, expand, filter, last, map, type Observable, of, switchMap, tap, timer } from 'rxjs';
import { showAmount, withCurrency } from '#base/money';
import { fillIn } from '#base/text';
import { dataOr } from '#business/api/answers';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import { toggled } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { showReturn } from '../shared/percent';
import { marketBy } from '../shared/stock-records';
import { priceDecimalsOf } from '../shared/stock-rules';
import { failed } from './failures';
import { PremiumTrades, type Share } from './premium-trades';
import { PremiumWatchlists, type Sort, type WatchedShare, type Watchlist } from './premium-watchlists';
import { RecentSearches } from './recent-searches';
import * as tags from './tags';
import { errorText, newWatchlistText, searchText, watchlistsText, watchlistText } from './texts';

/** How many lists of his own he can have, how many shares are on one, and the letters of its name in a message. */
const most = { lists: 10, stocks: 50, letters: 12 } as const;

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 200;

interface Visit {
  readonly lists?: readonly Watchlist[];
  readonly open?: Watchlist;
  readonly stocks: readonly WatchedShare[];
  /** Of all pages, as soon as it is known. */
  readonly totalCount?: number;
  readonly nextStartIndex?: number;
  readonly sort: Sort;
  readonly words: string;
  /** The bank couldn't say what on the list has these words. */
  readonly hasFailed: boolean;
  /** The shares that he is about to remove. Missing while he only looks at what is on the list. */
  readonly marked?: readonly string[];
  readonly name: string;
  /** Of the list that he renames. */
  readonly formerName?: string;
  readonly nameFault?: string;
  /** The share that he wants to place, and the lists that can take it. */
  readonly share?: Share;
  readonly takers: readonly Watchlist[];
  readonly found?: readonly Share[];
  readonly hasSearchFailed?: boolean;
  readonly creation: Submission<Partial<Pick<Watchlist, 'watchlistId'>>>;
  readonly change: Submission;
}

const sorts: readonly Sort[] = ['LATEST', 'NAME', 'GAIN', 'LOSS'];

/** How a list shows at first. */
const asOpened = {
  stocks: [],
  totalCount: undefined,
  nextStartIndex: undefined,
  sort: 'LATEST',
  words: '',
  hasFailed: false,
  marked: undefined,
} as const;

/** The shares on which premium clients keep an eye. */
export class TqnWatchlistFdm extends LumoraProviderBase {
  private readonly watchlists = inject(PremiumWatchlists);
  private readonly trades = inject(PremiumTrades);
  private readonly recent = inject(RecentSearches);
  private readonly text = this.texts(watchlistsText);
  private readonly listText = this.texts(watchlistText);
  private readonly newText = this.texts(newWatchlistText);
  private readonly searchText = this.texts(searchText);
  private readonly errors = this.texts(errorText);
  private readonly visit = this.flow((scope): Visit => ({
    ...asOpened,
    name: '',
    takers: [],
    creation: new Submission(scope),
    change: new Submission(scope),
  }));

  // All lists

  loadAndRefreshWatchlists() {
    return this.load(this.watchlists.tqnGetWatchLists(), {
      ok: (lists) => {
        this.visit.state.change.renew();
        this.visit.state.creation.renew();
        this.visit.set({ lists, share: undefined });
        return 'shown';
      },
      failed: (why) => this.fail(why),
    });
  }

  private get own(): readonly Watchlist[] {
    return (this.visit.state.lists ?? []).filter(({ defaultWatchlistFlag }) => !defaultWatchlistFlag);
  }

  hasNone = () => this.visit.live(({ lists }) => lists !== undefined && this.own.length === 0);
  hasSome = () => this.visit.live(() => this.own.length > 0);

  listRows = () =>
    this.visit.live(({ lists }) =>
      lists?.map((payload) => ({
        title: payload.watchlistName,
        note: this.text.Lbl_WL_Viewlist,
        imageIcon: payload.defaultWatchlistFlag ? 'c-history' : this.text.Lbl_Watchlist_FullList_Icon,
        payload,
      })),
    );

  // A new one

  /** He can have so many, and no more. */
  getCreateNewWatchlistStatus() {
    const { creation } = this.visit.state;
    if (creation.outcome?.kind === 'done') creation.renew();
    this.startNaming();
    return this.own.length >= most.lists ? 'limit' : 'ready';
  }

  private startNaming(formerName?: string): void {
    this.visit.set({ name: formerName ?? '', formerName, nameFault: undefined });
  }

  nameField = () =>
    this.visit.live(({ name, nameFault }) =>
      fieldView({ value: name, hint: this.newText.Txt_WL_txt1, error: nameFault }),
    );

  typeName({ payload: name }: Tap<string>): void {
    this.visit.set({ name, nameFault: undefined });
  }

  hasName = () => this.visit.live(({ name, formerName }) => name.trim() !== '' && name.trim() !== formerName);

  create() {
    const name = this.visit.state.name.trim();
    return this.send(this.watchlists.create(name, this.whereToLook), {
      once: this.visit.state.creation,
      ok: ({ watchlistId }) =>
        watchlistId
          ? this.openNew({ watchlistId, watchlistName: name, defaultWatchlistFlag: false })
          : 'listed',
      failed: (why) => this.refuseName(why),
    }).pipe(switchMap((key) => (key === 'created' ? this.addFirst() : of(key))));
  }

  /** Who has made the list for a share finds it there. */
  private addFirst() {
    const { share } = this.visit.state;
    if (!share) return of('created' as const);
    const { watchlistId } = this.visit.need('open');
    return this.send(this.watchlists.add(watchlistId, share.stockCode, this.whereToLook), {
      once: this.nextChange(),
      ok: () => {
        this.visit.set({ share: undefined });
        return 'added';
      },
      failed: (why) => this.fail(why),
    }).pipe(
      switchMap((key) => (key === 'added' ? this.fetchViewSearchListApi() : of(key))),
      map((key) => (key === 'shown' ? 'created' : key)),
    );
  }

  private openNew(open: Watchlist) {
    this.visit.set({ ...asOpened, lists: [...(this.visit.state.lists ?? []), open], open });
    return 'created' as const;
  }

  private refuseName(why: CallFailure) {
    const { args } = refused(why, this.newText, this.newText.Err_BAD_NAME);
    this.visit.set({ nameFault: args?.reason });
    return 'refused' as const;
  }

  nameErrorTag = () =>
    this.visit.state.nameFault ? tags.nameRefused(this.visit.state.nameFault) : undefined;

  // One of them

  openList({ payload: open }: Tap<Watchlist>) {
    this.visit.set({ ...asOpened, open });
    return this.fetchViewSearchListApi().pipe(
      map((key) => (key === 'shown' ? (open.defaultWatchlistFlag ? 'lastTraded' : 'own') : key)),
    );
  }

  /** From its first page on. What shows stays until that has come. */
  fetchViewSearchListApi() {
    this.visit.set({ nextStartIndex: undefined });
    return this.loadMoreTQNViewFullList();
  }

  loadMoreTQNViewFullList() {
    const { sort, words, nextStartIndex } = this.visit.state;
    const { watchlistId } = this.visit.need('open');
    return this.load(this.watchlists.getItems(watchlistId, sort, words, nextStartIndex), {
      ok: (page) => {
        const { state } = this.visit;
        // He may see it otherwise by now.
        if (state.open?.watchlistId === watchlistId && state.sort === sort && state.words === words)
          this.visit.set({
            ...page,
            hasFailed: false,
            stocks: nextStartIndex === undefined ? page.stocks : [...state.stocks, ...page.stocks],
          });
        return 'shown';
      },
      failed: (why) => this.fail(why),
    });
  }

  isOpen = () => this.visit.has('open');
  listName = () => this.visit.live(({ open }) => open?.watchlistName ?? '');
  hasMore = () =>
    this.visit.live(
      ({ nextStartIndex, open }) => nextStartIndex !== undefined && !open?.defaultWatchlistFlag,
    );
  hasStocks = () => this.visit.live(({ stocks, words }) => stocks.length > 0 || words !== '');
  canSearch = () =>
    this.visit.live(
      ({ stocks, words }) => this.rule('isPhase1EFeature') && (stocks.length > 0 || words !== ''),
    );

  getViewFullListSubHeader = () =>
    this.visit.live(({ totalCount }) =>
      totalCount
        ? `${totalCount} ${this.listText.Lbl_WL_Out_Of} ${this.listText.Lbl_WL_Records_Range}`
        : undefined,
    );

  rows = () =>
    this.visit.live(({ stocks }) =>
      stocks.map((payload) => ({
        title: payload.stockName,
        note: [
          payload.stockCode,
          payload.exchange,
          payload.priceChangePercentage && showReturn(payload.priceChangePercentage, this.appUtils.format),
        ]
          .filter(Boolean)
          .join(' · '),
        value:
          payload.latestPrice &&
          withCurrency(
            payload.currencyCode,
            showAmount(payload.latestPrice, this.appUtils.format, this.decimalsOf(payload)),
          ),
        payload,
      })),
    );

  private decimalsOf({ stockMarket, latestPrice }: WatchedShare): number {
    const { functionsEligible } = this.appStore.getGlobalConfig();
    return priceDecimalsOf(functionsEligible, marketBy(stockMarket), latestPrice);
  }

  /** He can put something on it, which he can't on the list of last-traded shares. */
  isBlank = () =>
    this.visit.live(
      ({ stocks, words, open }) => stocks.length === 0 && words === '' && !open?.defaultWatchlistFlag,
    );

  hasNoMatch = () =>
    this.visit.live(({ stocks, words, hasFailed }) => stocks.length === 0 && words !== '' && !hasFailed);

  whyNone = () =>
    this.visit.live(({ stocks, words, hasFailed }) => {
      if (stocks.length > 0) return undefined;
      if (hasFailed) return this.searchText.Err_Search;
      return words ? this.listText.Txt_ManualSearch_Noresults_Title : this.listText.Txt_WL_Empty;
    });

  search = () => this.visit.live(({ words }) => ({ value: words }));

  searchKeywordChanged({ payload: words }: Tap<string>): Observable<void> {
    this.visit.set({ words });
    return timer(pause).pipe(
      filter(() => this.visit.state.words === words),
      switchMap(() => this.fetchViewSearchListApi()),
      filter((key) => key !== 'shown' && this.visit.state.words === words),
      map((): void => this.visit.set({ stocks: [], totalCount: undefined, hasFailed: true })),
    );
  }

  sortName = () => this.visit.live(({ sort }) => ({ chosen: this.listText.sorts[sort] }));
  sortOptions = () =>
    sorts.map((payload) => ({
      title: this.listText.sorts[payload],
      isChosen: payload === this.visit.state.sort,
      payload,
    }));

  sortDoneBtnClicked({ payload: sort }: Tap<Sort>) {
    const { sort: before } = this.visit.state;
    this.visit.set({ sort });
    return this.fetchViewSearchListApi().pipe(
      tap((key) => key !== 'shown' && this.visit.set({ sort: before })),
    );
  }

  // Changing it

  isFilled = () => this.visit.live(({ stocks }) => stocks.length > 0);

  isMarking = () => this.visit.has('marked');
  isReading = () => this.visit.live(({ marked }) => marked === undefined);

  /** He can take off whatever is on the list, also what he has not seen yet. */
  startEditing() {
    this.visit.set({ marked: undefined, words: '' });
    return this.fetchViewSearchListApi().pipe(
      expand((key) =>
        key === 'shown' && this.visit.state.nextStartIndex !== undefined
          ? this.loadMoreTQNViewFullList()
          : EMPTY,
      ),
      last(),
    );
  }

  turnMarking(): void {
    this.visit.set({ marked: this.visit.state.marked ? undefined : [] });
  }

  getWatchListEditSymbolsStockList = () =>
    this.visit.live(({ stocks, marked }) =>
      stocks.map(({ stockCode, stockName, exchange }) => ({
        title: `${stockCode}${this.text.Lbl_WL_EditSymbol_colon}${stockName}`,
        note: exchange,
        isTicked: marked?.includes(stockCode),
        payload: stockCode,
      })),
    );

  mark({ payload }: Tap<string>): void {
    this.visit.set({ marked: toggled(this.visit.need('marked'), payload) });
  }

  getWatchListEditSymbolsSelectAllCheckbox = () =>
    this.visit.live(({ stocks, marked }) => ({
      text: this.text.Lbl_WL_EditSymbol_Select_all,
      checkboxInputs: { checked: marked?.length === stocks.length },
    }));

  markAll({ payload: { checked } }: Tap<{ readonly checked: boolean }>): void {
    this.visit.set({ marked: checked ? this.visit.state.stocks.map(({ stockCode }) => stockCode) : [] });
  }

  hasMarked = () => this.visit.live(({ marked = [] }) => marked.length > 0);

  /** Who came because the list was full goes on with his share. */
  returnEditWatchlistTQN() {
    return this.visit.state.share ? 'watchlistFullPopup' : 'editFlow';
  }

  removeMarked() {
    const marked = this.visit.need('marked');
    return this.send(this.watchlists.remove(this.visit.need('open').watchlistId, marked, this.whereToLook), {
      once: this.nextChange(),
      ok: () => {
        this.visit.set({ marked: undefined });
        this.toast(this.text.Txt_WL_Removed, { variation: 'positive' });
        return 'removed';
      },
      failed: (why) => this.fail(why),
    }).pipe(
      switchMap((key) => (key === 'removed' ? this.fetchViewSearchListApi() : of(key))),
      map((key) => (key === 'shown' ? this.returnEditWatchlistTQN() : key)),
    );
  }

  initTQNWatchlistRename(): void {
    this.startNaming(this.visit.state.open?.watchlistName);
  }

  rename() {
    const open = this.visit.need('open');
    const watchlistName = this.visit.state.name.trim();
    return this.send(this.watchlists.rename(open.watchlistId, watchlistName, this.whereToLook), {
      once: this.nextChange(),
      ok: () => {
        const renamed = { ...open, watchlistName };
        const lists = this.visit.state.lists?.map((one) =>
          one.watchlistId === open.watchlistId ? renamed : one,
        );
        this.visit.set({ open: renamed, lists });
        return 'renamed';
      },
      failed: (why) => this.refuseName(why),
    });
  }

  deleteWatchlistTQN() {
    const open = this.visit.need('open');
    return this.send(this.watchlists.deleteWatchlistTQN(open, this.whereToLook), {
      once: this.nextChange(),
      ok: () => {
        const name = open.watchlistName.slice(0, most.letters);
        const { Txt_WL_Success_Delete_Txt: before, Txt_WL_Success_Delete_Txt1: after } = this.text;
        this.toast(`${before} " ${name} "${after}`, { variation: 'positive' });
        return 'deleted';
      },
      // He may have deleted it on another phone. Either way it is gone.
      failed: (why) => (why.customCode === 'NO_SUCH_LIST' ? 'deleted' : this.fail(why)),
    });
  }

  // A share, and the lists that can take it

  /** Whoever opens the page names the share by `stockCode` and `stockName`. */
  getWatchListSearchAPITQN({ params }: Entry) {
    const { stockCode, stockName } = params;
    const share =
      typeof stockCode === 'string' && typeof stockName === 'string'
        ? { stockCode, stockName, currencyCode: '' }
        : this.visit.state.share;
    if (!share) return of('lost' as const);
    this.visit.set({ share });
    return this.load(this.watchlists.getWatchlistSearchAPITQN(share.stockCode), {
      ok: (takers) => {
        this.visit.state.change.renew();
        this.visit.set({ takers, lists: takers });
        return takers.length > 0 ? 'success' : 'norecord';
      },
      failed: (why) => this.fail(why),
    });
  }

  takerOptions = () =>
    this.visit.live(({ takers }) =>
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
    const { stockCode } = this.visit.need('share');
    const { watchlistId, stockAlreadyExistsFlag: isOn } = list;
    const plan = isOn
      ? this.watchlists.remove(watchlistId, [stockCode], this.whereToLook)
      : this.watchlists.add(watchlistId, stockCode, this.whereToLook);
    return this.send(plan, {
      once: this.nextChange(),
      ok: () => {
        const changed = { ...list, stockAlreadyExistsFlag: !isOn };
        const { takers } = this.visit.state;
        this.visit.set({ takers: takers.map((one) => (one === list ? changed : one)) });
        return 'changed';
      },
      failed: (why) => {
        if (why.customCode !== 'LIST_FULL') return this.fail(why);
        this.visit.set({ open: list });
        return 'full';
      },
    });
  }

  fullText = () => fillIn(this.text.Txt_Full, { most: most.stocks });

  // Further shares for the list that is open

  /** Who has a full list learns it before he looks for one. */
  tqnAddSymbol() {
    const { totalCount = 0 } = this.visit.state;
    if (this.rule('isPhase1EFeature') && totalCount >= most.stocks) return 'full';
    this.visit.set({ name: '', found: this.recent.all, hasSearchFailed: false, share: undefined });
    return 'success';
  }

  /** Before he has looked for a share, those that he has found before. */
  matches = () =>
    this.visit.live(({ name, found }) => ({
      options: found?.map((payload) => ({
        title: payload.stockName,
        note: [payload.stockCode, payload.exchange].filter(Boolean).join(' · '),
        payload,
      })),
      noResult: name.trim() && found ? this.searchText.Txt_ManualSearch_Noresults_Title : '',
    }));

  findShare({ payload: words }: Tap<string>): Observable<void> {
    const known = words.trim() ? undefined : this.recent.all;
    this.visit.set({ name: words, found: known, hasSearchFailed: false });
    return timer(pause).pipe(
      filter(() => this.visit.state.name === words && words.trim() !== ''),
      switchMap(() => this.trades.getPredictiveSearchAPITQN(words.trim()).pipe(dataOr(null))),
      filter(() => this.visit.state.name === words),
      map((found): void => this.visit.set(found ? { found } : { hasSearchFailed: true })),
    );
  }

  searchFailed = () => this.visit.live(({ hasSearchFailed = false }) => hasSearchFailed);

  addShare({ payload: { stockCode } }: Tap<Share>) {
    const { watchlistId } = this.visit.need('open');
    return this.send(this.watchlists.add(watchlistId, stockCode, this.whereToLook), {
      once: this.nextChange(),
      ok: () => 'added',
      failed: (why) => (why.customCode === 'LIST_FULL' ? 'full' : this.fail(why)),
    }).pipe(switchMap((key) => (key === 'added' ? this.fetchViewSearchListApi() : of(key))));
  }

  // What the analytics hear

  sortTag = () => tags.sortShown(this.isDefault);
  tradeTag = () => tags.tradeFromList(this.isDefault);

  private get isDefault(): boolean {
    return this.visit.state.open?.defaultWatchlistFlag === true;
  }

  /** One of which nobody knows the outcome keeps others off until the bank has been asked how the lists stand. */
  private nextChange(): Submission {
    const { change } = this.visit.state;
    if (change.outcome?.kind === 'done') change.renew();
    return change;
  }

  private get whereToLook() {
    return { text: this.text.Txt_WhereToLook };
  }

  private readonly fail = (why: CallFailure) => failed(why, this.errors);
}
