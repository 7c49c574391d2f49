/*
 * Registers the provider and the pages of autopay under the names by which the rest of the app
 * reaches them. Each name maps to a loader with a dynamic import, so registering alone runs
 * neither module. The same two maps give the types their entries and go to the domain's
 * definition, so a page is added in one place.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Autopay: () => import('./provider').then((m) => m.AutopayFdm) };
/**
 * These keys are the names that the pages pass to `open` and `replace`. The loaders all import one
 * module, which is evaluated once, however many pages are opened.
 */
const pages = {
  'lvq-pg-autopay-list': () => import('./pages').then((m) => m.list),
  'lvq-pg-autopay-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-autopay-payee': () => import('./pages').then((m) => m.payee),
  'lvq-pg-autopay-no-account': () => import('./pages').then((m) => m.noAccount),
  'lvq-pg-autopay-merchants': () => import('./pages').then((m) => m.merchants),
  'lvq-pg-autopay-no-merchants': () => import('./pages').then((m) => m.noMerchants),
  'lvq-pg-autopay-banks': () => import('./pages').then((m) => m.banks),
  'lvq-pg-autopay-no-banks': () => import('./pages').then((m) => m.noBanks),
  'lvq-pg-autopay-add': () => import('./pages').then((m) => m.add),
  'lvq-pg-autopay-sources': () => import('./pages').then((m) => m.sources),
  'lvq-pg-autopay-calendar': () => import('./pages').then((m) => m.calendar),
  'lvq-pg-autopay-review': () => import('./pages').then((m) => m.review),
  'lvq-pg-autopay-end': () => import('./pages').then((m) => m.end),
  'lvq-pg-autopay-confirmation': () => import('./pages').then((m) => m.confirmation),
  'lvq-pg-autopay-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-autopay-one': () => import('./pages').then((m) => m.one),
  'lvq-pg-autopay-delete': () => import('./pages').then((m) => m.deletion),
  'lvq-pg-autopay-reject': () => import('./pages').then((m) => m.rejection),
  'lvq-pg-autopay-deleted': () => import('./pages').then((m) => m.deleted),
  'lvq-pg-autopay-rejected': () => import('./pages').then((m) => m.rejected),
  'lvq-pg-autopay-unchanged': () => import('./pages').then((m) => m.unchanged),
};

/**
 * Merges into the app-wide interfaces. The entries are derived from the maps, so no second list
 * has to be kept in step.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers let companies and others collect money from their accounts, and end that again. */
export const autopay = defineDomain({
  name: 'autopay',
  providers,
  pages,
  links: { LUMORA_AUTOPAY: ['lvq-pg-autopay-list'] },
});
