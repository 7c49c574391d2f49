/*
 * Keeps the state behind the order list and its filter, and asks the bank for the orders that fit
 * it. `begin` fills the state with the accounts; after that, methods first write their change to
 * the road and then load, because the request is built from what the road holds. Members that
 * return live views are derived from that state and follow it. The filter exists twice: `filter`
 * is what the list was asked with, and `wanted` is the draft being edited until it is applied.
 */
import { inject } from '@angular/core';
import { map, type Observable, of, switchMap, tap, timer } from 'rxjs';
import { type Day, showDay, today } from '#base/days';
import { accountLabel, fillIn, fillInName, joined } from '#base/text';
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type DaysView, fieldView } from '#lumora/providers/views';
import { ChosenInvestor } from '../shared/chosen-investor';
import { StockAccountsApi } from '../shared/stock-accounts-api';
import { StockFilesApi } from '../shared/stock-files-api';
import { StockOrdersApi } from '../shared/stock-orders-api';
import {
  type BrokerageAccount,
  marketsOf,
  type StockMarket,
  type StockOrderChannel,
  type StockOrderDuration,
  type StockOrderRecord,
  type StockOrderStatus,
  type StockOrderType,
  type StockSide,
  type TradeFilter,
} from '../shared/stock-records';
import { marketIndexOf } from '../shared/stock-rules';
import { tradeText } from '../stock-services/public';
import { type Days, firstDay, isPossible, lastDays, readPastDay, spans } from './order-days';
import { type Filter, noFilter, PlacedOrdersRoad } from './page-road';
import { statusesOf, statusOf, summaryOf } from './placed-orders';
import * as tags from './tags';
import { factsText, statusText } from './texts';

/**
 * Widens the keys to any string, so that a filter name without an entry reads as undefined and has
 * to be handled.
 */
interface Filters {
  readonly List_TradeNow_Filter_Mapping: Readonly<Record<string, string | undefined>>;
}

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 300;

const all = '';
/**
 * Takes the place of a number of days in `span` when he enters the two dates himself.
 */
const otherDays = 'other';
/**
 * The order of sides and channels matters beyond the chips: the download sends positions in these
 * lists. SELL goes out as "1", and moving it would ask for a different file.
 */
const sides = ['BUY', 'SELL'] as const;
const channels = ['ONLINE', 'PHONE', 'BRANCH'] as const;

/** One that is in no place stands for all. */
const placeIn = <One>(list: readonly One[], one: One | undefined): string =>
  String(list.findIndex((other) => other === one));

/** What a customer has ordered of shares, and which of it he wants to see. */
export class StockOrdersFdm extends LumoraProviderBase {
  private readonly accountsApi = inject(StockAccountsApi);
  private readonly filesApi = inject(StockFilesApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly ordersApi = inject(StockOrdersApi);
  private readonly road = inject(PlacedOrdersRoad);
  private readonly text = this.texts(statusText);
  private readonly words = this.texts(factsText);
  private readonly orderWords = this.texts(tradeText);

  // The list

  /** Back from an order that he has changed or cancelled, he finds the same account. */
  begin({ params }: Entry) {
    // Notes the account from the entry's parameters before the accounts are loaded, so that
    // `accountIn` can look for it among them.
    this.investor.choose(params);
    return this.load(this.accountsApi.getBrokerageEquitySettlementAccounts(), {
      ok: ({ brokerageAccounts: accounts }) => {
        const account = this.investor.accountIn(accounts);
        // Whatever isn't 'past' opens the current orders. The state begins even when no account
        // was found, with `account` undefined.
        this.road.begin({ accounts, account, kind: params['kind'] === 'past' ? 'past' : 'current' });
        return account ? 'found' : 'none';
      },
    });
  }

  /** From the first one on. */
  refreshList() {
    // Undefined means "not loaded yet" and differs from an empty list: the messages for an empty
    // result need a length of 0, so they don't flash up while the first page is on its way. An
    // index left over would make the request start in the middle.
    this.road.set({ orders: undefined, nextStartIndex: undefined });
    return this.getMore();
  }

  /**
   * Turns the finished request into the key that the pages route on. Failures don't pass through
   * this `map`.
   */
  getMore() {
    return this.withLoader(this.ask()).pipe(map(() => 'shown' as const));
  }

  /** The next page on which some of them are. */
  private ask(): Observable<void> {
    const { kind, filter, account, keyword, nextStartIndex } = this.road.state;
    const { accountId = '' } = account ?? {};
    const { market: stockMarket, side: securityBrokerageTradeType, status } = filter;
    // Only past orders are bounded by dates. For current ones both date fields are left out of the
    // request, even if the filter holds a span.
    const days = kind === 'past' ? this.daysIn(filter) : undefined;
    const wish: TradeFilter = {
      stockMarket,
      securityBrokerageTradeType,
      statusCodes: status && [status],
      nextStartIndex,
      securityBrokerageOrderType: filter.type,
      orderDuration: filter.duration,
      orderChannel: filter.channel,
      keyword,
      ...(days && { orderFromDate: days.from, orderToDate: days.to }),
    };
    const request =
      kind === 'current'
        ? this.ordersApi.getStockTradeList(accountId, wish)
        : this.ordersApi.getStockTransactionHistory(accountId, wish);
    // Shares the key 'orders' with the pause after typing, so that a newer wish takes the place of
    // an older one and a late answer isn't added to a list it doesn't belong to.
    return this.road.latest('orders', request).pipe(
      map(({ orderDetails, nextStartIndex: next }) => {
        // Adds to the rows that are there when the answer comes: 20 shown and 20 new ones make 40,
        // while after `refreshList` the page starts from nothing. The next index is overwritten
        // even with undefined, which is how `hasMore` learns that the end is reached.
        this.road.set({ orders: [...(this.road.state.orders ?? []), ...orderDetails], nextStartIndex: next });
      }),
    );
  }

  isOpen = () => this.road.has('accounts');
  hasMore = () => this.road.has('nextStartIndex');
  hasSeveralAccounts = () => (this.road.state.accounts?.length ?? 0) > 1;

  chosenAccount = () =>
    this.road.live(({ account }) => ({
      chosen: account && accountLabel(account),
    }));

  /**
   * The chosen account is recognised by identity. The state must therefore hold the very object
   * from `accounts`, which is also what the payload hands back; an equal copy would leave no
   * option marked.
   */
  accountOptions = () =>
    this.road.state.accounts?.map((account) => ({
      title: account.accountName,
      note: account.displayAccountNumber,
      isChosen: account === this.road.state.account,
      payload: account,
    }));

  /** Another account may trade elsewhere, and begins with all that was ordered there. */
  updateAccountId({ payload: account }: Tap<BrokerageAccount>) {
    this.investor.choose(account);
    // The kind is kept, so someone looking at past orders still sees past ones for the new
    // account.
    this.road.set({ account, filter: noFilter, keyword: '' });
    return this.refreshList();
  }

  kinds = () =>
    this.road.live(({ kind }) => [
      {
        name: this.text.Lbl_TradeStatus_Filter_CurrentOrders,
        value: 'current',
        checked: kind === 'current',
      },
      { name: this.text.Lbl_TradeStatus_Filter_PastOrders, value: 'past', checked: kind === 'past' },
    ]);

  turnTo({ payload: { clickedItem } }: Tap<Selection>) {
    const kind = clickedItem === 'past' ? 'past' : 'current';
    // Orders that wait have other statuses than those that don't.
    this.road.set({ kind, filter: { ...this.road.state.filter, status: undefined } });
    // Must follow the change of state, because the request reads kind and filter from there.
    return this.refreshList();
  }

  searchField = () => this.road.live(({ keyword }) => fieldView({ value: keyword }));

  /** It may stand behind what shows: the bank is asked from the first page on. */
  filterTradeStatusByKeywords({ payload }: Tap<string>): Observable<void> {
    const keyword = payload.trim();
    // Compared after trimming, so a blank typed at the end neither empties the list nor asks the
    // bank.
    if (keyword === this.road.state.keyword) return of(undefined);
    // Happens at once, before the pause, so rows of the old keyword don't stay beside the new one.
    this.road.set({ keyword, orders: undefined, nextStartIndex: undefined });
    // Each further key starts the 300 ms again. Keys at 0, 100 and 200 ms lead to one request, at
    // 500 ms, with the keyword that the state holds by then.
    return this.road.latest('orders', timer(pause)).pipe(switchMap(() => this.ask()));
  }

  /**
   * While orders are undefined the rows are undefined too, and not an empty list. The whole record
   * travels as payload, so opening a row needs no lookup.
   */
  orderRows = () =>
    this.road.live(({ orders }) =>
      orders?.map((order) => ({
        title: order.stockName,
        value: statusOf(order, this.words),
        note: joined(
          ' · ',
          summaryOf(order, this.words, this.appUtils.format),
          order.orderDate && showDay(order.orderDate),
        ),
        payload: order,
      })),
    );

  /**
   * Only the keyword separates this from `hasNoMatch`, so the two are not true together. A filter
   * plays no part: no orders under a filter, without a keyword, count as empty here.
   */
  isEmpty = () => this.road.live(({ orders, keyword }) => orders?.length === 0 && !keyword);
  hasNoMatch = () => this.road.live(({ orders, keyword }) => orders?.length === 0 && keyword !== '');

  isFiltered = () => this.road.live(({ filter }) => this.narrowedBy(filter).length > 0);

  filterCount = () =>
    this.road.live(({ filter }) => fillIn(this.text.Txt_Filters, { count: this.narrowedBy(filter).length }));

  isPast = () => this.road.live(({ kind }) => kind === 'past');

  /** From when the past orders are that show. */
  shownDays = () =>
    this.road.live(({ filter }) => {
      const { from, to } = this.daysIn(filter);
      return fillIn(this.text.Txt_Days, { from: showDay(from), to: showDay(to) });
    });

  /**
   * Orders default to an empty list here, so the download is hidden while a page is loading as
   * well as when nothing was found.
   */
  canSave = () => this.road.live(({ kind, orders = [] }) => kind === 'past' && orders.length > 0);

  /** As he has narrowed them. */
  downloadHistory() {
    const { account, filter, keyword: txtSymbol } = this.road.state;
    const { from: startDate, to: endDate } = this.daysIn(filter);
    // The file service takes positions as strings where the list request takes codes. A side that
    // isn't chosen is not found and becomes "-1", BUY becomes "0". Status positions count within
    // the statuses of past orders, the only kind that can be saved.
    const choice = {
      selectedAccountIndex: account?.accountId ?? '',
      selectedMarketIndex: marketIndexOf(this.lumoraRules, filter.market),
      selectedTradeActionIndex: placeIn(sides, filter.side),
      selectedChannelIndex: placeIn(channels, filter.channel),
      selectedFilterIndex: placeIn(statusesOf('past'), filter.status),
      startDate,
      endDate,
      txtSymbol,
    };
    const saving = this.filesApi.downloadStockHistoryExcel(choice, this.text.Txt_FileName);
    // The toast hangs on the emitted result, so a download that fails doesn't claim to have been
    // saved.
    return this.withLoader(saving).pipe(
      tap(() => this.toast(this.text.Txt_Saved, { variation: 'positive' })),
    );
  }

  // Which orders

  /** What he has not applied is forgotten. */
  editFilter() {
    const { accounts, filter } = this.road.state;
    // Every opening starts from the applied filter, which overwrites a draft left behind when the
    // sheet was closed without Show.
    this.road.set({ wanted: filter });
    return accounts ? 'open' : 'lost';
  }

  /**
   * Offers just the markets of the chosen account; without an account, "All" is the only chip.
   */
  markets = () =>
    this.choices(
      marketsOf(this.road.state.account ? [this.road.state.account] : []),
      this.text.Markets,
      ({ market }) => market,
    );

  selectMarket({ payload }: Tap<Selection>): void {
    // A chip that is switched off gives undefined, the same as "All", and so lifts the
    // restriction. The other selections below rely on this too.
    this.want({ market: chosenIn<StockMarket>(payload) });
  }

  activities = () => this.choices(sides, this.text.Activities, ({ side }) => side);

  selectActivity({ payload }: Tap<Selection>): void {
    this.want({ side: chosenIn<StockSide>(payload) });
  }

  /**
   * The choices depend on the kind of orders, which is why `turnTo` drops the chosen status when
   * the kind changes.
   */
  statuses = () =>
    this.choices(statusesOf(this.road.state.kind), this.words.Statuses, ({ status }) => status);

  selectStatus({ payload }: Tap<Selection>): void {
    this.want({ status: chosenIn<StockOrderStatus>(payload) });
  }

  /**
   * The chips appear in the order of the keys in the texts, so reordering those entries reorders
   * the chips.
   */
  types = () =>
    this.choices(Object.keys(this.words.Types) as StockOrderType[], this.words.Types, ({ type }) => type);

  selectOrderType({ payload }: Tap<Selection>): void {
    this.want({ type: chosenIn<StockOrderType>(payload) });
  }

  durations = () => this.choices(['DAY', 'GOOD_TILL_DATE'], this.text.Durations, ({ duration }) => duration);

  selectDuration({ payload }: Tap<Selection>): void {
    this.want({ duration: chosenIn<StockOrderDuration>(payload) });
  }

  channels = () => this.choices(channels, this.words.Channels, ({ channel }) => channel);

  selectChannel({ payload }: Tap<Selection>): void {
    this.want({ channel: chosenIn<StockOrderChannel>(payload) });
  }

  spans = () =>
    this.road.live(({ wanted }) => [
      ...spans.map((days) => ({
        name: fillInName(this.text.Txt_LastDays, { days }),
        value: String(days),
        checked: wanted.span === days,
      })),
      { name: this.text.Txt_OtherDays, value: otherDays, checked: wanted.span === otherDays },
    ]);

  selectSpan({ payload: { clickedItem } }: Tap<Selection>): void {
    // Chips carry strings, while `spans` holds numbers. "30" has to be stored as 30, or the strict
    // comparison in `spans` would leave the chip unchecked.
    this.want({ span: clickedItem === otherDays ? otherDays : Number(clickedItem) });
  }

  hasOtherDays = () => this.road.live(({ kind, wanted }) => kind === 'past' && wanted.span === otherDays);

  fromField = () => this.dayField('from');
  toField = () => this.dayField('to');

  enterFrom({ payload: from }: Tap<string>): void {
    // Kept just as typed, even half finished. Reading it as a day is left to `daysIn` and
    // `dayField`.
    this.want({ from });
  }

  enterTo({ payload: to }: Tap<string>): void {
    this.want({ to });
  }

  chooseFrom(): void {
    this.road.set({ end: 'from' });
  }

  chooseTo(): void {
    this.road.set({ end: 'to' });
  }

  /**
   * Reads the end noted by `chooseFrom` or `chooseTo`. If the typed text is no usable day, no day
   * is chosen; the calendar opens at today in either case and allows nothing later.
   */
  days = (): DaysView => {
    const { end, wanted } = this.road.state;
    return {
      title: end === 'from' ? this.text.Lbl_From : this.text.Lbl_To,
      value: readPastDay(wanted[end]),
      opensAt: today(),
      firstDay: firstDay(),
      lastDay: today(),
    };
  };

  toStoreDateRange({ payload: day }: Tap<Day>): void {
    // Written in the form of the input field, so 5 March 2024 becomes "05 / 03 / 2024" and passes
    // through the same checks as a typed date. The computed key is 'from' or 'to', whichever end
    // was noted.
    this.want({ [this.road.state.end]: showDay(day, 'DD / MM / YYYY') });
  }

  /** Three months with February in them may have fewer days than the longest span. */
  canFilter = () =>
    this.road.live(
      ({ kind, wanted }) =>
        kind === 'current' || wanted.span !== otherDays || isPossible(this.daysIn(wanted)),
    );

  /** On another market, he looks for another share. */
  applyFilter() {
    const { wanted, filter, keyword } = this.road.state;
    // The keyword survives when only other criteria changed, such as the status. Going from "All"
    // to a single market clears it, as does the way back.
    this.road.set({ filter: wanted, keyword: wanted.market === filter.market ? keyword : '' });
    return this.refreshList();
  }

  clearOrderStatus() {
    // Keyword, account and kind stay, so the list may still be narrowed by what was searched for.
    this.road.set({ filter: noFilter });
    return this.refreshList();
  }

  openOrder({ payload: order }: Tap<StockOrderRecord>): void {
    this.road.openOrder(order);
  }

  // Tags

  getTradestatusTabSiteCatalyst = () => tags.happens('tab', this.kindName);
  getTradestatusSearchSiteCatalyst = () =>
    tags.happens(
      'search',
      `${this.kindName}:${this.road.state.orders?.length ? 'result found' : 'result not found'}`,
    );

  /** By the market, and what else he has narrowed the list by. */
  getEbrkTradeStatusFilterEventActionSitecatalyst = (): SiteCatalystData => {
    // Reads the draft, because the tag speaks of the choice being submitted. The market leads the
    // label and is therefore taken out of the list of names; with side and status chosen but no
    // market, the label is the lower-case text for all, a colon and the two mapped names with a
    // comma between them.
    const { market, ...others } = this.road.state.wanted;
    const { List_TradeNow_Filter_Mapping: filters }: Filters = this.orderWords;
    const names = this.narrowedBy(others).map((name) => filters[name] ?? '');
    const place = market ? this.orderWords.List_TradeNow_Market_Mapping[market] : this.text.Txt_All;
    return tags.labelled(`${place.toLowerCase()}:${names.join(',')}`);
  };

  private get kindName(): string {
    const { Lbl_TradeStatus_Filter_CurrentOrders, Lbl_TradeStatus_Filter_PastOrders } = this.text;
    return this.road.state.kind === 'past'
      ? Lbl_TradeStatus_Filter_PastOrders
      : Lbl_TradeStatus_Filter_CurrentOrders;
  }

  /** Empty where a day is none. */
  private daysIn({ span, from, to }: Filter): Days {
    if (span !== otherDays) return lastDays(span);
    return { from: readPastDay(from) ?? '', to: readPastDay(to) ?? '' };
  }

  /** The names of what he has chosen. */
  private narrowedBy(filter: Filter): readonly string[] {
    const { market, side, status, type, duration, channel, span } = filter;
    // The span counts only for past orders and only when it differs from the default, so an
    // untouched filter has no names. The typed days aren't counted by themselves.
    const date = this.road.state.kind === 'past' && span !== noFilter.span;
    const by = { market, side, status, type, duration, channel, date };
    // Keeps the keys whose value is set. Past orders with a side, a status and a changed span give
    // 'side', 'status' and 'date', which `filterCount` shows as 3.
    return Object.entries(by).flatMap(([name, value]) => (value ? [name] : []));
  }

  private want(change: Partial<Filter>): void {
    // Makes a new object instead of changing the old one. Right after `editFilter` the draft and
    // the applied filter are the same object, and writing into it would change the applied filter
    // before Show.
    this.road.set({ wanted: { ...this.road.state.wanted, ...change } });
  }

  /** "All" comes first. */
  private choices<Value extends string>(
    values: readonly Value[],
    names: Readonly<Record<Value, string>>,
    chosen: (wanted: Filter) => string | undefined,
  ) {
    // "All" is checked exactly when the draft has no value for this criterion. `chosen` picks the
    // criterion, so one method serves all the chip rows with an "All".
    return this.road.live(({ wanted }) => [
      { name: this.text.Txt_All, value: all, checked: !chosen(wanted) },
      ...values.map((value) => ({ name: names[value], value, checked: value === chosen(wanted) })),
    ]);
  }

  private dayField(end: 'from' | 'to') {
    return this.road.live(({ wanted }) => {
      const typed = wanted[end];
      // Counts digits only, so the slashes don't matter: "05 / 03 / 20" has six and is still being
      // typed, "05 / 03 / 2024" has eight and may be judged.
      const isFinished = typed.replace(/\D/g, '').length === 8;
      // The span is forced to other days, since otherwise `daysIn` would return the days of a
      // fixed span and not the typed ones.
      const { from, to } = this.daysIn({ ...wanted, span: otherDays });
      // A range that isn't allowed is reported at the second field alone, and only when both days
      // can be read. An unreadable day gets its own message there instead.
      const isBroken = end === 'to' && from !== '' && to !== '' && !isPossible({ from, to });
      const isWrong = isFinished && !readPastDay(typed);
      const { Err_Date, Error_Tradestatis_CalendarDateRangeError: tooLong } = this.text;
      return fieldView({
        value: typed,
        error: isWrong ? Err_Date : isBroken ? tooLong : undefined,
        hasCalendar: true,
      });
    });
  }
}

/** Nothing for "All". */
const chosenIn = <Value extends string>({ clickedItem, selected }: Selection): Value | undefined =>
  selected && clickedItem ? (clickedItem as Value) : undefined;
