import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { isPositive } from '#base/money';
import { accountLabel, fillInName } from '#base/text';
import { lookUp } from '#base/words';
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Line, refused } from '#lumora/providers/views';
import { feeFacts } from '../shared/stock-facts';
import { StockOrdersApi } from '../shared/stock-orders-api';
import { showCount } from '../shared/stock-lines';
import type { StockOrderRecord, StockTradeAdvice } from '../shared/stock-records';
import { canCancel, canModify } from '../stock-trade/public';
import { PlacedOrdersRoad } from './page-road';
import { factsOf, priceInWords, priceOf, summaryOf } from './placed-orders';
import * as tags from './tags';
import { adviceText, changeFactsText, factsText, oneTradeText, statusText, tradesText } from './texts';

/** One order for shares: what it says, its end, and what it has cost. */
export class PlacedStockOrderFdm extends LumoraProviderBase {
  private readonly stocks = inject(StockOrdersApi);
  private readonly road = inject(PlacedOrdersRoad);
  private readonly text = this.texts(statusText);
  private readonly facts = this.texts(factsText);
  private readonly feeWords = this.texts(changeFactsText);
  private readonly adviceWords = this.texts(adviceText);
  private readonly tradesWords = this.texts(tradesText);
  private readonly oneTradeWords = this.texts(oneTradeText);

  private get words() {
    return { ...this.facts, Txt_Prevailing: this.text.Lbl_TradeStatus_Prevailing_Price };
  }

  hasOrder = () => this.road.has('order');
  stockName = () => this.road.need('order').stockName;
  orderLines = () =>
    this.road.live(({ order }): readonly Line[] | undefined => {
      if (!order) return undefined;
      const ariaLabel = priceInWords(order, this.words, this.appUtils.format);
      return factsOf(order, this.words, this.appUtils.format).map((fact) => ({
        ...fact,
        ...(fact.title === this.words.Lbl_Price && { a11yUIUXAria: { value: { ariaLabel } } }),
      }));
    });

  /** Until the bank says that it waits no longer. */
  canModify = () => this.asLongAs(canModify);
  canCancel = () => this.asLongAs(canCancel);

  /** He has cancelled it: nothing else can be done until the bank says how that has ended. */
  private asLongAs(isPossible: (order: StockOrderRecord) => boolean) {
    return this.road.live(
      ({ order, cancellation }) =>
        order !== undefined && cancellation.outcome?.kind !== 'done' && isPossible(order),
    );
  }

  /** Also of an order that has ended before all of it was. */
  hasTraded = () => {
    const { securitiesBrokerageOrderStatus: status, tradeQuantity } = this.road.need('order');
    return status === 'FILLED' || isPositive(tradeQuantity);
  };

  getStatusDesc = (): readonly Line[] => {
    const { text } = this;
    return [
      ...described(text.Lbl_TradeStatus_Status_title, text.Lbl_TradeStatus_Status_Desc),
      ...described(text.Lbl_TradeStatus_Change_Status_title, text.Lbl_TradeStatus_Change_Status_Desc),
    ];
  };

  // Its end

  getCancelDisclaimer = (): readonly Line[] => {
    const { eBrokerageLumoraRule: rule } = this.lumoraRules.functionsEligible ?? {};
    if (rule?.isEbrkNewDisclaimer) return [{ title: this.text.Txt_CancelOrder_BottomDisclaimer4 }];
    const { Txt_Cancel_Order_ImportantNotice: title, Txt_Cancel_Order_ImportantNotice_Desc: note } =
      this.text;
    return rule?.disableDisclaimer ? [{ title, note }] : [];
  };

  cancelLines = (): readonly Line[] => {
    const order = this.road.need('order');
    return [
      { title: order.stockName, note: summaryOf(order, this.words, this.appUtils.format) },
      { title: this.words.Lbl_Reference, value: order.orderReferenceNumber },
    ];
  };

  deleteOrder() {
    const order = this.road.need('order');
    const plan = this.stocks.brokerageEquityOrderDelete(order, { text: this.text.Txt_WhereToLook });
    return this.send(plan, {
      once: this.road.state.cancellation,
      ok: () => {
        this.road.set({ order: { ...order, securitiesBrokerageOrderStatus: 'PENDING_RETIRAL' } });
        return 'cancelled';
      },
      failed: (why) => {
        this.road.hear(why);
        return refused(why, this.text, this.text.Err_Refused);
      },
    });
  }

  isCancelled = () => this.road.live(({ cancellation }) => cancellation.isDone);

  /** Until the exchange has taken it back, it stands among the current ones. */
  trackOrder() {
    return this.load(this.stocks.kindOf(this.road.need('order')), {
      ok: (kind) => ({ key: 'listed', args: { kind } }) as const,
    });
  }

  getCancelAcc = () => [
    {
      title: this.text.Txt_CancelOrder_ShowSummary,
      accordionBody_layoutName: this.getValue('isWESLEBRKFlow')
        ? ('lvq-pg-stockservice-tradestatus-info' as const)
        : ('lvq-pg-tradestatus-410' as const),
    },
  ];

  // What it has cost

  /** The bank writes them some time after the trades. */
  getTransactionAdvice() {
    return this.load(this.stocks.getStockTradeAdvice(this.road.need('order')), {
      ok: (advices) => {
        this.road.set({ advices, advice: advices[0] });
        if (advices.length === 0)
          return { key: 'none', args: { reason: this.adviceWords.Txt_NoAdvice } } as const;
        return advices.length > 1 ? 'several' : 'one';
      },
    });
  }

  adviceRows = () => {
    const order = this.road.need('order');
    return this.road.state.advices?.map((advice, place) => ({
      sectionTitle: place === 0 ? this.tradesWords.Hdr_TradeStatus_OrderDetails_Header : undefined,
      title: fillInName(this.adviceWords.Txt_Trade, {
        quantity: this.count(advice.tradeQuantity),
        price: priceOf(order, advice.tradePrice, this.words, this.appUtils.format),
      }),
      note: advice.tradeReferenceNumber,
      payload: advice,
    }));
  };

  chooseAdvice({ payload: advice }: Tap<StockTradeAdvice>): void {
    this.road.set({ advice });
  }

  hasAdvices = () => this.road.has('advices');
  hasAdvice = () => this.road.has('advice');

  adviceLines = (): readonly Line[] => {
    const [order, advice] = [this.road.need('order'), this.road.need('advice')];
    const { securityBrokerageTradeType: side, settlementAccount: account, currencyCode } = order;
    const { words, adviceWords } = this;
    return [
      {
        sectionTitle: this.oneTradeWords.Hdr_TradeStatus_OrderDetails_Header,
        title: words.Lbl_Side,
        value: lookUp(words.Sides, side, undefined),
      },
      { title: adviceWords.Lbl_Date, value: showDay(advice.tradeDate) },
      { title: words.Lbl_Quantity, value: this.count(advice.tradeQuantity) },
      { title: words.Lbl_Price, value: priceOf(order, advice.tradePrice, words, this.appUtils.format) },
      {
        title: adviceWords.Lbl_Worth,
        value: this.money(currencyCode, advice.securityCurrencyTransactionAmount),
      },
      {
        title: lookUp(adviceWords.Lbl_Totals, side, adviceWords.Lbl_Totals.OTHER),
        value: this.money(currencyCode, advice.totalTransactionAmount),
      },
      {
        title: lookUp(words.Lbl_Accounts, side, words.Lbl_Accounts.OTHER),
        value: accountLabel(account),
      },
      { title: words.Lbl_Reference, value: advice.tradeReferenceNumber },
    ];
  };

  getAdviceFeeExpand = () => [
    {
      title: this.adviceWords['Hdr_TradeStatus_OrderDetails_Fees&Charges_Header'],
      accordionBody_layoutName: 'lvq-pg-tradestatus-advice-fee-expand' as const,
      expanded: true,
    },
  ];

  feeLines = (): readonly Line[] | undefined => {
    const { advice } = this.road.state;
    return advice && feeFacts(advice.fees, this.feeWords, this.money);
  };

  // Tags

  getTradestatusDeleteStartSiteCatalyst = () => this.ofOrder(this.text.Btn_CancelOrder_DeleteOrder);
  getTradestatusCancelSuccessAccordionSiteCatalyst = () =>
    this.ofOrder(this.text.Txt_CancelOrder_ShowSummary, 'accordion');
  getTradestatusCancelDoneSiteCatalyst = () => this.ofOrder(this.text.Btn_CancelOrder_Done);
  getTradestatusCancelTrackSiteCatalyst = () => this.ofOrder(this.text.Txt_CancelOrder_TrackYourOrders);
  getViewTransactionAdviceSitecatalyst = () =>
    tags.advicePage('view transaction advice', this.road.need('order'));
  getSecurityTransactionAdviceSitecatalyst = () =>
    tags.advicePage('securities transaction advice', this.road.need('order'));

  private ofOrder(label: string, action?: string): SiteCatalystData {
    return tags.ofOrder(label, this.road.need('order'), action);
  }

  private readonly money = this.appUtils.formatCurrencyHelper;
  private readonly count = (quantity?: string): string => showCount(quantity, this.appUtils);
}

/** What each status means, below one heading. */
const described = (
  heading: string,
  texts: Readonly<Record<string, { readonly title: string; readonly body: string }>>,
): readonly Line[] =>
  Object.values(texts).map(({ title, body: note }, place) => ({
    sectionTitle: place === 0 ? heading : undefined,
    title,
    note,
  }));
