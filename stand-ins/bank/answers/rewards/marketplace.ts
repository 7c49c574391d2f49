/*
 * Answers three requests about shop offers: a page that gathers them, a list that can be filtered
 * and sorted, and a call that keeps one offer as a coupon. The page and the list both draw on
 * offersTo, which joins the current offers with the customer's coupons and spending, so an offer
 * has the same shape in both. Saving looks the offer up afresh among the current ones and returns
 * the promo code that saveCoupon gives. The offer's code serves as the coupon's id, and that link
 * lets later reads show the code and whether it was used.
 */
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { offersOn } from '#stand-ins/bank/books/card-offers';
import { pocketOf, saveCoupon, usedCoupons } from '#stand-ins/bank/books/coupons';
import { fromFirstDay } from '#stand-ins/bank/books/first-day';
import { shopOf } from '#stand-ins/bank/books/shops';
import { currentOffers, merchantIdOf, shopKinds } from '#stand-ins/bank/books/special-offers';
import { goesTo } from '#stand-ins/bank/books/spending';
import { cardInUse } from '#stand-ins/bank/cards';
import { countryOf } from '#stand-ins/bank/markets';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * The keys are the groups of shopKinds, and their order is the order in which kindsOf lists them.
 * A group without an entry here would have no picture and no filter.
 */
const pictures = { Dining: 'c-dining', Shopping: 'c-shopping', Travel: 'c-travel', Leisure: 'c-voucher' };

/**
 * The list compares a filterUrl with this whole string instead of parsing it, so both sides have
 * to be built here: 'Dining' gives 'offers?kind=Dining'.
 */
const kindUrl = (kind: string) => `offers?kind=${kind}`;
/**
 * A group without offers is left out, so no button or filter leads to an empty list.
 */
const kindsOf = (offers: ReturnType<typeof offersTo>) =>
  Object.keys(pictures).filter((kind) => offers.some(({ category }) => category === kind));

function offersTo({ customer, market }: Call) {
  // Used coupons are kept apart from the pocket. An offer therefore stays marked as used, and
  // keeps its promo code, after its coupon has been deleted from the pocket.
  const [pocket, used] = [pocketOf(customer), usedCoupons(customer)];
  return currentOffers().map(({ code, kind, merchant, deal, terms, days, site }) => ({
    offerId: code,
    merchantId: merchantIdOf(merchant),
    merchantName: merchant,
    offer: deal,
    category: shopKinds[kind].group,
    imgSrc: pictures[shopKinds[kind].group],
    termsAndConditions: terms,
    expiresOn: fromFirstDay(days),
    promoCode: used.get(code) ?? pocket.find(({ couponId }) => couponId === code)?.promoCode,
    isUsed: used.has(code),
    isSelectedForYou: goesTo(customer.books, merchant),
    site: site?.address,
    place: shopOf(merchant, market),
  }));
}

function marketplace(call: ServiceCall) {
  const { customer, market } = call;
  // The card is optional. Without a cardId there is no lookup, cardBenefits stays empty and
  // cardsData is undefined.
  const card = call.body['cardId'] ? cardInUse(call) : undefined;
  const cardBenefits = card ? offersOn(card) : [];
  const offers = offersTo(call);
  // Keyed by the shop's name, so a shop with three offers gets one tile, at the place of its first
  // offer.
  const brands = new Map(offers.map(({ merchantName, merchantId }) => [merchantName, merchantId]));
  // The saved count takes only entries with a couponId, which leaves out vouchers. They must be
  // unused, and one that expires today still counts.
  return {
    carousels: [
      {
        carouselCode: 'HEADING_1',
        carouselDisplayName: countryOf(market) === 'SG' ? 'Deals and offers' : 'Marketplace',
      },
      {
        carouselCode: 'BRANDS',
        carouselDisplayName: 'Brands',
        carouselItems: [...brands].map(([tileDisplayName, tileId]) => ({
          tile: { tileId, tileDisplayName },
        })),
      },
    ],
    moreCityUrl: countryOf(market) === 'HK' ? 'https://offers.quenlo.example/cities' : undefined,
    exploreData: {
      actionBtnOptions: kindsOf(offers).map((kind) => ({ payload: kindUrl(kind), labelContent: kind })),
    },
    savedOfferCount: pocketOf(customer).filter(
      ({ couponId, isUsed, expiresOn }) => couponId && !isUsed && expiresOn >= today(),
    ).length,
    offers,
    // A code or an enrolment has to be asked for; these come to whoever pays with the card.
    cardBenefits: cardBenefits
      .filter(({ redeemedBy }) => redeemedBy === 'card')
      .map(({ merchant, deal, terms, days }) => ({
        merchantName: merchant,
        offer: deal,
        termsAndConditions: terms,
        expiresOn: fromFirstDay(days),
      })),
    cardsData: card && [
      {
        cardDesc: card.name,
        buttonLftText: 'View details',
        cardBenfts: 'More for you in shops and abroad',
        linkUrl: 'nativeCardBenefits',
        savedOffersUrl: 'savedOffers',
      },
    ],
  };
}

type Offer = ReturnType<typeof offersTo>[number];

/**
 * One table gives the titles that the app shows, the rules that the request may name and the
 * comparators, so a new sorting needs only an entry here. Popularity compares everything as equal;
 * since toSorted is stable, the offers keep the order of currentOffers.
 */
const sorting = [
  { sortingRule: 'POPULARITY', title: 'Most popular first', order: () => 0 },
  {
    sortingRule: 'END_DATE',
    title: 'Ending soon first',
    order: (one: Offer, other: Offer) => one.expiresOn.localeCompare(other.expiresOn),
  },
  {
    sortingRule: 'MERCHANT',
    title: 'By shop',
    order: (one: Offer, other: Offer) => one.merchantName.localeCompare(other.merchantName),
  },
];

/**
 * A sortingRule outside the table fails the parse, while a missing one is allowed and leaves the
 * offers unsorted.
 */
const listed = v.object({
  listPage: v.picklist(['CouponList', 'SelectedForYouList']),
  sortingRule: v.optional(v.picklist(sorting.map(({ sortingRule }) => sortingRule))),
  filterUrl: v.optional(v.string()),
});

function list(call: ServiceCall) {
  const { listPage, sortingRule, filterUrl } = v.parse(listed, call.body);
  const order = sorting.find((one) => one.sortingRule === sortingRule)?.order ?? (() => 0);
  // The filters are made from this list before filterUrl narrows it, so the other choices remain
  // on offer. With dining and travel offers, 'offers?kind=Dining' returns the dining ones and
  // still both filters.
  const all = offersTo(call).filter((offer) => listPage === 'CouponList' || offer.isSelectedForYou);
  return {
    sortingListResponse: {
      headerText: 'Sorting Options',
      sortingList: sorting.map(({ sortingRule: rule, title }) => ({ sortingRule: rule, title })),
    },
    filterList: kindsOf(all).map((kind) => ({ filterUrl: kindUrl(kind), title: kind })),
    offers: all.filter(({ category }) => !filterUrl || filterUrl === kindUrl(category)).toSorted(order),
  };
}

const wanted = v.object({ offerId: v.string() });

function saveOffer({ customer, body }: ServiceCall) {
  const { offerId } = v.parse(wanted, body);
  // The app may still show an offer that has ended meanwhile, so only the current ones count here.
  const offer = currentOffers().find(({ code }) => code === offerId);
  if (!offer) throw new Refusal('NO_SUCH_OFFER', 'The shop has ended this offer.');
  // The offer's code becomes the couponId. offersTo finds the promo code by it, and the pocket
  // records use under it.
  const { code: couponId, merchant: merchantName, kind, deal, terms, days } = offer;
  const category = shopKinds[kind].group;
  const expiresOn = fromFirstDay(days);
  const coupon = { couponId, merchantName, category, offer: deal, terms, expiresOn };
  return { promoCode: saveCoupon(customer, coupon).promoCode };
}

/**
 * Both markets' entries open the same page and differ only in the heading they expect, which has
 * to match the one that marketplace picks by country.
 */
const way = { group: 'Rewards', label: 'Marketplace', key: 'LUMORA_EMARKETPLACEV2' } as const;

/** What shops offer to all customers, and what comes with their cards. */
export const rewardsMarketplace: Answers = {
  ways: [
    { ...way, shows: 'Marketplace', markets: ['RU', 'HK'] },
    { ...way, shows: 'Deals and offers', markets: ['SG'] },
    {
      group: 'Rewards',
      label: 'Offers of one shop',
      key: 'LUMORA_MERCHANT',
      params: { merchantId: merchantIdOf('Green Bowl') },
      shows: 'Green Bowl',
    },
    { group: 'Rewards', label: 'Coupons of shops', key: 'LUMORA_COUPONLIST', shows: 'Coupons' },
  ],
  markets: {
    HK: { featureRules: { lvqV2MarketplaceHkReshuffle: true } },
    SG: {
      featureRules: {
        isMarketplaceInForYouEnabled: true,
        isForYouEnabled: true,
        isForYouRewardsTabEnabled: true,
      },
    },
  },
  services: {
    'rewardsMarketplace/getMarketplace': marketplace,
    'rewardsMarketplace/getOfferList': list,
    'rewardsMarketplace/saveOffer': saveOffer,
  },
};
