import { Injectable } from '@angular/core';
import { Flow } from '#lumora/providers/flow';
import type { RewardCard } from '../shared/reward-cards';
import type { Choice, Marketplace, Offer } from './offers';

interface Visit {
  readonly marketplace?: Marketplace;
  /** Nobody needs one for the offers: it is there for those who have some. */
  readonly cards: readonly RewardCard[];
  readonly card?: RewardCard;
  /** The list that he looks at, and how. */
  readonly choice: Choice;
  readonly merchantName?: string;
  readonly offerId?: string;
  /** Where he has gone, coupons may be deleted and points spent. */
  readonly isElsewhere?: boolean;
}

export const wholeList: Choice = { currentListPage: 'CouponList', sortingRule: 'Popular' };

/** What the customer has before him in the marketplace, for all its pages. */
@Injectable({ providedIn: 'root' })
export class MarketplaceVisit extends Flow<Visit> {
  constructor() {
    super(() => ({ cards: [], choice: wholeList }));
  }

  get offers(): readonly Offer[] {
    return this.state.marketplace?.offers ?? [];
  }

  /** The one that he looks at. */
  get offer(): Offer | undefined {
    return this.offers.find(({ offerId }) => offerId === this.state.offerId);
  }
}
