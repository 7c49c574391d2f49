/*
 * Registers the pages and providers with which customers manage shared account data, and the links
 * that lead to them. Everything is behind a dynamic import, so no page or provider module is
 * loaded just because the domain is registered. The tables also serve as types, which are merged
 * into the app's shared names.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names by which pages ask for a provider, as in provider('IadsLink'); renaming
 * one means changing its pages too.
 */
const providers = {
  Iads: () => import('./provider').then((m) => m.IadsFdm),
  IadsLink: () => import('./link-provider').then((m) => m.IadsLinkFdm),
};
/**
 * Pages from one module share its import: once the first has loaded it, the others get the same
 * module without loading it again.
 */
const pages = {
  'lvq-pg-iads-consents': () => import('./pages').then((m) => m.consents),
  'lvq-pg-iads-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-iads-sort': () => import('./pages').then((m) => m.sort),
  'lvq-pg-iads-consent': () => import('./pages').then((m) => m.consent),
  'lvq-pg-iads-consent-share-info-detail': () => import('./pages').then((m) => m.shareInfo),
  'lvq-pg-iads-stop': () => import('./pages').then((m) => m.stop),
  'lvq-pg-iads-stop-data-share-info': () => import('./pages').then((m) => m.stopInfo),
  'lvq-pg-iads-stopped': () => import('./pages').then((m) => m.stopped),
  'lvq-pg-iads-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-iads-banks': () => import('./link-pages').then((m) => m.banks),
  'lvq-pg-iads-permission': () => import('./link-pages').then((m) => m.permission),
  'lvq-pg-iads-leaving': () => import('./link-pages').then((m) => m.leaving),
  'lvq-pg-iads-waiting': () => import('./link-pages').then((m) => m.waiting),
  'lvq-pg-iads-linked': () => import('./link-pages').then((m) => m.linked),
  'lvq-pg-iads-not-linked': () => import('./link-pages').then((m) => m.notLinked),
};

/**
 * Derived from the tables with typeof, so a new entry above extends these interfaces without a
 * second list to maintain.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers say which banks share their account data, in either direction, and for how long. */
export const dataSharing = defineDomain({
  name: 'data-sharing',
  providers,
  pages,
  links: {
    LUMORA_IADS: ['lvq-pg-iads-consents'],
    /** The other bank brings the customer back by it. */
    LUMORA_IADS_RETURN: ['lvq-pg-iads-consents', 'lvq-pg-iads-linked'],
  },
});
