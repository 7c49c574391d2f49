import { Injectable } from '@angular/core';
import { PageRoad } from '#lumora/providers/page-road';
import type { RewardCard } from '../shared/reward-cards';
import type { ListChoice, Marketplace, Offer, OfferList } from './offers';

interface Visit {
  readonly marketplace?: Marketplace;
  /** Nobody needs one for the offers: it is there for those who have some. */
  readonly cards: readonly RewardCard[];
  readonly card?: RewardCard;
  /** The list that he looks at, and how. */
  readonly choice: ListChoice;
  readonly list?: OfferList;
  readonly merchantName?: string;
  readonly offerId?: string;
  /** Where he has gone, coupons may be deleted and points spent. */
  readonly isElsewhere?: boolean;
}

export const wholeList: ListChoice = { listPage: 'CouponList' };

/** What the customer has before him in the marketplace, for all its pages. */
@Injectable({ providedIn: 'root' })
export class MarketplaceVisit extends PageRoad<Visit> {
  constructor() {
    super(() => ({ cards: [], choice: wholeList }));
  }

  get offers(): readonly Offer[] {
    return this.state.marketplace?.offers ?? [];
  }

  /** What is on the list, as it is known by now: he may have saved some. */
  get listed(): readonly Offer[] {
    const { list } = this.state;
    return (list?.offers ?? []).map(
      (one) => this.offers.find(({ offerId }) => offerId === one.offerId) ?? one,
    );
  }

  /** The one that he looks at. */
  get offer(): Offer | undefined {
    return [...this.offers, ...this.listed].find(({ offerId }) => offerId === this.state.offerId);
  }
}
