/*
 * Defines the open banking domain: one provider, its pages and the link that leads to the menu.
 * Providers and pages are named by key and loaded by functions, so a module is imported only when
 * its loader is called. The same two objects feed defineDomain() and the type declarations, so the
 * names known to the compiler follow from what is registered.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  OpenBankingThirdPartyRemoveAccess: () =>
    import('./provider').then((m) => m.OpenBankingThirdPartyRemoveAccessFdm),
};
/**
 * These keys are the names that open() and replace() take in the pages. Several lead to the same
 * module, which is evaluated once however many of its pages are shown.
 */
const pages = {
  'lvq-pg-openbanking-menu': () => import('./pages').then((m) => m.menu),
  'lvq-pg-openbanking-view': () => import('./view-pages').then((m) => m.view),
  'lvq-pg-openbanking-view-unavailable': () => import('./view-pages').then((m) => m.viewUnavailable),
  'lvq-pg-openbanking-no-bank': () => import('./view-pages').then((m) => m.noBank),
  'lvq-pg-openbanking-bank': () => import('./view-pages').then((m) => m.bank),
  'lvq-pg-openbanking-insurer': () => import('./view-pages').then((m) => m.insurer),
  'lvq-pg-openbanking-insurer-wholelife-subpage': () => import('./view-pages').then((m) => m.policy),
  'lvq-pg-openbanking-proceed': () => import('./view-pages').then((m) => m.proceed),
  'lvq-pg-openbanking-not-linked': () => import('./view-pages').then((m) => m.notLinked),
  'lvq-pg-openbanking-parties': () => import('./pages').then((m) => m.parties),
  'lvq-pg-openbanking-parties-unavailable': () => import('./pages').then((m) => m.partiesUnavailable),
  'lvq-pg-openbanking-remove': () => import('./pages').then((m) => m.remove),
  'lvq-pg-openbanking-not-removed': () => import('./pages').then((m) => m.notRemoved),
};

declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers see what they have elsewhere, and say who no longer sees what they have here. */
export const openBanking = defineDomain({
  name: 'open-banking',
  providers,
  pages,
  links: { LUMORA_OPENBANKING: ['lvq-pg-openbanking-menu'] },
});
