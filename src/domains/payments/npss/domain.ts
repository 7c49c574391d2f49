/*
 * Registers the payments domain with its provider, its pages and the link that leads to the
 * landing page. Provider and pages are dynamic imports, so their code is fetched when first needed
 * and not with this definition.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { ManageNpss: () => import('./provider').then((m) => m.ManageNpssFdm) };
/**
 * The keys are the names that the pages hand to "open" and "replace", so a renamed key has to
 * change there too.
 */
const pages = {
  'lvq-pg-npss-landing': () => import('./pages').then((m) => m.landing),
  'lvq-pg-npss-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-npss-manage': () => import('./pages').then((m) => m.manageDetails),
  'lvq-pg-npss-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-npss-no-account': () => import('./pages').then((m) => m.noAccount),
  'lvq-pg-npss-default': () => import('./pages').then((m) => m.defaultAccount),
  'lvq-pg-npss-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-npss-deregister': () => import('./pages').then((m) => m.deregister),
  'lvq-pg-npss-email': () => import('./pages').then((m) => m.verifyEmail),
  'lvq-pg-npss-changed': () => import('./pages').then((m) => m.changed),
  'lvq-pg-npss-deregistered': () => import('./pages').then((m) => m.deregistered),
  'lvq-pg-npss-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Merges the names above into the shared interfaces, with types taken from the loaders themselves.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers get money by their mobile number or e-mail address, in the accounts that they have registered. */
export const npss = defineDomain({
  name: 'npss',
  providers,
  pages,
  links: { LUMORA_NPSS: ['lvq-pg-npss-landing'] },
});
