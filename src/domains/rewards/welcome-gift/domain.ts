/*
 * Registers the welcome gift as a domain, with its provider, its five pages and a link name that
 * leads to the first of them. Provider and pages are functions around a dynamic import, so their
 * modules are fetched when such a function is called.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { WelcomeGift: () => import('./provider').then((m) => m.WelcomeGiftFdm) };
const pages = {
  'lvq-pg-welcomegift-000': () => import('./pages').then((m) => m.welcome),
  'lvq-pg-welcomegift-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-welcomegift-terms': () => import('./pages').then((m) => m.terms),
  'lvq-pg-welcomegift-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-welcomegift-unavailable': () => import('./pages').then((m) => m.unavailable),
};

/**
 * Extends the shared interfaces from the two tables, so an entry added there needs no second
 * declaration here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What a new card brings to whoever uses it well. */
export const welcomeGift = defineDomain({
  name: 'welcome-gift',
  providers,
  pages,
  links: { LUMORA_WELCOMEGIFT: ['lvq-pg-welcomegift-000'] },
});
