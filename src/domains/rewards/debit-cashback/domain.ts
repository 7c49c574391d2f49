/*
 * Registers the cashback pages and their provider, each behind a dynamic import, so that a module
 * is fetched only when its loader runs.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names that the pages use in `provider(...)` and `open(...)`, so a renamed key
 * has to change there as well.
 */
const providers = { DebitCashback: () => import('./provider').then((m) => m.DebitCardFdm) };
const pages = {
  'lvq-pg-debitcashback-landing': () => import('./pages').then((m) => m.landing),
  'lvq-pg-debitcashback-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-debitcashback-total': () => import('./pages').then((m) => m.total),
  'lvq-pg-debitcashback-leaving': () => import('./pages').then((m) => m.leaving),
  'lvq-pg-debitcashback-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-debitcashback-unavailable': () => import('./pages').then((m) => m.unavailable),
};

/**
 * Derives the shared names from the two objects above, so that they stay in step with them.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** What comes back at once from the shops where the customer pays with a debit card. */
export const debitCashback = defineDomain({
  name: 'debit-cashback',
  providers,
  pages,
  links: { LUMORA_DEBITCASHBACK: ['lvq-pg-debitcashback-landing'] },
});
