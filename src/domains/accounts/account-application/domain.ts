/*
 * Registers the account application with the app: a table of loaders for its provider and one for
 * its pages go to `defineDomain`, with a name and the page that a link leads to. Each loader is a
 * dynamic import that picks one export of its module, so no page module is imported statically
 * here. The type declarations are derived from the same two tables, so the names known to the
 * compiler follow those that are registered.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { Acquisition: () => import('./provider').then((m) => m.AcquisitionFlowService) };
/**
 * The builders' `open` is given these keys as plain texts, such as 'lvq-pg-acq-summary' after a
 * save, so a key and its uses have to change together.
 */
const pages = {
  'lvq-pg-acq-offer': () => import('./offer-pages').then((m) => m.offer),
  'lvq-pg-acq-not-started': () => import('./offer-pages').then((m) => m.notStarted),
  'lvq-pg-acq-none': () => import('./offer-pages').then((m) => m.none),
  'lvq-pg-acq-unavailable': () => import('./offer-pages').then((m) => m.unavailable),
  'lvq-pg-acq-summary': () => import('./review-pages').then((m) => m.summary),
  'lvq-pg-acq-refused': () => import('./review-pages').then((m) => m.refusal),
  'lvq-pg-acq-opened': () => import('./review-pages').then((m) => m.opened),
  'lvq-pg-acq-not-shown': () => import('./review-pages').then((m) => m.notShown),
  'lvq-pg-acq-pending': () => import('./review-pages').then((m) => m.pending),
  'lvq-pg-acq-personal': () => import('./form-pages').then((m) => m.personal),
  'lvq-pg-acq-contact': () => import('./form-pages').then((m) => m.contact),
  'lvq-pg-acq-employment': () => import('./form-pages').then((m) => m.employment),
  'lvq-pg-acq-options': () => import('./form-pages').then((m) => m.options),
  'lvq-pg-acq-many-options': () => import('./form-pages').then((m) => m.manyOptions),
  'lvq-pg-acq-unsaved': () => import('./form-pages').then((m) => m.unsaved),
  'lvq-pg-acq-not-saved': () => import('./form-pages').then((m) => m.notSaved),
};

/**
 * Adds the keys to the interfaces of that module by declaration merging. `typeof` works on types
 * alone and loads nothing.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** A customer opens a further account: what the bank asks him, and where his application stands. */
export const accountApplication = defineDomain({
  name: 'account-application',
  providers,
  pages,
  links: { LUMORA_OPENACCOUNT: ['lvq-pg-acq-offer'] },
});
