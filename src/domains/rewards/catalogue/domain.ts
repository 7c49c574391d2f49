/*
 * Registers the redemption catalogue with the app: its two providers, its pages and the link that
 * leads to the first page. Everything is given as a function around a dynamic import, so a module
 * loads when its function is called and not when the domain is defined. The same two objects also
 * supply the types of the names that other modules may use.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names that the page modules hand to provider(), so a renamed key has to change
 * there too.
 */
const providers = {
  RedemptionCatalogue: () => import('./provider').then((m) => m.RedemptionCatalogueFdm),
  VoucherRedemption: () => import('./redemption-provider').then((m) => m.VoucherRedemptionFdm),
};
/**
 * Several pages share a module; import() evaluates it once, and later calls get the same module
 * back.
 */
const pages = {
  'lvq-pg-redemptioncatalogue-000': () => import('./pages').then((m) => m.catalogue),
  'lvq-pg-redemptioncatalogue-native': () => import('./pages').then((m) => m.catalogueV1),
  'lvq-pg-redemptioncatalogue-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-redemptioncatalogue-no-card': () => import('./pages').then((m) => m.noCard),
  'lvq-pg-redemptioncatalogue-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-redemptioncatalogue-list': () => import('./pages').then((m) => m.list),
  'lvq-pg-redemptioncatalogue-sort': () => import('./pages').then((m) => m.sorting),

  'lvq-pg-redeemofferdetails-v2-001': () => import('./redemption-pages').then((m) => m.offer),
  'lvq-pg-redeemoffer-terms': () => import('./redemption-pages').then((m) => m.terms),
  'lvq-pg-redeemoffer-confirm': () => import('./redemption-pages').then((m) => m.confirm),
  'lvq-pg-redeemoffer-redeemed': () => import('./redemption-pages').then((m) => m.redeemed),
  'lvq-pg-redeemoffer-refused': () => import('./redemption-pages').then((m) => m.refused),
  'lvq-pg-redeemoffer-insufficient': () => import('./redemption-pages').then((m) => m.insufficient),
};

/**
 * These merge into the app-wide interfaces. As they derive from the objects above, a new provider
 * or page is known by name without a second list to keep.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The vouchers that the points of a card buy. */
export const redemptionCatalogue = defineDomain({
  name: 'redemption-catalogue',
  providers,
  pages,
  links: { LUMORA_REDEMPTIONCATALOGUE: ['lvq-pg-redemptioncatalogue-000'] },
});
