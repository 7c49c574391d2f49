import type { Category, Collection, Offer } from '#legacy/pages/rewards/special-offers/road';
import type { Answers, FormCall, FormStep, Visitor } from '#stand-ins/bank/answer';
import { fromFirstDay } from '#stand-ins/bank/books/first-day';
import { shopOf } from '#stand-ins/bank/books/shops';
import { currentOffers, shopKinds, type SpecialOffer } from '#stand-ins/bank/books/special-offers';
import { Refusal } from '#stand-ins/bank/refusal';
import { stepsBy } from '#stand-ins/bank/steps';

function shownOffer(offer: SpecialOffer, { market }: FormCall<Visitor>): Offer {
  const { code: offerCode, merchant, deal, terms, days, site } = offer;
  return {
    ...{ offerCode, merchant, deal, terms, site },
    validTo: fromFirstDay(days),
    place: shopOf(merchant, market),
  };
}

/** A tab for each group that has offers. */
const begin: FormStep<Visitor> = (call) => {
  const offers = currentOffers();
  const groups = [...new Set(offers.map(({ kind }) => shopKinds[kind].group))];
  const tabs: Collection[] = groups.map((name) => ({
    name,
    offers: offers.filter(({ kind }) => shopKinds[kind].group === name).map((one) => shownOffer(one, call)),
  }));
  return { transID: 'specialOffers', tabs };
};

const field = 'merchantType';

const getSearchCriteria: FormStep<Visitor> = () => ({
  categories: Object.entries(shopKinds).map(([filter, { name }]): Category => ({
    name,
    selected: field,
    filter,
  })),
});

const getOffers: FormStep<Visitor> = (call) => {
  const { [field]: wanted = '' } = call.fields;
  if (!Object.hasOwn(shopKinds, wanted)) throw new Refusal('NO_SUCH_CATEGORY', 'There is no such category.');
  const found = currentOffers()
    .filter(({ kind }) => kind === wanted)
    .map((offer) => shownOffer(offer, call));
  return found.length > 0 ? { offers: found } : { transID: 'splOffr_error' };
};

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
    pages: {
      'splOffers-search': {
        action: 'QVJ/specialOffers/flow.action',
        transitions: [{ name: 'specialOffers', view: 'kettro-splOffers' }],
        step: stepsBy<Visitor>({ '': begin, getSearchCriteria, getOffers }),
      },
    },
  },
};
