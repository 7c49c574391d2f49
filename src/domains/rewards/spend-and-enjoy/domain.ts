/*
 * Ties the names of the providers and pages for spending offers and for consent to the modules
 * that hold them. Each entry is a function around a dynamic import, so a module isn't loaded until
 * its entry is called. The same two objects feed the type declarations and defineDomain, so a name
 * added here is known to both.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * These keys are the names that the page modules pass to provider().
 */
const providers = {
  SpendAndGet: () => import('./provider').then((m) => m.SpendAndGetFdm),
  MarketingOptIn: () => import('./opt-in-provider').then((m) => m.MarketingOptInFdm),
};
/**
 * Other pages open these by key, so a key and its uses have to change together. Both "-tnc" names
 * lead to the same terms page.
 */
const pages = {
  'lvq-pg-spendandget-offers': () => import('./pages').then((m) => m.offers),
  'lvq-pg-spendandget-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-spendandget-details': () => import('./pages').then((m) => m.offer),
  'lvq-pg-spendandget-available-details-tnc': () => import('./pages').then((m) => m.terms),
  'lvq-pg-spendandgetV2-available-details-tnc': () => import('./pages').then((m) => m.terms),
  'lvq-pg-spendandget-unlocked': () => import('./pages').then((m) => m.unlocked),
  'lvq-pg-spendandget-failed': () => import('./pages').then((m) => m.failed),

  'lvq-pg-spendandget-optin': () => import('./opt-in-pages').then((m) => m.form),
  'lvq-pg-spendandget-optin-saved': () => import('./opt-in-pages').then((m) => m.saved),
  'lvq-pg-spendandget-optin-failed': () => import('./opt-in-pages').then((m) => m.failed),
  'lvq-pg-spendandget-optin-unavailable': () => import('./opt-in-pages').then((m) => m.unavailable),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Shops give something back to whoever spends enough there, and the bank tells of new offers if it may. */
export const spendAndEnjoy = defineDomain({
  name: 'spend-and-enjoy',
  providers,
  pages,
  links: { LUMORA_SPENDANDENJOY: ['lvq-pg-spendandget-offers'] },
});
