/*
 * Registers the provider and the pages of the temporary limit under the names by which they are
 * opened, and ties the link to the card list, where the road begins. The imports sit inside
 * functions, so that code is loaded on request and not along with this registration.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Tcli: () => import('./provider').then((m) => m.TcliFdm) };
/**
 * Each key must be the very string that the pages pass to open or replace:
 * 'lvq-pg-tclibookings-107', for one, leads to the amount page.
 */
const pages = {
  'lvq-pg-tclibookings-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-tclibookings-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-tclibookings-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-tclibookings-state': () => import('./pages').then((m) => m.state),
  'lvq-pg-tclibookings-100': () => import('./pages').then((m) => m.periodAndReason),
  'lvq-pg-tclibookings-from': () => import('./pages').then((m) => m.firstDay),
  'lvq-pg-tclibookings-to': () => import('./pages').then((m) => m.lastDay),
  'lvq-pg-tclibookings-reason': () => import('./pages').then((m) => m.reason),
  'lvq-pg-tclibookings-detail': () => import('./pages').then((m) => m.detail),
  'lvq-pg-tclibookings-107': () => import('./pages').then((m) => m.amount),
  'lvq-pg-tclibookings-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-tclibookings-700': () => import('./pages').then((m) => m.approved),
  'lvq-pg-tclibookings-900': () => import('./pages').then((m) => m.inProgress),
  'lvq-pg-tclibookings-901': () => import('./pages').then((m) => m.rejected),
  'lvq-pg-tclibookings-905': () => import('./pages').then((m) => m.unable),
};

/**
 * The names are taken from the constants by typeof, so an entry added above is known to the types
 * without a second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers spend more with a credit card for some weeks. */
export const temporaryLimit = defineDomain({
  name: 'temporary-limit',
  providers,
  pages,
  links: { LUMORA_TEMPORARYLIMIT: ['lvq-pg-tclibookings-cards'] },
});
