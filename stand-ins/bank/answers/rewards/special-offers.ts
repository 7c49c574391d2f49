/*
 * Shows the offers of shops through a form with three actions: the landing page with its tabs, the
 * list of categories, and the search within one category. A category handed out by
 * `getSearchCriteria` comes back to `getOffers` as the value of a form field. Both listings of
 * offers leave out those that are not current and give the others the same shape.
 */
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import { fromFirstDay } from '#stand-ins/bank/books/first-day';
import { shopOf } from '#stand-ins/bank/books/shops';
import {
  currentOffers,
  shopKinds,
  type SpecialOffer,
  specialOffers as everyOffer,
} from '#stand-ins/bank/books/special-offers';
import { Refusal } from '#stand-ins/bank/refusal';

function shownOffer(offer: SpecialOffer, { market }: FormCall<Visitor>) {
  const { code: offerCode, merchant, deal, terms, days, site } = offer;
  return {
    offerCode,
    merchant,
    deal,
    terms,
    site,
    validTo: fromFirstDay(days),
    place: shopOf(merchant, market),
  };
}

/** A tab for each group, also once its offers have ended. */
function begin(call: FormCall<Visitor>) {
  const offers = currentOffers();
  // The set drops repeated groups and keeps the order in which they first turn up, which is the
  // order of the tabs.
  const groups = [...new Set(everyOffer.map(({ kind }) => shopKinds[kind].group))];
  const tabs = groups.map((name) => ({
    name,
    offers: offers.filter(({ kind }) => shopKinds[kind].group === name).map((one) => shownOffer(one, call)),
  }));
  return { tabs };
}

/**
 * `getSearchCriteria` tells the page this name and `getOffers` reads the field under it, so the
 * two must stay the same.
 */
const field = 'merchantType';

const getSearchCriteria = () => ({
  categories: Object.entries(shopKinds).map(([filter, { name }]) => ({
    name,
    selected: field,
    filter,
  })),
});

function getOffers(call: FormCall<Visitor>) {
  const { [field]: wanted = '' } = call.fields;
  // Looks at own keys only; otherwise a name that objects inherit, such as "toString", would pass
  // for a category.
  if (!Object.hasOwn(shopKinds, wanted)) throw new Refusal('NO_SUCH_CATEGORY', 'There is no such category.');
  const found = currentOffers()
    .filter(({ kind }) => kind === wanted)
    .map((offer) => shownOffer(offer, call));
  // A category without current offers is answered by a code instead of an empty list.
  return found.length > 0 ? { offers: found } : { transID: 'splOffr_error' };
}

/** For everybody who thinks of a card, and for those who have one. */
export const specialOffers: Answers = {
  ways: [
    {
      group: 'Rewards',
      label: 'Special offers',
      key: 'specialOffers',
      isLegacy: true,
      shows: 'Special offers',
      visitor: 'too',
    },
  ],
  visitors: {
    forms: {
      'splOffers-search/splOffers-searchLanding': { '': begin, getSearchCriteria, getOffers },
    },
    pages: { 'splOffers-search': { action: 'QVJ/specialOffers/flow.action' } },
  },
};
