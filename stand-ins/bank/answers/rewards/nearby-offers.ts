/*
 * Gives the phone the current offers of merchants that have a shop, and gives the app a category
 * rule for each group among such merchants.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { hasShop } from '#stand-ins/bank/books/shops';
import { currentOffers, shopKinds, specialOffers } from '#stand-ins/bank/books/special-offers';

const groupOf = ({ kind }: (typeof specialOffers)[number]) => shopKinds[kind].group;

/**
 * Worked out once on loading, from specialOffers and not from the current ones, so a category may
 * have no offer at the moment. Two shops of one group give a single rule, because they share the
 * key.
 */
const shops = specialOffers.filter(({ merchant }) => hasShop(merchant));

/** The phone finds the offers; the bank gives it those of the city, and the app its pages. */
export const nearbyOffers: Answers = {
  ways: [
    {
      group: 'Rewards',
      label: 'Nearby offers',
      key: 'lboSettings',
      isLegacy: true,
      shows: 'Nearby offers',
    },
  ],
  rules: {
    legacy: {
      LBOCategoryRules: Object.fromEntries(shops.map((offer) => [groupOf(offer), { selection: 'true' }])),
    },
  },
  forms: { 'lboSettings/ktro_common_noForm': { '': () => ({}) } },
  pages: { lboSettings: { action: 'OFR/lbo/settings.action' } },
  visitors: {
    phone: {
      // Filtered anew at each call, so the phone follows currentOffers as it changes.
      nearbyOffers: () =>
        currentOffers()
          .filter(({ merchant }) => hasShop(merchant))
          .map((offer) => ({
            offerId: offer.code,
            merchant: offer.merchant,
            deal: offer.deal,
            category: groupOf(offer),
          })),
    },
    forms: { 'offerpage/ktro_common_noForm': { '': () => ({}) } },
    pages: { offerpage: { action: 'OFR/lbo/offers.action' } },
  },
};
