/*
 * Registers the letters domain with its provider, its pages and the link that opens the list. Each
 * entry is a function around a dynamic import, so a module is loaded only once its function is
 * called. pages.ts navigates by the same page ids, so a renamed key must change there too.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Letters: () => import('./provider').then((m) => m.LettersFdm) };
const pages = {
  'lvq-pg-letters-list': () => import('./pages').then((m) => m.list),
  'lvq-pg-letters-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-letters-details': () => import('./pages').then((m) => m.letterDetails),
  'lvq-pg-letters-issued': () => import('./pages').then((m) => m.issued),
  'lvq-pg-letters-no-card': () => import('./pages').then((m) => m.noCard),
  'lvq-pg-letters-not-applicable': () => import('./pages').then((m) => m.notApplicable),
  'lvq-pg-letters-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * The names are derived from the two maps, so a page added above is known to the type system
 * without a second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The bank confirms in a letter what a customer owes on a card, or that he owes nothing. */
export const letters = defineDomain({
  name: 'letters',
  providers,
  pages,
  links: { LUMORA_LETTERS: ['lvq-pg-letters-list'] },
});
