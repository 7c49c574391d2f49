/*
 * Registers the provider, the pages and the link of this domain. Provider and pages are given as
 * functions with dynamic imports, so their code is fetched when first asked for and not at
 * startup.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  ApplicationRetrieval: () => import('./provider').then((m) => m.ApplicationRetrievalFdm),
};
/**
 * The entries share one module, which is loaded once. The names before the colons are those that
 * open() uses in the pages.
 */
const pages = {
  'lvq-pg-retrieval-details': () => import('./pages').then((m) => m.details),
  'lvq-pg-retrieval-country': () => import('./pages').then((m) => m.countryCode),
  'lvq-pg-retrieval-code': () => import('./pages').then((m) => m.code),
  'lvq-pg-retrieval-no-code': () => import('./pages').then((m) => m.noCode),
  'lvq-pg-retrieval-pending': () => import('./pages').then((m) => m.pending),
  'lvq-pg-retrieval-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-retrieval-new': () => import('./pages').then((m) => m.startNew),
  'lvq-pg-retrieval-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Merges the names above into the shared interfaces by their types, so a page added to the object
 * becomes known to the type checker without a change here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Visitors go on with an application for an account that they have left pending. */
export const applicationRetrieval = defineDomain({
  name: 'application-retrieval',
  providers,
  pages,
  links: { LUMORA_RESUMEAPPLICATION: ['lvq-pg-retrieval-details'] },
});
