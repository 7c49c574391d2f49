/*
 * Carries the change of one waiting order from loading through typing and review to sending, and
 * words it for the pages. What is known lies in PlacedOrdersRoad, not in fields here: loading
 * fills order, before and typed, typing alters typed, the bank's preliminary answer becomes
 * reviewed, and change holds the submission. The steps must run in that order, since later ones
 * need what earlier ones stored. Draft and faults are not stored but worked out from before and
 * typed at each reading.
 */
import { inject } from '@angular/core';
import { forkJoin, of, switchMap } from 'rxjs';
import { getDateString } from '#base/dates';
import { showAmount, withCurrency } from '#base/money';
import type { CallFailure } from '#core/calls/failure';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import { StockCoverage } from '../shared/stock-coverage';
import { StockOrdersApi } from '../shared/stock-orders-api';
import { StockPricesApi } from '../shared/stock-prices-api';
import { kindOf } from '../shared/stock-records';
import { tradeText } from '../stock-services/public';
import { hasFailed, StockOrderForms, termsOf } from '../stock-trade/public';
import {
  canReview,
  changedFacts,
  changeFacts,
  draftOf,
  faultsOf,
  orderBefore,
  outcomeOf,
  type ReviewedChange,
  type TypedChange,
  typedOf,
  wishOf,
} from './order-change';
import { PlacedOrdersRoad } from './page-road';
import { changeFactsText, changeText, factsText, faultsText, statusText } from './texts';

/** A change of an order for shares that waits. */
export class StockOrderChangeFdm extends LumoraProviderBase {
  private readonly coverage = inject(StockCoverage);
  private readonly forms = inject(StockOrderForms);
  private readonly ordersApi = inject(StockOrdersApi);
  private readonly pricesApi = inject(StockPricesApi);
  private readonly road = inject(PlacedOrdersRoad);
  private readonly text = this.texts(changeText);
  private readonly statusWords = this.texts(statusText);
  private readonly orderWords = this.texts(tradeText);
  private readonly words = this.texts(factsText);
  private readonly changeWords = this.texts(changeFactsText);
  private readonly faultWords = this.texts(faultsText);

  /** The market may have carried out a part of it since it was listed. */
  getTradeStatusModify() {
    // The order is fetched first because its form is asked for with the fresh order. forkJoin then
    // waits for form and reminders together, and of(order) carries the order along; if either
    // fails, the whole load counts as failed.
    const asked = this.ordersApi.getStockTradeModification(this.road.need('order')).pipe(
      switchMap((order) =>
        forkJoin({
          order: of(order),
          form: this.forms.form(order, { isPlaced: true }),
          reminders: this.coverage.reminders(),
        }),
      ),
    );
    return this.load(asked, {
      ok: ({ order, form, reminders }) => {
        const typed = typedOf(order, this.appUtils.format);
        // Set in one go, so that the starting point and the typed values stem from the same
        // fetched order.
        this.road.set({ order, before: orderBefore(order, form), quote: form.quote, reminders, typed });
        return 'success';
      },
      failed: (why) => this.refused(why),
    });
  }

  /** Once it is changed, there is nothing to change any longer. */
  isChanging = () => this.road.live(({ before, change }) => before !== undefined && !change.isSpent);

  stockName = () => this.road.need('order').stockName;

  getModifyRealQuote = () =>
    this.road.live(({ quote }): readonly Line[] => {
      const { Lbl_LastPrice: title, Txt_NotAvailable } = this.text;
      // Also the case after a failed refresh, which clears the quote: one line remains, saying
      // that no price is available.
      if (!quote?.lastTradedPrice) return [{ title, value: Txt_NotAvailable }];
      const price = showAmount(quote.lastTradedPrice, this.appUtils.format, quote.priceDecimals);
      return [
        {
          title,
          value: withCurrency(quote.currencyCode, price),
          note: getDateString(quote.lastUpdateTimeStamp, 'd MMM yyyy'),
        },
      ];
    });

  /** Where it fails, there is no price to go by. */
  refreshQuote() {
    return this.load(this.pricesApi.getQuote(this.road.need('order')), {
      ok: (quote) => {
        this.road.set({ quote });
        return 'shown';
      },
      failed: () => {
        // The old quote is dropped so that it can't pass for a current one. The outcome is 'shown'
        // all the same, which keeps the customer on the form.
        this.road.set({ quote: undefined });
        return 'shown';
      },
    });
  }

  /**
   * Goes by the order as it stood before, so the price field can't come or go while the customer
   * types.
   */
  isPriced = () => termsOf[this.road.need('before').draft.orderType].isPriced;

  priceField = () => {
    const { currencyCode: currency, typedDecimals: decimals } = this.road.need('order');
    return this.road.live(({ typed }) =>
      fieldView({ value: typed?.price, currency, decimals, error: this.faults.price }),
    );
  };

  /**
   * No decimals: shares are counted whole.
   */
  quantityField = () =>
    this.road.live(({ typed }) =>
      fieldView({ value: typed?.quantity, decimals: 0, error: this.faults.quantity }),
    );

  modifyOrderChangePrice({ payload: price }: Tap<string>): void {
    this.type({ price });
  }

  modifyOrderChangeQuantity({ payload: quantity }: Tap<string>): void {
    this.type({ quantity });
  }

  /**
   * The check for before has to come first, as reading the draft needs it.
   */
  canReview = () => this.road.live(({ before }) => before !== undefined && canReview(before, this.draft));

  preprocess() {
    const order = this.road.need('order');
    // Taken once, ahead of the call: the draft stored beside the reply is then the very one the
    // bank was asked about, whatever is typed meanwhile.
    const { draft } = this;
    return this.load(this.ordersApi.brokerageEquityOrderPreprocessUpdate(order, wishOf(order, draft)), {
      ok: (reply) => {
        this.road.set({ reviewed: { draft, reply } });
        return 'reviewed';
      },
      failed: (why) => this.refused(why),
    });
  }

  // Of what he is reminded

  isCovered = () => this.road.live(({ reminders }) => reminders?.isCovered === true);
  /**
   * Compared with true, so the hint stays away while the reminders aren't loaded.
   */
  hasToAsk = () => this.road.live(({ reminders }) => reminders?.hasToAsk === true);

  // The review

  isReviewed = () => this.road.live(({ reviewed, change }) => reviewed !== undefined && !change.isSpent);
  getModifyOrderPreConfirmHeader = () =>
    this.statusWords.Txt_ModifyOrder_Title_ModifyOrderPreConfirm ||
    this.statusWords.Txt_ModifyOrder_Title_ModifyOrder;

  /**
   * Read from the reviewed draft, so it can only be asked once a review is stored.
   */
  isPurchase = () => this.road.need('reviewed').draft.side === 'BUY';
  isSale = () => !this.isPurchase();

  changeLines = (): readonly Line[] => this.linesOf(this.road.need('reviewed'));

  /**
   * Used before and after sending: the review passes the reviewed change as it is, the result one
   * whose reply has been overlaid with the final answer.
   */
  private linesOf(reviewed: ReviewedChange): readonly Line[] {
    return changeFacts(this.road.need('order'), reviewed, this.factTexts, this.appUtils);
  }

  private get factTexts() {
    return { facts: this.words, change: this.changeWords };
  }

  collateralNotice = () =>
    this.road.need('reviewed').reply.insufficientCollateralFlag ? this.text.Txt_Collateral : undefined;

  confirm() {
    const { reply } = this.road.need('reviewed');
    // What is sent rests on the bank's reply to the review, not on the typed values.
    const plan = this.ordersApi.brokerageEquityOrderConfirmation(reply, { text: this.text.Txt_WhereToLook });
    // The submission given as once is the same object whose isSpent closes form and review and
    // whose isDone opens the result.
    return this.send(plan, {
      once: this.road.state.change,
      ok: () => 'changed',
      failed: (why) => this.refused(why),
    });
  }

  // What has come of it

  isChanged = () => this.road.live(({ change }) => change.isDone);

  changedText = () => outcomeOf(this.road.need('order'), this.road.state.change.reply, this.text);

  /**
   * The key must match the outcome 'listed' that the result page handles; the kind is taken from
   * the bank's final reply.
   */
  trackOrder = () => ({ key: 'listed', args: { kind: kindOf(this.road.state.change.reply) } }) as const;

  getModifySum = () => [
    {
      title: this.orderWords.Lbl_TradeConfirm_ShowSummary,
      accordionBody_layoutName: this.getValue('isWESLEBRKFlow')
        ? ('lvq-pg-stockservice-tradesnow-info' as const)
        : ('lvq-pg-tradenow-510' as const),
    },
  ];

  /** Where it was carried out at once, the bank has said what it has come to. It may go by another reference now. */
  changedLines = (): readonly Line[] | undefined => {
    // The final reply is spread over the reviewed one, so its fields win and those it lacks stay
    // as reviewed. Where hasFailed holds for it, the facts come from the reviewed change alone. A
    // reference in the reply replaces the order's own, which otherwise stays.
    const { reviewed, change } = this.road.state;
    if (!reviewed) return undefined;
    const order = this.road.need('order');
    return [
      { title: this.stockName() },
      ...(hasFailed(change.reply)
        ? changedFacts(order, reviewed, this.factTexts, this.appUtils.format)
        : this.linesOf({ ...reviewed, reply: { ...reviewed.reply, ...change.reply } })),
      {
        title: this.words.Lbl_Reference,
        value: change.reply?.orderReferenceNumber ?? order.orderReferenceNumber,
      },
    ];
  };

  private get draft() {
    return draftOf(this.road.need('before'), this.road.need('typed'), this.appUtils.format);
  }

  private get faults(): Partial<TypedChange> {
    const { before } = this.road.state;
    // Without before there is no draft to judge, and so no faults.
    return before ? faultsOf(this.draft, before, this.faultWords, this.appUtils.format) : {};
  }

  private type(change: Partial<TypedChange>): void {
    // Replaces one value and keeps the other: with price '10' and quantity '200' typed, a change
    // to price '11' leaves '11' and '200'. The stored review is cleared in the same step, as it
    // belongs to the earlier values and must not be confirmed for the new ones.
    this.road.set({ typed: { ...this.road.need('typed'), ...change }, reviewed: undefined });
  }

  private refused(why: CallFailure) {
    this.road.hear(why);
    const { order, before } = this.road.state;
    // Only after a successful load is there something to renew. The order's form is then fetched
    // again and before rebuilt from it, while the typed values stay; a failure of the first load
    // goes straight to the refusal.
    if (order && before)
      this.road.lookAgain(this.forms.form(order, { isPlaced: true }), (form) => ({
        before: orderBefore(order, form),
      }));
    return refused(why, this.text, this.text.Err_Refused);
  }
}
