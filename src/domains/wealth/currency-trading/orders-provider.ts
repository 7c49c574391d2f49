/*
 * Lists the orders and price alerts that wait for a rate, and lets the customer open one and
 * cancel or delete it. Loading the tabs puts both lists into the page's road, from which tabs,
 * rows and details are derived. A tap on a row stores the chosen order or alert there, and
 * cancelling or deleting needs it to be there. After a refusal, and after an alert is deleted, the
 * lists are loaded again, so that they match what the bank still holds.
 */
import { inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import { readDay } from '#base/days';
import { fillIn, hasValue } from '#base/text';
import type { Entry, Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import { NativeEntry } from '../shared/native-entry';
import { CurrencyProvider } from './currency-provider';
import type { FutureOrder, PriceAlert, ToldPrice } from './records';
import { futureText, tradeText, waitingText } from './texts';
import { getTargetRateAndExpiryDate, hasMatched, pairOfAlert, priceIn } from './trades';
import { type Waiting, WaitingTrades } from './waiting-trades';

/**
 * Either list can be absent, which means that it isn't known, whereas an empty one means that
 * nothing waits. The methods below rely on this difference.
 */
interface Road extends Partial<Waiting> {
  readonly isOfAlerts: boolean;
  readonly order?: FutureOrder;
  readonly alert?: PriceAlert;
}

/** What waits for a rate: orders, and alerts. */
export class FxOrdersAlertsFdm extends CurrencyProvider {
  private readonly trades = inject(WaitingTrades);
  private readonly entry = inject(NativeEntry);
  private readonly text = this.texts(waitingText);
  private readonly tradeText = this.texts(tradeText);
  private readonly futureText = this.texts(futureText);
  private readonly road = this.pageRoad((): Road => ({ isOfAlerts: false }));

  /**
   * The tab parameter 'alerts' opens the alerts, and any other value, or none, the orders. The
   * road begins only once the lists are there.
   */
  getForexAlertOrderTabs({ params }: Entry) {
    const { tab } = params;
    this.entry.arriveBy(params);
    return this.load(this.trades.getWaiting(), {
      ok: (waiting) => {
        this.road.begin({ isOfAlerts: tab === 'alerts', ...waiting });
        return 'success';
      },
    });
  }

  /**
   * One known list is enough to open the page, even an empty one, since ?? passes over null and
   * undefined only.
   */
  isOpen = () => this.road.live(({ orders, alerts }) => (orders ?? alerts) !== undefined);

  tabs = () => {
    const { isOfAlerts } = this.road.state;
    return [
      {
        title: this.text.Tab_Orders,
        item: { layoutId: 'lvq-pg-forex-orders' as const },
        selected: !isOfAlerts,
      },
      {
        title: this.text.Tab_Alerts,
        item: { layoutId: 'lvq-pg-forex-alerts' as const },
        selected: isOfAlerts,
      },
    ];
  };

  /** He finds it again when he comes back. */
  openTab({ payload: { tab } }: Tap<{ readonly tab: { readonly title: string } }>): void {
    // The tap tells the tab by its title in the customer's language, so the two titles must differ
    // in each language.
    this.road.set({ isOfAlerts: tab.title === this.text.Tab_Alerts });
  }

  getForexOrdersTabInfoHeader = (): boolean =>
    this.lumoraRules.foreignExchange?.showViewOrderPageInfoHeader === true;

  /**
   * The header needs the rule for the tab as well as its own. Comparing with true turns missing
   * rules into false.
   */
  getForexAlertsTabInfoHeader = (): boolean => {
    const { showViewAlertPageInfoHeader, showViewAlertTab } = this.lumoraRules.foreignExchange ?? {};
    return showViewAlertPageInfoHeader === true && showViewAlertTab === true;
  };

  // Orders

  lacksOrders = () => this.road.live(({ orders }) => orders === undefined);
  /**
   * An unknown list gives undefined here, not 0, so it isn't mistaken for an empty one.
   * lacksOrders covers that case.
   */
  hasNoOrders = () => this.road.live(({ orders }) => orders?.length === 0);

  /**
   * An order with a failure code says that nothing was exchanged, in place of its target rate and
   * last day. The whole order travels as the payload, so chooseOrder needs no lookup.
   */
  orderRows = () =>
    this.road.live(({ orders }) =>
      orders?.map((order) => ({
        title: this.pairOf(order),
        value: this.money(order.bidCurrencyCode, order.bidAmount),
        note: order.failureCode
          ? this.text.Txt_NotExchanged
          : fillIn(this.text.Txt_Until, {
              rate: this.targetOf(order, priceIn(order)),
              date: this.dateOf(order.expiryDate),
            }),
        payload: order,
      })),
    );

  /**
   * The order is stored before the outcome is decided, so it is at hand whether it waits or has
   * failed. INSUFFICIENT_FUNDS has a text of its own, and every other failure code shares the
   * general one.
   */
  chooseOrder({ payload: order }: Tap<FutureOrder>) {
    this.road.set({ order });
    if (!order.failureCode) return 'waits';
    const isShort = order.failureCode === 'INSUFFICIENT_FUNDS';
    const why = isShort ? this.text.Txt_TooLittle : this.text.Txt_NotPossible;
    return { key: 'failed', args: { reason: fillIn(why, { account: order.offerAccount }) } } as const;
  }

  hasOrder = () => this.road.has('order');

  orderLines = (): readonly Line[] | undefined => {
    const { order } = this.road.state;
    if (!order) return undefined;
    const { Lbl_Sell, Lbl_Buy, Lbl_TargetRate, Lbl_Reference } = this.tradeText;
    const lines: readonly Line[] = [
      {
        title: Lbl_Sell,
        value: this.money(order.offerCurrencyCode, order.offerAmount),
        note: order.offerAccount,
      },
      { title: Lbl_Buy, value: this.money(order.bidCurrencyCode, order.bidAmount), note: order.bidAccount },
      { title: Lbl_TargetRate, value: this.rateOf(priceIn(order)) },
      { title: this.futureText.Lbl_FO_GoodTill, value: this.dateOf(order.expiryDate) },
      { title: Lbl_Reference, value: order.orderReferenceId },
    ];
    // A line without a value is dropped, so that no title stands alone.
    return lines.filter(({ value }) => hasValue(value));
  };

  /**
   * Success gives a plain string and a refusal an object, and the last step tells them apart by
   * that. Only a refusal leads to another look at the bank's lists, because after a success the
   * order is taken out of the list here.
   */
  cancelOrderEvent() {
    const order = this.road.need('order');
    return this.send(this.trades.cancelOrder(order), {
      whereToLook: { text: this.text.Txt_LookAtOrders },
      ok: () => {
        this.road.set({ orders: this.road.state.orders?.filter((one) => one !== order) });
        this.toast(this.text.Txt_Cancelled, { variation: 'positive' });
        return 'deleteOrderSuccess';
      },
      // The key stands after the spread, so it replaces any key that the refusal brings along.
      failed: (why) => ({ ...this.refusal(why), key: 'deleteOrderError' }) as const,
    }).pipe(
      switchMap((outcome) =>
        typeof outcome === 'object' ? this.lookAgainForOrder(order, outcome) : of(outcome),
      ),
    );
  }

  /** The bank hasn't cancelled it: it still waits, or the money has been exchanged in the meantime. */
  private lookAgainForOrder<Refusal extends object>({ orderReferenceId: id }: FutureOrder, refusal: Refusal) {
    return this.lookAgain(refusal, ({ orders }) => {
      // The refusal stands if the orders can't be told or still contain this reference. If order A
      // was refused and the new list holds only B, A has ended, and the reason changes to say so
      // while the key stays.
      if (!orders || orders.some(({ orderReferenceId }) => orderReferenceId === id)) return refusal;
      return { ...refusal, args: { reason: this.text.Txt_OrderEnded } };
    });
  }

  // Alerts

  hasNoAlerts = () => this.road.live(({ alerts }) => !alerts?.length);

  /**
   * hasNoAlerts is true for an empty list and for an unknown one, so the label has to say which of
   * the two it is.
   */
  showAlertPlaceholderImage = () =>
    this.road.live(({ alerts }) => ({
      image1: 'alert_placeholder.png',
      label2: alerts ? this.text.Txt_NoAlerts : this.text.Err_Alerts,
    }));

  alertRows = () =>
    this.road.live(({ alerts }) =>
      alerts?.map((alert) => ({
        title: this.pairOf(alert),
        value: hasMatched(alert) ? this.text.Txt_Reached : undefined,
        note: this.alertText(alert),
        payload: alert,
      })),
    );

  /**
   * An alert whose rate has been reached leads on to its currency pair, and one that still waits
   * opens its details.
   */
  alertItemClicked({ payload: alert }: Tap<PriceAlert>) {
    this.road.set({ alert });
    if (!hasMatched(alert)) return 'alertDetails';
    const args = { ...pairOfAlert(alert, this.commonService.bizParams.bizCode) };
    return { key: 'priceReachedToTR', args } as const;
  }

  hasAlert = () => this.road.has('alert');

  alertLines = (): readonly Line[] | undefined => {
    const { alert } = this.road.state;
    return alert && [{ title: this.pairOf(alert), note: this.alertText(alert) }];
  };

  /**
   * Sends a list with this one alert. Unlike a cancelled order, a deleted alert is followed by a
   * fresh load of the lists.
   */
  deleteAlertEvent() {
    const alert = this.road.need('alert');
    return this.send(this.trades.deleteAlert([alert]), {
      whereToLook: { text: this.text.Txt_LookAtAlerts },
      ok: ({ alertStatusList }) => {
        // A reply that arrives isn't yet a deletion. The first status belongs to the only alert
        // sent, and a missing list or any status but SUCCESS counts as a refusal.
        if (alertStatusList?.[0]?.alertStatus !== 'SUCCESS')
          return { key: 'refused', args: { reason: this.words.Txt_Failed } } as const;
        this.road.set({ alerts: this.road.state.alerts?.filter((one) => one !== alert) });
        this.toast(fillIn(this.text.Txt_Deleted, { pair: this.pairOf(alert) }), { variation: 'positive' });
        return hasMatched(alert) ? 'reached' : 'SUCCESS';
      },
      failed: (why) => this.refusal(why),
      // The tab goes along because getForexAlertOrderTabs reads it, and would open the orders
      // without it.
      unknown: () => ({ key: 'unknown', args: { tab: 'alerts' } }) as const,
    }).pipe(
      switchMap((outcome) => {
        // A string means that the alert is gone, and an empty outcome passes through untouched. Of
        // the objects only a refusal is looked into, so an unknown result goes on without another
        // load.
        if (typeof outcome !== 'object') return outcome ? this.lookAgain(outcome) : of(outcome);
        return outcome.key === 'refused' ? this.lookAgainForAlert(alert, outcome) : of(outcome);
      }),
    );
  }

  /** The bank hasn't deleted it: it still waits, or it has ended by itself. */
  private lookAgainForAlert<Refusal extends object>(
    { callAlertReferenceId: id }: PriceAlert,
    refusal: Refusal,
  ) {
    return this.lookAgain(refusal, ({ alerts }) =>
      !alerts || alerts.some(({ callAlertReferenceId }) => callAlertReferenceId === id)
        ? refusal
        : { ...refusal, args: { reason: this.text.Txt_AlertEnded } },
    );
  }

  /** The lists show what still waits, as some of it may have ended by itself. After a refusal the customer hears so. */
  private lookAgain<const Outcome extends string | object>(
    outcome: Outcome,
    judge: (waiting: Waiting) => Outcome = () => outcome,
  ) {
    // If this load fails, the outcome of the cancelling or deleting still comes through unchanged.
    return this.load(this.trades.getWaiting(), {
      ok: (waiting) => {
        // What the bank can't tell stays as it was.
        const { orders = this.road.state.orders, alerts = this.road.state.alerts } = waiting;
        this.road.set({ orders, alerts });
        // The judge gets the bank's fresh answer and not the merged lists. A list missing from it
        // must look unknown, or else an old copy would pass for proof that the entry still waits.
        return judge(waiting);
      },
      failed: () => outcome,
    });
  }

  /** Or else by its reference. */
  private pairOf(one: FutureOrder | PriceAlert): string {
    const { offerCurrencyCode: sold, bidCurrencyCode: bought } = one;
    if (sold && bought) return fillIn(this.text.Txt_Pair, { sold, bought });
    return 'orderReferenceId' in one ? one.orderReferenceId : one.callAlertReferenceId;
  }

  private alertText(alert: PriceAlert): string {
    // What is left after taking out price and date are the currencies, which join the price again
    // for targetOf.
    const { targetRate: price, expiryDate, ...currencies } = getTargetRateAndExpiryDate(alert);
    if (!price || !expiryDate) return '';
    const rate = this.targetOf(alert, { ...currencies, price });
    // A reached alert has no use for a last day, so it shows the rate alone.
    if (hasMatched(alert)) return rate;
    // The bank may add the time.
    const date = this.dateOf(readDay(expiryDate) ?? expiryDate);
    return fillIn(this.text.Txt_Until, { rate, date });
  }

  /**
   * The direction depends on which currency the price is for. If he buys EUR and the price is per
   * EUR, he wants to pay 1.45 or less. If he sells EUR and the price is per EUR, he wants to get
   * 1.50 or more.
   */
  private targetOf({ bidCurrencyCode }: FutureOrder | PriceAlert, price: ToldPrice): string {
    const { Txt_RateOrLess, Txt_RateOrMore } = this.words;
    const isForLess = price.unitCurrencyCode === bidCurrencyCode;
    return fillIn(isForLess ? Txt_RateOrLess : Txt_RateOrMore, {
      unit: price.unitCurrencyCode,
      price: this.priceOf(price),
    });
  }
}
