/*
 * Registers the card repayment domain with its provider, its pages and the link that leads to the
 * cards page. Provider and pages are given as functions that import their module when called, and
 * the types of the same two tables extend the application-wide names.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The import runs only when the function is called. A static import here would load the provider
 * along with this registration.
 */
const providers = { CardRepayment: () => import('./provider').then((m) => m.CardRepaymentFdm) };
/**
 * Each entry picks another export of the same module, so the first page opened loads the code of
 * them all.
 */
const pages = {
  'lvq-pg-cardrepayment-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-cardrepayment-no-card': () => import('./pages').then((m) => m.noCard),
  'lvq-pg-cardrepayment-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-cardrepayment-setup': () => import('./pages').then((m) => m.setup),
  'lvq-pg-cardrepayment-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-cardrepayment-banks': () => import('./pages').then((m) => m.banks),
  'lvq-pg-cardrepayment-plans': () => import('./pages').then((m) => m.plans),
  'lvq-pg-cardrepayment-review': () => import('./pages').then((m) => m.review),
  'lvq-pg-cardrepayment-done': () => import('./pages').then((m) => m.done),
  'lvq-pg-cardrepayment-pending': () => import('./pages').then((m) => m.pending),
  'lvq-pg-cardrepayment-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-cardrepayment-no-detail': () => import('./pages').then((m) => m.noDetail),
  'lvq-pg-cardrepayment-detail': () => import('./pages').then((m) => m.detail),
  'lvq-pg-cardrepayment-delete': () => import('./pages').then((m) => m.deletion),
  'lvq-pg-cardrepayment-deleted': () => import('./pages').then((m) => m.deleted),
  'lvq-pg-cardrepayment-kept': () => import('./pages').then((m) => m.kept),
};

/**
 * Built from typeof, so a key added to either table above becomes a known name without a second
 * entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers let the bank collect what they owe on a card, also from an account at another bank. */
export const cardRepayment = defineDomain({
  name: 'card-repayment',
  providers,
  pages,
  links: { LUMORA_CARDREPAYMENT: ['lvq-pg-cardrepayment-cards'] },
});
