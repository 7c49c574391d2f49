/*
 * Registers the budget pages and their provider by name, each loaded by a dynamic import when it
 * is asked for. The link LUMORA_BUDGETS leads to the month page, where the planning is loaded.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Pfm: () => import('./provider').then((m) => m.PfmFdm) };
const pages = {
  'lvq-pg-budgets-month': () => import('./pages').then((m) => m.month),
  'lvq-pg-budgets-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-budgets-categories': () => import('./pages').then((m) => m.categories),
  'lvq-pg-budgets-amount': () => import('./pages').then((m) => m.amount),
  'lvq-pg-budgets-remove': () => import('./pages').then((m) => m.remove),
  'lvq-pg-budgets-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-budgets-saved': () => import('./pages').then((m) => m.saved),
};

/**
 * Derived from the objects above, so a page or provider added there is also known to the types.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers plan what they want to spend in a month, and on what. */
export const budgets = defineDomain({
  name: 'budgets',
  providers,
  pages,
  links: { LUMORA_BUDGETS: ['lvq-pg-budgets-month'] },
});
