/*
 * Declares how customers reach the paying of loans and what is loaded for it. The provider and the
 * pages are imported only when their loaders are called. The names given here are those by which
 * the pages open each other and find their provider, and the link leads to the choice of the loan.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { PayLoan: () => import('./provider').then((m) => m.PayLoanFdm) };
const pages = {
  'lvq-pg-payloan-destinations': () => import('./pages').then((m) => m.pages.destinations),
  'lvq-pg-payloan-ineligible': () => import('./pages').then((m) => m.pages.ineligible),
  'lvq-pg-payloan-unavailable': () => import('./pages').then((m) => m.pages.unavailable),
  'lvq-pg-payloan-leaving': () => import('./pages').then((m) => m.pages.leaving),
  'lvq-pg-payloan-amount': () => import('./pages').then((m) => m.pages.amount),
  'lvq-pg-payloan-sources': () => import('./pages').then((m) => m.pages.sources),
  'lvq-pg-payloan-days': () => import('./pages').then((m) => m.pages.days),
  'lvq-pg-payloan-recurring': () => import('./pages').then((m) => m.pages.recurring),
  'lvq-pg-payloan-review': () => import('./pages').then((m) => m.pages.review),
  'lvq-pg-payloan-failed': () => import('./pages').then((m) => m.pages.failed),
  'lvq-pg-payloan-paid': () => import('./pages').then((m) => m.pages.paid),
};

/**
 * Adds the names to the shared lists, with types derived from the loaders, so a new entry above
 * needs no second declaration here. Interfaces merge with what is declared elsewhere, type aliases
 * would not.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers pay off their loans from their accounts, in any currency. */
export const payLoan = defineDomain({
  name: 'pay-loan',
  providers,
  pages,
  links: { LUMORA_PAYLOAN: ['lvq-pg-payloan-destinations'] },
});
