/*
 * Registers the add-on card domain with its provider, its pages and the link that opens the list
 * of cards. Each entry is a function around a dynamic import, so a module loads when its function
 * is called and not with this one.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { AddOnCard: () => import('./provider').then((m) => m.AddOnCardFdm) };
/**
 * The keys are the names that the pages pass to open and replace, so a renamed key has to change
 * there too. The form up to the review comes from one module, documents and all that follows from
 * the other.
 */
const pages = {
  'lvq-pg-addoncard-cards': () => import('./form-pages').then((m) => m.cards),
  'lvq-pg-addoncard-none': () => import('./form-pages').then((m) => m.none),
  'lvq-pg-addoncard-benefits': () => import('./form-pages').then((m) => m.benefits),
  'lvq-pg-addoncard-person': () => import('./form-pages').then((m) => m.person),
  'lvq-pg-addoncard-card': () => import('./form-pages').then((m) => m.card),
  'lvq-pg-addoncard-options': () => import('./form-pages').then((m) => m.options),
  'lvq-pg-addoncard-many-options': () => import('./form-pages').then((m) => m.manyOptions),
  'lvq-pg-addoncard-emboss': () => import('./form-pages').then((m) => m.embossName),
  'lvq-pg-addoncard-review': () => import('./form-pages').then((m) => m.review),
  'lvq-pg-addoncard-documents': () => import('./proof-pages').then((m) => m.documents),
  'lvq-pg-addoncard-proof': () => import('./proof-pages').then((m) => m.proof),
  'lvq-pg-addoncard-signatures': () => import('./proof-pages').then((m) => m.signatures),
  'lvq-pg-addoncard-sign': () => import('./proof-pages').then((m) => m.sign),
  'lvq-pg-addoncard-leave': () => import('./proof-pages').then((m) => m.leaveNow),
  'lvq-pg-addoncard-kept': () => import('./proof-pages').then((m) => m.kept),
  'lvq-pg-addoncard-refused': () => import('./proof-pages').then((m) => m.refused),
  'lvq-pg-addoncard-issued': () => import('./proof-pages').then((m) => m.issued),
};

/**
 * Merges both maps into the shared interfaces. As the types derive from the maps, a new entry
 * above needs no second one here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Somebody else gets a card on the customer's card account: who it is, what proves it, and what both sign. */
export const addOnCard = defineDomain({
  name: 'add-on-card',
  providers,
  pages,
  links: { LUMORA_ADDONCARD: ['lvq-pg-addoncard-cards'] },
});
