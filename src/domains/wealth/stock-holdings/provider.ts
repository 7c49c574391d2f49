/*
 * Keeps what the holdings pages show in one state, the road, and derives rows, total and choices
 * from it. Opening picks an account and asks for the first page of shares and for the exchange
 * rates; further pages follow until the bank names no next one, and the total waits for that.
 * Another account or market asks the bank anew, while words, movement, order and currency merely
 * rearrange what is there. An order marks the chosen share, so that the detail page renews it on
 * return.
 */
import { inject } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import type Big from 'big.js';
import { isPositive } from '#base/money';
import { accountLabel, fillIn, fillInName, joined } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { ChosenInvestor } from '../shared/chosen-investor';
import type { CrossRates } from '../shared/exchange-rates';
import { showReturn } from '../shared/percent';
import { StockFilesApi } from '../shared/stock-files-api';
import { StockHoldingsApi } from '../shared/stock-holdings-api';
import { labelText, stockLabel } from '../shared/stock-label';
import { showCount, showLastPrice } from '../shared/stock-lines';
import { StockPricesApi } from '../shared/stock-prices-api';
import {
  type BrokerageAccount,
  marketBy,
  marketsOf,
  type StockHolding,
  type StockMarket,
  type StockSide,
  tradesOn,
} from '../shared/stock-records';
import { marketIndexOf } from '../shared/stock-rules';
import { browseText, MarketsProvider } from '../stock-browse/public';
import { arranged, type Movement, type Order, totalIn, type View, worthIn } from './holdings';
import { arrangedBy, holdingShown, holdingTapped, movementChosen, tradeTapped } from './tags';

/**
 * Extends View, so what remains of the state beside the holdings can be handed to `arranged` as it
 * is.
 */
interface Road extends View {
  readonly accounts: readonly BrokerageAccount[];
  /**
   * Set by `open`. Whatever asks the bank for shares reads it with `need`, and so depends on
   * `open` having run.
   */
  readonly account?: BrokerageAccount;
  /** Missing: all of the account's. */
  readonly market?: StockMarket;
  /** Missing: each share shows in its own. */
  readonly currency?: string;
  /**
   * By pairs such as USD_HKD. Stays empty if the bank gives none, and then no currency can be
   * chosen.
   */
  readonly rates: CrossRates;
  /** Missing while the bank is asked. */
  readonly holdings?: readonly StockHolding[];
  /**
   * Missing before the first page as well as after the last. Whether `holdings` is there tells the
   * two apart, so look at both before calling the list complete.
   */
  readonly nextStartIndex?: string;
  /**
   * Tells of the latest request alone. Pages that came before it stay in `holdings`.
   */
  readonly hasFailed: boolean;
  /**
   * The share as it was when tapped. A refresh of the list doesn't touch it; `renewChosen` puts
   * the new one in its place.
   */
  readonly chosen?: StockHolding;
  /** He is about to order some more of it, or to sell it. */
  readonly isTrading?: boolean;
}

/** The shares that a customer holds in one of his accounts, and what they are worth. */
export class StockHoldingsFdm extends MarketsProvider {
  private readonly filesApi = inject(StockFilesApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly holdingsApi = inject(StockHoldingsApi);
  private readonly pricesApi = inject(StockPricesApi);
  private readonly text = this.texts(labelText);
  private readonly browseText = this.texts(browseText);
  private readonly road = this.pageRoad((): Road => ({
    accounts: [],
    rates: {},
    hasFailed: false,
    words: '',
    movement: 'all',
    order: 'code',
  }));

  open = () =>
    this.withAccounts((accounts) => {
      // Puts the accounts that trade on the customer's home market in front for `accountIn`: of A
      // and B, with B at home, it gets B, A, B. The repetition stays in this call, and `accounts`
      // keeps its own order, on which the download's account index relies.
      const atHome = accounts.filter(tradesOn(marketBy(this.commonService.countryCode)));
      this.road.begin({ accounts, account: this.investor.accountIn([...atHome, ...accounts]) });
      // Waits for both. A list that fails arrives as false and not as an error, so it doesn't cut
      // off the rates.
      return forkJoin([this.withLoader(this.getAPACStockHoldingList()), this.bulkFxRatesResponse()]);
    });

  isOpen = () => this.road.has('account');

  // The list

  refresh(): Observable<void> {
    // Both go together: with the old index, the bank would be asked for a later page, and the list
    // would lack its beginning.
    this.road.set({ holdings: undefined, nextStartIndex: undefined });
    // Runs after a failed first page too, but finds no index then and ends at once.
    return this.withLoader(this.getAPACStockHoldingList()).pipe(switchMap(() => this.loadRest()));
  }

  /** The bank tells of them page by page, but he searches, sorts and adds up all of them. */
  loadRest(): Observable<void> {
    if (this.road.state.nextStartIndex === undefined) return of(undefined);
    // Calls itself for as long as pages arrive and name a next one. After a failure it stops, and
    // the index still points at the page that is missing.
    return this.getAPACStockHoldingList().pipe(
      switchMap((isThere) => (isThere ? this.loadRest() : of(undefined))),
    );
  }

  /**
   * With some shares there, it goes on at the page that failed; without any list, it starts from
   * the beginning.
   */
  tryAgain = () => (this.road.state.holdings ? this.loadRest() : this.refresh());

  /** The next page. False: it could not be loaded. */
  private getAPACStockHoldingList(): Observable<boolean> {
    // Cleared before the bank is asked, so the message and its button vanish during a new attempt.
    this.road.set({ hasFailed: false });
    // The pages so far are taken now, and the answer is put behind them: 20 shares and a page of 5
    // make 25.
    const { market: stockMarket, holdings = [], nextStartIndex } = this.road.state;
    const { accountId } = this.road.need('account');
    const page = this.holdingsApi.getStockHoldingList(accountId, stockMarket, nextStartIndex);
    return this.road.latest('holdings', page).pipe(
      map(({ brokerageHoldings, nextStartIndex: next }) => {
        // On the last page `next` is undefined, and setting it is what marks the list as complete.
        this.road.set({ holdings: [...holdings, ...brokerageHoldings], nextStartIndex: next });
        return true;
      }),
      catchError(() => {
        // Neither shares nor index are touched, so `tryAgain` can resume here.
        this.road.set({ hasFailed: true });
        return of(false);
      }),
    );
  }

  /** Without the rates, each share shows in its own currency. */
  private bulkFxRatesResponse(): Observable<void> {
    // The failure is swallowed on purpose of the page: `rates` stays empty, and the list opens all
    // the same.
    return this.load(this.pricesApi.getBulkRates(this.currencies), {
      ok: (rates) => this.road.set({ rates }),
      failed: () => undefined,
    });
  }

  /**
   * Where no rule names any, the customer is left with each share's own currency.
   */
  private get currencies(): readonly string[] {
    return this.lumoraRules.functionsEligible?.eBrokerageLumoraRule?.supportedAlternateCurrency ?? [];
  }

  hasFailed = () => this.road.live(({ hasFailed }) => hasFailed);
  hasHoldings = () => this.road.live(({ holdings = [] }) => holdings.length > 0);
  /**
   * One share without the flag is enough, and a missing flag counts like a false one.
   */
  hidesPrices = () =>
    this.road.live(({ holdings = [] }) => holdings.some(({ thirdPartyDataFlag }) => !thirdPartyDataFlag));

  getStkHoldingSearchData = () => this.road.live(({ words }) => ({ value: words }));

  searchFor({ payload: words }: Tap<string>): void {
    this.road.set({ words });
  }

  /** "Investment Account •••• 4321 · Hong Kong" */
  whose = () =>
    this.road.live(({ account, market }) =>
      account
        ? [
            accountLabel(account),
            market ? this.browseText.Markets[market] : this.browseText.Txt_AllMarkets,
          ].join(' · ')
        : undefined,
    );

  /** Once the bank has told of all, in the chosen currency or in that which all of them have. */
  total = () =>
    this.road.live(({ holdings, nextStartIndex, currency, rates }) => {
      if (!holdings || nextStartIndex !== undefined) return [];
      // The set leaves each currency once. With HKD and HKD, `others` is empty and the total is in
      // HKD; with HKD and USD and no choice made, there is no common currency and no total.
      const [own, ...others] = new Set(holdings.map(({ currencyCode }) => currencyCode));
      const shown = currency ?? (others.length === 0 ? own : undefined);
      // A Big is an object and so counts as true even at zero. Just an unknown worth, such as one
      // without a rate, hides the line.
      const worth = shown && totalIn(holdings, shown, rates);
      return worth ? [{ title: this.text.Lbl_Total, value: this.money(worth, shown) }] : [];
    });

  private money(amount: Big, currency: string): string {
    return this.appUtils.formatCurrencyHelper(currency, amount);
  }

  private worthOf(holding: StockHolding): string | undefined {
    // The default takes effect when no currency is chosen. If the chosen one has no rate, the row
    // shows no worth at all, and doesn't fall back to the share's own currency.
    const { currency = holding.currencyCode, rates } = this.road.state;
    const worth = worthIn(holding, currency, rates);
    return worth && this.money(worth, currency);
  }

  /**
   * Undefined while the list is missing, as opposed to an empty array when nothing matches.
   */
  rows = () =>
    this.road.live(
      ({ holdings, ...view }) =>
        holdings &&
        arranged(holdings, view).map((holding) => {
          const { stockName: title, stockCode, percentageChange } = holding;
          // A missing change is passed on as it is, and `joined` leaves it out together with its
          // dot.
          const change = percentageChange && showReturn(percentageChange, this.appUtils.format);
          return {
            title,
            note: joined(' · ', stockCode, this.quantityOf(holding), change),
            value: this.worthOf(holding),
            payload: holding,
          };
        }),
    );

  private quantityOf({ quantity }: StockHolding): string {
    return fillIn(this.text.Txt_Quantity, { quantity: showCount(quantity, this.appUtils) });
  }

  /**
   * Waits for the last page, and is not true of a list that has yet to arrive.
   */
  isEmpty = () =>
    this.road.live(({ holdings, nextStartIndex }) => holdings?.length === 0 && nextStartIndex === undefined);

  /**
   * Unlike `isEmpty`, there are shares, but search or movement hides them all. It too waits for
   * the last page, since a later one might still hold a match.
   */
  showsNone = () =>
    this.road.live(
      ({ holdings = [], nextStartIndex, ...view }) =>
        holdings.length > 0 && nextStartIndex === undefined && arranged(holdings, view).length === 0,
    );

  // What shows

  accountChoices = () =>
    this.road.state.accounts.map((account) => ({
      name: accountLabel(account),
      value: account.accountId,
      checked: account.accountId === this.road.state.account?.accountId,
    }));

  hasSeveralAccounts = () => this.road.live(({ accounts }) => accounts.length > 1);

  chooseAccount({ payload: { clickedItem } }: Tap<Selection>): Observable<void> {
    this.investor.choose({ accountId: clickedItem });
    // The market goes back to all, as the new account may not trade on the one chosen before.
    this.road.set({ account: this.investor.accountIn(this.road.state.accounts), market: undefined });
    return this.refresh();
  }

  /** The first one stands for all. */
  marketChoices = () =>
    this.road.live(({ account, market }) => ({
      options: [
        { name: this.browseText.Txt_AllMarkets, value: '', checked: !market },
        ...marketsOf(account ? [account] : []).map((stockMarket) => ({
          name: this.browseText.Markets[stockMarket],
          value: stockMarket,
          checked: stockMarket === market,
        })),
      ],
    }));

  chooseMarket({ payload: { clickedItem } }: Tap<Selection>): Observable<void> {
    const markets = marketsOf([this.road.need('account')]);
    // What was tapped is looked up among the account's markets, so nothing else gets into the
    // state. The choice for all markets matches none of them and leaves `market` undefined, which
    // means just that.
    this.road.set({ market: markets.find((market) => market === clickedItem) });
    return this.refresh();
  }

  /** The first one leaves each share in its own. */
  currencyChoices = () =>
    ['', ...this.currencies].map((currency) => ({
      name: currency || this.text.Btn_StkHoldings_ShowLocalCurrency,
      value: currency,
      checked: currency === (this.road.state.currency ?? ''),
    }));

  hasRates = () => this.road.live(({ rates }) => Object.keys(rates).length > 0);

  chooseCurrency({ payload: { clickedItem } }: Tap<Selection>): void {
    // The choice of the local currency has to become undefined, as the defaults in `worthOf` and
    // `detailsOf` apply to nothing else.
    this.road.set({ currency: clickedItem || undefined });
  }

  /**
   * The texts set which movements are offered and in what order. Their keys must be those that
   * holdings.ts knows: the cast checks nothing, and `arranged` calls the test found under the key.
   */
  movementChoices = () =>
    (Object.keys(this.text.Movements) as Movement[]).map((movement) => ({
      name: this.text.Movements[movement],
      value: movement,
      checked: movement === this.road.state.movement,
    }));

  chooseMovement({ payload: { clickedItem } }: Tap<Selection>): void {
    this.road.set({ movement: clickedItem as Movement });
  }

  orderName = () => this.road.live(({ order }) => ({ chosen: this.text.Orders[order] }));
  orders = () =>
    (Object.keys(this.text.Orders) as Order[]).map((order) => ({
      title: this.text.Orders[order],
      isChosen: order === this.road.state.order,
      payload: order,
    }));

  chooseOrder({ payload: order }: Tap<Order>): void {
    this.road.set({ order });
  }

  // The spreadsheet

  getStockHoldingDownloadBauParamsToDownload() {
    const { market, holdings } = this.road.state;
    // Stops at a list known to be empty. While it is still missing, the download goes ahead, as it
    // doesn't depend on what is loaded here. 'success' then merely keeps the customer on the page.
    if (holdings?.length === 0) {
      this.toast(this.text.Lbl_StkHoldings_Empty_Title);
      return of('success' as const);
    }
    // Whether the texts hold a link decides the way: with one, the browser opens it, and without
    // one, the file comes through the API.
    if (this.text.URL_StkHoldings_DownloadLink) {
      this.commonService.openInBrowser(this.getStockHoldingDownloadBauParams());
      return of('success' as const);
    }
    const saving = this.filesApi.downloadStkHoldingExcel(
      this.road.need('account').accountId,
      marketIndexOf(this.lumoraRules, market),
      this.text.Txt_StkHoldings_FileName,
    );
    return this.withLoader(saving).pipe(
      map((key) => {
        this.toast(this.text.Txt_Saved, { variation: 'positive' });
        return key;
      }),
    );
  }

  /** Some markets have a page of their own for it. */
  private getStockHoldingDownloadBauParams(): string {
    const { accounts, market } = this.road.state;
    // The page there knows account and market by position. `indexOf` compares objects by identity,
    // so `account` has to be one of those in `accounts`, and not a copy.
    const query = new URLSearchParams({
      selectedAccountIndex: String(accounts.indexOf(this.road.need('account'))),
      selectedMarketIndex: marketIndexOf(this.lumoraRules, market),
    });
    return `${this.text.URL_StkHoldings_DownloadLink}?${query}`;
  }

  // One of them

  selectStockHolding({ payload: chosen }: Tap<StockHolding>): void {
    // Clears the mark of an earlier order too; otherwise the detail page would reload the whole
    // list as soon as it shows.
    this.road.set({ chosen, isTrading: false });
  }

  /** Back from an order, he sees what he has now. */
  renewChosen(): Observable<'held' | 'gone'> {
    // Without an order there is nothing to renew, and the bank is not asked.
    const { chosen, isTrading } = this.road.state;
    if (!isTrading) return of('held');
    // The refresh ends after the remaining pages have been fetched, so a share on the last page is
    // found as well.
    return this.refresh().pipe(
      map(() => {
        // The refreshed list holds new objects, so identity won't do. The market is compared too,
        // since a code alone need not be unique across markets.
        const now = this.road.state.holdings?.find(
          ({ stockCode, stockMarket }) =>
            stockCode === chosen?.stockCode && stockMarket === chosen.stockMarket,
        );
        if (now) this.selectStockHolding({ payload: now });
        return now ? 'held' : 'gone';
      }),
    );
  }

  hasChosen = () => this.road.has('chosen');
  holdingName = () => this.road.need('chosen').stockName;

  details = () => this.road.live(({ chosen }) => chosen && this.detailsOf(chosen));

  private detailsOf(holding: StockHolding) {
    const { stockCode, stockMarket, currencyCode, percentageChange } = holding;
    const { format } = this.appUtils;
    // Its own currency needs no rate, hence the empty rates.
    const worth = worthIn(holding, currencyCode, {});
    // Where the chosen currency is the share's own, or none is chosen, the last line would repeat
    // the one above it; its value is left undefined, and the filter drops it. The same happens
    // where the rate is unknown.
    const { currency = currencyCode } = this.road.state;
    return [
      { title: this.text.Lbl_Code, value: `${stockCode} · ${this.browseText.Markets[stockMarket]}` },
      { title: this.text.Lbl_Quantity, value: showCount(holding.quantity, this.appUtils) },
      { title: this.text.Lbl_Sellable, value: showCount(holding.sellableQuantity, this.appUtils) },
      { title: this.text.Lbl_Price, value: showLastPrice(holding, this.appUtils) },
      { title: this.text.Lbl_Change, value: percentageChange && showReturn(percentageChange, format) },
      { title: this.text.Lbl_Worth, value: worth && this.money(worth, currencyCode) },
      {
        title: fillInName(this.text.Lbl_WorthIn, { currency }),
        value: currency === currencyCode ? undefined : this.worthOf(holding),
      },
    ].filter(({ value }) => value !== undefined);
  }

  /** Where the bank doesn't say how many wait to be sold, it says so of the order. */
  canSell = () =>
    this.road.live(
      ({ chosen }) => chosen?.sellableQuantity === undefined || isPositive(chosen.sellableQuantity),
    );

  buyMore = (): void => this.tradeCurrentHoldStock('BUY');
  sell = (): void => this.tradeCurrentHoldStock('SELL');

  private tradeCurrentHoldStock(side: StockSide): void {
    // Marked before he leaves, as this is what `renewChosen` looks for on his return. Merely
    // looking at the share, as in `seeChosen`, sets no mark.
    this.road.set({ isTrading: true });
    this.trade(this.road.need('chosen'), side);
  }

  seeChosen = (): void => this.openStock({ payload: this.road.need('chosen') });

  // What the bank's analytics hear

  holdingTag = (holding: StockHolding) =>
    holdingTapped(this.text.List_StkHoldings_Market_Mapping[holding.stockMarket], holding);
  detailTag = () => holdingShown(this.label);
  tradeTag = () => tradeTapped(this.label);

  /**
   * Needs a chosen share, so the tags built on it belong to the detail page.
   */
  private get label(): string {
    return stockLabel(this.road.need('chosen'), this.text);
  }

  movementTag({ clickedItem }: Selection) {
    const { market } = this.road.state;
    const place = market ? this.text.List_StkHoldings_Market_Mapping[market] : '';
    return movementChosen(place, this.text.Movements[clickedItem as Movement]);
  }

  filterTag = () => {
    const { movement } = this.road.state;
    // The usual setting is reported in fixed words, the others by the text on their chip.
    // `orderTag` does the same for its own.
    return arrangedBy(movement === 'all' ? 'Show All' : this.text.Movements[movement]);
  };
  orderTag = (order: Order) => arrangedBy(order === 'code' ? 'Stock Code' : this.text.Orders[order]);
}
