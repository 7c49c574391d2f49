import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of, take, tap } from 'rxjs';
import { rsData } from '#core/calls/reply';
import { FundCampaign, portfolioCampaign } from '../shared/fund-campaign';
import { accountsOf, termsOf } from '../shared/fund-purchase';
import type { FundRecord, PortfolioPurchase } from '../shared/fund-records';
import { OrderPricing } from '../shared/order-pricing';
import { type PortfolioTerms, termsOf as portfolioTerms } from './portfolio';
import { type PortfolioOrder, portfolioRoad } from './road';

/** What the purchase of a portfolio asks the bank for. */
@Injectable({ providedIn: 'root' })
export class PortfolioOrders extends OrderPricing<PortfolioOrder> {
  private readonly campaign = inject(FundCampaign);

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
    if (relationship && order.relationship?.relationshipId !== relationship.relationshipId)
      Object.assign(order, { relationship, ...accountsOf(relationship) });
    const { fundCurrencyCode = '' } = funds[0] ?? {};
    return forkJoin([
      forkJoin(funds.map(({ fundCode }) => this.funds.getFundToBuy(fundCode))),
      this.campaign.offerFor(fundCurrencyCode, portfolioCampaign).pipe(take(1)),
      relationship
        ? this.funds.getPayers(relationship, order.account, fundCurrencyCode, 'BUY_AMOUNT')
        : of([]),
    ]).pipe(
      map(([records, offer, settlementAccounts]) => {
        const fund = { ...portfolioTerms(funds, records), offer };
        Object.assign(order, { fund, records, settlementAccounts });
        return fund;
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
