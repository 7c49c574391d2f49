/*
 * Registers the providers and pages of corporate actions under the names by which the rest of the
 * app reaches them. Each is a function with a dynamic import, so its code is loaded only on
 * demand. The link leads to the choice between shares and bonds, because the list after it cannot
 * be loaded without that choice.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  BondCorporateAction: () => import('./provider').then((m) => m.BondCorporateActionFdm),
  OpenedCorporateAction: () => import('./details-provider').then((m) => m.OpenedCorporateActionFdm),
  CorporateActionReply: () => import('./reply-provider').then((m) => m.CorporateActionReplyFdm),
};
/**
 * These names are used as plain text elsewhere, in `open` and as the `layoutId` of the tabs, so a
 * new name must be carried there, too. Pages of one module arrive together: once the details are
 * loaded, the sheet for a figure needs no further download.
 */
const pages = {
  'lvq-pg-corporateaction-100': () => import('./pages').then((m) => m.types),
  'lvq-pg-corporateaction-200': () => import('./pages').then((m) => m.landing),
  'lvq-pg-corporateaction-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-corporateaction-about': () => import('./pages').then((m) => m.about),
  'lvq-pg-corporateaction-pending': () => import('./pages').then((m) => m.pending),
  'lvq-pg-corporateaction-replied': () => import('./pages').then((m) => m.replied),
  'lvq-pg-corporateaction-300': () => import('./details-pages').then((m) => m.entitlement),
  'lvq-pg-corporateaction-figure': () => import('./details-pages').then((m) => m.figure),
  'lvq-pg-corporateaction-400': () => import('./reply-pages').then((m) => m.options),
  'lvq-pg-corporateaction-600': () => import('./reply-pages').then((m) => m.remarks),
  'lvq-pg-corporateaction-700': () => import('./reply-pages').then((m) => m.confirmed),
  'lvq-pg-corporateaction-700-summary': () => import('./reply-pages').then((m) => m.summary),
  'lvq-pg-corporateaction-error': () => import('./reply-pages').then((m) => m.failed),
};

/**
 * Merges the names into the shared interfaces. The types are taken from the two objects above, so
 * a new entry there needs no second declaration.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers answer the companies whose shares and bonds they hold. */
export const corporateActions = defineDomain({
  name: 'corporate-actions',
  providers,
  pages,
  links: { LUMORA_CORPORATEACTION: ['lvq-pg-corporateaction-100'] },
});
