/*
 * Declares the reactivation of accounts as a domain: its provider, its pages and the link that
 * leads to the list of accounts. The two maps of loaders serve twice, for `defineDomain` at run
 * time and for the shared name types at compile time, so both know the same names.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { AccountReactivation: () => import('./provider').then((m) => m.AccountReactivationFdm) };
/**
 * All these loaders import one module, which is loaded once, when the first of them is called.
 */
const pages = {
  'lvq-pg-reactivation-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-reactivation-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-reactivation-all-inactive': () => import('./pages').then((m) => m.allInactive),
  'lvq-pg-reactivation-all-active': () => import('./pages').then((m) => m.allActive),
  'lvq-pg-reactivation-wealth': () => import('./pages').then((m) => m.wealth),
  'lvq-pg-reactivation-option': () => import('./pages').then((m) => m.sheets.one),
  'lvq-pg-reactivation-options': () => import('./pages').then((m) => m.sheets.several),
  'lvq-pg-reactivation-day': () => import('./pages').then((m) => m.sheets.day),
  'lvq-pg-reactivation-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-reactivation-done': () => import('./pages').then((m) => m.done),
  'lvq-pg-reactivation-partly-done': () => import('./pages').then((m) => m.partlyDone),
};

/**
 * This merges into the shared interfaces and leaves nothing at run time.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Accounts that have slept for long can be used again. */
export const accountReactivation = defineDomain({
  name: 'account-reactivation',
  providers,
  pages,
  links: { LUMORA_ACCOUNTREACTIVATION: ['lvq-pg-reactivation-accounts'] },
});
