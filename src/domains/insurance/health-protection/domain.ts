/*
 * Registers the cover against severe illnesses under the name health-protection, while its
 * provider and page ids go by Sylvet. Nothing of its provider or pages is loaded at definition;
 * the app gets functions that import them. A link brings customers to the landing page.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The key is the name by which the pages ask for their provider, so it must stay equal to the one
 * passed to provider('Sylvet').
 */
const providers = { Sylvet: () => import('./provider').then((m) => m.SylvetFdm) };
/**
 * Keys and members don't always share a name: 'lvq-pg-sylvet-show-summary-100' opens
 * `cover.summary`, and 'lvq-pg-sylvet-100' opens `cover.landing`. The suffix -100 is part of the
 * id, so the link and the provider's own page ids must carry it as well.
 */
const pages = {
  'lvq-pg-sylvet-100': () => import('./pages').then((m) => m.cover.landing),
  'lvq-pg-sylvet-benefits': () => import('./pages').then((m) => m.cover.benefits),
  'lvq-pg-sylvet-documents': () => import('./pages').then((m) => m.cover.documents),
  'lvq-pg-sylvet-quote': () => import('./pages').then((m) => m.cover.quote),
  'lvq-pg-sylvet-ahead': () => import('./pages').then((m) => m.cover.ahead),
  'lvq-pg-sylvet-quiz': () => import('./pages').then((m) => m.cover.quiz),
  'lvq-pg-sylvet-declaration': () => import('./pages').then((m) => m.cover.declaration),
  'lvq-pg-sylvet-plan': () => import('./pages').then((m) => m.cover.plan),
  'lvq-pg-sylvet-plans': () => import('./pages').then((m) => m.cover.plans),
  'lvq-pg-sylvet-payment': () => import('./pages').then((m) => m.cover.payment),
  'lvq-pg-sylvet-cards-100': () => import('./pages').then((m) => m.cover.cards),
  'lvq-pg-sylvet-accounts-100': () => import('./pages').then((m) => m.cover.accounts),
  'lvq-pg-sylvet-review': () => import('./pages').then((m) => m.cover.review),
  'lvq-pg-sylvet-terms': () => import('./pages').then((m) => m.cover.terms),
  'lvq-pg-sylvet-insured': () => import('./pages').then((m) => m.cover.insured),
  'lvq-pg-sylvet-show-summary-100': () => import('./pages').then((m) => m.cover.summary),
  'lvq-pg-sylvet-refused': () => import('./pages').then((m) => m.cover.refused),
  'lvq-pg-sylvet-stopped': () => import('./pages').then((m) => m.cover.stopped),
  'lvq-pg-sylvet-not-on-sale': () => import('./pages').then((m) => m.cover.notOnSale),
  'lvq-pg-sylvet-unavailable': () => import('./pages').then((m) => m.cover.unavailable),
  'lvq-pg-sylvet-chat': () => import('./pages').then((m) => m.cover.chat),
  'lvq-pg-sylvet-asked': () => import('./pages').then((m) => m.cover.asked),
  'lvq-pg-sylvet-not-sent': () => import('./pages').then((m) => m.cover.notSent),
};

/**
 * Type-level only: it adds these ids to the shared interfaces and does nothing at run time. Other
 * domains extend the same interfaces, so an id has to be unique among them.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers insure themselves against severe illnesses: they get a sum at once. */
export const healthProtection = defineDomain({
  name: 'health-protection',
  providers,
  pages,
  links: { LUMORA_HEALTHPROTECTION: ['lvq-pg-sylvet-100'] },
});
