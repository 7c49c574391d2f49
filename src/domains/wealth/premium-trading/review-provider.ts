/*
 * Shows a premium client his order for review, sends it, and tells him the outcome. Everything is
 * read from the state of `TqnTradeRoad`: `reviewed`, `group`, `side` and `type` describe the
 * order, while `order` holds whether it is done and what the bank replied. The same rows are built
 * from that state before and after placing, with other titles. `confirmOrderAndReviewTQN` needs
 * both `reviewed` and `group`, and `trackOrder` comes after it, as it takes the reference from the
 * reply.
 */
import { inject } from '@angular/core';
import { type Decimal, withCurrency } from '#base/money';
import { fillInName, formatPlaceholders, joined } from '#base/text';
import { type Line } from '#lumora/providers/views';
import { StockDays } from '../shared/stock-days';
import { showCount } from '../shared/stock-lines';
import { StockOrdersApi } from '../shared/stock-orders-api';
import { marketBy } from '../shared/stock-records';
import { tradeText as orderText } from '../stock-services/public';
import { factsText } from '../stock-trade/public';
import { PremiumClient } from './client';
import { PremiumProvider } from './premium-provider';
import { TqnTradeRoad } from './trade-road';
import { PremiumTrades, type ReviewedOrder } from './premium-trades';
import { tradeText } from './texts';

/** Premium clients review their order and place it, and see what has come of it. */
export class TqnReviewFdm extends PremiumProvider {
  private readonly trades = inject(PremiumTrades);
  private readonly client = inject(PremiumClient);
  private readonly dates = inject(StockDays);
  private readonly road = inject(TqnTradeRoad);
  private readonly stocks = inject(StockOrdersApi);
  /**
   * Three sets of texts: `text` for premium trading, `words` from the stock services and `facts`
   * from the stock trade. Two of them are exported as `tradeText`, hence the renamed import.
   */
  private readonly text = this.texts(tradeText);
  private readonly words = this.texts(orderText);
  private readonly facts = this.texts(factsText);

  /**
   * Tells whether the order that `confirmOrderAndReviewTQN` asks for by `need` is there yet.
   */
  isReviewed = () => this.road.has('reviewed');

  getPreconfirmPageTQN = () => [
    {
      title: this.text.Lbl_Summary,
      expanded: true,
      accordionBody_layoutName: 'lvq-pg-stockservice-tradenow-preconfirm-001' as const,
    },
  ];

  reviewLines = () =>
    this.road.live(() =>
      this.linesOf([
        this.words.Txt_TradeReview_Market,
        this.words.Txt_TradeReview_StockCode,
        this.words.Txt_TradeReview_StockName,
        this.words.Txt_TradeReview_TotalOrderAmount,
      ]),
    );

  /**
   * The rows of the review under the titles of success, followed by the reference. Its value is
   * undefined as long as there is no reply.
   */
  getSuccessPageTQN = () => [
    ...this.linesOf([
      this.words.Txt_TradeSuccess_Market,
      this.words.Txt_TradeSuccess_StockCode,
      this.words.Txt_TradeSuccess_StockName,
      this.words.Txt_TradeSuccess_TotalOrderAmount,
    ]),
    { title: this.text.Lbl_Reference, value: this.road.state.order.reply?.orderReferenceNumber },
  ];

  /**
   * The titles are matched by position: market, code, name, total. All four are plain strings, so
   * the compiler won't notice if two are swapped. Without a reviewed order there are no rows.
   */
  private linesOf([market, code, name, total]: readonly [string, string, string, string]): readonly Line[] {
    const { reviewed, side, type, group, order } = this.road.state;
    if (!reviewed) return [];
    const { stockMarket: place = '', currencyCode, amount } = reviewed;
    // What he had before the order is no longer what he has.
    const { cashBalance, marginValue }: Partial<ReviewedOrder> = order.isDone ? {} : reviewed;
    const money = (value?: Decimal) => this.appUtils.formatCurrencyHelper(currencyCode, value);
    // Widened to plain string keys, because the bank's market code is looked up as it comes and
    // may not be among them.
    const markets: Readonly<Record<string, string>> = this.words.List_TradeNow_Market_Mapping;
    // Until the market has set its price, the total is an estimate; how it was carried out, the bank doesn't say here.
    const isAtMarket = type === 'MARKET_ORDER';
    // The market is looked up by the bank's own code first, then by the one `marketBy` makes of
    // it. The total has three forms: a limit order shows the amount under the plain title, before
    // and after; a market order shows it under the title of an estimate until it is done, and then
    // a text in place of the amount.
    return [
      { title: market, value: markets[place] ?? markets[marketBy(place) ?? ''] },
      { title: code, value: reviewed.stockCode },
      { title: name, value: reviewed.stockName },
      { title: this.text.Lbl_Side, value: side && this.text.sides[side] },
      { title: this.text.Lbl_Type, value: this.text.types[type].selection },
      { title: this.text.Lbl_Quantity, value: showCount(reviewed.unitCount, this.appUtils) },
      ...(reviewed.price
        ? [
            {
              title: this.text.Lbl_Price,
              value: withCurrency(currencyCode, this.road.showPrice(reviewed.price)),
            },
          ]
        : []),
      {
        title: this.words.Lbl_TradeNow_ReviewOrder_GoodTill,
        value: this.dates.show(reviewed.orderValidityDate),
      },
      { title: this.text.Lbl_Group, value: group?.name },
      {
        title: isAtMarket && !order.isDone ? fillInName(this.facts.Txt_Estimate, { label: total }) : total,
        value: isAtMarket && order.isDone ? this.facts.Txt_AtAnyMarketPrice : money(amount),
        note: joined(
          ' · ',
          cashBalance && `${this.words.Lbl_TradeReview_CashAvailable} ${money(cashBalance)}`,
          marginValue && `${this.words.Lbl_TradeReview_TradeCapacity} ${money(marginValue)}`,
        ),
      },
    ];
  }

  /** Who has to look for his order finds the orders of its account group. */
  confirmOrderAndReviewTQN() {
    const { accountId } = this.road.need('group');
    const plan = this.trades.submitNewOrder(this.road.need('reviewed'), this.client.isGuarded, {
      text: this.text.Txt_WhereToLook,
    });
    // `once` gets the very `order` whose `isDone` and `reply` the other methods read. An unknown
    // outcome isn't treated as a failure: the order may have reached the bank, so he is led to the
    // orders of the account instead of being told to try again.
    return this.send(plan, {
      once: this.road.state.order,
      ok: () => 'placed',
      failed: (why) => {
        // He may have spent it elsewhere.
        const reviewed = { ...this.road.need('reviewed'), cashBalance: undefined, marginValue: undefined };
        // Set before the failure is reported, so the review no longer shows the two amounts. The
        // rest of the order stays as it was, and he can still confirm it.
        this.road.set({ reviewed });
        return this.fail(why);
      },
      unknown: () => ({ key: 'unknown', args: { accountId } }) as const,
    });
  }

  isPlaced = () => this.road.live(({ order }) => order.isDone);

  /**
   * Asks in which list the order is, so that the right one opens. If that can't be found out he
   * still gets on, to the current orders.
   */
  trackOrder() {
    const { accountId } = this.road.need('group');
    const { orderReferenceNumber = '' } = this.road.state.order.reply ?? {};
    return this.load(this.stocks.kindOf({ accountId, orderReferenceNumber }), {
      ok: (kind) => ({ key: 'listed', args: { accountId, kind } }) as const,
      failed: () => ({ key: 'listed', args: { accountId, kind: 'current' } }) as const,
    });
  }

  /** With its price where it has one. */
  initMsgTQN = () => {
    // Whatever isn't 'BUY' gets the title of a sale, a missing side included.
    const { side, reviewed } = this.road.state;
    const { Txt_TradeSuccess_BuyTitle: bought, Txt_TradeSuccess_SellTitle: sold } = this.words;
    const title = side === 'BUY' ? bought : sold;
    const {
      unitCount,
      stockName,
      stockCode = '',
      price,
      currencyCode,
    }: Partial<ReviewedOrder> = reviewed ?? {};
    // The sentence needs count, name, price and currency; if one is missing, as the price may be,
    // the title stands alone. The code may be missing, as it falls back to an empty string.
    if (!unitCount || !stockName || !price || !currencyCode) return title;
    // The values fill the placeholders by position, so their order has to follow the text.
    const words = formatPlaceholders(this.words.Txt_TradeSuccess_ConfirmationDesc, [
      showCount(unitCount, this.appUtils),
      stockName,
      stockCode,
      currencyCode,
      this.road.showPrice(price),
    ]);
    return `${title} ${words}`;
  };

  makeAnotherTradeTQN(): void {
    this.road.begin();
  }
}
