/*
 * Registers the flow that lowers a credit card's limit: its provider, its seven pages and the link
 * that opens it at the page of cards. Provider and pages are named here but come through dynamic
 * imports, so nothing of them is needed to register the flow.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { LimitDecrease: () => import('./provider').then((m) => m.LimitDecreaseFdm) };
const pages = {
  'lvq-pg-limitdecrease-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-limitdecrease-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-limitdecrease-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-limitdecrease-limit': () => import('./pages').then((m) => m.limit),
  'lvq-pg-limitdecrease-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-limitdecrease-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-limitdecrease-lowered': () => import('./pages').then((m) => m.lowered),
};

/**
 * Merges the names in both maps into the shared interfaces. A page added to the map above is known
 * there too, without a second list to keep in step.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers lower the limit of a credit card for good. */
export const limitDecrease = defineDomain({
  name: 'limit-decrease',
  providers,
  pages,
  links: { LUMORA_MANAGE_CREDIT_LIMIT: ['lvq-pg-limitdecrease-cards'] },
});
