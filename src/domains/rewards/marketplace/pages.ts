/*
 * Lays out the marketplace and the small pages around it as data: blocks that take their content
 * and conditions from providers, and calls that map each outcome a provider returns to the next
 * step. One arrangement reads the marketplace as it is entered and picks the page that suits the
 * market; the two others take what has been read already and lead to start without it. All three
 * share their frame, the shortcuts above and the cards, programmes and services below. The pages
 * after them show a card's benefits, change the card, ask before the concierge opens, and present
 * travel rewards.
 */
import type { Block } from '#core/domains/page';
import {
  block,
  call,
  chips,
  close,
  confirmSheet,
  emptyList,
  enter,
  heading,
  headline,
  into,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  section,
  stay,
  tagged,
  tell,
  toLegacy,
  toNative,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { iconTapped, travelOffersOpened, travelRewardsView } from './tags';
import { conciergeText, text } from './texts';

const market = provider('MarketPlace');
const card = provider('CardBenefits');
const partners = provider('Partners');
const start = open('lvq-pg-marketplace-100');
const offersOfShops = provider('Offers');
const spending = provider('SpendAndGet');
const openList = open('lvq-pg-marketplace-offers');
const noCoupons = open('lvq-pg-marketplace-no-coupons');
const openConcierge = open('lvq-pg-marketplace-concierge');
const openMap = open('lvq-pg-marketplace-map');

/**
 * The keys under follow are the outcomes it can return. For "saved" it returns an object with the
 * same key and arguments for the page, and marks the visit as elsewhere first, so that coming back
 * reads the marketplace anew. The tag exists for "saved" alone; the two other shortcuts yield
 * undefined.
 */
const shortcuts = section({}, [
  block('v2-abt-005', {
    from: into('itemsData', market.shortcuts),
    on: {
      actionClicked: tagged(
        market.getFavouriteSiteCatalyst,
        call(market.follow, {
          coupons: call(offersOfShops.getCouponListAction, {
            goCouponListPage: openList,
            goCouponListPageV2: openList,
            goRewardsErrorPage: noCoupons,
            goRewardsErrorPageV2: noCoupons,
          }),
          saved: open('lvq-pg-savedoffers-000'),
          brands: open('lvq-pg-marketplace-brands'),
        }),
      ),
    },
  }),
]);

/**
 * The scroller holds five offers at most, so the way to see all of them leads to the rest. Its
 * heading, its tiles and that way share one condition and vanish together. The row for the map has
 * none, so it stays even when there are no offers. A tap stores the offerId before the offer's
 * page opens, as the payload itself isn't handed on.
 */
const offers: readonly Block[] = [
  heading(text.Hdr_SelectedForYou, { when: market.hasSelected }),
  block('v2-image-label-group', {
    from: market.selectedForYou,
    when: market.hasSelected,
    viewmode: 'scroller-x-view',
    set: { variation: 'card', imgVariation: 'large' },
    on: {
      buttonClicked: tagged(
        market.getZorvRecommendSiteCatalyst,
        tell(market.setCurrentOfferInfo, { then: open('lvq-pg-marketplace-offer') }),
      ),
    },
  }),
  way(text.Btn_SeeAll, call(offersOfShops.getSelectedForYouListAction, { list: openList }), {
    when: market.hasSelected,
  }),
  heading(text.Hdr_Explore, { when: market.hasCategories }),
  section({}, [
    ways(
      market.categories,
      tagged(market.getExploreSiteCatalyst, call(offersOfShops.openList, { list: openList })),
    ),
  ]),
  heading(text.Hdr_NearYou),
  section({}, [way(text.Btn_Map, tagged(market.getNearYouSiteCatalyst, openMap), { icon: 'c-location' })]),
];

/** Offers that want some spending first, by how far the customer is with them. */
const spendAndEnjoy: readonly Block[] = [
  heading(text.LUMORA_SPENDANDENJOY, { when: spending.hasOffers }),
  chips(text.Lbl_Spending, spending.tabs, tell(spending.updateSelectFilterV2), { when: spending.hasOffers }),
  paragraph(spending.emptyText, { when: spending.hasNoneOfType }),
  section({}, [
    ways(spending.rows, tell(spending.getDetailsCallSNE, { then: open('lvq-pg-spendandget-details') })),
  ]),
];

/**
 * Heading and tiles rest on the same list, which is empty while the visit has no card. A tap marks
 * the visit as elsewhere before it opens the feature's link.
 */
const points: readonly Block[] = [
  heading(text.Hdr_DoMore, { when: market.hasPointsUses }),
  section({}, [
    block('v2-abt-005', {
      from: into('itemsData', market.pointsUses),
      on: { actionClicked: tell(market.getDoMoreWithPointsIconLinkManageOptions) },
    }),
  ]),
];

/**
 * Programmes mark the visit as elsewhere when opened. The two ways below them depend on the
 * customer: a debit card for travel rewards, one of two segments for the concierge.
 */
const more: readonly Block[] = [
  block('v2-card-benefits-tile', {
    from: card.cardTile,
    set: { icon: 'c-chevron-right', isFullCardClicked: true },
    on: { cardClicked: tagged(card.getCardBenefitsSiteCatalyst, open('lvq-pg-marketplace-benefits')) },
  }),
  section({}, [
    ways(
      card.promotion,
      tagged(card.getViewDetailsSiteCatalyst, toNative('CardBenefits', card.getCardBenefitRequest)),
    ),
  ]),
  section({}, [
    ways(market.programmes, tell(market.openProgramme)),
    way(text.Hdr_TravelRewards, open('lvq-pg-marketplace-travel'), {
      icon: 'c-travel',
      when: partners.hasDebitCard,
    }),
    way(text.Btn_Concierge, call(partners.fromMarketplace, { concierge: openConcierge }), {
      icon: 'c-star',
      note: text.Txt_Concierge,
      when: partners.hasConcierge,
    }),
  ]),
];

/**
 * The caller decides how the page is entered and which rows stand between shortcuts and the
 * closing ones. The icon in the header stays here on "opened", because the browser already shows
 * the offers of other cities, and opens the map on "map". Refreshing whenever the page is shown
 * costs nothing as a rule: it returns at once unless the visit is marked as elsewhere.
 */
const arranged = (entry: Parameters<typeof menuPage>[0]['entry'], ...rows: readonly Block[]) =>
  menuPage({
    titleFrom: market.getMarketPlaceHeaderTextV2,
    tag: market.getMarketplaceLoadingSiteCatalyst,
    entry,
    action: {
      icon: 'c-location',
      label: text.Hdr_NearYou,
      onTap: tagged(
        iconTapped('Location'),
        call(market.setHeaderLocationRedirect, { map: openMap, opened: stay }),
      ),
    },
    rows: [shortcuts, ...rows, ...more],
    onShown: tell(market.refreshMarketPlace),
    onBack: leave,
    onPullDown: start,
  });

const openOffersFirst = open('lvq-pg-marketplace-110');
/**
 * The keys must match what marketPlaceInitCall returns. The general arrangement is this very page,
 * so it is entered. The second one fetches the spending offers first and opens its page even if
 * that fails, so that their failure doesn't keep the customer from the marketplace.
 */
const arrive = call(market.marketPlaceInitCall, {
  LUMORA_GENERAL_EMARKETPLACE: enter,
  LUMORA_HK_EMARKETPLACE: call(spending.getOffers, { shown: openOffersFirst, error: openOffersFirst }),
  DEALSANDOFFERS: open('lvq-pg-marketplace-deals'),
  error: open('lvq-pg-marketplace-unavailable'),
});
/**
 * These arrangements read nothing on entry, so they need the marketplace that arrive has put into
 * the visit.
 */
const isOpen = onlyIf(market.isOpen, start);

export const marketplace = arranged(arrive, ...points, ...offers);
/**
 * Alone in showing the spending offers, which arrive requests just before it opens this page.
 */
export const offersFirst = arranged(isOpen, ...offers, ...spendAndEnjoy, ...points);
export const deals = arranged(isOpen, ...offers, ...points);

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const benefits = menuPage({
  titleFrom: card.cardName,
  entry: onlyIf(card.hasCard, start),
  rows: [
    emptyList(card.whyNone),
    block('v2-label-icon-group', { from: card.cardBenefits, set: { variation: 'divider' } }),
    way(text.Btn_CodeOffers, toLegacy('inappoffers'), { icon: 'c-qr' }),
    way(text.Btn_CardOffers, toNative('SavedOffers', card.getUrlInfoForNative), {
      icon: 'c-bookmark',
      when: card.hasSavedOffers,
    }),
    way(text.Btn_OtherCard, open('lvq-pg-marketplace-cards'), { icon: 'c-card', when: card.hasOtherCards }),
  ],
});

/**
 * The bank tells the benefits of the one card it was asked for. A new choice therefore leads to
 * start, not back to the benefits.
 */
export const cards = pickerSheet({
  title: text.Hdr_Cards,
  entry: onlyIf(card.hasCard, start),
  options: card.cardOptions,
  onPick: tell(card.chooseCard, { then: start }),
});

/**
 * The entry call stores the way in, which the tags for the page and both buttons read later.
 * Continuing opens the browser and then closes the sheet; cancelling just closes it.
 */
export const concierge = confirmSheet({
  title: text.Hdr_Concierge,
  tag: partners.getConfirmNavigationSiteCatalyst,
  entry: call(partners.askBefore, { asked: enter }),
  intro: text.Txt_Leave,
  confirm: [
    conciergeText.Lbl_Lbl_confirmNavigationContinue,
    tagged(
      partners.getConfirmNavigationContinueSiteCatalyst,
      tell(partners.openConcierge, { then: close() }),
    ),
  ],
  cancel: [
    conciergeText.Lbl_Lbl_confirmNavigationCancel,
    tagged(partners.getConfirmNavigationCancelSiteCatalyst, close()),
  ],
});

export const travelRewards = menuPage({
  title: text.Hdr_TravelRewards,
  tag: travelRewardsView,
  rows: [headline('c-travel', text.Txt_TravelRewards, text.Txt_TravelRewardsHow)],
  footer: [text.Btn_TravelRewards, tagged(travelOffersOpened, tell(partners.openTravelRewards))],
});
