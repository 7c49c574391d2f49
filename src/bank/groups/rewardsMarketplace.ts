import { id, loose, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const deal = {
  merchantName: text,
  offer: text,
  termsAndConditions: text,
  /** The last day on which it counts. */
  expiresOn: text,
};

const offer = {
  ...deal,
  offerId: id,
  /** By which the phone knows the shop, too. */
  merchantId: text,
  /** The kind of shop, as the customer reads it. */
  category: text,
  /** An icon's name, or the address of a picture. */
  imgSrc: text,
  /** The customer has saved it, and shows this code at the till. */
  promoCode: text,
  /** He has done so: it counts once. */
  isUsed: loose,
  isSelectedForYou: loose,
  /** Where the shop sells online, and where it stands. */
  site: text,
  place: { address: text, latitude: text, longitude: text },
};

/** What shops offer, and what comes with the customer's cards. */
export const rewardsMarketplace = {
  /** All that the first page shows. */
  'rewardsMarketplace/getMarketplace': {
    body: { cardId: maybe(text) },
    reply: {
      /** "HEADING_1" is called as the page is. The one that is called "Brands" has the shops. */
      carousels: [
        {
          carouselCode: text,
          carouselDisplayName: text,
          carouselItems: [{ tile: { tileId: text, tileDisplayName: text } }],
        },
      ],
      /** Where offers of other cities are. */
      moreCityUrl: text,
      /** Kinds of shops, each with the filter that leaves only these in a list. */
      exploreData: { actionBtnOptions: [{ payload: id, labelContent: text }] },
      /** The most popular first. */
      offers: [offer],
      /** How many coupons wait in the customer's pocket. */
      savedOfferCount: number,
      /** Of the card that was named. */
      cardBenefits: [deal],
      /** How the bank praises the same card. The first counts. */
      cardsData: [
        {
          cardDesc: text,
          buttonLftText: text,
          cardBenfts: text,
          /** An address, or "native" for the phone's page about cards of its organisation and logo. */
          linkUrl: text,
          /** Where the phone keeps the offers that the customer has saved for it. */
          savedOffersUrl: text,
        },
      ],
    },
  },

  /** One of its lists, in an order and of a kind that the list itself has named before. */
  'rewardsMarketplace/getOfferList': {
    body: {
      listPage: word('CouponList', 'SelectedForYouList'),
      sortingRule: maybe(text),
      filterUrl: maybe(text),
    },
    reply: {
      headerText: text,
      sortingListResponse: { headerText: text, sortingList: [{ sortingRule: id, title: text }] },
      filterList: [{ filterUrl: id, title: text }],
      offers: [offer],
    },
  },

  /** Saves an offer for the customer, and gives the code for the till. */
  'rewardsMarketplace/saveOffer': {
    body: { offerId: text },
    reply: { promoCode: text },
  },
} as const satisfies ServiceRows;
