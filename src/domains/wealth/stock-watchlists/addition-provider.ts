/*
 * Holds the state behind creating a watchlist and adding shares to one, and does the work for
 * those pages. All of it lives in one road: name, picks, market, ranking, search words and
 * results. The views read it live, and the methods change it through set. A visit starts with
 * begin, for a new list or for the open one, and this decides what done does: keep the picks for
 * create, or send them to the bank. Searches and the top list write to the same results.
 */
import { inject } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, timer } from 'rxjs';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import { stockLine } from '../shared/stock-lines';
import { StockPricesApi } from '../shared/stock-prices-api';
import {
  type BrokerageAccount,
  marketIdOf,
  type NamedStock,
  type RankingCriterion,
  type StockMarket,
} from '../shared/stock-records';
import { StockWatchlistsApi } from '../shared/stock-watchlists-api';
import { allMarkets, CustomerMarkets } from '../stock-trade/public';
import * as tags from './page-tags';
import { text } from './texts';
import { WatchlistVisit } from './visit';
import { faultInName, toggledStock, withPicked } from './watchlists';

interface Road {
  /** They are for the list that is open, and not for a new one. */
  readonly isForOpenList: boolean;
  readonly name: string;
  /**
   * The reason shown at the name field. Typing a name clears it.
   */
  readonly refusal?: string;
  readonly picked: readonly NamedStock[];
  /** Those on which he trades. Who has no account yet can watch all. */
  readonly markets: readonly StockMarket[];
  /** Missing: he searches all of them, and sees the most traded at home. */
  readonly market?: StockMarket;
  readonly ranking: RankingCriterion;
  readonly words: string;
  /** Missing until the bank has answered to what is asked now. */
  readonly found?: readonly NamedStock[];
  /**
   * Tells a search that failed from one that found nothing.
   */
  readonly hasFailed: boolean;
  readonly saving: Submission;
}

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 100;

/** Where the customer begins a watchlist, and finds shares for it or for another. */
export class StockAdditionFdm extends LumoraProviderBase {
  private readonly accountsApi = inject(StockAccountsApi);
  private readonly customerMarkets = inject(CustomerMarkets);
  private readonly pricesApi = inject(StockPricesApi);
  private readonly watchlistsApi = inject(StockWatchlistsApi);
  private readonly visit = inject(WatchlistVisit);
  private readonly text = this.texts(text);
  /**
   * The state with which a visit starts; begin may override parts of it. Each state gets its own
   * Submission.
   */
  private readonly road = this.pageRoad((scope): Road => ({
    isForOpenList: false,
    name: '',
    picked: [],
    markets: allMarkets,
    ranking: 'VOLUME',
    words: '',
    hasFailed: false,
    saving: new Submission(scope),
  }));

  // A new list

  getCreateNewWatchlistStatus = (): void => this.road.begin();
  /** The share for which he looks for a list is on it already. */
  beginWithStock = (): void => this.road.begin({ picked: [this.visit.need('stock')] });

  canCreate = () => this.visit.has('lists');

  nameField = () => this.road.live(({ name, refusal }) => fieldView({ value: name, error: refusal }));

  typeName({ payload: name }: Tap<string>): void {
    // The old reason belonged to the old name, so it goes with the first key.
    this.road.set({ name, refusal: undefined });
  }

  weslGetAddedList = () => this.road.live(({ picked }) => picked.map((one) => stockLine(one, this.appUtils)));
  hasPicked = () => this.road.live(({ picked }) => picked.length > 0);
  hasNone = () => this.road.live(({ picked }) => picked.length === 0);
  /**
   * A name of blanks counts as none, as it is trimmed before it is sent.
   */
  isReady = () => this.road.live(({ name, picked }) => name.trim() !== '' && picked.length > 0);

  create() {
    const { name, picked, saving } = this.road.state;
    const fault = faultInName(name, this.visit.lists, this.lumoraRules);
    // A fault in the name is found here before the bank is asked. The fault's name is the end of
    // the text's key, so each fault that faultInName can give needs an Err_ text.
    if (fault) {
      this.road.set({ refusal: this.text[`Err_${fault}`] });
      return of('refused' as const);
    }
    const codes = picked.map(({ stockCode }) => stockCode);
    // saving is handed over as the submission, and isCreated later reads from it whether the list
    // was saved.
    return this.send(this.watchlistsApi.createNewWatchList(name.trim(), codes, this.whereToLook), {
      once: saving,
      ok: () => 'created',
      failed: (why) => {
        // The one refusal that has nothing to do with the name: it leads to a sheet of its own and
        // sets no reason at the field.
        if (why.customCode === 'TOO_MANY_LISTS') return 'full';
        // refused makes a whole view for an error page; the form needs just the sentence in it.
        this.road.set({ refusal: refused(why, this.text, this.text.Err_Other).args?.reason });
        return 'refused';
      },
    });
  }

  private get whereToLook() {
    return { text: this.text.Txt_WhereToLook };
  }

  isCreated = () => this.road.live(({ saving }) => saving.isDone);
  /**
   * Reads the name from the road, which still holds it after saving, and trims it as create did.
   */
  getCreateConfirm = () =>
    `${this.text.Txt_WatchList_WatchListsCreated_Info} "${this.road.state.name.trim()}"`;

  // Shares

  startAdding(): void {
    this.road.begin({ isForOpenList: true });
  }

  /** The most traded are on offer until something is typed. */
  fetchTopList() {
    // Without the lists there is nothing to add to, so no request is made.
    if (!this.visit.state.lists) return of('start' as const);
    // Drops the last search, so the page opens with the top list. Picks, market and ranking are
    // kept.
    this.road.set({ words: '', hasFailed: false });
    // If the accounts can't be loaded, he searches all markets instead of being kept out.
    const markets = this.load(this.accountsApi.getBrokerageEquitySettlementAccounts(), {
      ok: ({ brokerageAccounts }) => this.marketsOf(brokerageAccounts),
      failed: () => allMarkets,
    });
    // The markets are set first, then the top list is loaded. Both failures are dealt with inside,
    // so the answer is 'ready' in either case and the page can show the error itself.
    return markets.pipe(
      switchMap((found) => {
        this.road.set({ markets: found });
        return this.load(this.road.latest('found', this.topList()), {
          ok: (stocks) => this.road.set({ found: stocks }),
          failed: () => this.road.set({ found: undefined, hasFailed: true }),
        });
      }),
      map(() => 'ready' as const),
    );
  }

  private marketsOf(accounts: readonly BrokerageAccount[]): readonly StockMarket[] {
    const his = this.customerMarkets.of(accounts);
    // An empty list would leave him no market to search, so it is replaced by all.
    return his.length > 0 ? his : allMarkets;
  }

  private topList() {
    // A ranking is asked for one market at a time, so without a choice it is that of the home
    // market.
    const { market = this.accountsApi.home, ranking } = this.road.state;
    return this.pricesApi.inquireTopRank(market, ranking);
  }

  search = () => this.road.live(({ words }) => ({ value: words }));
  isTopList = () => this.road.live(({ words }) => words.trim() === '');
  hasFailed = () => this.road.live(({ hasFailed }) => hasFailed);

  /** The first one stands for all. */
  marketChoices = () => [
    { name: this.text.Txt_AllMarkets, value: '', checked: !this.road.state.market },
    ...this.road.state.markets.map((market) => ({
      name: this.text.Markets[marketIdOf(market) ?? 'US'],
      value: market,
      checked: market === this.road.state.market,
    })),
  ];

  /**
   * The choice for all matches none of the markets, so market becomes undefined, which stands for
   * all of them.
   */
  chooseMarket = ({ payload: { clickedItem } }: Tap<Selection>) =>
    this.find({ market: this.road.state.markets.find((market) => market === clickedItem) });
  fetchSearchList = ({ payload: words }: Tap<string>) => this.find({ words });
  chooseRanking = ({ payload: ranking }: Tap<RankingCriterion>) => this.find({ ranking });

  rankingName = () => this.road.live(({ ranking }) => ({ chosen: this.text.Rankings[ranking] }));
  /**
   * The choices and their order come from the keys of the texts, so each key there has to be a
   * ranking the bank knows.
   */
  rankings = () =>
    (Object.keys(this.text.Rankings) as RankingCriterion[]).map((ranking) => ({
      title: this.text.Rankings[ranking],
      isChosen: ranking === this.road.state.ranking,
      payload: ranking,
    }));

  private find(change: Partial<Road>): Observable<void> {
    // The old results go at once, before the pause, so they don't stand under a question they
    // don't answer.
    this.road.set({ ...change, found: undefined, hasFailed: false });
    const { words, market, markets } = this.road.state;
    // Keys at 0 and 60 milliseconds lead to one search, at 160: the second call takes the place of
    // the first while that is still waiting. Blank words ask for the top list. An error becomes
    // undefined and counts as failed, while an empty list is an answer and doesn't.
    const found = timer(pause).pipe(
      switchMap((): Observable<readonly NamedStock[]> =>
        words.trim() ? this.pricesApi.predictiveSearch(words, market ? [market] : markets) : this.topList(),
      ),
      catchError(() => of(undefined)),
      map((stocks): void => this.road.set({ found: stocks, hasFailed: !stocks })),
    );
    // The same key as in fetchTopList, since both write found and the later question is the one
    // that counts.
    return this.road.latest('found', found);
  }

  offered = () =>
    this.road.live(({ found, picked, words }) => {
      // With blank words the picks are put in with the top list, so they can be seen and taken off
      // there; a search shows just its own matches. While found is missing, nothing is offered.
      const shown = found && (words.trim() ? found : withPicked(found, picked));
      // Compared by code, because each answer from the bank brings new objects for the same
      // shares.
      return shown?.map((stock) => ({
        ...stockLine(stock, this.appUtils),
        isTicked: picked.some(({ stockCode }) => stockCode === stock.stockCode),
      }));
    });

  pickedCount = () => this.road.live(({ picked }) => ({ chosen: String(picked.length) }));
  /**
   * All are marked as chosen; tapping one goes to pick, which takes it off again.
   */
  pickedStocks = () =>
    this.road.live(({ picked }) =>
      picked.map((stock) => ({ ...stockLine(stock, this.appUtils), isChosen: true })),
    );

  pick({ payload: stock }: Tap<NamedStock>): void {
    // One method for the search page and the sheet: a share that is on the list comes off, another
    // is added.
    this.road.set({ picked: toggledStock(this.road.state.picked, stock) });
  }

  /** For a new list they are kept until it has a name. */
  done() {
    const { isForOpenList, picked, saving } = this.road.state;
    if (!isForOpenList) return of('forNew' as const);
    const codes = picked.map(({ stockCode }) => stockCode);
    // Set before the request goes out, so the mark holds even if the answer gets lost after the
    // bank has saved the shares.
    this.visit.set({ isStale: true });
    return this.send(
      this.watchlistsApi.updateStockWatchList(this.visit.need('openName'), 'ADD', codes, this.whereToLook),
      {
        once: saving,
        ok: () => 'added',
        // Gives the whole view for the failure page, where create gives a word and sets the reason
        // at the field.
        failed: (why) => refused(why, this.text, this.text.Err_Other),
      },
    );
  }

  // What the bank's analytics hear

  nameErrorTag = () => tags.nameRefused(this.road.state.refusal);
  /**
   * Called for both ways of saving; the flag tells the analytics whether the shares went to an
   * open list or a new one.
   */
  additionTag = () => tags.stocksAdded(this.road.state.isForOpenList);
}
