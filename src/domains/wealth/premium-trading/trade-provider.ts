import { inject } from '@angular/core';
import { of, switchMap } from 'rxjs';
import { getDateString, now } from '#base/dates';
import { addDays, type Day, showDay, today } from '#base/days';
import { type Decimal, showAmount, showShort, withCurrency } from '#base/money';
import { isSame } from '#base/same';
import { tab } from '#base/storage';
import { fillInName, formatPlaceholders } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line } from '#lumora/providers/views';
import { ChosenInvestor } from '../shared/chosen-investor';
import { shortZone, zoneAt } from '../shared/consent-time';
import { keyFigures, pair } from '../shared/key-figures';
import { NativeEntry } from '../shared/native-entry';
import { showReturn } from '../shared/percent';
import { sideIn } from '../shared/placed-order';
import { StockDays } from '../shared/stock-days';
import { StockOrdersApi } from '../shared/stock-orders-api';
import { showCount } from '../shared/stock-lines';
import { marketBy, type StockOrderType, type StockSide } from '../shared/stock-records';
import { priceDecimalsOf, typedDecimalsOf } from '../shared/stock-rules';
import { weekdaysBetween } from '../shared/trading-days';
import { PremiumClient } from './client';
import { failed } from './failures';
import {
  type AccountGroup,
  type Agreements,
  asWished,
  PremiumTrades,
  type Quote,
  type Receipt,
  type ReviewedOrder,
  type Share,
} from './premium-trades';
import { RecentSearches } from './recent-searches';
import * as tags from './tags';
import { tradeText as orderText } from '../stock-services/public';
import { factsText } from '../stock-trade/public';
import { agreementText, consentGivenText, errorText, marketDataText, marketNames, tradeText } from './texts';

/** How he has come to his order. */
type Way = 'TRADE_NOW' | 'UPDATE_CONSENT';

type OrderType = Extract<StockOrderType, 'NORMAL_LIMIT_ORDER' | 'MARKET_ORDER'>;
const types: readonly OrderType[] = ['NORMAL_LIMIT_ORDER', 'MARKET_ORDER'];
const sides: readonly StockSide[] = ['BUY', 'SELL'];

interface Draft {
  readonly stock?: Quote;
  /** Missing until he has chosen it. */
  readonly side?: StockSide;
  readonly type: OrderType;
  /** As they are typed, and what they read as. */
  readonly typed: { readonly price: string; readonly quantity: string };
  readonly price?: Decimal;
  readonly quantity?: Decimal;
  readonly goodTill: Day;
}

interface Road extends Draft {
  readonly way?: Way;
  /** The share that the link has named, until it is there. */
  readonly prefilled?: Share;
  readonly agreements?: Agreements;
  /** He is on his way to his watchlists, and not to an order. */
  readonly isForWatchlists?: boolean;
  readonly agreeing: Submission;
  readonly agreedAt?: Date;
  readonly group?: AccountGroup;
  readonly reviewed?: ReviewedOrder;
  readonly order: Submission<Receipt>;
  readonly receipt?: Receipt;
}

/** How many days ahead an order can wait. */
const mostDays = 30;

const noticeKey = 'Lvq_tradenow_Tooltip_Switch_Off';

const tradingDays = (): readonly Day[] => weekdaysBetween(today(), addDays(today(), mostDays));

const noDraft = (): Draft => ({
  type: 'NORMAL_LIMIT_ORDER',
  typed: { price: '', quantity: '' },
  goodTill: tradingDays()[0] ?? today(),
});

/** Premium clients order shares: what they agree to first, the order and its review. */
export class TqnTradeFdm extends LumoraProviderBase {
  private readonly trades = inject(PremiumTrades);
  private readonly client = inject(PremiumClient);
  private readonly dates = inject(StockDays);
  private readonly entry = inject(NativeEntry);
  private readonly investor = inject(ChosenInvestor);
  private readonly recent = inject(RecentSearches);
  private readonly stocks = inject(StockOrdersApi);
  private readonly text = this.texts(tradeText);
  private readonly words = this.texts(orderText);
  private readonly facts = this.texts(factsText);
  private readonly places = this.texts(marketNames);
  private readonly agreement = this.texts(agreementText);
  private readonly marketData = this.texts(marketDataText);
  private readonly given = this.texts(consentGivenText);
  private readonly errors = this.texts(errorText);
  private readonly road = this.flow((scope): Road => ({
    ...noDraft(),
    agreeing: new Submission(scope),
    order: new Submission(scope),
  }));
  /** Of accounts that are not registered for this app. It outlives each order. */
  private readonly notice = this.flow((): { readonly isClosed: boolean } => ({ isClosed: false }));

  /**
   * A link fills the order in if it names both a share, as `stockCode`, and what to do, as `actionType`. With `way`
   * UPDATE_CONSENT he comes to renew what he has agreed to.
   */
  initTradeNowDeepLink({ params }: Entry) {
    this.entry.arrive();
    const prefilled = this.prefilledBy(params);
    const way = params['way'] === 'UPDATE_CONSENT' ? 'UPDATE_CONSENT' : 'TRADE_NOW';
    const { order, way: before } = this.road.state;
    if (prefilled || way === 'UPDATE_CONSENT' || order.isSpent || !before)
      this.road.begin({
        way,
        prefilled,
        side: prefilled && sideIn(String(params['actionType'])),
      });
    this.road.set({ isForWatchlists: false });
    return this.load(this.client.load(), { ok: (groups) => groups, failed: (why) => this.fail(why) }).pipe(
      switchMap((groups) => {
        if ('key' in groups) return of(groups);
        if (groups.length === 0) return of('noAccount' as const);
        // Who may not renew here what he has agreed to has nothing to do here.
        if (this.road.state.way === 'UPDATE_CONSENT' && !this.client.may.canUpdateConsent)
          return of('notHere' as const);
        this.client.beginProfiling();
        this.road.set({ group: this.road.state.group ?? this.investor.accountIn(groups) });
        return this.checkTradeConsentStatusWESL();
      }),
      switchMap((next) => {
        const { prefilled: wanted, stock } = this.road.state;
        if (next !== 'ready' || !wanted || stock) return of(next);
        return this.quote(wanted);
      }),
    );
  }

  private prefilledBy({ stockCode, stockMarket, actionType }: Entry['params']): Road['prefilled'] {
    const isReleased = this.rule('isPhase1CFeature') || this.rule('isPhase1DFeature');
    if (!isReleased || typeof stockCode !== 'string' || !stockCode || !actionType) return undefined;
    const market = typeof stockMarket === 'string' ? stockMarket : undefined;
    return { stockCode, stockName: '', stockMarket: market, currencyCode: '' };
  }

  // What he agrees to first

  /** Watchlists show the exchanges' prices, too. */
  initWatchlists() {
    if (!this.client.isAtHome || !this.rule('isPhase1DWatchlistFeature')) return of('notReleased' as const);
    this.road.set({ isForWatchlists: true });
    return this.checkTradeConsentStatusWESL();
  }

  private checkTradeConsentStatusWESL() {
    return this.load(this.trades.oneTimeConsentStatusWESL(), {
      ok: (agreements) => {
        const mustUpdate = this.road.state.way === 'UPDATE_CONSENT';
        if (this.client.hasAgreed && !mustUpdate) return 'ready';
        this.road.set({ agreements: mustUpdate ? { onlineTrading: false, marketData: false } : agreements });
        const { onlineTrading, marketData } = this.road.need('agreements');
        if (!onlineTrading) return 'onlineTrading';
        return marketData ? 'ready' : 'marketData';
      },
      failed: (why) => this.fail(why),
    });
  }

  isAgreeing = () => this.road.has('agreements');

  onlineTradingAgreement = () => this.paragraphs(this.agreement.Paragraphs);
  marketDataAgreement = () => this.paragraphs(this.marketData.Paragraphs);

  private paragraphs = (texts: readonly string[]) => texts.map((textValue) => ({ textValue }));

  /** He reads the second agreement next, where he has not agreed to it yet. */
  acceptOnlineTrading() {
    if (!this.road.need('agreements').marketData) return of('marketData' as const);
    return this.agree();
  }

  openNyseAgreement(): void {
    this.openPdf({
      docTitle: this.marketData.Lbl_NYSESubsriberAgreement_text,
      docUrl: this.marketData.Url_NYSESubscriberAgreement,
    });
  }

  openNasdaqAgreement(): void {
    this.openPdf({
      docTitle: this.marketData.Lbl_NASDAQSubsriberAgreement_text,
      docUrl: this.marketData.Url_NASDAQSubscriberAgreement,
    });
  }

  agree() {
    return this.send(this.trades.updateConsentStatusWESL('settings'), {
      once: this.road.state.agreeing,
      ok: () => {
        this.client.agree();
        this.road.set({ agreedAt: now(), way: 'TRADE_NOW' });
        return 'agreed';
      },
      failed: (why) => this.fail(why),
    });
  }

  hasAgreed = () => this.road.has('agreedAt');
  goOn = () => (this.road.state.isForWatchlists ? 'watchlists' : 'order');

  getTradeUpdateConsentContent = () => {
    const time = this.road.need('agreedAt');
    return [
      this.given.Txt_ConsentSuccess_Desc,
      getDateString(time, 'DD MMM YYYY'),
      getDateString(time, 'HH:mm:ss'),
      shortZone(zoneAt(time)),
    ].join(' ');
  };

  // The share

  /** It can be closed, until the browser forgets. */
  isUnregistered = () =>
    this.notice.live(({ isClosed }) => !this.client.may.isActive && !isClosed && !tab.getItem(noticeKey));

  closeNotice(): void {
    tab.setItem(noticeKey, 'Y');
    this.notice.set({ isClosed: true });
  }

  chosenStock = () =>
    this.road.live(({ stock }) => ({
      chosen: stock?.stockName ? `${stock.stockName} (${stock.stockCode})` : stock?.stockCode,
    }));

  hasStock = () => this.road.has('stock');
  lacksStock = () => this.road.live(({ stock }) => stock === undefined);

  chooseStock({ payload: share }: Tap<Share>) {
    this.recent.remember(share);
    const { way, agreements, group, side } = this.road.state;
    this.road.begin({ way, agreements, group, side });
    return this.quote(share);
  }

  tradeInFound({ payload: share }: Tap<Share>): void {
    this.recent.remember(share);
    this.tradeIn({ payload: share });
  }

  /** An order begins with it. Whether he buys or sells, he says there. */
  tradeIn({ payload: prefilled }: Tap<Share>): void {
    this.road.begin({ way: 'TRADE_NOW', prefilled });
  }

  /** He begins with the last price, if there is one, and changes it. */
  private quote(share: Share) {
    return this.load(this.trades.getTQNStockQuoteManagement(share), {
      ok: (stock) => {
        const { lastTradedPrice: price } = stock;
        this.road.set({ stock, price });
        const typed = { ...this.road.state.typed, price: price ? this.showPrice(price) : '' };
        this.road.set({ typed });
        return 'ready';
      },
      failed: (why) => this.fail(why),
    });
  }

  /** A price can be finer than the money in which it is paid. */
  private decimalsFor(price?: Decimal, by = priceDecimalsOf): number {
    const { functionsEligible } = this.appStore.getGlobalConfig();
    return by(functionsEligible, marketBy(this.road.state.stock?.stockMarket), price);
  }

  private readonly showPrice = (price?: Decimal) =>
    showAmount(price, this.appUtils.format, this.decimalsFor(price));

  canWatch = () =>
    this.road.live(({ stock }) => stock !== undefined && this.rule('isPhase1DWatchlistFeature'));

  /** He puts it on a watchlist. */
  watch() {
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
                ? withCurrency(stock.currencyCode, this.showPrice(stock.lastTradedPrice))
                : this.text.Txt_NoPrice,
              note: stock.percentageChange && showReturn(stock.percentageChange, this.appUtils.format),
            },
          ]
        : [],
    );

  /** Some of the prices that the market wants checked are missing. */
  private hasBadPrices({ stockPricingFieldList: names }: typeof this.text, stock: Quote): boolean {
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
      const show = this.showPrice;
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

  sides = () =>
    this.road.live(({ side }) =>
      sides.map((value) => ({ name: this.text.sides[value], value, checked: value === side })),
    );

  chooseSide({ payload: { clickedItem } }: Tap<Selection>): void {
    const side = sides.find((one) => one === clickedItem);
    if (side) this.change({ side });
  }

  orderType = () => this.road.live(({ type }) => ({ chosen: this.text.types[type].selection }));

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

  priceField = () =>
    this.road.live(({ stock, typed, price }) =>
      fieldView({
        value: typed.price,
        currency: stock?.currencyCode,
        decimals: this.decimalsFor(stock?.lastTradedPrice, typedDecimalsOf),
        error: typed.price && !(Number(price) > 0) ? this.text.Err_Price : undefined,
      }),
    );

  clickOrderPriceTQN({ payload }: Tap<string>): void {
    const { typed } = this.road.state;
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

  days = () => {
    const days = tradingDays();
    const all = Array.from({ length: mostDays + 1 }, (_, count) => addDays(today(), count));
    return {
      title: this.text.Lbl_GoodTill,
      value: this.road.state.goodTill,
      firstDay: days[0] ?? today(),
      lastDay: addDays(today(), mostDays),
      closedDays: all.filter((day) => !days.includes(day)),
    };
  };

  inputedGoodTillDate({ payload: goodTill }: Tap<Day>): void {
    this.change({ goodTill });
  }

  group = () => this.road.live(({ group }) => ({ chosen: group?.name }));

  groups = () =>
    this.client.groups.map((payload) => ({
      title: payload.name,
      isChosen: payload.accountId === this.road.state.group?.accountId,
      payload,
    }));

  chooseGroup({ payload: group }: Tap<AccountGroup>): void {
    this.investor.choose(group);
    this.change({ group });
  }

  /** Any other order has to be reviewed anew. */
  private change(change: Partial<Draft & Pick<Road, 'group'>>): void {
    this.road.set({ ...change, reviewed: undefined });
  }

  isComplete = () =>
    this.road.live(
      ({ stock, side, type, price, quantity, group }) =>
        stock !== undefined &&
        side !== undefined &&
        group !== undefined &&
        Number(quantity) > 0 &&
        (type === 'MARKET_ORDER' || Number(price) > 0),
    );

  review() {
    const { wish } = this;
    const { accountId, quantity, price, goodTill } = wish;
    return this.load(this.trades.review(accountId, wish), {
      ok: (reviewed) => {
        // He may have typed on, or chosen another account group, while the bank was asked.
        if (!isSame(this.wish, wish)) return undefined;
        this.road.set({
          reviewed: {
            ...asWished(reviewed, { unitCount: quantity, price }),
            orderValidityDate: reviewed.orderValidityDate ?? goodTill,
          },
        });
        return 'review';
      },
      failed: (why) => this.fail(why),
    });
  }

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

  // The review, and what comes of it

  isReviewed = () => this.road.has('reviewed');

  getPreconfirmPageTQN = () => [
    {
      title: this.text.Lbl_Summary,
      expanded: true,
      accordionBody_layoutName: 'lvq-pg-stockservice-tradenow-preconfirm-001' as const,
    },
  ];

  reviewLines = () =>
    this.linesOf([
      this.words.Txt_TradeReview_Market,
      this.words.Txt_TradeReview_StockCode,
      this.words.Txt_TradeReview_StockName,
      this.words.Txt_TradeReview_TotalOrderAmount,
    ]);

  getSuccessPageTQN = () => [
    ...this.linesOf([
      this.words.Txt_TradeSuccess_Market,
      this.words.Txt_TradeSuccess_StockCode,
      this.words.Txt_TradeSuccess_StockName,
      this.words.Txt_TradeSuccess_TotalOrderAmount,
    ]),
    { title: this.text.Lbl_Reference, value: this.road.state.receipt?.orderReferenceNumber },
  ];

  private linesOf([market, code, name, total]: readonly [string, string, string, string]): readonly Line[] {
    const { reviewed, stock, side, type, group, receipt } = this.road.state;
    if (!reviewed || !stock) return [];
    const { currencyCode = stock.currencyCode, amount } = reviewed;
    // What he had before the order is no longer what he has.
    const { cashBalance, marginValue }: Partial<ReviewedOrder> = receipt ? {} : reviewed;
    const money = (value?: Decimal) => this.appUtils.formatCurrencyHelper(currencyCode, value);
    const markets: Readonly<Record<string, string>> = this.words.List_TradeNow_Market_Mapping;
    const { stockMarket: place = stock.stockMarket ?? '' } = reviewed;
    // Until the market has set its price, the total is an estimate; how it was carried out, the bank doesn't say here.
    const isAtMarket = type === 'MARKET_ORDER';
    return [
      { title: market, value: markets[place] ?? markets[marketBy(place) ?? ''] },
      { title: code, value: reviewed.stockCode ?? stock.stockCode },
      { title: name, value: reviewed.stockName ?? stock.stockName },
      { title: this.text.Lbl_Side, value: side && this.text.sides[side] },
      { title: this.text.Lbl_Type, value: this.text.types[type].selection },
      { title: this.text.Lbl_Quantity, value: showCount(reviewed.unitCount, this.appUtils) },
      ...(reviewed.price
        ? [{ title: this.text.Lbl_Price, value: withCurrency(currencyCode, this.showPrice(reviewed.price)) }]
        : []),
      {
        title: this.words.Lbl_TradeNow_ReviewOrder_GoodTill,
        value: this.dates.show(reviewed.orderValidityDate),
      },
      { title: this.text.Lbl_Group, value: group?.name },
      {
        title: isAtMarket && !receipt ? fillInName(this.facts.Txt_Estimate, { label: total }) : total,
        value: isAtMarket && receipt ? this.facts.Txt_AtAnyMarketPrice : money(amount),
        note: [
          cashBalance && `${this.words.Lbl_TradeReview_CashAvailable} ${money(cashBalance)}`,
          marginValue && `${this.words.Lbl_TradeReview_TradeCapacity} ${money(marginValue)}`,
        ]
          .filter(Boolean)
          .join(' · '),
      },
    ];
  }

  /** Who has to look for his order finds the orders of its account group. */
  confirmOrderAndReviewTQN() {
    const { accountId } = this.road.need('group');
    const plan = this.trades.submitNewOrder(this.road.need('reviewed'), this.client.isGuarded, {
      text: this.text.Txt_WhereToLook,
    });
    return this.send(plan, {
      once: this.road.state.order,
      ok: (receipt) => {
        this.road.set({ receipt });
        return 'placed';
      },
      failed: (why) => this.fail(why),
      unknown: () => ({ key: 'unknown', args: { accountId } }) as const,
    });
  }

  isPlaced = () => this.road.has('receipt');

  trackOrder() {
    const { accountId } = this.road.need('group');
    return this.load(this.stocks.kindOf({ accountId, ...this.road.need('receipt') }), {
      ok: (kind) => ({ key: 'listed', args: { accountId, kind } }) as const,
      failed: () => ({ key: 'listed', args: { accountId, kind: 'current' } }) as const,
    });
  }

  /** With its price where it has one. */
  initMsgTQN = () => {
    const { side, reviewed, stock } = this.road.state;
    const { Txt_TradeSuccess_BuyTitle: bought, Txt_TradeSuccess_SellTitle: sold } = this.words;
    const title = side === 'BUY' ? bought : sold;
    const { unitCount, stockName = stock?.stockName, stockCode = stock?.stockCode, price } = reviewed ?? {};
    const currency = reviewed?.currencyCode ?? stock?.currencyCode;
    if (!unitCount || !stockName || !price || !currency) return title;
    const words = formatPlaceholders(this.words.Txt_TradeSuccess_ConfirmationDesc, [
      showCount(unitCount, this.appUtils),
      stockName,
      stockCode ?? '',
      currency,
      this.showPrice(price),
    ]);
    return `${title} ${words}`;
  };

  makeAnotherTradeTQN(): void {
    this.road.begin();
  }

  private readonly fail = (why: CallFailure) => failed(why, this.errors);

  // What the analytics hear

  statisticsTag = () => tags.statistics(this.road.need('stock'), this.marketName);
  estimateTag = () => tags.estimate(this.road.state.stock, this.marketName);
  sideTag = ({ clickedItem }: Selection) => tags.side(clickedItem === 'SELL' ? 'SELL' : 'BUY');
  /** What he wants to know of the total, or of the market's price. */
  tooltipTag = () => (this.road.state.type === 'MARKET_ORDER' ? tags.priceExplained : null);
  typeTag = (type: OrderType) => tags.type(this.road.state.side, type);

  private get marketName(): string {
    const market = this.road.state.stock?.stockMarket;
    const names = [market, marketBy(market)];
    return Object.values(this.places).find(({ value }) => names.includes(value))?.displayName ?? '';
  }
}
