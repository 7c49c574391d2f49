/*
 * Registers the marketplace: its providers, its pages and the link keys that lead into it. Both
 * tables hold functions that import a module only when called, so that code is loaded when it is
 * needed. The types of the tables are also added to the shared names, which keeps both in step.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names that provider() is given in the pages, such as 'Offers', so a renamed key
 * has to be changed there too.
 */
const providers = {
  MarketPlace: () => import('./provider').then((m) => m.MarketPlaceFdm),
  CardBenefits: () => import('./card-provider').then((m) => m.CardBenefitsFdm),
  Partners: () => import('./partners-provider').then((m) => m.PartnersFdm),
  Offers: () => import('./offers-provider').then((m) => m.OffersFdm),
};
/**
 * Several entries import the same module and pick one export each. The module itself is loaded
 * once, however many of its pages are opened.
 */
const pages = {
  'lvq-pg-marketplace-100': () => import('./pages').then((m) => m.marketplace),
  'lvq-pg-marketplace-110': () => import('./pages').then((m) => m.offersFirst),
  'lvq-pg-marketplace-deals': () => import('./pages').then((m) => m.deals),
  'lvq-pg-marketplace-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-marketplace-benefits': () => import('./pages').then((m) => m.benefits),
  'lvq-pg-marketplace-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-marketplace-concierge': () => import('./pages').then((m) => m.concierge),
  'lvq-pg-marketplace-travel': () => import('./pages').then((m) => m.travelRewards),

  'lvq-pg-marketplace-offers': () => import('./offer-pages').then((m) => m.list),
  'lvq-pg-marketplace-coupons': () => import('./offer-pages').then((m) => m.coupons),
  'lvq-pg-marketplace-no-coupons': () => import('./offer-pages').then((m) => m.noCoupons),
  'lvq-pg-marketplace-sort': () => import('./offer-pages').then((m) => m.sorting),
  'lvq-pg-marketplace-offer': () => import('./offer-pages').then((m) => m.offer),
  'lvq-pg-marketplace-not-saved': () => import('./offer-pages').then((m) => m.notSaved),
  'lvq-pg-marketplace-brands': () => import('./offer-pages').then((m) => m.brands),
  'lvq-pg-marketplace-brand': () => import('./offer-pages').then((m) => m.brand),
  'lvq-pg-marketplace-no-merchant': () => import('./offer-pages').then((m) => m.noMerchant),
  'lvq-pg-marketplace-map': () => import('./offer-pages').then((m) => m.map),
};

/**
 * Interfaces of the same name merge, so this adds to the shared ones without replacing them. Being
 * derived from the tables, they need no edit when an entry is added.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/**
 * Shared by the four general keys below; the merchant and coupon keys go straight to their own
 * pages.
 */
const start = ['lvq-pg-marketplace-100'];

/** What shops offer, what comes with the customer's cards, and the ways to more. */
export const marketplace = defineDomain({
  name: 'marketplace',
  providers,
  pages,
  // Whichever key leads there, the market says how it is arranged.
  links: {
    LUMORA_EMARKETPLACEV2: start,
    LUMORA_GENERAL_EMARKETPLACE: start,
    LUMORA_HK_EMARKETPLACE: start,
    DEALSANDOFFERS: start,
    LUMORA_MERCHANT: ['lvq-pg-marketplace-brand'],
    LUMORA_COUPONLIST: ['lvq-pg-marketplace-coupons'],
  },
});
