import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, switchMap, tap } from 'rxjs';
import { rsData } from '#core/calls/reply';
import { AppStore } from '#core/stores/app-store';
import { usualFirstDay } from '../shared/cash-plan';
import type { FundRecord, FundRelationship, ReviewedPurchase } from '../shared/fund-records';
import { MutualFundApiService } from '../shared/mutual-fund-api';
import { type FundRules, isSome, payerOf, wishOf } from '../shared/fund-purchase';
import { type FundOrder, fundPurchaseRoad } from './road';

const isEqual = (one: object | undefined, other: object | undefined): boolean =>
  JSON.stringify(one) === JSON.stringify(other);

/** What the purchase of a fund asks the bank for, step by step. The answers stand in the order. */
@Injectable({ providedIn: 'root' })
export class FundPurchases {
  private readonly funds = inject(MutualFundApiService);
  private readonly store = inject(AppStore);

  get rules(): FundRules {
    return this.store.getGlobalConfig().functionsEligible.mutualFund ?? {};
  }

  relationships(): Observable<readonly FundRelationship[]> {
    return this.funds.getRelationships().pipe(map((reply) => rsData(reply).relationships));
  }

  /** The fund that the customer has come with. */
  selectedFund(): Observable<FundRecord | undefined> {
    const { selectedFund } = this.order;
    return selectedFund
      ? this.funds.getFundDetail(selectedFund.fundCode, selectedFund.isinCode).pipe(map(rsData))
      : of(undefined);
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

  /** From where the order will be paid, and what the bank makes of it. Nothing where no account can pay. */
  price(): Observable<ReviewedPurchase | undefined> {
    const { order } = this;
    return this.funds.getSettlementAccoutsList(order.fund?.fundCurrencyCode ?? '').pipe(
      switchMap((reply) => {
        order.settlementAccounts = rsData(reply).settlementAccount;
        this.choosePayers();
        return order.settlementAccounts.length ? this.preprocess() : of(undefined);
      }),
    );
  }

  /** What the bank makes of the order as it is now. It takes none twice that it has refused. */
  review(): Observable<ReviewedPurchase | undefined> {
    const { reviewed, reviewedWish, purchase } = this.order;
    const isCurrent = !purchase.refusal && isEqual(wishOf(this.order), reviewedWish);
    return isCurrent ? of(reviewed) : this.price();
  }

  private preprocess(): Observable<ReviewedPurchase | undefined> {
    const { order } = this;
    const wish = wishOf(order);
    if (!wish) return of(undefined);
    return this.funds.preprocess(wish).pipe(
      map(rsData),
      tap((reviewed) => Object.assign(order, { reviewed, reviewedWish: wish })),
    );
  }

  /** What he has chosen stays, as long as it is on offer. */
  private choosePayers(): void {
    const { order } = this;
    const {
      fund,
      settlementAccounts: all,
      transactionAmount: once,
      regularSavingsPlanAmount: monthly,
    } = order;
    if (!fund) return;
    if (isSome(monthly)) order.monthlyStartDate ??= usualFirstDay();
    const known = (id?: string) => all.find(({ accountId }) => accountId === id);
    order.settlementAccount = isSome(once)
      ? (known(order.settlementAccount?.accountId) ?? payerOf(all, fund, once))
      : undefined;
    order.rspSettlementAccount = isSome(monthly)
      ? (known(order.rspSettlementAccount?.accountId) ?? payerOf(all, fund, monthly))
      : undefined;
  }

  private get order(): FundOrder {
    return fundPurchaseRoad.state;
  }
}
