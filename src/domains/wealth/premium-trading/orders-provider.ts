import { inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import { addDays, addMonths, type Day, showDay, today } from '#base/days';
import { type Decimal, isPositive, withCurrency } from '#base/money';
import { fillIn, joined } from '#base/text';
import { type CallFailure } from '#core/calls/failure';
import type { SiteCatalystData } from '#core/domains/meta-event';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type DaysView, fieldView, type Line } from '#lumora/providers/views';
import { ChosenInvestor } from '../shared/chosen-investor';
import { saysOrderEnded } from '../shared/placed-order';
import { StockOrdersApi } from '../shared/stock-orders-api';
import { codeBeside, showCount, showSharePrice } from '../shared/stock-lines';
import { ended, type StockOrderRecord, type TradeFilter } from '../shared/stock-records';
import { PremiumClient } from './client';
import { failed } from './failures';
import {
  type AccountGroup,
  asWished,
  type OrderDetails,
  PremiumTrades,
  type Receipt,
  type ReviewedOrder,
} from './premium-trades';
import * as tags from './tags';
import { cancellationText, errorText, orderText, ordersText } from './texts';

/** Of past orders: so many days back. */
const dates = { WEEK: 7, MONTH: 30, QUARTER: 90 } as const;
const usualDate = 'MONTH';
/** Between two days of his choice: of the last two years, and no more than three months. */
const otherDates = 'RANGE';
const kept = { months: 24, atOnce: 3 } as const;

/** What he can narrow the list by, beside the account group. What is empty narrows nothing. */
const filters = ['status', 'activity', 'channel', 'type', 'duration', 'date'] as const;
type FilterName = (typeof filters)[number];
interface Filter extends Readonly<Record<FilterName, string>> {
  readonly from?: Day;
  readonly to?: Day;
}

const noFilter: Filter = { status: '', activity: '', channel: '', type: '', duration: '', date: usualDate };

interface Road {
  readonly isPast: boolean;
  readonly group?: AccountGroup;
  readonly filter: Filter;
  /** As he is about to choose them. */
  readonly wanted: Filter & { readonly accountId: string };
  /** Whose day he is about to choose. */
  readonly end: 'from' | 'to';
  readonly orders?: readonly StockOrderRecord[];
  readonly nextStartIndex?: string;

  /** The one that he has opened. */
  readonly order?: StockOrderRecord;
  readonly details?: OrderDetails;
  readonly typed: { readonly price: string; readonly quantity: string };
  /** What the bank makes of just this change. */
  readonly reviewed?: ReviewedOrder;
  readonly change: Submission<Receipt>;
  readonly changed?: Receipt;
  readonly cancellation: Submission;
  readonly isCancelled?: true;
}

/** What premium clients have ordered, and what they can still change of it. */
export class TqnOrdersFdm extends LumoraProviderBase {
  private readonly trades = inject(PremiumTrades);
  private readonly stocks = inject(StockOrdersApi);
  private readonly client = inject(PremiumClient);
  private readonly investor = inject(ChosenInvestor);
  private readonly text = this.texts(ordersText);
  private readonly words = this.texts(orderText);
  private readonly cancellation = this.texts(cancellationText);
  private readonly errors = this.texts(errorText);
  private readonly road = this.flow((scope): Road => ({
    isPast: false,
    filter: noFilter,
    wanted: { ...noFilter, accountId: '' },
    end: 'from',
    typed: { price: '', quantity: '' },
    change: new Submission(scope),
    cancellation: new Submission(scope),
  }));

  // The list

  /**
   * With `accountId`, he looks for an order of that account, which stands among the past ones if `kind` is "past": nothing
   * that he has chosen before hides it.
   */
  begin({ params }: Entry) {
    if (params['accountId'] !== undefined) this.road.begin({ isPast: params['kind'] === 'past' });
    this.investor.choose(params);
    const groups$ = this.client.load({ isLooking: true });
    return this.load(groups$, { ok: (groups) => groups, failed: (why) => this.fail(why) }).pipe(
      switchMap((groups) => {
        if ('key' in groups) return of(groups);
        const group = this.investor.accountIn(groups);
        if (!group) return of('noAccount' as const);
        this.client.beginProfiling();
        this.road.set({ group });
        return this.refresh();
      }),
    );
  }

  refresh() {
    this.road.set({ orders: undefined, nextStartIndex: undefined });
    return this.getMore();
  }

  getMore() {
    const { isPast, group, filter, nextStartIndex } = this.road.state;
    const accountId = group?.accountId ?? '';
    const wish = { ...wishOf(filter), nextStartIndex };
    const request = isPast
      ? this.stocks.getStockTransactionHistory(accountId, { ...wish, ...daysOf(filter) })
      : this.stocks.getStockTradeList(accountId, wish);
    return this.load(request, {
      ok: ({ orderDetails, nextStartIndex: next }) => {
        // He may have chosen other orders by now.
        const { state } = this.road;
        if (state.isPast === isPast && state.filter === filter && state.group === group)
          this.road.set({ orders: [...(state.orders ?? []), ...orderDetails], nextStartIndex: next });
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
    this.road.set({ isPast: clickedItem === 'past', filter });
    return this.refresh();
  }

  groupName = () => this.road.live(({ group }) => group?.name);

  rows = () =>
    this.road.live(({ orders }) =>
      orders?.map((order) => ({
        title: order.stockName,
        value: this.named(this.text.statuses, order.securitiesBrokerageOrderStatus),
        note: joined(
          ' ',
          this.named(this.text.activities, order.securityBrokerageTradeType),
          this.count(order.unitCount),
          isAtMarket(order)
            ? this.text.Txt_AtMarket
            : fillIn(this.text.Txt_OrderPrice, { price: this.priceOf(order) }),
        ),
        payload: order,
      })),
    );

  // Which orders

  editFilter() {
    const { filter, group } = this.road.state;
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

  statuses = () => this.choices('status', this.text.statuses);
  activities = () => this.choices('activity', this.text.activities);
  channels = () => this.choices('channel', this.text.channels);
  types = () => this.choices('type', this.text.types);
  durations = () => this.choices('duration', this.text.durations);
  dates = () =>
    this.road.live(({ wanted }) =>
      Object.entries(this.text.dates).map(([value, name]) => ({
        name,
        value,
        checked: value === wanted.date,
      })),
    );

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

  days = (): DaysView => {
    const {
      end,
      wanted: { from, to },
    } = this.road.state;
    if (end === 'from' || !from) {
      const firstDay = addMonths(today(), -kept.months);
      return { title: this.text.Lbl_From, value: from, firstDay, lastDay: addDays(today(), -1) };
    }
    const latest = addMonths(from, kept.atOnce);
    const lastDay = latest < today() ? latest : today();
    return { title: this.text.Lbl_To, value: to, firstDay: addDays(from, 1), lastDay };
  };

  /** What went with another first day may not go with this one. */
  changeDate({ payload: day }: Tap<Day>): void {
    const { end, wanted } = this.road.state;
    const days = end === 'from' ? { from: day, to: undefined } : { to: day };
    this.road.set({ wanted: { ...wanted, ...days } });
  }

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
      ...Object.entries(titles).map(([value, title]) => ({
        name: title,
        value,
        checked: value === wanted[name],
      })),
    ]);
  }

  isPast = () => this.road.live(({ isPast }) => isPast);

  isFiltered = () => this.road.live((road) => countOf(road) > 0);
  filterCount = () => this.road.live((road) => fillIn(this.text.Txt_Filters, { count: countOf(road) }));

  applyFilters() {
    const { accountId, ...filter } = this.road.state.wanted;
    this.investor.choose({ accountId });
    this.road.set({ filter, group: this.investor.accountIn(this.client.groups) });
    return this.refresh();
  }

  clearFilters() {
    this.road.set({ filter: noFilter });
    return this.refresh();
  }

  // One of them

  openOrder({ payload: order }: Tap<StockOrderRecord>) {
    return this.load(this.trades.getOrderDetails(order.accountId, order.orderReferenceNumber), {
      ok: (details) => {
        const { scope } = this.road;
        const { orderStatus: securitiesBrokerageOrderStatus = order.securitiesBrokerageOrderStatus } =
          details;
        this.road.set({
          order: { ...order, securitiesBrokerageOrderStatus },
          details,
          reviewed: undefined,
          changed: undefined,
          isCancelled: undefined,
          change: new Submission(scope),
          cancellation: new Submission(scope),
        });
        return 'opened';
      },
      failed: (why) => this.fail(why),
    });
  }

  hasOrder = () => this.road.has('order', 'details');

  getHeaderText = () =>
    this.road.state.isPast
      ? this.words.Hdr_PastOrderDetails_Header
      : this.words.Hdr_CurrentOrderDetails_Header;

  orderLines = () =>
    this.road.live(({ order, details }): readonly Line[] | undefined => {
      if (!order) return undefined;
      return [
        { title: this.words.Lbl_Share, value: order.stockName, note: codeBeside(order) },
        this.sideOf(order),
        {
          title: this.words.Lbl_Status,
          value: this.named(this.text.statuses, order.securitiesBrokerageOrderStatus),
        },
        { title: this.words.Lbl_Quantity, value: this.count(order.unitCount) },
        {
          title: this.words.Lbl_Filled,
          value: details?.filledQuantity && this.count(details.filledQuantity),
        },
        { title: this.words.Lbl_Price, value: this.priceOf(order) },
        { title: this.words.Lbl_GoodTill, value: showDay(order.orderValidityDate) },
        { title: this.words.Lbl_Reference, value: order.orderReferenceNumber },
      ];
    });

  private get breakdownTitle(): string {
    return this.road.state.isPast
      ? this.words.Btn_PastOrderDetails_Breakdown
      : this.words.Btn_CurrentOrderDetails_Breakdown;
  }

  breakdownHeader = () => [
    { title: this.breakdownTitle, expanded: true, accordionBody_layoutName: 'lvq-pg-tqn-breakdown' as const },
  ];

  /** Of what he has changed or cancelled. */
  summaryHeader = () => [
    {
      title: this.road.state.isCancelled ? this.cancellation.Lbl_Summary : this.words.Lbl_Summary,
      accordionBody_layoutName: 'lvq-pg-tqn-summary' as const,
    },
  ];

  executions = (): readonly Line[] => {
    const { details, order } = this.road.state;
    return (details?.executions ?? []).map(({ day, quantity, price }) => ({
      title: showDay(day),
      value: price && order && this.showPrice(order, price),
      note: quantity && this.count(quantity),
    }));
  };

  /** Nobody can say it of an order that has just ended, nor of one that was carried out without a word on its trades. */
  getEmptyBreakdownList = () =>
    this.road.live(({ order, details, isPast }) => {
      if (!order?.securitiesBrokerageOrderStatus || details?.executions?.length) return undefined;
      if (!hasTradedNothing(order, details)) return this.words.Txt_NoTrades;
      return isPast
        ? this.words.Lbl_ExecutionHistory_NoOrders_Past
        : this.words.Lbl_ExecutionHistory_NoOrders_Current;
    });

  /** The bank says so with each order. Only a change may have to be guarded. */
  canModify = () => this.isOpenTo(({ canChange }) => canChange && this.client.isKnown);
  canCancel = () => this.isOpenTo(({ canCancel }) => canCancel);

  private isOpenTo(isAllowed: (details: OrderDetails) => boolean) {
    return this.road.live(
      ({ isPast, details }) => !isPast && this.client.isAtHome && details !== undefined && isAllowed(details),
    );
  }

  // Changing it

  startChange(): void {
    const order = this.road.need('order');
    const { unitCount, price } = order;
    this.road.set({
      reviewed: undefined,
      typed: {
        price: price ? showSharePrice(price, order, this.appUtils) : '',
        quantity: this.count(unitCount),
      },
      change: new Submission(this.road.scope),
    });
  }

  isPriced = () => !isAtMarket(this.road.need('order'));

  priceField = () =>
    this.road.live(({ typed, order }) =>
      fieldView({
        value: typed.price,
        currency: order?.currencyCode,
        decimals: order?.typedDecimals,
        error:
          typed.price && !(Number(this.appUtils.readTyped(typed.price)) > 0)
            ? this.words.Err_Price
            : undefined,
      }),
    );

  modifyOrderChangePriceTQN({ payload: price }: Tap<string>): void {
    this.road.set({ typed: { ...this.road.state.typed, price }, reviewed: undefined });
  }

  quantityField = () =>
    this.road.live(({ typed }) =>
      fieldView({
        value: typed.quantity,
        decimals: 0,
        error: this.isFilledQuantity ? this.words.Err_FilledQuantity : undefined,
      }),
    );

  modifyOrderChangeQuantityTQN({ payload: quantity }: Tap<string>): void {
    this.road.set({ typed: { ...this.road.state.typed, quantity }, reviewed: undefined });
  }

  /** No share would be left to trade. */
  private get isFilledQuantity(): boolean {
    const { typed, details } = this.road.state;
    const quantity = this.appUtils.readTyped(typed.quantity);
    return (
      this.rule('isPhase1DFeature') &&
      quantity !== undefined &&
      details?.filledQuantity !== undefined &&
      Number(quantity) === Number(details.filledQuantity)
    );
  }

  detectModifyChange = () =>
    this.road.live(({ typed, order }) => {
      if (!order || this.isFilledQuantity) return false;
      const quantity = Number(this.appUtils.readTyped(typed.quantity));
      const price = Number(this.appUtils.readTyped(typed.price));
      const isPriced = !isAtMarket(order);
      const isNew = quantity !== Number(order.unitCount) || (isPriced && price !== Number(order.price));
      return isNew && quantity > 0 && (!isPriced || price > 0);
    });

  /** Changes nothing yet. */
  reviewChange() {
    const order = this.road.need('order');
    const { accountId, orderReferenceNumber } = order;
    const { typed } = this.road.state;
    const price = isAtMarket(order) ? undefined : this.appUtils.readTyped(typed.price);
    const unitCount = this.appUtils.readTyped(typed.quantity);
    const wish = { orderReferenceNumber, unitCount: unitCount ?? '', ...(price && { price }) };
    return this.load(this.trades.reviewChange(accountId, wish), {
      ok: (reviewed) => {
        this.road.set({ reviewed: asWished(reviewed, { unitCount, price }) });
        return 'review';
      },
      failed: (why) => this.fail(why),
    });
  }

  isReviewed = () => this.road.has('order', 'reviewed');

  reviewLines = (): readonly Line[] => {
    const [order, reviewed] = [this.road.need('order'), this.road.need('reviewed')];
    const { currencyCode = order.currencyCode, unitCount, price, amount, cashBalance } = reviewed;
    return [
      { title: this.words.Lbl_Share, value: order.stockName, note: codeBeside(order) },
      this.sideOf(order),
      { title: this.words.Lbl_NewQuantity, value: showCount(unitCount, this.appUtils) },
      ...(price ? [{ title: this.words.Lbl_NewPrice, value: this.showPrice(order, price) }] : []),
      { title: this.words.Lbl_Total, value: this.money(currencyCode, amount) },
      ...(cashBalance ? [{ title: this.words.Lbl_Cash, value: this.money(currencyCode, cashBalance) }] : []),
    ];
  };

  modifyPostOrderTQN() {
    const [order, reviewed] = [this.road.need('order'), this.road.need('reviewed')];
    const plan = this.trades.tqnModifyOrderConfirmation(reviewed, this.client.isGuarded, this.whereToLook);
    return this.send(plan, {
      once: this.road.state.change,
      ok: (changed) => {
        const { unitCount, price } = reviewed;
        this.road.set({ changed, order: { ...order, ...changed, unitCount, price } });
        return 'changed';
      },
      failed: (why) => this.fail(why),
    });
  }

  hasChanged = () => this.road.has('changed');
  changedLines = () => [
    { title: this.words.Lbl_Share, value: this.road.state.order?.stockName },
    { title: this.words.Lbl_Reference, value: this.road.state.changed?.orderReferenceNumber },
  ];

  cancelOrder() {
    const order = this.road.need('order');
    const plan = this.stocks.brokerageEquityOrderDelete(order, this.whereToLook);
    return this.send(plan, {
      once: this.road.state.cancellation,
      ok: () => {
        this.road.set({
          isCancelled: true,
          order: { ...order, securitiesBrokerageOrderStatus: 'PENDING_RETIRAL' },
          details: { ...this.road.need('details'), canChange: false, canCancel: false },
        });
        return 'cancelled';
      },
      failed: (why) => this.fail(why),
    });
  }

  isCancelled = () => this.road.has('isCancelled');

  trackOrder() {
    const order = this.road.need('order');
    return this.load(this.stocks.kindOf(order), {
      ok: (kind) => ({ key: 'listed', args: { accountId: order.accountId, kind } }) as const,
    });
  }

  // What the analytics hear

  breakdownTag = () => tags.breakdown(this.road.state.isPast, this.breakdownTitle);
  tabTag = () => this.atHome(tags.tab(this.road.state.isPast));
  filterButtonTag = () => this.atHome(tags.listButton(this.road.state.isPast, this.text.Btn_Filter));
  clearTag = () => this.atHome(tags.listButton(this.road.state.isPast, this.text.Btn_Clear));
  filterTag = () => this.atHome(tags.filter(this.road.state.isPast, filterWords(this.road.state.wanted)));
  filterPageTag = () => tags.filterShown(this.road.state.isPast);
  filterCancelledTag = () => tags.filterCancelled(this.road.state.isPast);
  getModifyOrderPageTag = () => tags.modifyShown(this.road.need('order').securitiesBrokerageOrderStatus);
  getCancelOrderPageTag = () => tags.cancelShown(this.road.need('order').securitiesBrokerageOrderStatus);

  /** Of the list, other apps tell nothing. */
  private atHome(tag: SiteCatalystData): SiteCatalystData | null {
    return this.client.isAtHome ? tag : null;
  }

  private get whereToLook() {
    return { text: this.words.Txt_WhereToLook };
  }

  private sideOf({ securityBrokerageTradeType: side }: StockOrderRecord): Line {
    return { title: this.words.Lbl_Side, value: side && this.text.activities[side] };
  }

  private priceOf(order: StockOrderRecord): string | undefined {
    if (order.price) return this.showPrice(order, order.price);
    return isAtMarket(order) ? this.words.Txt_MarketPrice : undefined;
  }

  private showPrice(order: StockOrderRecord, price: Decimal): string {
    return withCurrency(order.currencyCode, showSharePrice(price, order, this.appUtils));
  }

  /** A word that the app doesn't know stands for itself: "PARTIALLY_FILLED" as "Partially filled". */
  private named = (names: Readonly<Record<string, string>>, code = ''): string =>
    names[code] ?? code.charAt(0) + code.slice(1).toLowerCase().replaceAll('_', ' ');
  private readonly money = (currency: string, amount?: Decimal) =>
    this.appUtils.formatCurrencyHelper(currency, amount);
  private readonly count = (quantity?: Decimal): string =>
    quantity ? showCount(quantity, this.appUtils) : '';
  private readonly fail = (why: CallFailure) => {
    const { order, orders, details } = this.road.state;
    // It no longer shows as if it waited. Back in the list, he doesn't find it.
    if (order && saysOrderEnded(why))
      this.road.set({
        order: ended(order),
        details: details && { ...details, canChange: false, canCancel: false, filledQuantity: undefined },
        orders: orders?.filter((one) => one !== order),
      });
    return failed(why, this.errors);
  };
}

/** Of an order that waits, the bank would say that a part is done. */
function hasTradedNothing(
  { securitiesBrokerageOrderStatus: status, tradeQuantity }: StockOrderRecord,
  { executions, filledQuantity: traded = tradeQuantity }: Partial<OrderDetails> = {},
): boolean {
  const isTold = executions !== undefined || traded !== undefined || status === 'OPEN';
  return isTold && !isPositive(traded) && status !== 'FILLED' && status !== 'PARITALLY_FILLED';
}

const isAtMarket = ({ price, securityBrokerageOrderType: type }: StockOrderRecord): boolean =>
  !price && type?.includes('MARKET') === true;

/** Days narrow past orders only. */
const countOf = ({ filter, isPast }: Pick<Road, 'filter' | 'isPast'>): number =>
  filters.filter((name) => filter[name] !== noFilter[name] && (isPast || name !== 'date')).length;

const filterWords = (filter: Filter): string =>
  filters
    .map((name) => filter[name])
    .filter(Boolean)
    .join(',');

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
  return Object.fromEntries(Object.entries(all).filter(([, value]) => value));
};
