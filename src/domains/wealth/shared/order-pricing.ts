import { inject } from '@angular/core';
import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { rsData } from '#core/calls/reply';
import { AppStore } from '#core/stores/app-store';
import { choosePayers, type FundRules, type PricedOrder } from './fund-purchase';
import type { FundPurchase, FundRelationship, PortfolioPurchase, ReviewedPurchase } from './fund-records';
import { MutualFundApiService } from './mutual-fund-api';

/** No account of the customer can pay for the order. */
export class NoPayer extends Error {}

const isEqual = (one: object | undefined, other: object | undefined): boolean =>
  JSON.stringify(one) === JSON.stringify(other);

/** What a purchase of funds asks the bank for, step by step. The answers stand in the order. */
export abstract class OrderPricing<Order extends PricedOrder> {
  protected readonly funds = inject(MutualFundApiService);
  private readonly store = inject(AppStore);

  protected abstract get order(): Order;
  /** What the bank is asked to price. Nothing while something is missing. */
  protected abstract get wish(): FundPurchase | PortfolioPurchase | undefined;

  get rules(): FundRules {
    return this.store.getGlobalConfig().functionsEligible.mutualFund ?? {};
  }

  relationships(): Observable<readonly FundRelationship[]> {
    return this.funds.getRelationships().pipe(map((reply) => rsData(reply).relationships));
  }

  /** After he has opened one. */
  renewAccounts(): Observable<unknown> {
    const { order } = this;
    return this.relationships().pipe(
      tap((all) => {
        const { relationship, account } = order;
        order.relationship = all.find((one) => one.relationshipId === relationship?.relationshipId);
        order.account = account ?? order.relationship?.mfAccount[0];
      }),
    );
  }

  /** From where the order will be paid, and what the bank makes of it. Fails as `NoPayer` where no account can pay. */
  price(): Observable<ReviewedPurchase> {
    const { order } = this;
    return this.funds.getSettlementAccoutsList(order.fund?.fundCurrencyCode ?? '').pipe(
      switchMap((reply) => {
        order.settlementAccounts = rsData(reply).settlementAccount;
        choosePayers(order);
        if (!order.settlementAccounts.length) throw new NoPayer();
        return this.preprocess();
      }),
    );
  }

  /** What the bank makes of the order as it is now. It takes none twice that it has refused. */
  review(): Observable<ReviewedPurchase> {
    const { reviewed, reviewedWish, purchase } = this.order;
    const isCurrent = !purchase.refusal && isEqual(this.wish, reviewedWish);
    return reviewed && isCurrent ? of(reviewed) : this.price();
  }

  private preprocess(): Observable<ReviewedPurchase> {
    const { order, wish } = this;
    if (!wish) throw new Error('The order is not whole');
    return this.funds.preprocess(wish).pipe(
      map(rsData),
      tap((reviewed) => Object.assign(order, { reviewed, reviewedWish: wish })),
    );
  }
}
