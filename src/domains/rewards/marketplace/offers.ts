/** What shops offer: what the bank says of it, what a list shows, and how a coupon is saved. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';

interface Deal {
  readonly merchantName: string;
  readonly offer: string;
  readonly termsAndConditions: string;
  /** The last day on which it counts. */
  readonly expiresOn: Day;
}

export interface Offer extends Deal {
  readonly offerId: string;
  /** By which the phone knows the shop, too. */
  readonly merchantId: string;
  /** The kind of shop, as the customer reads it. */
  readonly category: string;
  readonly imgSrc: string;
  /** The customer has saved it, and shows this code at the till. */
  readonly promoCode?: string;
  /** He has done so: it counts once. */
  readonly isUsed?: boolean;
  readonly isSelectedForYou: boolean;
  /** Where the shop sells online, and where it stands. */
  readonly site?: string;
  readonly place?: { readonly address: string; readonly latitude: string; readonly longitude: string };
}

/** Comes to whoever pays with the card. */
export type CardBenefit = Deal;

export interface Marketplace {
  /** The most popular first. */
  readonly offers: readonly Offer[];
  /** How many coupons wait in the customer's pocket. */
  readonly savedOfferCount: number;
  /** Of the card that was asked for. */
  readonly cardBenefits: readonly CardBenefit[];
}

export type SavedOffer = Required<Pick<Offer, 'promoCode'>>;

export const sortingRules = ['Popular', 'EndingSoon', 'Merchant'] as const;
export type SortingRule = (typeof sortingRules)[number];

const orders: Readonly<Record<SortingRule, (one: Offer, other: Offer) => number>> = {
  Popular: () => 0,
  EndingSoon: (one, other) => one.expiresOn.localeCompare(other.expiresOn),
  Merchant: (one, other) => one.merchantName.localeCompare(other.merchantName),
};

export interface Choice {
  readonly currentListPage: 'CouponList' | 'SelectedForYouList';
  /** One kind of shop; without it, all. */
  readonly category?: string;
  readonly sortingRule: SortingRule;
}

export const onList = (offers: readonly Offer[], { currentListPage }: Choice): readonly Offer[] =>
  offers.filter(({ isSelectedForYou }) => currentListPage === 'CouponList' || isSelectedForYou);

export const chosenFrom = (offers: readonly Offer[], choice: Choice): readonly Offer[] =>
  onList(offers, choice)
    .filter(({ category }) => !choice.category || category === choice.category)
    .toSorted(orders[choice.sortingRule]);

@Injectable({ providedIn: 'root' })
export class MarketplaceApi extends ApiBase {
  getMarketplace(cardId?: string): Observable<ServiceReply<Marketplace> | null> {
    return this.requestWithoutRow('rewardsMarketplace', 'getMarketplace', { cardId });
  }

  saveOffer({ offerId }: Offer): Observable<ServiceReply<SavedOffer> | null> {
    return this.requestWithoutRow('rewardsMarketplace', 'saveOffer', { offerId });
  }
}
