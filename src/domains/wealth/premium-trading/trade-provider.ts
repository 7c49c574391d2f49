/*
 * Fills in one premium order and has the bank review it. The draft lives in the shared
 * `TqnTradeRoad`; the pages read it through `live` views, and what he changes in the form goes
 * back through `change`, which drops a stored review. `initTradeNowDeepLink` has to come first: it
 * loads the account groups, settles on one, checks the agreements and quotes a share that is
 * already named. A quote then brings the share and a first price, and `review` keeps the bank's
 * answer if the order is still the one that was sent.
 */
import { inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import { addDays, type Day, showDay, today } from '#base/days';
import { isPositive, showShort, withCurrency } from '#base/money';
import { isSame } from '#base/same';
import { tab } from '#base/storage';
import { LumoraPages } from '#core/app/lumora-pages';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { fieldView, type Line } from '#lumora/providers/views';
import { daysFrom } from '../shared/calendar-options';
import { ChosenInvestor } from '../shared/chosen-investor';
import { keyFigures, pair } from '../shared/key-figures';
import { NativeEntry } from '../shared/native-entry';
import { showReturn } from '../shared/percent';
import { sideIn } from '../shared/placed-order';
import { marketBy } from '../shared/stock-records';
import { typedDecimalsOf } from '../shared/stock-rules';
import { PremiumAgreements } from './agreements';
import { PremiumClient } from './client';
import { PremiumProvider } from './premium-provider';
import { type Draft, mostDays, type OrderType, sides, TqnTradeRoad, tradingDays, types } from './trade-road';
import { type AccountGroup, PremiumTrades, type Quote, type Share } from './premium-trades';
import { PremiumSearches } from './recent-searches';
import * as tags from './tags';
import { marketNames, tradeText } from './texts';

/**
 * Under this key the tab's storage remembers that he has closed the notice, so that it stays
 * closed for a provider made anew.
 */
const noticeKey = 'Lvq_tradenow_Tooltip_Switch_Off';

/** Premium clients choose a share, and fill in their order. */
export class TqnTradeFdm extends PremiumProvider {
  private readonly trades = inject(PremiumTrades);
  private readonly pages = inject(LumoraPages);
  private readonly client = inject(PremiumClient);
  private readonly entry = inject(NativeEntry);
  private readonly investor = inject(ChosenInvestor);
  private readonly recent = inject(PremiumSearches);
  private readonly text = this.texts(tradeText);
  private readonly places = this.texts(marketNames);
  /**
   * Provided in root, so the draft outlasts an instance of this class, and other providers that
   * inject the road work on the same order.
   */
  private readonly road = inject(TqnTradeRoad);
  private readonly agreements = inject(PremiumAgreements);
  /** Of accounts that are not registered for this app. It outlives each order. */
  private readonly notice = this.pageRoad((): { readonly isClosed: boolean } => ({ isClosed: false }));

  /**
   * A link fills the order in if it names both a share, as `stockCode`, and what to do, as `actionType`. With `way`
   * UPDATE_CONSENT he comes to renew what he has agreed to.
   */
  initTradeNowDeepLink({ params }: Entry) {
    this.entry.arrive();
    const prefilled = this.prefilledBy(params);
    const mustRenew = params['way'] === 'UPDATE_CONSENT';
    // Coming back to the form, for instance from his orders, keeps what he has filled in. A link
    // that names a share, a renewal or a spent order starts a new draft.
    const isNew = prefilled !== undefined || mustRenew || this.road.state.order.isSpent;
    if (isNew) this.road.begin({ prefilled, side: prefilled && sideIn(String(params['actionType'])) });
    // The agreements also begin again if they were last under way for watchlists, even where the
    // draft itself stays.
    if (isNew || this.agreements.state.isForWatchlists) this.agreements.begin({ mustRenew });
    return this.ask(this.client.load()).pipe(
      switchMap((groups) => {
        // An answer with a `key` is an outcome for the page and not a list of groups. It passes
        // through here and through the next step, which goes on from `ready` alone.
        if ('key' in groups) return of(groups);
        if (groups.length === 0) return of('noAccount' as const);
        // Who may not renew here what he has agreed to has nothing to do here.
        if (this.agreements.state.mustRenew && !this.client.may.canUpdateConsent)
          return of('notHere' as const);
        this.client.beginProfiling();
        // A group that this order already has wins, so that coming back does not undo his choice.
        // The empty list has to be dealt with above, before an account is looked for in it.
        this.road.set({ group: this.road.state.group ?? this.investor.accountIn(groups) });
        return this.ask(this.agreements.checkTradeConsentStatusWESL());
      }),
      switchMap((next) => {
        // Read here and not at the start, because the requests before may have taken a while. A
        // share that is already quoted is not fetched again, which would also overwrite the price
        // he has typed with the last one.
        const { prefilled: wanted, stock } = this.road.state;
        if (next !== 'ready' || !wanted || stock) return of(next);
        return this.quote(wanted);
      }),
    );
  }

  /**
   * Needs one of the two features, a non-empty `stockCode` and an `actionType`. A link with just
   * `stockCode=HBR` gives undefined, and the form opens without a share. Name and currency are not
   * read from the link and stay empty.
   */
  private prefilledBy({ stockCode, stockMarket, actionType }: Entry['params']): Share | undefined {
    const isReleased = this.rule('isPhase1CFeature') || this.rule('isPhase1DFeature');
    if (!isReleased || typeof stockCode !== 'string' || !stockCode || !actionType) return undefined;
    const market = typeof stockMarket === 'string' ? stockMarket : undefined;
    return { stockCode, stockName: '', stockMarket: market, currencyCode: '' };
  }

  // The share

  /** It can be closed, until the browser forgets. */
  isUnregistered = () =>
    this.notice.live(({ isClosed }) => !this.client.may.isActive && !isClosed && !tab.getItem(noticeKey));

  /**
   * The storage keeps the choice for later; setting the road is what makes the `live` condition of
   * the notice run again, so that it goes at once.
   */
  closeNotice(): void {
    tab.setItem(noticeKey, 'Y');
    this.notice.set({ isClosed: true });
  }

  /**
   * Gives `Harbour (HBR)`, or just `HBR` if the quote has no name, and undefined before there is a
   * share.
   */
  chosenStock = () =>
    this.road.live(({ stock }) => ({
      chosen: stock?.stockName ? `${stock.stockName} (${stock.stockCode})` : stock?.stockCode,
    }));

  hasStock = () => this.road.has('stock');
  lacksStock = () => this.road.live(({ stock }) => stock === undefined);

  /**
   * Group and side are taken out before `begin` replaces the draft, and are handed to the new one.
   * The price and quantity typed for the former share must not carry over to this one.
   */
  chooseStock({ payload: share }: Tap<Share>) {
    this.recent.remember(share);
    const { group, side } = this.road.state;
    this.road.begin({ group, side });
    return this.quote(share);
  }

  /**
   * Differs from `tradeIn` in that it remembers the share among the recent searches. The watchlist
   * calls `tradeIn` itself, so a tap there adds nothing to them.
   */
  tradeInFound({ payload: share }: Tap<Share>): void {
    this.recent.remember(share);
    this.tradeIn({ payload: share });
  }

  /** An order begins with it. Whether he buys or sells, he says there. Back leads to where he has found it. */
  tradeIn({ payload: prefilled }: Tap<Share>): void {
    // No quote is fetched here. The entry of the order page finds `prefilled` without a `stock`
    // and quotes it once the agreements are in order. The group is left out too, and the entry
    // fills it in.
    this.road.begin({ prefilled });
    this.road.handOn();
    this.pages.leadTo('lvq-pg-tqn-tradenow');
  }

  /** He begins with the last price, if there is one, and changes it. */
  private quote(share: Share) {
    return this.load(this.trades.getTQNStockQuoteManagement(share), {
      ok: (stock) => {
        const { lastTradedPrice: price } = stock;
        // The share has to be in the road before `showPrice` runs on the next line, because the
        // number of decimals depends on the market of the share found there. In a single `set` the
        // text would follow the former share's market, or none.
        this.road.set({ stock, price });
        // `price` is the number for the bank and `typed.price` its text for the field, so both are
        // set. Without a last price the field starts empty, and a limit order is incomplete until
        // he types one.
        const typed = { ...this.road.state.typed, price: price ? this.road.showPrice(price) : '' };
        this.road.set({ typed });
        return 'ready';
      },
      failed: (why) => this.fail(why),
    });
  }

  canWatch = () =>
    this.road.live(({ stock }) => stock !== undefined && this.rule('isPhase1DWatchlistFeature'));

  /** He puts it on a watchlist. */
  watch() {
    // `need` and not `state`, as there is nothing to watch without a share; `canWatch` hides the
    // button until then. The key picks the page to open, and `args` go with it.
    const { stockCode, stockName } = this.road.need('stock');
    return { key: 'watch', args: { stockCode, stockName } } as const;
  }

  price = () =>
    this.road.live(({ stock }): readonly Line[] =>
      stock
        ? [
            {
              title: this.text.Lbl_LastPrice,
              value: stock.lastTradedPrice
                ? withCurrency(stock.currencyCode, this.road.showPrice(stock.lastTradedPrice))
                : this.text.Txt_NoPrice,
              note: stock.percentageChange && showReturn(stock.percentageChange, this.appUtils.format),
            },
          ]
        : [],
    );

  /** Some of the prices that the market wants checked are missing. */
  private hasBadPrices({ stockPricingFieldList: names }: typeof this.text, stock: Quote): boolean {
    // The names come from the page's texts, so the JSON decides which prices are required. A name
    // that the quote does not have counts as missing, as does an empty value. One missing price is
    // enough to hide the whole accordion.
    const quoted: Readonly<Record<string, unknown>> = { ...stock };
    return names.some((name) => !quoted[name]);
  }

  getStockKeyStats = () =>
    this.road.live(({ stock }) =>
      stock && !this.hasBadPrices(this.text, stock)
        ? [
            {
              title: this.text.Txt_TradeNow_KeyStatistics,
              accordionBody_layoutName: 'lvq-pg-tqn-key-stats' as const,
            },
          ]
        : [],
    );

  keyStatistics = () =>
    this.road.live(({ stock }): readonly Line[] => {
      if (!stock) return [];
      const { openPrice, previousClosePrice, dayLowPrice, dayHighPrice, bidPrice, askPrice } = stock;
      // An arrow field of the road, so it can be handed to `pair` on its own without losing its
      // `this`.
      const show = this.road.showPrice;
      return keyFigures([
        { title: this.text.Lbl_Open, value: openPrice && show(openPrice) },
        { title: this.text.Lbl_PreviousClose, value: previousClosePrice && show(previousClosePrice) },
        { title: this.text.Lbl_Day, value: pair([dayLowPrice, dayHighPrice], show) },
        { title: this.text.Lbl_BidAsk, value: pair([bidPrice, askPrice], show, ' / ') },
        {
          title: this.text.Lbl_Volume,
          value: stock.transactionVolume && showShort(stock.transactionVolume, this.appUtils.format),
        },
      ]);
    });

  // The order

  /** He looks at his other orders, and goes on with this one. */
  seeOrders = (): void => this.pages.leadTo('lvq-pg-tqn-orders');

  /**
   * He has changed or cancelled one of them. Who has come from an order goes back to it. Else his orders no longer lie
   * behind him: he can look at them from the new one, and come back.
   */
  makeAnother(): void {
    if (this.road.state.stock) this.pages.leadTo('lvq-pg-tqn-tradenow');
    else this.pages.show('lvq-pg-tqn-tradenow');
  }

  sides = () =>
    this.road.live(({ side }) =>
      sides.map((value) => ({ name: this.text.sides[value], value, checked: value === side })),
    );

  /**
   * The tap brings a plain string. Looking it up in `sides` turns it into a side, and something
   * else than BUY or SELL changes nothing, so the review stays as well.
   */
  chooseSide({ payload: { clickedItem } }: Tap<Selection>): void {
    const side = sides.find((one) => one === clickedItem);
    if (side) this.change({ side });
  }

  orderType = () => this.road.live(({ type }) => ({ chosen: this.text.types[type].selection }));

  /**
   * Takes the chosen type from `state` at the time of the call and does not follow it, unlike
   * `orderType`.
   */
  getOrderTypeDescGroup = () =>
    types.map((payload) => ({
      title: this.text.types[payload].selection,
      note: this.text.types[payload].descText,
      isChosen: payload === this.road.state.type,
      payload,
    }));

  chooseType({ payload: type }: Tap<OrderType>): void {
    this.change({ type });
  }

  isPriced = () => this.road.live(({ stock, type }) => stock !== undefined && type !== 'MARKET_ORDER');

  /**
   * The field shows the text as typed, while the error judges the number read from it. An empty
   * field shows no error, though `isComplete` still holds a limit order back.
   */
  priceField = () =>
    this.road.live(({ stock, typed, price }) =>
      fieldView({
        value: typed.price,
        currency: stock?.currencyCode,
        decimals: this.road.decimalsFor(stock?.lastTradedPrice, typedDecimalsOf),
        error: typed.price && !isPositive(price) ? this.text.Err_Price : undefined,
      }),
    );

  clickOrderPriceTQN({ payload }: Tap<string>): void {
    const { typed } = this.road.state;
    // The same text reported again is no change. Without this line it would go through `change`
    // and throw away a review that still fits.
    if (typed.price === payload) return;
    this.change({ price: this.appUtils.readTyped(payload), typed: { ...typed, price: payload } });
  }

  quantityField = () => this.road.live(({ typed }) => fieldView({ value: typed.quantity, decimals: 0 }));

  enterQuantity({ payload }: Tap<string>): void {
    const { typed } = this.road.state;
    if (typed.quantity === payload) return;
    this.change({ quantity: this.appUtils.readTyped(payload), typed: { ...typed, quantity: payload } });
  }

  goodTill = () => this.road.live(({ goodTill }) => ({ chosen: showDay(goodTill) }));

  /**
   * The range runs from the first trading day to 30 days from today; opened on the 1st of a month
   * with 31 days, it ends on the 31st. Days in between that are not trading days are listed as
   * closed. `includes` compares with strict equality, so this rests on equal days being equal
   * values and not separate objects. If there is no trading day, today stands in.
   */
  days = () => {
    const days = tradingDays();
    const lastDay = addDays(today(), mostDays);
    return {
      title: this.text.Lbl_GoodTill,
      value: this.road.state.goodTill,
      firstDay: days[0] ?? today(),
      lastDay,
      closedDays: daysFrom(today(), lastDay).filter((day) => !days.includes(day)),
    };
  };

  inputedGoodTillDate({ payload: goodTill }: Tap<Day>): void {
    this.change({ goodTill });
  }

  group = () => this.road.live(({ group }) => ({ chosen: group?.name }));

  /**
   * Compares by `accountId`, so that a group still counts as chosen when the list has been loaded
   * anew with other objects.
   */
  groups = () =>
    this.client.groups.map((payload) => ({
      title: payload.name,
      isChosen: payload.accountId === this.road.state.group?.accountId,
      payload,
    }));

  /**
   * The investor is told as well, because the entry asks `investor.accountIn` for a group when an
   * order begins without one.
   */
  chooseGroup({ payload: group }: Tap<AccountGroup>): void {
    this.investor.choose(group);
    this.change({ group });
  }

  /** Any other order has to be reviewed anew. */
  private change(change: Partial<Draft & { readonly group: AccountGroup }>): void {
    // `reviewed` comes after the spread, so that no change can bring an old review along. Side,
    // type, price, quantity, day and group all have to be set through here; setting them on the
    // road directly would leave a review for another order.
    this.road.set({ ...change, reviewed: undefined });
  }

  /**
   * Asks for what `wish` will need, so that `review` does not start with a gap. The day is not
   * checked, since a draft begins with one. A market order is complete without a price.
   */
  isComplete = () =>
    this.road.live(
      ({ stock, side, type, price, quantity, group }) =>
        stock !== undefined &&
        side !== undefined &&
        group !== undefined &&
        isPositive(quantity) &&
        (type === 'MARKET_ORDER' || isPositive(price)),
    );

  review() {
    // The getter builds a new object at each reading. This one is kept as the snapshot of what is
    // sent, and the answer is compared with it by content.
    const { wish } = this;
    return this.load(this.trades.review(wish.accountId, wish), {
      ok: (reviewed) => {
        // He may have typed on, or chosen another account group, while the bank was asked.
        if (!isSame(this.wish, wish)) return undefined;
        // Stored before `review` is returned, because the page that this outcome opens lets him in
        // only with a review in place. For a dropped answer the outcome is undefined, and no page
        // opens.
        this.road.set({ reviewed });
        return 'review';
      },
      failed: (why) => this.fail(why),
    });
  }

  /**
   * The draft keeps its price when he turns to a market order, so it is left out here: a price of
   * 2 with MARKET_ORDER is sent as undefined, and is back when he returns to a limit order.
   */
  private get wish() {
    const { type, price, goodTill } = this.road.state;
    return {
      accountId: this.road.need('group').accountId,
      stock: this.road.need('stock'),
      side: this.road.need('side'),
      quantity: this.road.need('quantity'),
      type,
      goodTill,
      price: type === 'MARKET_ORDER' ? undefined : price,
    };
  }

  // What the analytics hear

  statisticsTag = () => tags.statistics(this.road.need('stock'), this.marketName);
  /**
   * Reads the share from `state`, where it may be missing, because the order form uses this tag
   * before he has chosen one.
   */
  estimateTag = () => tags.estimate(this.road.state.stock, this.marketName);
  sideTag = ({ clickedItem }: Selection) => tags.side(clickedItem === 'SELL' ? 'SELL' : 'BUY');
  /** What he wants to know of the total, or of the market's price. */
  tooltipTag = () => (this.road.state.type === 'MARKET_ORDER' ? tags.priceExplained : null);
  typeTag = (type: OrderType) => tags.type(this.road.state.side, type);

  private get marketName(): string {
    const market = this.road.state.stock?.stockMarket;
    // The mapping may list the market as the quote has it or as `marketBy` turns it, so both are
    // tried, and the first entry that fits gives the name. Without one the tag gets an empty name.
    const names = [market, marketBy(market)];
    return Object.values(this.places).find(({ value }) => names.includes(value))?.displayName ?? '';
  }
}
