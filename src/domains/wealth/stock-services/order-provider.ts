/*
 * Holds the order page together: it loads a share, turns the draft order into what the fields
 * show, and writes each edit back. The draft lives on StockTradeRoad, not in this class, so the
 * sheets and the pages after this one work on the same order. A share arrives by link or by
 * search, and both ways end in fetchForm, which stores the bank's form on the road. Most views
 * below read that form and stay empty or hidden until it is there. Before he leaves for a page
 * from which he should return to his order, keep must be called; initialTradeNow calls resume when
 * he enters.
 */
import { inject } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { getDateString } from '#base/dates';
import type { Day } from '#base/days';
import { isSame } from '#base/same';
import { type Decimal, showAmount, showShort, withCurrency } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { dataOr } from '#business/api/answers';
import { FeatureLinks } from '#business/feature-links';
import type { Selection } from '#lumora/primitives/core/selection';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, fieldView } from '#lumora/providers/views';
import { lackTaxForm, SecuritiesAccounts } from '../securities-account/public';
import { calendarOf } from '../shared/calendar-options';
import { ChosenInvestor } from '../shared/chosen-investor';
import { FoundStocks } from '../shared/found-stocks';
import { keyFigures, pair } from '../shared/key-figures';
import { sideIn } from '../shared/placed-order';
import { showReturn } from '../shared/percent';
import { StockCoverage } from '../shared/stock-coverage';
import { StockDays } from '../shared/stock-days';
import { showSharePrice } from '../shared/stock-lines';
import { StockPricesApi } from '../shared/stock-prices-api';
import {
  type BrokerageAccount,
  type BrokerageSettlementAccount,
  marketBy,
  type NamedStock,
  StockMarketCode,
  type StockOrderType,
} from '../shared/stock-records';
import {
  accountsText,
  faultsIn,
  hasAgreed,
  isClosed,
  orderText,
  purchasingPower,
  quantityError,
  quantityHint,
  StockHolders,
  type StockOrderForm,
  StockOrderForms,
  termsOf,
  whyNoPayer,
  worthOf,
} from '../stock-trade/public';
import { type AmountField, type Link, StockTradeRoad } from './road';
import { StockPages } from './stock-pages';
import * as tags from './tags';
import { tradeText } from './texts';

/**
 * Reads an order out of loose page parameters. Without a stockCode that is a non-empty string
 * there is no link at all. Where both side and actionType are given, side wins, and a side that
 * sideIn doesn't recognise becomes BUY.
 */
function linkIn({ stockCode, accountId, ...params }: Entry['params']): Link | undefined {
  if (typeof stockCode !== 'string' || !stockCode) return undefined;
  // The phone's links name the side `actionType`.
  const side = sideIn(String(params['side'] ?? params['actionType'])) ?? 'BUY';
  return { stockCode, stockMarket: marketBy(String(params['stockMarket'])), side, accountId };
}

/** One that names no account is the same with any. */
const isSameLink = ({ accountId, ...order }: Link, before?: Link): boolean =>
  before !== undefined && isSame({ ...order, accountId: accountId || before.accountId }, before);

/** What customers want to buy or sell, and on which terms. */
export class StockTradeFdm extends LumoraProviderBase {
  private readonly coverage = inject(StockCoverage);
  private readonly dates = inject(StockDays);
  private readonly features = inject(FeatureLinks);
  private readonly forms = inject(StockOrderForms);
  private readonly found = inject(FoundStocks);
  private readonly holders = inject(StockHolders);
  private readonly investor = inject(ChosenInvestor);
  private readonly openings = inject(SecuritiesAccounts);
  private readonly pages = inject(StockPages);
  private readonly stocks = inject(StockPricesApi);
  private readonly road = inject(StockTradeRoad);
  private readonly text = this.texts(tradeText);
  private readonly words = this.texts(orderText);
  private readonly accountWords = this.texts(accountsText);

  // The share

  /**
   * A link or another page may name a share, as `stockCode`, `stockName` and `stockMarket`, the `side`, and the `accountId`
   * with which the order begins. Who comes back goes on with his order.
   */
  initialTradeNow({ params }: Entry) {
    // Comes first, so that the state read below is that of the order he left.
    this.road.resume();
    // Read before begin replaces the order, since a spent order hands its share and side on to the
    // next one.
    const { sentWith, placing, stockCode, stockName, stockMarket, side } = this.road.state;
    const link = linkIn(params);
    // Three ways lead on from here. A link that differs from the one the order began with, or any
    // link after a spent order, begins a new one. A spent order without a link begins again with
    // the same share and side. Otherwise the draft goes on untouched. Say it began with account A:
    // the same link without an account keeps the draft, while the same link with account B
    // replaces it.
    if (link && (placing.isSpent || !isSameLink(link, sentWith))) {
      this.investor.choose(link);
      const { accountId, ...order } = link;
      const name = params['stockName'];
      // sentWith records the link, so that coming back to this page with the same parameters
      // doesn't wipe what he has typed since.
      this.road.begin({ ...order, stockName: typeof name === 'string' ? name : undefined, sentWith: link });
    } else if (placing.isSpent) this.road.begin({ stockCode, stockName, stockMarket, side });
    // With no share there is nothing to ask the bank, and the page shows with its empty search
    // field.
    return this.road.state.stockCode ? this.fetchForm() : of('ready' as const);
  }

  /** What the bank has to say of the share before there can be an order. */
  private fetchForm() {
    const { stockName, stockMarket } = this.road.state;
    // Fixed before the calls go out and written back with the answer, so that the share's name and
    // code on the road belong to the form stored beside them.
    const stock = { stockCode: this.road.need('stockCode'), stockName, stockMarket };
    // The form and the reminders are asked for together, but the tax form has to wait: whether it
    // is due depends on the accounts and the market in the form.
    const asked = forkJoin({ form: this.forms.form(stock), reminders: this.coverage.reminders() }).pipe(
      switchMap((found) =>
        this.isTaxFormDue(found.form).pipe(map((awaitsTaxForm) => ({ ...found, awaitsTaxForm }))),
      ),
    );
    return this.load(asked, {
      ok: ({ form, reminders, awaitsTaxForm }) => {
        // He may have chosen another share meanwhile: what is ordered, at which price, is what shows.
        const { form: before, sentWith } = this.road.state;
        const isFirst = before?.quote.stockCode !== form.quote.stockCode;
        const account = this.holders.first(form, this.road.state, sentWith?.accountId);
        this.road.change({
          ...stock,
          form,
          reminders,
          awaitsTaxForm,
          ...(isFirst && { account, ...this.lastPriceIn(form) }),
        });
        // Read after the change above, so that it judges the order as now stored. He may go on
        // without the agreement where the market is closed to his side of the order.
        const isReady = hasAgreed(form.agreement, form.quote.stockMarket) || isClosed(this.road.state, form);
        return isReady ? 'ready' : 'agreement';
      },
    });
  }

  /** Only shares from the United States need it. */
  private isTaxFormDue({ accounts, quote }: StockOrderForm): Observable<boolean> {
    // An account on hand settles it without a call. Otherwise the pending applications are asked
    // for, and if that fails they count as an empty list, so the order page still loads.
    if (accounts.length > 0 || quote.stockMarket !== StockMarketCode.US) return of(false);
    return this.openings.getLiabilityPendingList().pipe(dataOr([]), map(lackTaxForm));
  }

  /** He begins with it, and changes it. */
  private lastPriceIn({ quote: { lastTradedPrice: price, priceDecimals } }: StockOrderForm) {
    // Sets the number and the typed text together, since the field shows the text and the order
    // uses the number. Without a last price it gives nothing to spread, and the field stays empty.
    return price && { price, typed: { price: showAmount(price, this.appUtils.format, priceDecimals) } };
  }

  /** Whoever can't order here can call, where the market has a number for it. */
  getTradeNowErrorPageContent = () => {
    const {
      Txt_CallHotLine_Text1: before,
      Txt_CallHotLine_Number: number,
      Txt_CallHotLine_Text2: after,
    } = this.text;
    // The tel: link must hold no spaces, while the visible text keeps them: 12 34 56 is dialled as
    // 123456.
    return number && `${before}<a href="tel:${number.replaceAll(' ', '')}">${number}</a>${after}`;
  };

  /** He looks at his other orders, and goes on with this one. */
  keepOrder = (): void => this.road.keep();

  chosenStock = () =>
    this.road.live(({ form }) => ({ chosen: form && `${form.quote.stockName} (${form.quote.stockCode})` }));

  partialSearchSelect({ payload: stock }: Tap<NamedStock>) {
    // sentWith is carried over although the share changes. If a link brought share A and he now
    // picks B, coming back with A's parameters still counts as the same link, and B stays.
    const { sentWith, side } = this.road.state;
    const { stockCode, stockName, stockMarket } = stock;
    this.found.remember(stock);
    this.road.begin({ stockCode, stockName, stockMarket, side, sentWith });
    return this.fetchForm();
  }

  price = () =>
    this.road.live(({ form }) => {
      // Until the form is there the list of details is empty, and so it is in keyStatistics and
      // amounts.
      if (!form) return [];
      const { currencyCode, lastTradedPrice, priceDecimals, percentageChange, lastUpdateTimeStamp } =
        form.quote;
      // Formatted with the share's own number of decimals. Where nothing was traded this text goes
      // unused: the value says that there is no price, and the note is left out.
      const price = showAmount(lastTradedPrice, this.appUtils.format, priceDecimals);
      const time = getDateString(lastUpdateTimeStamp, 'HH:mm');
      const change = showReturn(percentageChange, this.appUtils.format);
      return [
        {
          title: this.text.Lbl_LastPrice,
          value: lastTradedPrice ? withCurrency(currencyCode, price) : this.text.Txt_NoPrice,
          note:
            lastTradedPrice &&
            [time && fillIn(this.words.Txt_Updated, { time }), change].filter(Boolean).join(' · '),
        },
      ];
    });

  hasStock = () => this.road.has('form');
  lacksStock = () => this.road.live(({ form }) => form === undefined);

  /** Where the bank has no other, the last one stays. */
  refreshQuote() {
    // Kept for its lot size, which is put back into the new quote below.
    const { quote: before } = this.road.need('form');
    return this.load(this.stocks.getQuote(before), {
      ok: (quote) => {
        // Read again once the answer is here. If he has switched shares meanwhile, the codes
        // differ and the late quote is dropped rather than shown under the wrong share.
        const { form } = this.road.state;
        const { lotSize } = before;
        if (form?.quote.stockCode === quote.stockCode && !quote.isUnquoted)
          this.road.set({ form: { ...form, quote: { ...quote, lotSize } } });
      },
    });
  }

  /** None while nobody knows any. */
  getStockKeyStats = () =>
    this.keyStatistics().pipe(
      map((figures) =>
        figures.length > 0
          ? [
              {
                title: this.text.Txt_TradeNow_KeyStatistics,
                accordionBody_layoutName: 'lvq-pg-stockservice-ebrk-key-stats' as const,
              },
            ]
          : [],
      ),
    );

  keyStatistics = () =>
    this.road.live(({ form }) => {
      if (!form) return [];
      // The named prices are taken out, and the rest of the quote serves both for the day and year
      // ranges and for formatting each price.
      const { openPrice, previousClosePrice, transactionVolume, ...quote } = form.quote;
      const show = (price: Decimal) => showSharePrice(price, quote, this.appUtils);
      return keyFigures([
        { title: this.text.Lbl_Open, value: openPrice && show(openPrice) },
        { title: this.text.Lbl_PreviousClose, value: previousClosePrice && show(previousClosePrice) },
        { title: this.text.Lbl_Day, value: pair([quote.dayLowPrice, quote.dayHighPrice], show) },
        { title: this.text.Lbl_Year, value: pair([quote.yearLowPrice, quote.yearHighPrice], show) },
        {
          title: this.text.Lbl_Volume,
          value: transactionVolume && showShort(transactionVolume, this.appUtils.format),
        },
      ]);
    });

  /**
   * He goes on with his order afterwards. Where the market wants it, he leaves it only for a share of which the bank has
   * something to tell.
   */
  viewStockInfo(): Observable<void> {
    const { stockCode, stockName, stockMarket } = this.road.need('form').quote;
    const see = (): void => {
      this.road.keep();
      this.pages.open('LVQ_STOCKSERVICES_STOCKDETAIL', {
        stockCode,
        stockName,
        stockMarket,
        syncTradeAction: true,
      });
    };
    // Where the rule is set, see runs after a quote has come back, so a share without one keeps
    // him here. Otherwise see runs at once, as this method is called, and not when somebody
    // subscribes.
    return this.lumoraRules.specificRegionalConfig?.viewSpecificStockInformation
      ? this.load(this.stocks.getQuote({ stockCode, stockMarket }), { ok: see })
      : of(see());
  }

  // The order

  /** He has an account that trades there. */
  canOrder = () => this.road.has('form', 'account');

  awaitsTaxForm = () => this.road.live(({ awaitsTaxForm = false }) => awaitsTaxForm);

  bringDocuments = (): Promise<void> => this.putRight('LUMORA_EBROKERAGEDOCUMENTS');

  lacksAccount = () =>
    this.road.live(
      ({ form, account, awaitsTaxForm }) =>
        form !== undefined && account === undefined && !awaitsTaxForm && !form.isForSalesOnly,
    );

  /** Digital wealth buys nothing on this market. */
  isClosed = () =>
    this.road.live(
      ({ form, account, side }) =>
        form?.isForSalesOnly === true && (account === undefined || isClosed({ side }, form)),
    );

  /** Who has an account already adds the market to it. */
  openAccount = (): Promise<void> => this.putRight('LUMORA_EBROKERAGEAOP');

  private putRight(link: string): Promise<void> {
    // Tells resumeOrder why he left. It is set before keep, so that it is part of the order being
    // kept.
    this.road.set({ isPuttingRight: true });
    this.road.keep();
    return this.features.open(link);
  }

  /** Back from there, he may be able to trade. */
  resumeOrder(): Observable<void> | undefined {
    // Called whenever the page shows, so the usual case must cost nothing. The flag is cleared
    // before the form is fetched; otherwise each later showing would fetch it again.
    if (!this.road.state.isPuttingRight) return undefined;
    this.road.set({ isPuttingRight: false });
    return this.fetchForm().pipe(map(() => undefined));
  }

  sides = () =>
    this.road.live(({ side }) =>
      (['BUY', 'SELL'] as const).map((one) => ({
        name: this.words.Sides[one],
        value: one,
        checked: one === side,
      })),
    );

  selectTradeAction({ payload: { clickedItem } }: Tap<Selection>): void {
    const side = sideIn(clickedItem);
    // A tap that names neither side changes nothing.
    if (side) this.road.change({ side });
  }

  orderType = () => this.road.live(({ orderType }) => ({ chosen: this.words.Types[orderType].Name }));

  getOrderTypeDescGroup = () =>
    this.road.types.map((type) => ({
      title: this.words.Types[type].Name,
      note: this.words.Types[type].About,
      isChosen: type === this.road.state.orderType,
      payload: type,
    }));

  selectOrderType({ payload: orderType }: Tap<StockOrderType>): void {
    this.road.change({ orderType });
  }

  /**
   * These four decide which price fields show, by the terms of the chosen type. A priced order
   * shows the price; a priced stop loss shows the trigger and the lowest price; an unpriced stop
   * loss shows the trigger and a fixed text instead of a price.
   */
  isStopLoss = () => this.ordersBy(({ isStopLoss }) => isStopLoss);
  isPriced = () => this.ordersBy(({ isPriced, isStopLoss }) => isPriced && !isStopLoss);
  hasLowestPrice = () => this.ordersBy(({ isPriced, isStopLoss }) => isPriced && isStopLoss);
  isUnpriced = () => this.ordersBy(({ isPriced }) => !isPriced);

  /**
   * Without an account all four are false, so no price field shows before he can order.
   */
  private ordersBy(isSo: (terms: (typeof termsOf)[StockOrderType]) => boolean) {
    return this.road.live(({ account, orderType }) => account !== undefined && isSo(termsOf[orderType]));
  }

  marketPrice = () =>
    this.road.live(({ orderType }) => {
      const { words } = this;
      // An unpriced stop loss still speaks of the lowest selling price, so that the label matches
      // the one its priced counterpart uses.
      const title = termsOf[orderType].isStopLoss
        ? words.Lbl_TradeInput_LowestSellingPriceWM
        : words.Txt_TradeInput_Price;
      return orderType === 'AT_AUCTION_MARKET_ORDER'
        ? [{ title, value: words.Txt_PrevailingMarketPrice, note: words.Txt_PrevailingMarketPrice_Desc }]
        : [{ title, value: words.Txt_AtAnyMarketPrice, note: words.Txt_AtAnyMarketPrice_Desc }];
    });

  stopLossField = () => this.fieldFor('stopLossPrice');
  priceField = () => this.fieldFor('price');

  /**
   * Serves both price fields. A fault shows once he has left the field, so he isn't told that a
   * price is missing while he is still typing it.
   */
  private fieldFor = (field: 'price' | 'stopLossPrice') =>
    this.road.live(({ form, typed, left }) => {
      if (!form) return undefined;
      const { currencyCode: currency, typedDecimals: decimals } = form.quote;
      const { Txt_PriceEmpty_Error: missing, Err_TriggerReached: reached } = this.words;
      const fault = left.includes(field) ? this.faults[field] : undefined;
      const error = fault && { missing, reached }[fault];
      return fieldView({ value: typed[field], currency, decimals, error });
    });

  /**
   * Whole numbers only, hence no decimals. The hint shows from the start, while the error waits
   * until he has left the field. What remains of the state after form, typed and left is the draft
   * that both texts are worked out from.
   */
  quantityField = () =>
    this.road.live(({ form, typed, left, ...draft }) => {
      if (!form) return undefined;
      const { format } = this.appUtils;
      const fault = left.includes('quantity') ? this.faults.quantity : undefined;
      return fieldView({
        value: typed.quantity,
        decimals: 0,
        hint: quantityHint(draft, form, this.words, format),
        error: fault && quantityError(fault, draft, form, this.words, format),
      });
    });

  enterStopLoss = ({ payload }: Tap<string>): void => this.enter('stopLossPrice', payload);
  enterPrice = ({ payload }: Tap<string>): void => this.enter('price', payload);
  enterQuantity = ({ payload }: Tap<string>): void => this.enter('quantity', payload);
  leaveStopLoss = (): void => this.leave('stopLossPrice');
  leavePrice = (): void => this.leave('price');
  leaveQuantity = (): void => this.leave('quantity');

  private enter(field: AmountField, text: string): void {
    const { typed, left } = this.road.state;
    // The same text again is no edit. Going on would take the field off the left list and hide an
    // error that still holds.
    if (typed[field] === text) return;
    // Keeps both forms of the entry: the number under the field's own name for the order, and the
    // raw text under typed, so that the field shows what he wrote. Typing 12 as the price sets
    // price to the number read from it and typed.price to the text 12.
    this.road.change({
      [field]: this.appUtils.readTyped(text),
      typed: { ...typed, [field]: text },
      left: left.filter((one) => one !== field),
    });
  }

  private leave(field: AmountField): void {
    // The same field can be added twice if he leaves it twice without typing. That does no harm,
    // as enter filters out every copy.
    this.road.set({ left: [...this.road.state.left, field] });
  }

  /**
   * Worked out anew at each reading, so it can't lag behind the order. Without a form there is
   * nothing to check against, and no fault is reported.
   */
  private get faults() {
    const { form } = this.road.state;
    return form ? faultsIn(this.road.state, form) : {};
  }

  /**
   * Odd lots matter where shares trade in lots of more than one. A lot size of 100 shows the box;
   * a size of 1, or none given, hides it.
   */
  hasLots = () =>
    this.road.live(({ form, account }) => account !== undefined && (form?.quote.lotSize ?? 1) > 1);

  oddLot = () => this.road.live(({ isOddLot }) => consentView(this.words.Txt_OddLot, isOddLot));

  turnOddLot({ payload: { checked: isOddLot } }: BoxTap): void {
    this.road.change({ isOddLot });
  }

  goodTill = () =>
    this.road.live(({ orderValidityDate: day }) => ({ chosen: day ? this.dates.show(day) : undefined }));

  days = () =>
    this.road.live(({ orderValidityDate: value }) => {
      const { rangeMinDate, rangeMaxDate, disableDates } = calendarOf(this.road.days, value);
      return {
        title: this.words.Lbl_GoodTill,
        value,
        firstDay: rangeMinDate,
        lastDay: rangeMaxDate,
        closedDays: disableDates,
      };
    });

  selectGoodTillDate({ payload: orderValidityDate }: Tap<Day>): void {
    this.road.change({ orderValidityDate });
  }

  // The accounts

  account = () =>
    this.road.live(({ account }) => ({
      chosen: account && accountLabel(account),
    }));

  /**
   * Demands a loaded form, which the accounts sheet ensures with its guard at entry.
   */
  accounts = () =>
    this.road.need('form').accounts.map((one) => ({
      title: one.accountName,
      note: one.displayAccountNumber,
      isChosen: one.accountId === this.road.state.account?.accountId,
      payload: one,
    }));

  whyOthers = () => this.road.live((order) => this.holders.whyOthers(order, this.accountWords));

  selectAccount({ payload: account }: Tap<BrokerageAccount>): void {
    // Also kept outside this order, in the investor chosen for the shared wealth pages.
    this.investor.choose(account);
    this.road.change({ account });
  }

  payer = () =>
    this.road.live(({ settlementAccount: payer }) => ({
      chosen: payer && accountLabel(payer),
    }));

  whyNoPayer = () => this.road.live((order) => whyNoPayer(order, this.accountWords));

  /**
   * Each balance is shown in its own account's currency, unlike the amounts below. An account
   * without settlement accounts gives an empty list.
   */
  payers = () =>
    (this.road.need('account').settlementAccounts ?? []).map((one) => ({
      title: one.accountName,
      note: one.displayAccountNumber,
      value: this.money(one.currencyCode, one.totalBuyingPower),
      isChosen: one.settlementAccountId === this.road.state.settlementAccount?.settlementAccountId,
      payload: one,
    }));

  selectSettlementAccount({ payload: settlementAccount }: Tap<BrokerageSettlementAccount>): void {
    this.road.change({ settlementAccount });
  }

  // What it comes to

  /** In the share's currency. */
  amounts = () =>
    this.road.live(({ form, ...draft }) => {
      if (!form || !draft.account) return [];
      const { currencyCode } = form.quote;
      // The form's rates are needed because the paying account may hold another currency than the
      // share's.
      const power = purchasingPower(draft.settlementAccount, form.rates);
      return [
        {
          title: this.words.Txt_TradeInput_TradeAmount,
          value: this.money(currencyCode, worthOf(draft, form.quote)),
          note: this.faults.amount && this.words.Txt_TooMuch,
        },
        ...(draft.side === 'BUY'
          ? [{ title: this.words.Txt_TradeInput_PurchasingPower, value: this.money(currencyCode, power) }]
          : []),
      ];
    });

  isCovered = () => this.road.live(({ reminders }) => reminders?.isCovered === true);

  /** Whether his account can pay is for the bank to say, with the fees. */
  isComplete = () =>
    this.road.live(({ form, account, settlementAccount }) => {
      // The fault on the amount is not among these: it adds a note in amounts but doesn't block
      // the review. A missing share, account or paying account does, as do faults in side, prices
      // or quantity.
      const { side, price, stopLossPrice, quantity } = this.faults;
      const hasAll = form !== undefined && account !== undefined && settlementAccount !== undefined;
      return hasAll && !side && !price && !stopLossPrice && !quantity;
    });

  // What the analytics hear

  pageTag = () => {
    // Read once rather than followed, as a tag describes the moment the page is shown. Without a
    // share it carries no label for one.
    const { form } = this.road.state;
    return tags.orderShown(form && tags.orderLabel(form.quote, this.text));
  };

  reviewTag = () => tags.orderLeft(this.text.Btn_TradeNow_Input_ReviewOrder, this.road.state.side);
  cancelTag = () => tags.orderLeft(this.text.Btn_TradeNow_Input_Cancel, this.road.state.side);

  /**
   * Stands below the functions that use it. That works because they read it when called, by which
   * time all fields have been set.
   */
  private readonly money = this.appUtils.formatCurrencyHelper;
}
