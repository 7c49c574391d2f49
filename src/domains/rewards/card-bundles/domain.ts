/*
 * Registers the card bundles as one domain: the provider with their state and calls, the pages
 * that show it, and a deep link that opens the details page. The provider and the pages are listed
 * as functions around a dynamic import, so that listing them here doesn't load their modules. The
 * ids in the table are the strings by which the pages open and replace one another.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Pelvanto: () => import('./provider').then((m) => m.PelvantoFdm) };
const pages = {
  'lvq-pg-pelvanto-details': () => import('./pages').then((m) => m.subscription),
  'lvq-pg-pelvanto-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-pelvanto-no-card': () => import('./pages').then((m) => m.noCard),
  'lvq-pg-pelvanto-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-pelvanto-bundles': () => import('./pages').then((m) => m.bundles),
  'lvq-pg-pelvanto-selection': () => import('./pages').then((m) => m.selection),
  'lvq-pg-pelvanto-failed': () => import('./pages').then((m) => m.notChanged),
  'lvq-pg-pelvanto-manage': () => import('./pages').then((m) => m.manage),
  'lvq-pg-pelvanto-switch': () => import('./pages').then((m) => m.switching),
  'lvq-pg-pelvanto-switched': () => import('./pages').then((m) => m.switched),
  'lvq-pg-pelvanto-cancel': () => import('./pages').then((m) => m.cancelling),
  'lvq-pg-pelvanto-cancelled': () => import('./pages').then((m) => m.cancelled),
  'lvq-pg-pelvanto-how': () => import('./pages').then((m) => m.howItWorks),
  'lvq-pg-pelvanto-terms': () => import('./pages').then((m) => m.terms),
};

/**
 * The types follow from the two tables, so a page added there is known by its id without a second
 * list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** For a monthly fee, a card gives something back in the shops that the customer likes. */
export const cardBundles = defineDomain({
  name: 'card-bundles',
  providers,
  pages,
  links: { LUMORA_PELVANTO: ['lvq-pg-pelvanto-details'] },
});
