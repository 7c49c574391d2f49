/*
 * Registers the pages and providers for receiving money by number, with the list of numbers as the
 * page behind the link. Nothing is loaded up front: each entry is a function that imports its
 * module when called and picks one export from it.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * Managing and registering sit in separate modules, so either can load without the other.
 */
const providers = {
  ManagePayNow: () => import('./manage-provider').then((m) => m.ManagePayNowFdm),
  PayNowRegistration: () => import('./registration-provider').then((m) => m.PayNowRegistrationFdm),
};
/**
 * These all import the same module, which is evaluated once, so whichever page opens first brings
 * the code of the others.
 */
const pages = {
  'lvq-pg-paynow-numbers': () => import('./pages').then((m) => m.numbers),
  'lvq-pg-paynow-intro': () => import('./pages').then((m) => m.intro),
  'lvq-pg-paynow-no-account': () => import('./pages').then((m) => m.noAccount),
  'lvq-pg-paynow-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-paynow-unlinked-numbers': () => import('./pages').then((m) => m.unlinkedNumbers),
  'lvq-pg-paynow-link': () => import('./pages').then((m) => m.link),
  'lvq-pg-paynow-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-paynow-terms': () => import('./pages').then((m) => m.terms),
  'lvq-pg-paynow-linked': () => import('./pages').then((m) => m.linked),
  'lvq-pg-paynow-number': () => import('./pages').then((m) => m.number),
  'lvq-pg-paynow-change': () => import('./pages').then((m) => m.change),
  'lvq-pg-paynow-changed': () => import('./pages').then((m) => m.changed),
  'lvq-pg-paynow-unlink': () => import('./pages').then((m) => m.unlink),
  'lvq-pg-paynow-no-longer-linked': () => import('./pages').then((m) => m.noLongerLinked),
  'lvq-pg-paynow-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Only types are added here; nothing of it exists at run time.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers get money by their mobile or identity number. */
export const payNow = defineDomain({
  name: 'paynow',
  providers,
  pages,
  links: { LUMORA_PAYNOW: ['lvq-pg-paynow-numbers'] },
});
