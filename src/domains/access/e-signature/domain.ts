/*
 * Registers the e-signature pages and their provider, each behind a dynamic import. The one link
 * leads to the manage page, whose entry asks how the customer stands and sends him on to the page
 * that fits, so the other pages need no link of their own here.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { ManageCFCA: () => import('./provider').then((m) => m.ManageCFCAService) };
/**
 * The keys are the names that `open` and `replace` use in the pages, so a key and its uses must
 * change together.
 */
const pages = {
  'lvq-pg-esign-manage': () => import('./pages').then((m) => m.manage),
  'lvq-pg-esign-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-esign-enrol': () => import('./pages').then((m) => m.enrol),
  'lvq-pg-esign-overwrite': () => import('./pages').then((m) => m.overwrite),
  'lvq-pg-esign-ending': () => import('./pages').then((m) => m.ending),
  'lvq-pg-esign-expired': () => import('./pages').then((m) => m.expired),
  'lvq-pg-esign-enabled': () => import('./pages').then((m) => m.enabled),
  'lvq-pg-esign-disable': () => import('./pages').then((m) => m.disable),
  'lvq-pg-esign-disabled': () => import('./pages').then((m) => m.disabled),
  'lvq-pg-esign-transaction': () => import('./pages').then((m) => m.transaction),
  'lvq-pg-esign-authorised': () => import('./pages').then((m) => m.authorised),
  'lvq-pg-esign-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Adds the keys of both records to the shared names by declaration merging.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The certificate on the phone with which the customer signs, and its PIN. */
export const eSignature = defineDomain({
  name: 'e-signature',
  providers,
  pages,
  links: { LUMORA_CFCA_eSignSettingPage: ['lvq-pg-esign-manage'] },
});
