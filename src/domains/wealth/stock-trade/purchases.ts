import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, tap } from 'rxjs';
import { rsData } from '#core/calls/reply';
import { AppStore } from '#core/stores/app-store';
import { EBrokerageApiService } from '../shared/ebrokerage-api';
import type { ReviewedStockOrder, StockOrderType, StockQuote, StockSide } from '../shared/stock-records';
import { type MarketRule, marketRule } from '../shared/stock-rules';
import { orderTypesFor, type StockOrderForm, termsOf, validityDays, wishOf } from './order';
import { StockOrderForms } from './order-forms';
import { purchaseRoad, type StockPurchase } from './road';

/** What an order for shares asks the bank for, step by step. The answers stand in the order. */
@Injectable({ providedIn: 'root' })
export class StockPurchases {
  private readonly forms = inject(StockOrderForms);
  private readonly stocks = inject(EBrokerageApiService);
  private readonly store = inject(AppStore);

  /** How shares are ordered on the market of this one. */
  ruleOf({ stockMarket }: StockQuote): MarketRule | undefined {
    return marketRule(this.store.getGlobalConfig().functionsEligible, stockMarket);
  }

  /** Fills in what the customer has not chosen yet. */
  form(): Observable<StockOrderForm> {
    return this.forms.form(this.order.stockCode).pipe(
      tap((form) => {
        const { order } = this;
        // He begins with the last price, and changes it.
        if (!order.form) order.price = form.quote.lastTradedPrice;
        order.form = form;
        this.chooseAccount(order.account?.accountId);
        this.fitToMarket();
      }),
    );
  }

  /** What he has typed stays. */
  renewQuote(): Observable<StockQuote> {
    return this.forms.quote(this.order.stockCode).pipe(
      tap((quote) => {
        const { form } = this.order;
        if (form) this.order.form = { ...form, quote };
      }),
    );
  }

  /** By default the first. What pays stays the same if it can. */
  chooseAccount(accountId?: string): void {
    const { order } = this;
    const accounts = order.form?.accounts ?? [];
    const payer = order.settlementAccount?.settlementAccountId;
    order.account = accounts.find((one) => one.accountId === accountId) ?? accounts[0];
    const payers = order.account?.settlementAccounts ?? [];
    order.settlementAccount = payers.find((one) => one.settlementAccountId === payer) ?? payers[0];
  }

  chooseSide(side: StockSide): void {
    this.order.side = side;
    this.fitToMarket();
  }

  /** With a loss to limit, the price is the lowest, and means another thing than before: it begins anew. */
  chooseType(orderType: StockOrderType): void {
    const { order } = this;
    const { isStopLoss } = termsOf[orderType];
    if (isStopLoss !== termsOf[order.orderType].isStopLoss)
      order.price = isStopLoss ? undefined : order.form?.quote.lastTradedPrice;
    order.orderType = orderType;
    this.fitToMarket();
  }

  /** Not every order is possible on every market, and not every day. */
  private fitToMarket(): void {
    const { order } = this;
    if (!order.form) return;
    const rule = this.ruleOf(order.form.quote);
    const types = orderTypesFor(rule, order.side);
    const [usual] = types;
    if (usual && !types.includes(order.orderType)) return this.chooseType(usual);
    const days = validityDays(rule, order.orderType);
    if (!days.includes(order.orderValidityDate)) order.orderValidityDate = days[0] ?? '';
  }

  /** What the bank makes of the order. Nothing while something is missing. */
  review(): Observable<ReviewedStockOrder | undefined> {
    const { order } = this;
    const wish = wishOf(order.stockCode, order);
    if (!wish || !order.account) return of(undefined);
    return this.stocks.brokerageEquityOrderPreprocess(order.account.accountId, wish).pipe(
      map(rsData),
      tap((reviewed) => (order.reviewed = reviewed)),
    );
  }

  private get order(): StockPurchase {
    return purchaseRoad.state;
  }
}
