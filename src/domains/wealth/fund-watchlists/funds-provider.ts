/*
 * Keeps one set of funds open on the road, with its period, order, search words and marks.
 * getMFWatchlistDetailHeaderset fills it, the live readers derive rows, texts and choices from it,
 * and the setters write back to it. An undefined name stands for the funds traded last, and texts,
 * tags and the remembered view all turn on that. Removal runs through startRemoval, mark and
 * removeMarked, in this order.
 */
import { inject } from '@angular/core';
import { of } from 'rxjs';
import { perSession } from '#base/session';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { FundVisit, listText } from '../fund-explorer/public';
import { fundLine, returnIn } from '../shared/fund-lines';
import type { ListedFund } from '../shared/fund-records';
import { arranged, fundCount, type Order, orders, type Period, periods, usualView } from './arranged';
import { FundWatchlistsRoad } from './road';
import * as tags from './tags';
import { dashboardText, listPageText, tradedText } from './texts';
import { Watchlists } from './watchlists';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Returns over a single month show, too. */
    is1MOptionWLEnabled: boolean;
  }
}

/** How he wants to see the funds that he has traded last, as long as he is signed on. */
const tradedView = perSession(() => ({ ...usualView }));

/** The funds of one list, or those that the customer has traded last. */
export class ListedFundsFdm extends LumoraProviderBase {
  private readonly watchlists = inject(Watchlists);
  private readonly visit = inject(FundVisit);
  private readonly dashboardText = this.texts(dashboardText);
  private readonly listPageText = this.texts(listPageText);
  private readonly tradedText = this.texts(tradedText);
  private readonly listText = this.texts(listText);
  private readonly road = inject(FundWatchlistsRoad);

  /**
   * An empty name picks the funds traded last, which are already on the road, so no call is made.
   * A name loads that list's funds, and the road changes only on success: after "refused" it still
   * holds what was open before.
   */
  getMFWatchlistDetailHeaderset({ payload: name }: Tap<string>) {
    if (!name) {
      // The remembered view applies here alone; a named list starts from the usual 3y in the
      // bank's order each time it is opened. Both clear the search words, which would otherwise
      // hide funds of the next list.
      this.road.set({ ...tradedView(), words: '', name: undefined, funds: this.road.state.traded });
      return of('lastTrade' as const);
    }
    return this.load(this.watchlists.getFunds(name), {
      ok: ({ funds }) => {
        this.road.set({ ...usualView, words: '', name, funds });
        return 'watchlist';
      },
      failed: () => 'refused',
    });
  }

  /**
   * Relies on toggleFund having named the full list first.
   */
  editFullList = () => this.getMFWatchlistDetailHeaderset({ payload: this.road.need('concerned') });

  hasName = () => this.road.has('name');
  listName = () => this.road.state.name ?? '';

  search = () => this.road.live(({ words }) => ({ value: words }));

  searchFor({ payload: words }: Tap<string>): void {
    this.road.set({ words });
  }

  /**
   * Counts the whole list, whatever the search leaves. Across the border the note is empty.
   */
  getWatchlistFundsCount = () =>
    this.road.live(({ funds }) =>
      this.visit.isAcrossBorder ? '' : fundCount(funds.length, this.listPageText),
    );
  hasFunds = () => this.road.live(({ funds }) => funds.length > 0);

  /**
   * Meant for when no row shows. If the list does have funds, the search must have ruled them out;
   * otherwise the list is blank or nothing was traded. wayOut makes the same distinction, so the
   * two texts match.
   */
  getWatchlistNoDetails = () =>
    this.road.live(({ name, funds }) => {
      if (funds.length > 0) return this.listPageText.Txt_MFWatchlist_NoResult;
      return name
        ? this.listPageText.Txt_MFWatchlist_BlankWatchlist
        : this.tradedText.Txt_MFWatchlist_NoRecentlyTrade;
    });

  wayOut = () =>
    this.road.live(({ name, funds }) => {
      if (funds.length > 0) return this.listPageText.Txt_MFWatchlist_NoResultText;
      return name
        ? this.listPageText.Txt_MFWatchlist_StartToAdd
        : this.tradedText.Txt_MFWatchlist_StartToTrade;
    });

  /**
   * Uses the same arranged call as rows, so the empty message shows exactly when there are no
   * rows.
   */
  showsNone = () => this.road.live((state) => arranged(state.funds, state).length === 0);

  rows = () =>
    this.road.live((state) =>
      arranged(state.funds, state).map((fund) =>
        fundLine(fund, { ...this.listText, earned: returnIn(fund, periods[state.period]) }, this.appUtils),
      ),
    );

  /**
   * One lookup serves periods and orders because no code occurs in both. A code that the market's
   * texts don't list gives an empty label, by which the option lists below leave it out.
   */
  private nameOf(choice: Period | Order): string {
    const { DisplayReturn_Options, SortBy_Options } = this.tradedText;
    return [...DisplayReturn_Options, ...SortBy_Options].find(({ value }) => value === choice)?.label ?? '';
  }

  periodName = () => this.road.live(({ period }) => ({ chosen: this.nameOf(period) }));
  orderName = () => this.road.live(({ order }) => ({ chosen: this.nameOf(order) }));

  /**
   * Options keep the order in which periods is written, from 1m to 10y, as keys that aren't whole
   * numbers keep their place. A single month needs both a label and the rule.
   */
  getMFLastTradedDisplayReturnContent = () =>
    this.road.live(({ period: chosen }) =>
      (Object.keys(periods) as Period[])
        .filter((period) => this.nameOf(period) && (period !== '1m' || this.rule('is1MOptionWLEnabled')))
        .map((period) => ({ title: this.nameOf(period), isChosen: period === chosen, payload: period })),
    );

  getMFLastTradedSortbyContent = () =>
    this.road.live(({ order: chosen }) =>
      orders
        .map((order) => ({ title: this.nameOf(order), isChosen: order === chosen, payload: order }))
        // The market names those that it wants.
        .filter(({ title }) => title),
    );

  choosePeriod({ payload: period }: Tap<Period>): void {
    this.show({ period });
  }

  chooseOrder({ payload: order }: Tap<Order>): void {
    this.show({ order });
  }

  /**
   * Without a name the choice is also remembered for the session: 1y picked for the funds traded
   * last is still there on the next opening. On a named list it lasts until a list is opened
   * again.
   */
  private show(view: Partial<typeof usualView>): void {
    this.road.set(view);
    if (!this.road.state.name) Object.assign(tradedView(), view);
  }

  // Taking funds out

  startRemoval(): void {
    this.road.set({ marked: [] });
  }

  removalOptions = () =>
    this.road.live(({ funds, marked }) =>
      funds.map(({ fundName, fundCode }) => ({
        title: fundName,
        isTicked: marked.includes(fundCode),
        payload: fundCode,
      })),
    );

  /**
   * Toggles by code: with A marked, a tap on B gives A and B, and a tap on A gives none. It builds
   * a new array and leaves the one on the road untouched.
   */
  mark({ payload: code }: Tap<string>): void {
    const { marked } = this.road.state;
    this.road.set({
      marked: marked.includes(code) ? marked.filter((one) => one !== code) : [...marked, code],
    });
  }

  hasMarked = () => this.road.live(({ marked }) => marked.length > 0);

  markedFunds = () => this.allMarked.map(({ fundName: title }) => ({ title }));

  /**
   * Goes through the funds and not the marks, so the result has the order of the list, not of the
   * taps.
   */
  private get allMarked(): readonly ListedFund[] {
    const { funds, marked } = this.road.state;
    return funds.filter(({ fundCode }) => marked.includes(fundCode));
  }

  /**
   * Marks and funds are read before sending, so what leaves the list afterwards is exactly what
   * was sent. isStale is set first and thus holds for every outcome.
   */
  removeMarked() {
    const { marked, funds } = this.road.state;
    this.road.set({ isStale: true });
    return this.send(this.watchlists.removeFunds(this.road.need('name'), marked), {
      ok: () => {
        // Drops the funds here instead of loading the list again. A refusal skips this, so funds
        // and marks stay as they were.
        this.road.set({ funds: funds.filter(({ fundCode }) => !marked.includes(fundCode)), marked: [] });
        return 'removed';
      },
      failed: (why) => refused(why, this.dashboardText, this.dashboardText.Err_Other),
    });
  }

  // What the bank's analytics hear

  getMFChangePeriodSiteCatalyst = () => (this.road.state.name ? tags.taps.changePeriod : undefined);
  getMFWatchlistRemovefundsSiteCatalyst = () => tags.fundsMarked(this.allMarked);
  /**
   * A function, so that the order is read at the tap. The first argument tells a named list from
   * the funds traded last.
   */
  sortTag = () => {
    const { name, order } = this.road.state;
    return tags.sorted(name !== undefined, this.nameOf(order));
  };
  periodTag = () => {
    const { name, period } = this.road.state;
    return tags.periodChosen(name !== undefined, this.nameOf(period));
  };
  searchTag = () => tags.listSearched(this.road.state.name !== undefined, this.road.state.words);
}
