/*
 * Registers the transfer pages and their provider by name, each behind a function that imports its
 * module on demand. The types of both maps are merged into the app-wide lists of names, so the
 * maps are the one place to add an entry. The link LUMORA_TRANSFER leads to the page of
 * destinations.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  Payment: () => import('./provider').then((m) => m.PaymentFdm),
};
/**
 * The names share one module, which import() loads once and then keeps, so further pages cost no
 * second download. A static import at the top would pull them all in with this registration.
 */
const pages = {
  'lvq-pg-transfer-destinations': () => import('./pages').then((m) => m.pages.destinations),
  'lvq-pg-transfer-ineligible': () => import('./pages').then((m) => m.pages.ineligible),
  'lvq-pg-transfer-unavailable': () => import('./pages').then((m) => m.pages.unavailable),
  'lvq-pg-transfer-leaving': () => import('./pages').then((m) => m.pages.leaving),
  'lvq-pg-transfer-payee': () => import('./pages').then((m) => m.pages.payee),
  'lvq-pg-transfer-know-payee': () => import('./pages').then((m) => m.pages.knowPayee),
  'lvq-pg-transfer-amount': () => import('./pages').then((m) => m.pages.amount),
  'lvq-pg-transfer-sources': () => import('./pages').then((m) => m.pages.sources),
  'lvq-pg-transfer-options': () => import('./pages').then((m) => m.pages.options),
  'lvq-pg-transfer-days': () => import('./pages').then((m) => m.pages.days),
  'lvq-pg-transfer-recurring': () => import('./pages').then((m) => m.pages.recurring),
  'lvq-pg-transfer-farthread': () => import('./pages').then((m) => m.pages.farthread),
  'lvq-pg-transfer-review': () => import('./pages').then((m) => m.pages.review),
  'lvq-pg-transfer-alert': () => import('./pages').then((m) => m.pages.alert),
  'lvq-pg-transfer-failed': () => import('./pages').then((m) => m.pages.failed),
  'lvq-pg-transfer-paid': () => import('./pages').then((m) => m.pages.paid),
  'lvq-pg-transfer-pending': () => import('./pages').then((m) => m.pages.pending),
};

/**
 * Interfaces of the same name merge across domains. A name that two domains declare with different
 * types therefore fails to compile.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers transfer money between their accounts and to others. */
export const transfers = defineDomain({
  name: 'transfers',
  providers,
  pages,
  links: { LUMORA_TRANSFER: ['lvq-pg-transfer-destinations'] },
});
