/*
 * Registers the savings plans with the app: which provider and pages there are, and which links
 * lead to them. The provider and the pages are imported only when one of these functions is
 * called, so this module stays small at the start. The links share one target, the accounts page,
 * which asks the bank itself and sorts out the cases of no account and of failure.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { SavingsPlans: () => import('./provider').then((m) => m.SavingsPlansFdm) };
/**
 * The names are those that open and replace use in the pages, and each must match an export there.
 * The module is fetched once, however many of its pages are opened.
 */
const pages = {
  'lvq-pg-rsp-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-rsp-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-rsp-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-rsp-list': () => import('./pages').then((m) => m.list),
  'lvq-pg-rsp-account': () => import('./pages').then((m) => m.account),
  'lvq-pg-rsp-detail': () => import('./pages').then((m) => m.detail),
  'lvq-pg-rsp-hindered': () => import('./pages').then((m) => m.hindered),
  'lvq-pg-rsp-not-cancelled': () => import('./pages').then((m) => m.notCancelled),
  'lvq-pg-rsp-edit': () => import('./pages').then((m) => m.edit),
  'lvq-pg-rsp-next-day': () => import('./pages').then((m) => m.nextDay),
  'lvq-pg-rsp-end-day': () => import('./pages').then((m) => m.endDay),
  'lvq-pg-rsp-terms': () => import('./pages').then((m) => m.terms),
  'lvq-pg-rsp-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-rsp-changed': () => import('./pages').then((m) => m.changed),
  'lvq-pg-rsp-confirm-summary-expand': () => import('./pages').then((m) => m.summary),
  // The summary's name where customers read the key facts first.
  'lvq-pg-uae-rsp-confirm-summary-expand': () => import('./pages').then((m) => m.summary),
  'lvq-pg-rsp-cancel': () => import('./pages').then((m) => m.cancel),
  'lvq-pg-rsp-cancelled': () => import('./pages').then((m) => m.cancelled),
};

/**
 * Merges the names into the app's own lists of types, so a name added above is known there without
 * a second entry.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Investors look up the plans that buy funds for them month by month, change them and cancel them. */
export const savingsPlans = defineDomain({
  name: 'savings-plans',
  providers,
  pages,
  links: {
    VIEWRSP: ['lvq-pg-rsp-accounts'],
    // For features that know already whether there are any plans.
    VIEWRSP_SUCCESS: ['lvq-pg-rsp-accounts'],
    VIEWRSP_ERROR: ['lvq-pg-rsp-accounts'],
    VIEWRSP_COMMON_ERROR: ['lvq-pg-rsp-accounts'],
  },
});
