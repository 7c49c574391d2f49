import { Injectable } from '@angular/core';
import { forkJoin, map, type Observable, tap } from 'rxjs';
import { rsData } from '#core/calls/reply';
import { termsOf } from '../shared/fund-purchase';
import type { FundRecord, PortfolioPurchase, PortfolioTerms } from '../shared/fund-records';
import { OrderPricing } from '../shared/order-pricing';
import { type PortfolioOrder, portfolioRoad } from './road';

/** What the purchase of a portfolio asks the bank for. */
@Injectable({ providedIn: 'root' })
export class PortfolioOrders extends OrderPricing<PortfolioOrder> {
  protected get order(): PortfolioOrder {
    return portfolioRoad.state.order;
  }

  protected get wish(): PortfolioPurchase | undefined {
    const terms = termsOf(this.order);
    return terms && { ...terms, productListing: this.productListing };
  }

  /** What the funds cost together, and from where they can be paid. Amounts that he has entered stay. */
  terms(): Observable<PortfolioTerms> {
    const { order } = this;
    const { relationship, funds } = portfolioRoad.state;
    if (order.relationship?.relationshipId !== relationship?.relationshipId)
      Object.assign(order, { relationship, account: relationship?.mfAccount[0] });
    return forkJoin([
      this.funds.feeUpfront({ productListing: this.productListing }),
      this.funds.getSettlementAccoutsList(funds[0]?.fundCurrencyCode),
    ]).pipe(
      map(([terms, accounts]) => {
        order.settlementAccounts = rsData(accounts).settlementAccount;
        order.fund = rsData(terms);
        return order.fund;
      }),
    );
  }

  /** What the funds hold, and what there is to read of them. */
  details(): Observable<readonly FundRecord[]> {
    const { funds, order } = portfolioRoad.state;
    return forkJoin(funds.map(({ fundCode }) => this.funds.getFundDetail(fundCode).pipe(map(rsData)))).pipe(
      tap((records) => (order.records = records)),
    );
  }

  private get productListing(): PortfolioPurchase['productListing'] {
    return portfolioRoad.state.funds.map(({ fundCode, productAllocationPercentage }) => ({
      fundCode,
      productAllocationPercentage,
    }));
  }
}
