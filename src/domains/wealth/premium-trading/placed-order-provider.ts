/*
 * Drives the pages on one order: it loads the details, lets a change be typed, reviewed and
 * confirmed, cancels the order, and words what the pages show. It keeps no state of its own:
 * order, details, typed values, review and submissions live in the shared `TqnOrdersRoad`, from
 * which the `live` views are drawn. A change runs in the order `startChange`, typing,
 * `reviewChange`, `modifyPostOrderTQN`, and each step needs what the one before has put on the
 * road. The methods that call the bank return outcome keys, which the pages map to where to go
 * next. Failures pass through `fail`, and those of a change or cancellation first through
 * `refuse`, which looks at the order again.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, type Line } from '#lumora/providers/views';
import { StockOrdersApi } from '../shared/stock-orders-api';
import { codeBeside, showCount, showSharePrice } from '../shared/stock-lines';
import type { StockOrderRecord } from '../shared/stock-records';
import { PremiumClient } from './client';
import { PremiumProvider } from './premium-provider';
import { isAtMarket, named, showPrice, standing, TqnOrdersRoad } from './orders-road';
import { type OrderDetails, PremiumTrades } from './premium-trades';
import * as tags from './tags';
import { cancellationText, orderText, ordersText } from './texts';

/** One order of a premium client: what has come of it, its change, and its end. */
export class TqnPlacedOrderFdm extends PremiumProvider {
  private readonly trades = inject(PremiumTrades);
  private readonly stocks = inject(StockOrdersApi);
  private readonly client = inject(PremiumClient);
  private readonly road = inject(TqnOrdersRoad);
  private readonly text = this.texts(orderText);
  private readonly listWords = this.texts(ordersText);
  private readonly cancellation = this.texts(cancellationText);

  /**
   * The order goes onto the road only once its details have come, so a failed load opens nothing.
   * It uses `fail` and not `refuse`, because `refuse` needs an order that is already on the road.
   */
  openOrder({ payload: order }: Tap<StockOrderRecord>) {
    return this.load(this.trades.getOrderDetails(order.accountId, order.orderReferenceNumber), {
      ok: (details) => {
        this.road.openOrder(order, details);
        return 'opened';
      },
      failed: (why) => this.fail(why),
    });
  }

  hasOrder = () => this.road.has('order', 'details');

  getHeaderText = () =>
    this.road.state.isPast ? this.text.Hdr_PastOrderDetails_Header : this.text.Hdr_CurrentOrderDetails_Header;

  /**
   * A quantity is text, so a filled quantity of "0" still counts as told and gets its line, while
   * a missing one leaves the value undefined.
   */
  orderLines = () =>
    this.road.live(({ order, details }): readonly Line[] | undefined => {
      if (!order) return undefined;
      return [
        { title: this.text.Lbl_Share, value: order.stockName, note: codeBeside(order) },
        this.sideOf(order),
        {
          title: this.text.Lbl_Status,
          value: named(this.listWords.statuses, order.securitiesBrokerageOrderStatus),
        },
        { title: this.text.Lbl_Quantity, value: this.count(order.unitCount) },
        {
          title: this.text.Lbl_Filled,
          value: details?.filledQuantity && this.count(details.filledQuantity),
        },
        { title: this.text.Lbl_Price, value: this.priceOf(order) },
        { title: this.text.Lbl_GoodTill, value: showDay(order.orderValidityDate) },
        { title: this.text.Lbl_Reference, value: order.orderReferenceNumber },
      ];
    });

  private get breakdownTitle(): string {
    return this.road.state.isPast
      ? this.text.Btn_PastOrderDetails_Breakdown
      : this.text.Btn_CurrentOrderDetails_Breakdown;
  }

  /**
   * One row, for the accordion with the trades. It starts expanded, unlike the summary below.
   */
  breakdownHeader = () => [
    { title: this.breakdownTitle, expanded: true, accordionBody_layoutName: 'lvq-pg-tqn-breakdown' as const },
  ];

  /** Of what he has changed or cancelled. */
  summaryHeader = () => [
    {
      title: this.road.state.cancellation.reply ? this.cancellation.Lbl_Summary : this.text.Lbl_Summary,
      accordionBody_layoutName: 'lvq-pg-tqn-summary' as const,
    },
  ];

  /**
   * Each part of a trade may be missing by itself: without a price or a quantity, its line still
   * shows the day. Without any details the list is empty, and `getEmptyBreakdownList` has to say
   * why.
   */
  executions = (): readonly Line[] => {
    const { details, order } = this.road.state;
    return (details?.executions ?? []).map(({ day, quantity, price }) => ({
      title: showDay(day),
      value: price && order && showPrice(order, price, this.appUtils),
      note: quantity && this.count(quantity),
    }));
  };

  /** Nobody can say it of an order that has just ended, nor of one that was carried out without a word on its trades. */
  getEmptyBreakdownList = () =>
    this.road.live(({ order, details, isPast }) => {
      if (!order?.securitiesBrokerageOrderStatus || details?.executions?.length) return undefined;
      if (!hasTradedNothing(order, details)) return this.text.Txt_NoTrades;
      return isPast
        ? this.text.Lbl_ExecutionHistory_NoOrders_Past
        : this.text.Lbl_ExecutionHistory_NoOrders_Current;
    });

  /** The bank says so with each order. Only a change may have to be guarded. */
  canModify = () => this.isOpenTo(({ canChange }) => canChange && this.client.isKnown);
  /**
   * Unlike a change, a cancellation doesn't wait until the client is known, as its plan takes no
   * `isGuarded`.
   */
  canCancel = () => this.isOpenTo(({ canCancel }) => canCancel);

  /**
   * Three things must hold beside the bank's word: the order isn't from the list of past ones, the
   * client is at home, and the details are there. After a change or cancellation, what the road
   * then holds as details decides.
   */
  private isOpenTo(isAllowed: (details: OrderDetails) => boolean) {
    return this.road.live(
      ({ isPast, details }) => !isPast && this.client.isAtHome && details !== undefined && isAllowed(details),
    );
  }

  // Changing it

  startChange(): void {
    // Starts from the order as it stands. A new `Submission` is needed for each change: the old
    // one may be done already, and `hasChanged` would then let the result page open before
    // anything was sent.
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

  /**
   * Rests on the order's type and price, not on what is typed. An order without a price whose type
   * doesn't name the market counts as priced, and then needs a price above zero.
   */
  isPriced = () => !isAtMarket(this.road.need('order'));

  /**
   * An empty field shows no error, as he may still be typing. `detectModifyChange` keeps the
   * button disabled in the meantime.
   */
  priceField = () =>
    this.road.live(({ typed, order }) =>
      fieldView({
        value: typed.price,
        currency: order?.currencyCode,
        decimals: order?.typedDecimals,
        error:
          typed.price && !isPositive(this.appUtils.readTyped(typed.price)) ? this.text.Err_Price : undefined,
      }),
    );

  /**
   * What the bank has reviewed holds only for the values sent to it, so each edit drops the
   * review. `isReviewed` is then false until `reviewChange` has run again.
   */
  modifyOrderChangePriceTQN({ payload: price }: Tap<string>): void {
    this.road.set({ typed: { ...this.road.state.typed, price }, reviewed: undefined });
  }

  quantityField = () =>
    this.road.live(({ typed }) =>
      fieldView({
        value: typed.quantity,
        decimals: 0,
        error: this.isFilledQuantity ? this.text.Err_FilledQuantity : undefined,
      }),
    );

  modifyOrderChangeQuantityTQN({ payload: quantity }: Tap<string>): void {
    this.road.set({ typed: { ...this.road.state.typed, quantity }, reviewed: undefined });
  }

  /** No share would be left to trade. */
  private get isFilledQuantity(): boolean {
    // Compares as numbers, so that "200" and "200.0" are the same. With 200 of 500 shares filled,
    // a new quantity of 200 is refused and 300 is not. Where the feature is off, or the bank tells
    // no filled quantity, nothing is refused here.
    const { typed, details } = this.road.state;
    const quantity = this.appUtils.readTyped(typed.quantity);
    return (
      this.rule('isPhase1DFeature') &&
      quantity !== undefined &&
      details?.filledQuantity !== undefined &&
      Number(quantity) === Number(details.filledQuantity)
    );
  }

  /**
   * True only where something differs from the order and all that will be sent is above zero. For
   * 400 shares at 65, typing 65.5 gives a new price and enables the button; typing the old values
   * again disables it.
   */
  detectModifyChange = () =>
    this.road.live(({ typed, order }) => {
      if (!order || this.isFilledQuantity) return false;
      // What can't be read becomes NaN. That differs from the order's quantity and so looks new,
      // but NaN > 0 is false, which keeps the button disabled.
      const quantity = Number(this.appUtils.readTyped(typed.quantity));
      const price = Number(this.appUtils.readTyped(typed.price));
      const isPriced = !isAtMarket(order);
      const isNew = quantity !== Number(order.unitCount) || (isPriced && price !== Number(order.price));
      return isNew && quantity > 0 && (!isPriced || price > 0);
    });

  /** Changes nothing yet. */
  reviewChange() {
    const order = this.road.need('order');
    const { typed } = this.road.state;
    const wish = {
      unitCount: this.appUtils.readTyped(typed.quantity),
      price: isAtMarket(order) ? undefined : this.appUtils.readTyped(typed.price),
    };
    return this.load(this.trades.reviewChange(order, wish), {
      ok: (reviewed) => {
        this.road.set({ reviewed });
        return 'review';
      },
      failed: (why) => this.refuse(why),
    });
  }

  /**
   * Also false after an edit or a fresh `startChange`, both of which clear the review.
   */
  isReviewed = () => this.road.has('order', 'reviewed');

  /**
   * Shows the bank's figures and not the typed ones. The price is left out where there is none,
   * and the cash where the bank doesn't tell it or a failed confirmation has cleared it.
   */
  reviewLines = () =>
    this.road.live(({ order, reviewed }): readonly Line[] => {
      if (!order || !reviewed) return [];
      const { currencyCode, unitCount, price, amount, cashBalance } = reviewed;
      return [
        { title: this.text.Lbl_Share, value: order.stockName, note: codeBeside(order) },
        this.sideOf(order),
        { title: this.text.Lbl_NewQuantity, value: showCount(unitCount, this.appUtils) },
        ...(price ? [{ title: this.text.Lbl_NewPrice, value: showPrice(order, price, this.appUtils) }] : []),
        { title: this.text.Lbl_Total, value: this.money(currencyCode, amount) },
        ...(cashBalance ? [{ title: this.text.Lbl_Cash, value: this.money(currencyCode, cashBalance) }] : []),
      ];
    });

  /**
   * Confirms what was reviewed, not what is typed. The plan carries the review's `controlFlowId`,
   * and `isGuarded` chooses the path on which it goes.
   */
  modifyPostOrderTQN() {
    const [order, reviewed] = [this.road.need('order'), this.road.need('reviewed')];
    const plan = this.trades.tqnModifyOrderConfirmation(reviewed, this.client.isGuarded, this.whereToLook);
    // The submission is the one on the road, so its outcome outlives this call: `hasChanged` and
    // `changedLines` read it on the next page.
    return this.send(plan, {
      once: this.road.state.change,
      ok: (changed) => {
        // The reply holds just a reference number. Spread over the order, it replaces the old one,
        // so later lookups and a cancellation use the number that the bank gave to the change.
        const { unitCount, price } = reviewed;
        // The bank doesn't say how it stands by now: at the new price, it may have been carried out at once.
        this.road.set({
          order: { ...order, ...changed, unitCount, price, securitiesBrokerageOrderStatus: undefined },
          details: { ...this.road.need('details'), filledQuantity: undefined },
        });
        return 'changed';
      },
      failed: (why) => {
        // He may have spent it elsewhere.
        this.road.set({ reviewed: { ...reviewed, cashBalance: undefined } });
        return this.refuse(why);
      },
    });
  }

  hasChanged = () => this.road.live(({ change }) => change.isDone);
  changedLines = () => [
    { title: this.text.Lbl_Share, value: this.road.state.order?.stockName },
    { title: this.text.Lbl_Reference, value: this.road.state.change.reply?.orderReferenceNumber },
  ];

  /**
   * Needs no review: the order itself makes the plan. Its submission was made by `openOrder`,
   * apart from the one for changes, so a change made before doesn't count as a cancellation.
   */
  cancelOrder() {
    const order = this.road.need('order');
    const plan = this.stocks.brokerageEquityOrderDelete(order, this.whereToLook);
    return this.send(plan, {
      once: this.road.state.cancellation,
      ok: () => {
        // Set by hand, as the reply isn't read for a status. With both permissions off, the rows
        // to change and to cancel disappear from the order's page.
        this.road.set({
          order: { ...order, securitiesBrokerageOrderStatus: 'PENDING_RETIRAL' },
          details: { ...this.road.need('details'), canChange: false, canCancel: false },
        });
        return 'cancelled';
      },
      failed: (why) => this.refuse(why),
    });
  }

  isCancelled = () => this.road.live(({ cancellation }) => cancellation.isDone);

  /**
   * Asks for the order's kind anew, because an order just changed or cancelled may belong in
   * another list by now. The account goes along, so that the list can open on it.
   */
  trackOrder() {
    const order = this.road.need('order');
    return this.load(this.stocks.kindOf(order), {
      ok: (kind) => ({ key: 'listed', args: { accountId: order.accountId, kind } }) as const,
    });
  }

  // What the analytics hear

  breakdownTag = () => tags.breakdown(this.road.state.isPast, this.breakdownTitle);
  getModifyOrderPageTag = () => tags.modifyShown(this.road.need('order').securitiesBrokerageOrderStatus);
  getCancelOrderPageTag = () => tags.cancelShown(this.road.need('order').securitiesBrokerageOrderStatus);

  private get whereToLook() {
    return { text: this.text.Txt_WhereToLook };
  }

  /**
   * A side that the texts don't name gives a line without a value, unlike a status, which `named`
   * shows in its own words.
   */
  private sideOf({ securityBrokerageTradeType: side }: StockOrderRecord): Line {
    return { title: this.text.Lbl_Side, value: side && this.listWords.activities[side] };
  }

  /**
   * Three cases: the order's own price, the words for the market price, or nothing where the type
   * doesn't say that the market sets it.
   */
  private priceOf(order: StockOrderRecord): string | undefined {
    if (order.price) return showPrice(order, order.price, this.appUtils);
    return isAtMarket(order) ? this.text.Txt_MarketPrice : undefined;
  }

  /** Its order may have been carried out or cancelled meanwhile, also where the bank gives no reason. */
  private refuse(why: CallFailure) {
    // The order is read from the road a second time when the details arrive, since `fail` may have
    // marked it as ended in between. An older copy would undo that.
    const { accountId, orderReferenceNumber } = this.road.need('order');
    this.road.lookAgain(this.trades.getOrderDetails(accountId, orderReferenceNumber), (details) =>
      standing(this.road.need('order'), details),
    );
    return this.fail(why);
  }

  private readonly money = (currency: string, amount?: Decimal) =>
    this.appUtils.formatCurrencyHelper(currency, amount);
  /**
   * A missing quantity becomes empty text, which a field can hold. "0" is text too and is shown as
   * a count.
   */
  private readonly count = (quantity?: Decimal): string =>
    quantity ? showCount(quantity, this.appUtils) : '';

  /**
   * The road hears of the failure first, so that an order which has ended is already marked and
   * off the list when the error page opens. `ask` in the base class comes through here as well.
   */
  protected override fail(why: CallFailure) {
    this.road.hear(why);
    return super.fail(why);
  }
}

/** Of an order that waits, the bank would say that a part is done. */
function hasTradedNothing(
  { securitiesBrokerageOrderStatus: status, tradeQuantity }: StockOrderRecord,
  { executions, filledQuantity: traded = tradeQuantity }: Partial<OrderDetails> = {},
): boolean {
  // Silence isn't proof. A cancelled order without trades or a filled quantity is not told, so the
  // answer is false; with a filled quantity of "0" it is told, and the answer is true. An open
  // order counts as told by its status alone. Where the details give no filled quantity, the
  // record's `tradeQuantity` stands in for it.
  const isTold = executions !== undefined || traded !== undefined || status === 'OPEN';
  return isTold && !isPositive(traded) && status !== 'FILLED' && status !== 'PARITALLY_FILLED';
}
