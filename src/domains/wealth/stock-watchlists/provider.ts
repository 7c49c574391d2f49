/*
 * Turns the state kept in WatchlistVisit into what the watchlist pages show, and carries taps to
 * the bank through StockWatchlistsApi. Methods that load or send store the outcome in the visit
 * and answer with a key such as 'opened' or 'refused'; views built with visit.live read that same
 * state. A list has to be opened before it can be edited, renamed or deleted, and a share has to
 * be set by getWatchListSearchAPITQN before toggleStock. A list's stockCodes may be undefined,
 * which means that its contents aren't known, and is kept apart from an empty list throughout.
 */
import { inject } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { fillIn } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { toggled } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { stockLine } from '../shared/stock-lines';
import type { NamedStock, PricedStock, StockWatchlist } from '../shared/stock-records';
import { StockWatchlistsApi } from '../shared/stock-watchlists-api';
import * as tags from './page-tags';
import { text } from './texts';
import { WatchlistVisit } from './visit';
import { arranged, faultInName, type Order, orders } from './watchlists';

/** The shares on which a customer keeps an eye. */
export class StockWatchlistFdm extends LumoraProviderBase {
  private readonly api = inject(StockWatchlistsApi);
  private readonly visit = inject(WatchlistVisit);
  private readonly text = this.texts(text);

  // All lists

  loadWESLWatchlist() {
    // begin() comes before take(), so that the lists land in the visit just begun. renew() leaves
    // begin() out, because it has to keep the open list.
    return this.load(this.api.getWatchLists(), {
      ok: (watchlists) => {
        this.visit.begin();
        this.visit.take(watchlists);
        return 'watchlists';
      },
    });
  }

  listCount = () =>
    this.visit.live(() => fillIn(this.text.Txt_WatchList_Count, { count: this.visit.lists.length }));

  hasNone = () => this.visit.live(() => this.visit.lists.length === 0);

  fetchWatchlist = () =>
    this.visit.live(() =>
      this.visit.lists.map((list, place) => ({
        sectionTitle: place === 0 ? this.text.Lbl_WatchList_Own : undefined,
        title: list.watchlistName,
        note: this.countOn(list),
        imageIcon: 'c-bookmark',
        payload: list,
      })),
    );

  /**
   * Unknown contents give no note at all, whereas an empty array is truthy and gives a count of 0.
   */
  private countOn = ({ stockCodes }: StockWatchlist) =>
    stockCodes && fillIn(this.text.Txt_WatchList_StockCount, { count: stockCodes.length });

  /** Where he has been, he may have changed what is on them. */
  refresh() {
    // When nothing is stale there is no Observable, so a caller has to cope with undefined.
    return this.visit.state.isStale ? this.renew() : undefined;
  }

  /** What the bank can't tell stays as it was. */
  renew(): Observable<void> {
    const { openName } = this.visit.state;
    const lists = this.load(this.api.getWatchLists(), {
      ok: (watchlists) => this.visit.take(watchlists),
      failed: () => undefined,
    });
    // Without an open list a value is still needed here: forkJoin emits only if each of its
    // sources has emitted, so an empty source would keep renew() from ever giving a value.
    const stocks = openName
      ? this.load(this.api.getStockWatchList(openName), {
          ok: (stocks) => this.visit.set({ stocks }),
          failed: () => undefined,
        })
      : of(undefined);
    return forkJoin([lists, stocks]).pipe(map(() => undefined));
  }

  // One of them

  openList({ payload: { watchlistName: openName } }: Tap<StockWatchlist>) {
    return this.load(this.api.getStockWatchList(openName), {
      ok: (stocks) => {
        // Marks, order and search words are reset together with the name, so nothing from the list
        // opened before carries over. If the call fails, none of this is touched.
        this.visit.set({ openName, stocks, marked: [], order: 'latest', words: '' });
        return 'opened';
      },
      failed: (why) => this.refuse(why),
    });
  }

  private refuse = (why: CallFailure) => refused(why, this.text, this.text.Err_Other);

  isOpen = () => this.visit.has('openName');
  listName = () => this.visit.live(() => this.visit.open?.watchlistName ?? '');

  /** A share that he has just taken off is among the bank's last answer still. */
  private get stocks(): readonly PricedStock[] {
    // With the bank's answer NWND and MQH and stockCodes ['MQH'], only MQH is left. If stockCodes
    // is undefined there is nothing to compare with, and all shares stay.
    const { open } = this.visit;
    return open
      ? this.visit.state.stocks.filter(({ stockCode }) => open.stockCodes?.includes(stockCode) ?? true)
      : [];
  }

  hasStocks = () => this.visit.live(() => this.stocks.length > 0);
  stockCount = () =>
    this.visit.live(() => fillIn(this.text.Txt_WatchList_StockCount, { count: this.stocks.length }));
  /**
   * One share without the flag is enough to make this true; an empty list gives false.
   */
  hidesPrices = () =>
    this.visit.live(() => this.stocks.some(({ thirdPartyDataFlag }) => !thirdPartyDataFlag));

  search = () => this.visit.live(({ words }) => ({ value: words }));

  searchFor({ payload: words }: Tap<string>): void {
    this.visit.set({ words });
  }

  rows = () =>
    this.visit.live((view) => arranged(this.stocks, view).map((stock) => stockLine(stock, this.appUtils)));

  /** From there he may change on which lists it is. */
  openStock({ payload: { stockCode, stockName, stockMarket } }: Tap<NamedStock>) {
    return { key: 'details', args: { stockCode, stockName, stockMarket, isWatched: true } } as const;
  }

  isEmpty = () => this.visit.live(() => this.stocks.length === 0);
  /**
   * Tells a search without a match from a list without shares: isEmpty and this are never true
   * together.
   */
  showsNone = () =>
    this.visit.live((view) => this.stocks.length > 0 && arranged(this.stocks, view).length === 0);

  orderName = () => this.visit.live(({ order }) => ({ chosen: this.text.Orders[order] }));
  sortOrders = () =>
    orders.map((order) => ({
      title: this.text.Orders[order],
      isChosen: order === this.visit.state.order,
      payload: order,
    }));

  chooseOrder({ payload: order }: Tap<Order>): void {
    this.visit.set({ order });
  }

  // Changing it

  startEditing(): void {
    this.visit.set({ marked: [] });
  }

  /**
   * Takes the shares without arranged(), so search words left in the visit hide nothing while he
   * edits.
   */
  getWatchListEditSymbolsStockList = () =>
    this.visit.live(({ marked }) =>
      this.stocks.map(({ stockName, stockCode, stockExchangeCode }) => ({
        title: stockName,
        note: `${stockCode} · ${stockExchangeCode}`,
        isTicked: marked.includes(stockCode),
        payload: stockCode,
      })),
    );

  mark({ payload: code }: Tap<string>): void {
    this.visit.set({ marked: toggled(this.visit.state.marked, code) });
  }

  /** A second tap takes all marks away. */
  markAll(): void {
    // Goes by number: with 2 of 3 shares marked all 3 get marked, with 3 of 3 the marks are
    // cleared.
    const { stocks } = this;
    const areAll = this.visit.state.marked.length === stocks.length;
    this.visit.set({ marked: areAll ? [] : stocks.map(({ stockCode }) => stockCode) });
  }

  hasMarked = () => this.visit.live(({ marked }) => marked.length > 0);

  removeMarked() {
    const { marked } = this.visit.state;
    const openName = this.visit.need('openName');
    const plan = this.api.updateStockWatchList(openName, 'DELETE', marked, this.whereToLook);
    return this.send(plan, {
      once: this.visit.nextChange(),
      ok: () => {
        // The marks go only once the bank has agreed, so after a refusal he can try again with the
        // same ones.
        this.visit.set({ marked: [] });
        this.toast(this.text.Txt_WL_Removed, { variation: 'positive' });
        return 'removed';
      },
      failed: (why) => this.refuse(why),
    });
  }

  private get whereToLook() {
    return { text: this.text.Txt_WhereToLook };
  }

  initTQNWatchlistRename(): void {
    this.visit.set({ newName: this.visit.open?.watchlistName ?? '', refusal: undefined });
  }

  nameField = () => this.visit.live(({ newName, refusal }) => fieldView({ value: newName, error: refusal }));

  typeName({ payload: newName }: Tap<string>): void {
    this.visit.set({ newName, refusal: undefined });
  }

  /**
   * Compares trimmed names, so "Harbour " is no new name for "Harbour", while "harbour" is one, as
   * case counts.
   */
  hasNewName = () =>
    this.visit.live(
      ({ newName }) => newName.trim() !== '' && newName.trim() !== this.visit.open?.watchlistName,
    );

  rename() {
    const { newName } = this.visit.state;
    const openName = this.visit.need('openName');
    // The open list is left out, so that its present name isn't held against it as already taken.
    const others = this.visit.lists.filter(({ watchlistName }) => watchlistName !== openName);
    const fault = faultInName(newName, others, this.lumoraRules);
    // A fault found here is shown at the field and ends in 'refused' without a call to the bank.
    if (fault) {
      this.visit.set({ refusal: this.text[`Err_${fault}`] });
      return of('refused' as const);
    }
    return this.send(this.api.renameWatchList(openName, newName.trim(), this.whereToLook), {
      once: this.visit.nextChange(),
      ok: () => {
        // Later calls name the list by openName, so it has to follow the new name; with the old
        // one they would ask for a list that is gone.
        this.visit.set({ openName: newName.trim() });
        return 'renamed';
      },
      failed: (why) => {
        // Only the reason is taken from the refusal, as it belongs under the field, where
        // nameField shows it as the error.
        this.visit.set({ refusal: this.refuse(why).args?.reason });
        return 'refused';
      },
    });
  }

  /**
   * This is the question asked before deleting, such as the title text followed by "Harbour" in
   * quotation marks.
   */
  getCreateConfirmInfo = () =>
    `${this.text.Txt_WatchList_DeleteWatchList_Title} "${this.visit.open?.watchlistName ?? ''}"`;

  deleteWatchlistTQN() {
    // Read before the call, since the message in ok needs the name when the list no longer exists.
    const name = this.visit.open?.watchlistName ?? '';
    return this.send(this.api.deleteWatchList(this.visit.need('openName'), this.whereToLook), {
      once: this.visit.nextChange(),
      ok: () => {
        this.toast(fillIn(this.text.Txt_WL_Success_Delete_Txt, { name }), { variation: 'positive' });
        return 'deleted';
      },
      // He may have deleted it on another phone. Either way it is gone.
      failed: (why) => (why.customCode === 'NO_SUCH_LIST' ? 'deleted' : this.refuse(why)),
    });
  }

  // Lists for a share

  /** Whoever opens the page names the share by `stockCode` and `stockName`. */
  getWatchListSearchAPITQN({ params }: Entry) {
    const { stockCode, stockName } = params as Partial<NamedStock>;
    // Without both code and name there is no share to work on: nothing is loaded, and the key is
    // 'start'.
    if (!stockCode || !stockName) return of('start' as const);
    return this.load(this.api.getWatchLists(), {
      ok: (watchlists) => {
        this.visit.take(watchlists);
        // The share is kept even if there are no lists, so it is known in the 'norecord' case as
        // well.
        this.visit.set({ stock: params as unknown as NamedStock });
        return watchlists.length > 0 ? 'success' : 'norecord';
      },
      failed: (why) => this.refuse(why),
    });
  }

  /**
   * A list with unknown contents shows as unticked, so a tap on it sends ADD.
   */
  listsForStock = () =>
    this.visit.live(({ stock }) =>
      this.visit.lists.map((list) => ({
        title: list.watchlistName,
        note: this.countOn(list),
        isTicked: list.stockCodes?.includes(stock?.stockCode ?? '') ?? false,
        payload: list,
      })),
    );

  toggleStock({ payload: list }: Tap<StockWatchlist>) {
    const { stockCode } = this.visit.need('stock');
    const { stockCodes: before } = list;
    const isOn = before?.includes(stockCode) === true;
    const way = isOn ? 'DELETE' : 'ADD';
    return this.send(this.api.updateStockWatchList(list.watchlistName, way, [stockCode], this.whereToLook), {
      once: this.visit.nextChange(),
      ok: () => {
        // From ['MQH'], adding NWND gives ['NWND', 'MQH'], and removing it again gives ['MQH'].
        // Filtering first keeps a code from standing there twice. Unknown contents stay undefined,
        // since [stockCode] alone would pass for the whole list; the reload below fills them in.
        const others = before?.filter((code) => code !== stockCode);
        const stockCodes = others && (isOn ? others : [stockCode, ...others]);
        const { lists } = this.visit;
        // The list is found by identity and not by name, so the payload has to be the very object
        // that listsForStock took from the current lists.
        this.visit.set({ lists: lists.map((one) => (one === list ? { ...list, stockCodes } : one)) });
        return 'changed';
      },
      failed: (why) => {
        if (why.customCode !== 'LIST_FULL') return this.refuse(why);
        // The full list is kept so that openFull can open it, where he can make room.
        this.visit.set({ full: list });
        return 'full';
      },
    }).pipe(
      // What else is on it only the bank can say.
      switchMap((key) => (key === 'changed' && !before ? this.renew().pipe(map(() => key)) : of(key))),
    );
  }

  isFull = () => this.visit.has('full');
  openFull = () => this.openList({ payload: this.visit.need('full') });

  // What the bank's analytics hear

  landingTag = () => (this.visit.lists.length > 0 ? tags.shown.existing : tags.shown.none);
  /**
   * Tells whether the share is on the list as passed in, so it matters whether the list is taken
   * from before or after the toggle.
   */
  addRemoveTag = ({ stockCodes }: StockWatchlist) =>
    tags.stockToggled(stockCodes?.includes(this.visit.need('stock').stockCode) === true);
}
