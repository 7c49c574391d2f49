/*
 * Registers the pay-later and instalment-plan pages under their page ids, together with the
 * providers they call and the links that lead into them. Providers and pages are functions around
 * a dynamic import, so a module loads only once its function is called. A link names a page id,
 * the id picks a page, and that page's steps reach the providers by key. Ids and keys are plain
 * strings repeated in the page modules, so renaming one here means renaming it there as well.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  PayLater: () => import('./dashboard-provider').then((m) => m.PayLaterFdm),
  EppEntry: () => import('./provider').then((m) => m.EppEntryFdm),
  EppBooking: () => import('./booking-provider').then((m) => m.EppBookingFdm),
  EppOffers: () => import('./offers-provider').then((m) => m.EppOffersFdm),
};
/**
 * The 410 ids are also built from a `PlanPages` value in `searchPlans`, so a text search for the
 * full id misses that use. The two 500 ids load the same `review`.
 */
const pages = {
  'lvq-pg-paylater-100': () => import('./dashboard-pages').then((m) => m.dashboard),
  'lvq-pg-paylater-accounts': () => import('./dashboard-pages').then((m) => m.accounts),
  'lvq-pg-paylater-110': () => import('./dashboard-pages').then((m) => m.shops),
  'lvq-pg-paylater-none': () => import('./dashboard-pages').then((m) => m.none),
  'lvq-pg-paylater-unavailable': () => import('./dashboard-pages').then((m) => m.unavailable),

  'lvq-pg-SEPPBooking-100': () => import('./pages').then((m) => m.aboutStatement),
  'lvq-pg-TEPPBooking-100': () => import('./pages').then((m) => m.aboutPurchases),
  'lvq-pg-SEPPBooking-125': () => import('./pages').then((m) => m.statement),
  'lvq-pg-TEPPBooking-125': () => import('./pages').then((m) => m.purchases),
  'lvq-pg-SEPPBooking-410': () => import('./booking-pages').then((m) => m.statementPlans),
  'lvq-pg-TEPPBooking-410': () => import('./booking-pages').then((m) => m.purchasesPlans),
  'lvq-pg-epp-schedule': () => import('./booking-pages').then((m) => m.schedule),
  'lvq-pg-SEPPBooking-500': () => import('./booking-pages').then((m) => m.review),
  'lvq-pg-TEPPBooking-500': () => import('./booking-pages').then((m) => m.review),
  'lvq-pg-epp-booked': () => import('./booking-pages').then((m) => m.booked),
  'lvq-pg-epp-refused': () => import('./booking-pages').then((m) => m.refused),
  'lvq-pg-epp-no-statement': () => import('./pages').then((m) => m.noStatement),
  'lvq-pg-epp-no-purchases': () => import('./pages').then((m) => m.noPurchases),
  'lvq-pg-epp-elsewhere': () => import('./pages').then((m) => m.otherCard),
  'lvq-pg-epp-unavailable': () => import('./pages').then((m) => m.unavailable),
};

/**
 * Merges the keys into the shared interfaces with types taken from the two constants, so a new
 * entry above needs no second listing here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What a customer could pay later, card by card, and the plans by which he does. */
export const instalmentPages = defineDomain({
  name: 'instalment-pages',
  providers,
  pages,
  links: {
    LUMORA_PAYLATER_DASHBOARD: ['lvq-pg-paylater-100'],
    LVQSTATEMENT: ['lvq-pg-SEPPBooking-100'],
    LVQMULTIEPP: ['lvq-pg-TEPPBooking-100'],
  },
});
