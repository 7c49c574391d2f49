/*
 * Registers the health plan with the app: its provider, its pages and the link that leads to its
 * landing page. The provider and the pages are given as functions that import their module when
 * called, so defining the domain loads neither. The types of both tables are merged into the
 * app-wide names.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { InsurancePurchase: () => import('./provider').then((m) => m.InsurancePurchaseFdm) };
/**
 * The ids are what the rest of the code refers to: the provider names the cards, accounts and
 * summary pages by them, and the link below names the landing page. A renamed key must be changed
 * there too. The entries import one module, which is evaluated once, and pick their page from its
 * `cover`.
 */
const pages = {
  'lvq-pg-healthplan-100': () => import('./pages').then((m) => m.cover.landing),
  'lvq-pg-healthplan-benefits': () => import('./pages').then((m) => m.cover.benefits),
  'lvq-pg-healthplan-documents': () => import('./pages').then((m) => m.cover.documents),
  'lvq-pg-healthplan-quote': () => import('./pages').then((m) => m.cover.quote),
  'lvq-pg-healthplan-ahead': () => import('./pages').then((m) => m.cover.ahead),
  'lvq-pg-healthplan-quiz': () => import('./pages').then((m) => m.cover.quiz),
  'lvq-pg-healthplan-declaration': () => import('./pages').then((m) => m.cover.declaration),
  'lvq-pg-healthplan-plan': () => import('./pages').then((m) => m.cover.plan),
  'lvq-pg-healthplan-plans': () => import('./pages').then((m) => m.cover.plans),
  'lvq-pg-healthplan-payment': () => import('./pages').then((m) => m.cover.payment),
  'lvq-pg-healthplan-cards-100': () => import('./pages').then((m) => m.cover.cards),
  'lvq-pg-healthplan-accounts-100': () => import('./pages').then((m) => m.cover.accounts),
  'lvq-pg-healthplan-review': () => import('./pages').then((m) => m.cover.review),
  'lvq-pg-healthplan-terms': () => import('./pages').then((m) => m.cover.terms),
  'lvq-pg-healthplan-insured': () => import('./pages').then((m) => m.cover.insured),
  'lvq-pg-healthplan-show-summary-100': () => import('./pages').then((m) => m.cover.summary),
  'lvq-pg-healthplan-refused': () => import('./pages').then((m) => m.cover.refused),
  'lvq-pg-healthplan-stopped': () => import('./pages').then((m) => m.cover.stopped),
  'lvq-pg-healthplan-not-on-sale': () => import('./pages').then((m) => m.cover.notOnSale),
  'lvq-pg-healthplan-unavailable': () => import('./pages').then((m) => m.cover.unavailable),
  'lvq-pg-healthplan-chat': () => import('./pages').then((m) => m.cover.chat),
  'lvq-pg-healthplan-asked': () => import('./pages').then((m) => m.cover.asked),
  'lvq-pg-healthplan-not-sent': () => import('./pages').then((m) => m.cover.notSent),
};

/**
 * Makes the ids above known to the compiler wherever Providers and Pages are used. Both are
 * derived from the tables, so a new entry there needs no change here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers insure themselves against what hospitals and operations cost. */
export const healthPlan = defineDomain({
  name: 'health-plan',
  providers,
  pages,
  links: { LUMORA_HEALTHPLAN: ['lvq-pg-healthplan-100'] },
});
