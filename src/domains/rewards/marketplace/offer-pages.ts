/*
 * Describes the pages for offers, coupons, brands and shops as data, tying the providers'
 * functions to rows, blocks and buttons. Where a call can end in several ways, the map beside it
 * says where each outcome leads. Pages that rest on an earlier step check for it on entry and
 * otherwise turn to the start page. A tap on a row first records the choice in the visit and then
 * opens the page that reads it.
 */
import {
  block,
  button,
  call,
  chips,
  close,
  details,
  emptyList,
  enter,
  errorSheet,
  heading,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { savedCouponsOpened } from './tags';
import { text } from './texts';

const offers = provider('Offers');
const market = provider('MarketPlace');
const start = open('lvq-pg-marketplace-100');
const isOpen = onlyIf(market.isOpen, start);
/**
 * The choice has to be recorded before the page opens, since that page's entry asks
 * offers.hasOffer and would otherwise turn to the start.
 */
const look = tell(offers.choose, { then: open('lvq-pg-marketplace-offer') });
const openMerchant = open('lvq-pg-marketplace-brand');

const onShown = tell(market.refreshMarketPlace);
const savedCoupons = tagged(
  savedCouponsOpened,
  call(market.openSaved, { saved: open('lvq-pg-savedoffers-000') }),
);

/**
 * One body for two ways in: list expects a list that is already in the visit, coupons fetches one
 * on entry. Filtering stays on the page, because the new list takes the place of the old one in
 * the visit.
 */
const listed = (entry: Parameters<typeof menuPage>[0]['entry']) =>
  menuPage({
    titleFrom: offers.getListHeader,
    entry,
    onShown,
    action: { icon: 'c-sort', label: text.Btn_Sort, onTap: open('lvq-pg-marketplace-sort') },
    rows: [
      chips(
        text.Lbl_Filter,
        offers.categories,
        tagged(offers.getCouponListFilterClickSiteCatalyst, call(offers.filter, { list: stay })),
      ),
      paragraph(text.Txt_NothingListed, { when: offers.isEmpty }),
      ways(offers.list, look),
      way(text.Btn_SavedCoupons, savedCoupons, { icon: 'c-bookmark' }),
    ],
  });

export const list = listed(onlyIf(offers.hasList, start));

/** For who comes from the phone. */
export const coupons = listed(
  call(offers.getCouponListFromNativeAction, {
    list: enter,
    error: open('lvq-pg-marketplace-no-coupons'),
  }),
);

/**
 * Leads back to the coupons page, whose entry asks for the list anew.
 */
export const noCoupons = unavailablePage({
  title: text.Hdr_Unavailable,
  start: open('lvq-pg-marketplace-coupons'),
});

/**
 * Picking a rule fetches the list again in that order, and the sheet closes only on the outcome
 * 'list'.
 */
export const sorting = pickerSheet({
  titleFrom: offers.getSortingHeader,
  entry: onlyIf(offers.hasList, start),
  options: offers.sortingOptions,
  noResult: text.Txt_NoSorting,
  onPick: call(offers.sort, { list: close() }),
});

/**
 * The two footer buttons exclude each other, as both go by whether the offer has a promoCode.
 * After a successful save it is enough to stay: the provider has put the saved coupon into the
 * visit, so the second button takes the place of the first.
 */
export const offer = page({
  title: text.Hdr_Offer,
  entry: onlyIf(offers.hasOffer, start),
  onShown,
  blocks: [
    block('v2-image-label-group', {
      from: offers.offerCard,
      set: { variation: 'card', imgVariation: 'large' },
    }),
    details(offers.offerDetails),
    way(text.Btn_Site, tell(offers.openSite), { icon: 'c-globe', when: offers.hasSite }),
    heading(text.Hdr_Terms),
    paragraph(offers.terms),
  ],
  footer: [
    button(
      text.Btn_Save,
      call(offers.getPromoCodeForCoupon, {
        savedCouponSuccess: stay,
        refused: open('lvq-pg-marketplace-not-saved'),
        unknown: start,
      }),
      { when: offers.canSave },
    ),
    button(text.Btn_SavedCoupons, savedCoupons, { when: offers.isSaved, look: 'secondary' }),
  ],
});

export const notSaved = errorSheet({ title: text.Hdr_NotSaved });

export const brands = menuPage({
  title: text.Hdr_Brands,
  entry: isOpen,
  rows: [
    emptyList(offers.whyNoMerchants),
    ways(offers.merchants, tell(offers.getMerchantListItemId, { then: openMerchant })),
  ],
});

/**
 * Serves a shop picked from a list or the map as well as one that a link leads to, so the entry is
 * a call with four outcomes and not a plain check.
 */
export const brand = menuPage({
  titleFrom: offers.getMerchantDetailHeader,
  entry: call(market.setMerchantDetailFromNative, {
    shown: enter,
    start,
    none: open('lvq-pg-marketplace-no-merchant'),
    error: open('lvq-pg-marketplace-unavailable'),
  }),
  rows: [
    block('v2-map', { from: offers.merchantMap, set: { zoom: 16 } }),
    details(offers.merchantAddress),
    emptyList(offers.whyNoMerchantOffers),
    ways(offers.merchantOffers, look),
  ],
});

export const noMerchant = unavailablePage({
  title: text.Hdr_NoMerchant,
  message: text.Txt_NoMerchant,
  also: [text.Btn_OtherOffers, start],
});

/**
 * Markers and rows lead to the same page. A marker gives the shop by its label, a row by its
 * payload.
 */
export const map = menuPage({
  title: text.Hdr_NearYou,
  entry: isOpen,
  rows: [
    block('v2-map', {
      from: offers.shopsMap,
      on: { markerClicked: tell(offers.getMerchantAt, { then: openMerchant }) },
    }),
    emptyList(offers.whyNoShops),
    ways(offers.shops, tell(offers.getMerchantListItemId, { then: openMerchant })),
  ],
});
