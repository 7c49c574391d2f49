/*
 * Registers the cheque deposit with the app: its provider, its pages and the link that opens the
 * terms page. Provider and pages sit behind dynamic imports, so their modules load when a loader
 * is called and not with this registration. The keys of both maps are the names by which the page
 * definitions refer to them.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Mcd: () => import('./provider').then((m) => m.McdFdm) };
const pages = {
  'lvq-pg-mcd-terms': () => import('./start-pages').then((m) => m.terms),
  'lvq-pg-mcd-conditions': () => import('./start-pages').then((m) => m.conditions),
  'lvq-pg-mcd-questions': () => import('./start-pages').then((m) => m.questions),
  'lvq-pg-mcd-not-eligible': () => import('./start-pages').then((m) => m.notEligible),
  'lvq-pg-mcd-reminder': () => import('./start-pages').then((m) => m.reminder),
  'lvq-pg-mcd-accounts': () => import('./deposit-pages').then((m) => m.accounts),
  'lvq-pg-mcd-amount': () => import('./deposit-pages').then((m) => m.amount),
  'lvq-pg-mcd-pictures': () => import('./deposit-pages').then((m) => m.pictures),
  'lvq-pg-mcd-deposited': () => import('./deposit-pages').then((m) => m.deposited),
  'lvq-pg-mcd-failed': () => import('./deposit-pages').then((m) => m.failed),
  'lvq-pg-mcd-history': () => import('./deposit-pages').then((m) => m.history),
};

/**
 * Merges the names from the two maps into the app-wide interfaces, so a new entry above is known
 * to the types without a second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Cheques that the customer photographs. */
export const chequeDeposit = defineDomain({
  name: 'cheque-deposit',
  providers,
  pages,
  links: { LUMORA_MCD: ['lvq-pg-mcd-terms'] },
});
