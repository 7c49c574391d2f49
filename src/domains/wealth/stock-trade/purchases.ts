import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, tap } from 'rxjs';
import { isRefusal } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { ChosenInvestor } from '../shared/chosen-investor';
import { StockOrdersApi } from '../shared/stock-orders-api';
import type { ReviewedStockOrder, StockQuote } from '../shared/stock-records';
import { type MarketRule, marketRule } from '../shared/stock-rules';
import { StockHolders } from './holders';
import { currenciesOf, fitted, type StockDraft, type StockOrderForm, wishOf } from './order';
import { StockOrderForms } from './order-forms';
import { ordersBeside, purchaseRoad, searchRoad, type StockPurchase } from './road';

/** What an order for shares asks the bank for, step by step. The answers stand in the order. */
@Injectable({ providedIn: 'root' })
export class StockPurchases {
  private readonly animation = inject(AnimationService);
  private readonly forms = inject(StockOrderForms);
  private readonly holders = inject(StockHolders);
  private readonly investor = inject(ChosenInvestor);
  private readonly stocks = inject(StockOrdersApi);
  private readonly store = inject(AppStore);

  /** How shares are ordered on the market of this one. */
  ruleOf({ stockMarket }: StockQuote): MarketRule | undefined {
    return marketRule(this.store.getGlobalConfig().functionsEligible, stockMarket);
  }

  /** Fills in what the customer has not chosen yet. */
  form(): Observable<StockOrderForm> {
    return this.forms.form(this.order).pipe(
      tap((form) => {
        const { order } = this;
        // With the last price and this account he begins, and changes them.
        if (!order.form) {
          order.price = form.quote.lastTradedPrice;
          order.account = this.holders.first(form, order, order.tappedId);
        }
        order.form = form;
        this.choose({});
      }),
    );
  }

  /** What he has typed stays. So does the last quote, where the bank has no other. */
  renewQuote(): Observable<StockQuote> {
    return this.forms.quote(this.order.form?.quote ?? this.order).pipe(
      map((quote) => needed(quote.isUnquoted ? undefined : quote)),
      tap((quote) => {
        const { form } = this.order;
        if (form) this.order.form = { ...form, quote };
      }),
    );
  }

  /** With all that follows from it. With another account, he turns to those whose it is. */
  choose(change: Partial<StockDraft>): void {
    this.investor.choose(change.account ?? {});
    const { order } = this;
    const { form } = order;
    Object.assign(order, change, form && fitted(order, change, form, this.ruleOf(form.quote)));
  }

  /** What the bank makes of the order. Nothing while something is missing. */
  review(): Observable<ReviewedStockOrder | undefined> {
    const { order } = this;
    const wish = order.form && wishOf(order.form.quote, order);
    if (!order.form || !wish || !order.account) return of(undefined);
    const currencies = currenciesOf(order.form.quote, order);
    return this.stocks.brokerageEquityOrderPreprocess(order.account.accountId, wish, currencies).pipe(
      tap({
        next: (reviewed) => (order.reviewed = reviewed),
        // He has taken up the offer, whatever keeps him from ordering now.
        error: (why) => (isRefusal(why) ? this.lookAgain() : this.tellOfOffer('ACCEPTED')),
      }),
    );
  }

  /** After the bank's no: he may have spent or sold elsewhere what the form says that he has. */
  lookAgain(): void {
    purchaseRoad.lookAgain(this.form(), () => {});
  }

  /** He may come back to a list that he has left at another account: it shows the one that he has chosen last. */
  showOrders(order: Pick<StockPurchase, 'account' | 'placing'>): void {
    this.investor.choose(order.account ?? {});
    this.animation.returnTo(ordersBeside(order));
  }

  tellOfOffer(status: 'ACCEPTED' | 'CONVERTED'): void {
    const { offerId } = this.order;
    if (offerId) this.stocks.updateOfferStatus(offerId, status);
    if (status === 'CONVERTED') searchRoad.state.offerId = undefined;
  }

  private get order(): StockPurchase {
    return purchaseRoad.state;
  }
}
