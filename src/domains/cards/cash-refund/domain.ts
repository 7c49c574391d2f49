/*
 * Registers the refund as a domain: its provider, its pages and the link that opens the request
 * page. Code is imported only when a name is asked for.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { CashRefund: () => import('./provider').then((m) => m.cashRefundFdm) };
/**
 * The names are what pages.ts opens, so a renamed key must change there too. All entries share one
 * module, which is evaluated once however many of them are loaded.
 */
const pages = {
  'lvq-pg-cashrefund-request': () => import('./pages').then((m) => m.request),
  'lvq-pg-cashrefund-nothing': () => import('./pages').then((m) => m.nothing),
  'lvq-pg-cashrefund-nowhere': () => import('./pages').then((m) => m.nowhere),
  'lvq-pg-cashrefund-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-cashrefund-reasons': () => import('./pages').then((m) => m.reasons),
  'lvq-pg-cashrefund-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-cashrefund-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-cashrefund-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-cashrefund-submitted': () => import('./pages').then((m) => m.submitted),
  'lvq-pg-cashrefund-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Derives the types from the two tables, so a new entry is known by name elsewhere without a
 * second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Whoever has paid a credit card more than he owes on it takes that back. */
export const cashRefund = defineDomain({
  name: 'cash-refund',
  providers,
  pages,
  links: { LUMORA_CASHREFUND: ['lvq-pg-cashrefund-request'] },
});
