/** What shops offer: what the bank says of it, what its lists hold, and how a coupon is saved. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Having, isYes, listedIfTold, listedOrNone, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { type Choices, choicesIn } from '../shared/choices';

interface Deal {
  readonly merchantName: string;
  readonly offer: string;
  readonly termsAndConditions: string;
  /** The last day on which it counts. */
  readonly expiresOn?: Day;
}

export interface Offer extends Deal {
  readonly offerId: string;
  /** By which the phone knows the shop, too. */
  readonly merchantId?: string;
  /** The kind of shop, as the customer reads it. */
  readonly category: string;
  readonly imgSrc?: string;
  /** The customer has saved it, and shows this code at the till. */
  readonly promoCode?: string;
  /** He has done so: it counts once. */
  readonly isUsed: boolean;
  readonly isSelectedForYou: boolean;
  /** Where the shop sells online, where it stands, and where that is on the map. */
  readonly site?: string;
  readonly address?: string;
  readonly position?: { readonly lat: number; readonly lng: number };
}

/** Of an offer without a picture. */
export const icon = 'c-offer';

/** Comes to whoever pays with the card. */
type CardBenefit = Deal;

/** How the bank praises a card. */
interface CardPromotion {
  readonly cardDesc?: string;
  readonly buttonLftText?: string;
  readonly cardBenfts?: string;
  /** "native…": the phone has a page for such cards. */
  readonly linkUrl?: string;
  /** Where the phone keeps the offers that he has saved for it. */
  readonly savedOffersUrl?: string;
}

export interface Marketplace {
  /** As the market calls it. */
  readonly title?: string;
  /** Where offers of other cities are. */
  readonly moreCityUrl?: string;
  /** Shops by their names, each with its id. */
  readonly brands: ReadonlyMap<string, string>;
  /** Kinds of shops, each with the filter that leaves only these in a list. */
  readonly exploreData: readonly { readonly payload: string; readonly labelContent: string }[];
  /** The most popular first. Nothing where the bank doesn't say which there are. */
  readonly offers?: readonly Offer[];
  /** How many coupons wait in the customer's pocket. */
  readonly savedOfferCount?: number;
  /** Of the card that was asked for, if the bank tells them. */
  readonly cardBenefits?: readonly CardBenefit[];
  readonly cardPromotion: CardPromotion;
}

export interface OfferList extends Choices {
  readonly headerText?: string;
  readonly offers: readonly Offer[];
}

/** A list, and how the customer wants it. */
export interface ListChoice {
  readonly listPage: 'CouponList' | 'SelectedForYouList';
  readonly sortingRule?: string;
  readonly filterUrl?: string;
}

@Injectable({ providedIn: 'root' })
export class MarketplaceApi extends ApiBase {
  getMarketplace(cardId?: string) {
    return this.call('rewardsMarketplace/getMarketplace', { body: { cardId } }).pipe(map(marketplaceIn));
  }

  /** The bank sorts and filters. */
  getOfferList({ listPage, sortingRule, filterUrl }: ListChoice) {
    const body = { listPage, sortingRule, filterUrl };
    return this.call('rewardsMarketplace/getOfferList', { body }).pipe(
      map(({ headerText, offers, ...told }): OfferList => ({
        headerText,
        offers: listed('offerId', offers).map(offerIn),
        ...choicesIn(told),
      })),
    );
  }

  saveOffer({ offerId }: Pick<Offer, 'offerId'>) {
    return this.call('rewardsMarketplace/saveOffer', { body: { offerId } });
  }
}

function marketplaceIn(told: Reply<'rewardsMarketplace/getMarketplace'>): Marketplace {
  const { carousels = [], exploreData, offers, cardBenefits, cardsData = [] } = told;
  const tiles = carousels
    .filter(({ carouselDisplayName }) => carouselDisplayName === 'Brands')
    .flatMap(({ carouselItems = [] }) => carouselItems);
  return {
    title: carousels.find(({ carouselCode }) => carouselCode === 'HEADING_1')?.carouselDisplayName,
    moreCityUrl: told.moreCityUrl,
    brands: new Map(
      tiles.flatMap(({ tile: { tileDisplayName, tileId } = {} }) =>
        tileDisplayName && tileId ? [[tileDisplayName, tileId] as const] : [],
      ),
    ),
    exploreData: listedOrNone('labelContent', listedOrNone('payload', exploreData?.actionBtnOptions)),
    offers: listedIfTold('offerId', offers)?.map(offerIn),
    savedOfferCount: numberIn(told.savedOfferCount),
    cardBenefits: cardBenefits?.map(dealIn),
    cardPromotion: cardsData[0] ?? {},
  };
}

/** One without words of its own goes by its shop's name. */
const dealIn = ({
  merchantName = '',
  offer = merchantName,
  termsAndConditions = '',
  expiresOn,
}: EntryOf<Reply<'rewardsMarketplace/getMarketplace'>['cardBenefits']>): Deal => ({
  merchantName,
  offer,
  termsAndConditions,
  expiresOn,
});

type Told = Having<'offerId', EntryOf<Reply<'rewardsMarketplace/getMarketplace'>['offers']>>;

function offerIn({ offerId, category = '', imgSrc, place, ...told }: Told): Offer {
  const [lat, lng] = [numberIn(place?.latitude), numberIn(place?.longitude)];
  return {
    ...dealIn(told),
    offerId,
    merchantId: told.merchantId,
    category,
    imgSrc,
    promoCode: told.promoCode,
    isUsed: isYes(told.isUsed),
    isSelectedForYou: isYes(told.isSelectedForYou),
    site: told.site,
    address: place?.address,
    position: lat !== undefined && lng !== undefined ? { lat, lng } : undefined,
  };
}
