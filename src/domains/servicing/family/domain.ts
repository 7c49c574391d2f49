/*
 * Registers the family feature: what a parent does for his children, and the upgrade by which a
 * customer takes over his own account. Providers and pages are functions that import their module
 * on demand, so registering loads none of them. Each side has a link of its own into its first
 * page.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  MyFamily: () => import('./provider').then((m) => m.MyFamilyFdm),
  ParentalConsent: () => import('./consent-provider').then((m) => m.ParentalConsentFdm),
};
/**
 * The two modules split by who uses them: the parent's pages, including the one with the switch,
 * come from './pages', the customer's own from './upgrade-pages'.
 */
const pages = {
  'lvq-pg-family-children': () => import('./pages').then((m) => m.children),
  'lvq-pg-family-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-family-child': () => import('./pages').then((m) => m.child),
  'lvq-pg-family-control': () => import('./pages').then((m) => m.control),
  'lvq-pg-family-control-failed': () => import('./pages').then((m) => m.controlFailed),
  'lvq-pg-parentalcontrol-200': () => import('./upgrade-pages').then((m) => m.upgrade),
  'lvq-pg-parentalcontrol-status': () => import('./upgrade-pages').then((m) => m.status),
  'lvq-pg-parentalcontrol-unavailable': () => import('./upgrade-pages').then((m) => m.unavailable),
  'lvq-pg-parentalcontrol-failed': () => import('./upgrade-pages').then((m) => m.failed),
  'lvq-pg-parentalcontrol-210': () => import('./upgrade-pages').then((m) => m.upgraded),
};

/**
 * The names come from the tables above, so adding a key there is enough to make it known
 * elsewhere.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Parents look after the accounts and cards of their children, who take them over when they are 18. */
export const family = defineDomain({
  name: 'family',
  providers,
  pages,
  links: {
    LUMORA_MY_FAMILY: ['lvq-pg-family-children'],
    LUMORA_PARENTALCONTROL: ['lvq-pg-parentalcontrol-200'],
  },
});
