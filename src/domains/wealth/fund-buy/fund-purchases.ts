/*
 * Ties the shared pricing of orders to the fund purchase under way, and fetches the fund that the
 * customer came with.
 */
import { inject, Injectable } from '@angular/core';
import { type Observable, of } from 'rxjs';
import { wishOf } from '../shared/fund-purchase';
import type { FundPurchase, PricedFund } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { OrderPricing } from '../shared/order-pricing';
import { type FundOrder, fundPurchaseRoad } from './road';

/** What the purchase of a fund asks the bank for. */
@Injectable({ providedIn: 'root' })
export class FundPurchases extends OrderPricing {
  private readonly funds = inject(FundsApi);

  /**
   * Read from the road at each access instead of being kept, because this service lives as long as
   * the app while orders change.
   */
  protected get order(): FundOrder {
    return fundPurchaseRoad.state;
  }

  protected get wish(): FundPurchase | undefined {
    return wishOf(this.order);
  }

  /** The fund that the customer has come with. */
  selectedFund(): Observable<PricedFund | undefined> {
    const { selectedFund } = this.order;
    // Without a selected fund the bank isn't asked; the caller still gets one value, undefined.
    return selectedFund
      ? this.funds.getFundToBuy(selectedFund.fundCode, selectedFund.isinCode)
      : of(undefined);
  }
}
