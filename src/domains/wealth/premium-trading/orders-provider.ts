/*
 * Loads the current or the past orders of one account group, page by page, and lets him edit a
 * filter beside the one in force. The state in TqnOrdersRoad is shared by the list, the filter and
 * the calendar: begin puts the group there, refresh drops the orders and getMore appends the next
 * ones. Choices go to `wanted` until applyFilters moves them to `filter` and loads anew. Begin has
 * to come first, as both the group and the client's groups stem from it.
 */
import { inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import { addDays, addMonths, type Day, showDay, today } from '#base/days';
import { fillIn, joined } from '#base/text';
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import type { DaysView } from '#lumora/providers/views';
import { ChosenInvestor } from '../shared/chosen-investor';
import { StockOrdersApi } from '../shared/stock-orders-api';
import { showCount } from '../shared/stock-lines';
import type { TradeFilter } from '../shared/stock-records';
import { PremiumClient } from './client';
import { PremiumProvider } from './premium-provider';
import {
  type Filter,
  type FilterName,
  filters,
  isAtMarket,
  named,
  noFilter,
  showPrice,
  TqnOrdersRoad,
  usualDate,
} from './orders-road';
import * as tags from './tags';
import { ordersText } from './texts';

/** Of past orders: so many days back. */
const dates = { WEEK: 7, MONTH: 30, QUARTER: 90 } as const;
/** Between two days of his choice: of the last two years, and no more than three months. */
const otherDates = 'RANGE';
/**
 * The first day may lie up to `months` back, and the last day up to `atOnce` months after the
 * first.
 */
const kept = { months: 24, atOnce: 3 } as const;

/** What premium clients have ordered, and which of it they want to see. */
export class TqnOrdersFdm extends PremiumProvider {
  private readonly stocks = inject(StockOrdersApi);
  private readonly client = inject(PremiumClient);
  private readonly investor = inject(ChosenInvestor);
  private readonly text = this.texts(ordersText);
  private readonly road = inject(TqnOrdersRoad);

  // The list

  /**
   * With `accountId`, he looks for an order of that account, which stands among the past ones if `kind` is "past": nothing
   * that he has chosen before hides it.
   */
  begin({ params }: Entry) {
    // Any other kind than 'past', or none, stands for the current orders.
    if (params['accountId'] !== undefined) this.road.begin({ isPast: params['kind'] === 'past' });
    this.investor.choose(params);
    return this.ask(this.client.load({ isLooking: true })).pipe(
      switchMap((groups) => {
        // A list of groups has no `key`; what has one is already an outcome, and is passed on as
        // it is.
        if ('key' in groups) return of(groups);
        const group = this.investor.accountIn(groups);
        if (!group) return of('noAccount' as const);
        // Comes after the load, because whether he is guarded depends on the entitlements. The
        // list goes on without waiting for it.
        this.client.beginProfiling();
        this.road.set({ group });
        return this.refresh();
      }),
    );
  }

  refresh() {
    // Undefined and not an empty array: isEmpty would otherwise report that there are no orders
    // while they are still loading. Without an index getMore starts from the beginning.
    this.road.set({ orders: undefined, nextStartIndex: undefined });
    return this.getMore();
  }

  getMore() {
    const { isPast, group, filter, nextStartIndex } = this.road.state;
    const accountId = group?.accountId ?? '';
    const wish = { ...wishOf(filter), nextStartIndex };
    // Only the history takes days. For current orders the chosen date stays in the filter without
    // any effect.
    const request = isPast
      ? this.stocks.getStockTransactionHistory(accountId, { ...wish, ...daysOf(filter) })
      : this.stocks.getStockTradeList(accountId, wish);
    return this.load(this.road.latest('orders', request), {
      ok: ({ orderDetails, nextStartIndex: next }) => {
        // The answer is added to what the state holds by then: 20 orders and 15 more make 35, and
        // after a refresh the list starts anew. The index that came with it replaces the old one,
        // so the next call goes on from there.
        this.road.set({ orders: [...(this.road.state.orders ?? []), ...orderDetails], nextStartIndex: next });
        return 'shown';
      },
      failed: (why) => this.fail(why),
    });
  }

  isOpen = () => this.road.has('group');
  hasMore = () => this.road.has('nextStartIndex');
  isEmpty = () => this.road.live(({ orders }) => orders?.length === 0);
  emptyText = () =>
    this.road.live((road) => {
      // With a filter in force, an empty list may be due to the filter, so that is said first;
      // otherwise the text depends on the tab.
      if (countOf(road) > 0) return this.text.Txt_NoMatch;
      return road.isPast ? fillIn(this.text.Txt_NoPast, { days: dates[usualDate] }) : this.text.Txt_NoCurrent;
    });

  kinds = () =>
    this.road.live(({ isPast }) => [
      { name: this.text.Txt_Current, value: 'current', checked: !isPast },
      { name: this.text.Txt_Past, value: 'past', checked: isPast },
    ]);

  turnTo({ payload: { clickedItem } }: Tap<Selection>) {
    // Orders that wait have other statuses than those that don't.
    const filter = { ...this.road.state.filter, status: '' };
    // Only the status is reset. The other choices hold on both tabs.
    this.road.set({ isPast: clickedItem === 'past', filter });
    return this.refresh();
  }

  groupName = () => this.road.live(({ group }) => group?.name);

  /**
   * Undefined orders give no rows, not an empty array. The order itself is the payload, so a tap
   * hands it on whole.
   */
  rows = () =>
    this.road.live(({ orders }) =>
      orders?.map((order) => ({
        title: order.stockName,
        value: named(this.text.statuses, order.securitiesBrokerageOrderStatus),
        note: joined(
          ' ',
          named(this.text.activities, order.securityBrokerageTradeType),
          order.unitCount && showCount(order.unitCount, this.appUtils),
          isAtMarket(order)
            ? this.text.Txt_AtMarket
            : fillIn(this.text.Txt_OrderPrice, {
                price: order.price && showPrice(order, order.price, this.appUtils),
              }),
        ),
        payload: order,
      })),
    );

  // Which orders

  editFilter() {
    const { filter, group } = this.road.state;
    // The draft is copied from the filter in force each time, together with the account. Whatever
    // was left from a cancelled edit is overwritten here.
    this.road.set({ wanted: { ...filter, accountId: group?.accountId ?? '' } });
    return group ? 'open' : 'lost';
  }

  groupOptions = () =>
    this.road.live(({ wanted }) =>
      this.client.groups.map(({ accountId, name }) => ({
        title: name,
        isChosen: accountId === wanted.accountId,
        payload: accountId,
      })),
    );

  changeAccountGroupOption({ payload: accountId }: Tap<string>): void {
    this.road.set({ wanted: { ...this.road.state.wanted, accountId } });
  }

  /**
   * The keys of these texts are the values that wishOf later sends, so a key may not be changed
   * for the sake of its wording.
   */
  statuses = () => this.choices('status', this.text.statuses);
  activities = () => this.choices('activity', this.text.activities);
  channels = () => this.choices('channel', this.text.channels);
  types = () => this.choices('type', this.text.types);
  durations = () => this.choices('duration', this.text.durations);
  /**
   * Has no "All", unlike the other choices, because the history is asked for between two days.
   */
  dates = () => this.road.live(({ wanted }) => choicesIn(this.text.dates, wanted.date));

  hasOtherDates = () => this.road.live(({ isPast, wanted }) => isPast && wanted.date === otherDates);
  hasFirstDay = () =>
    this.road.live(({ isPast, wanted }) => isPast && wanted.date === otherDates && wanted.from !== undefined);
  firstDay = () => this.road.live(({ wanted: { from } }) => ({ chosen: from && showDay(from) }));
  lastDay = () => this.road.live(({ wanted: { to } }) => ({ chosen: to && showDay(to) }));

  askForFirstDay(): void {
    this.road.set({ end: 'from' });
  }

  askForLastDay(): void {
    this.road.set({ end: 'to' });
  }

  /**
   * Gives the calendar its title, its chosen day and its limits, according to `end`. As long as no
   * first day is known, it asks for that one, whatever `end` says.
   */
  days = (): DaysView => {
    const {
      end,
      wanted: { from, to },
    } = this.road.state;
    if (end === 'from' || !from) {
      const firstDay = addMonths(today(), -kept.months);
      // Ends yesterday, so that at least today is left for the last day, which has to be later
      // than the first.
      return { title: this.text.Lbl_From, value: from, firstDay, lastDay: addDays(today(), -1) };
    }
    const latest = addMonths(from, kept.atOnce);
    // The earlier of the two limits counts. With a first day four months ago, the range may end
    // one month ago at the latest; with one a month ago, it may reach today.
    const lastDay = latest < today() ? latest : today();
    return { title: this.text.Lbl_To, value: to, firstDay: addDays(from, 1), lastDay };
  };

  /** What went with another first day may not go with this one. */
  changeDate({ payload: day }: Tap<Day>): void {
    const { end, wanted } = this.road.state;
    // Dropping the last day also makes canApply false until he has chosen another, so a range that
    // is too long can't be applied.
    const days = end === 'from' ? { from: day, to: undefined } : { to: day };
    this.road.set({ wanted: { ...wanted, ...days } });
  }

  /**
   * Holds him back only from a range of past orders that has no last day. The first day needs no
   * test: the last one is asked for after it and is dropped when it changes.
   */
  canApply = () =>
    this.road.live(({ isPast, wanted }) => !isPast || wanted.date !== otherDates || wanted.to !== undefined);

  chooseStatus = (tap: Tap<Selection>): void => this.want('status', tap);
  chooseActivity = (tap: Tap<Selection>): void => this.want('activity', tap);
  chooseChannel = (tap: Tap<Selection>): void => this.want('channel', tap);
  chooseType = (tap: Tap<Selection>): void => this.want('type', tap);
  chooseDuration = (tap: Tap<Selection>): void => this.want('duration', tap);
  chooseDate = (tap: Tap<Selection>): void => this.want('date', tap);

  private want(name: FilterName, { payload: { clickedItem = '' } }: Tap<Selection>): void {
    this.road.set({ wanted: { ...this.road.state.wanted, [name]: clickedItem } });
  }

  /** "All" comes first. */
  private choices(name: FilterName, titles: Readonly<Record<string, string>>) {
    return this.road.live(({ wanted }) => [
      { name: this.text.Txt_All, value: '', checked: wanted[name] === '' },
      ...choicesIn(titles, wanted[name]),
    ]);
  }

  isPast = () => this.road.live(({ isPast }) => isPast);

  /**
   * With another status and another date than noFilter has, this counts two for past orders and
   * one for current ones.
   */
  isFiltered = () => this.road.live((road) => countOf(road) > 0);
  filterCount = () => this.road.live((road) => fillIn(this.text.Txt_Filters, { count: countOf(road) }));

  applyFilters() {
    // The account isn't part of the filter, so it is taken out and goes to the investor instead.
    const { accountId, ...filter } = this.road.state.wanted;
    this.investor.choose({ accountId });
    // The group is looked up after the new choice and among the groups already loaded. Both values
    // have to be set before the refresh, which reads them for its request.
    this.road.set({ filter, group: this.investor.accountIn(this.client.groups) });
    return this.refresh();
  }

  clearFilters() {
    // The account group stays as it is. The draft needs no reset, since editFilter copies it anew.
    this.road.set({ filter: noFilter });
    return this.refresh();
  }

  // What the analytics hear

  tabTag = () => this.atHome(tags.tab(this.road.state.isPast));
  filterButtonTag = () => this.atHome(tags.listButton(this.road.state.isPast, this.text.Btn_Filter));
  clearTag = () => this.atHome(tags.listButton(this.road.state.isPast, this.text.Btn_Clear));
  filterTag = () => this.atHome(tags.filter(this.road.state.isPast, filterWords(this.road.state.wanted)));
  filterPageTag = () => tags.filterShown(this.road.state.isPast);
  filterCancelledTag = () => tags.filterCancelled(this.road.state.isPast);

  /** Of the list, other apps tell nothing. */
  private atHome(tag: SiteCatalystData): SiteCatalystData | null {
    return this.client.isAtHome ? tag : null;
  }
}

/**
 * Keeps the order of Object.entries: keys that are whole numbers come first, ascending, and the
 * others as they are written in the texts.
 */
const choicesIn = (names: Readonly<Record<string, string>>, chosen: string) =>
  Object.entries(names).map(([value, name]) => ({ name, value, checked: value === chosen }));

/** Days narrow past orders only. */
const countOf = ({ filter, isPast }: { readonly filter: Filter; readonly isPast: boolean }): number =>
  filters.filter((name) => filter[name] !== noFilter[name] && (isPast || name !== 'date')).length;

const filterWords = (filter: Filter): string => joined(',', ...filters.map((name) => filter[name]));

/**
 * WEEK asks from seven days ago up to today, while the range takes his own two days. The cast
 * relies on each further key in the texts of the dates having its number of days in `dates`.
 */
const daysOf = ({ date, from, to }: Filter) =>
  date === otherDates
    ? { orderFromDate: from, orderToDate: to }
    : { orderFromDate: addDays(today(), -dates[date as keyof typeof dates]), orderToDate: today() };

/** As the shared calls take it. */
const wishOf = ({ status, activity, channel, type, duration }: Filter): TradeFilter => {
  const all = {
    statusCodes: status && [status],
    securityBrokerageTradeType: activity,
    orderChannel: channel,
    securityBrokerageOrderType: type,
    orderDuration: duration,
  };
  // Drops what he hasn't chosen, so that the request doesn't name it. With only a status X chosen,
  // { statusCodes: ['X'] } is left; the status is put into an array only if there is one, as an
  // array would pass this test even with nothing useful in it.
  return Object.fromEntries(Object.entries(all).filter(([, value]) => value));
};
