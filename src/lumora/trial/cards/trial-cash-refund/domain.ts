/*
 * Declares the cash refund domain: its provider, its pages and the link that leads to the request
 * form. Provider and pages are given as functions around dynamic imports, so their modules load
 * when first asked for.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { TrialCashRefund: () => import('./provider').then((m) => m.CashRefundFdm) };
const pages = {
  'trial-cashrefund-request': () => import('./pages').then((m) => m.request),
  'trial-cashrefund-nothing': () => import('./pages').then((m) => m.nothing),
  'trial-cashrefund-reasons': () => import('./pages').then((m) => m.reasons),
  'trial-cashrefund-cards': () => import('./pages').then((m) => m.cards),
  'trial-cashrefund-accounts': () => import('./pages').then((m) => m.accounts),
  'trial-cashrefund-confirm': () => import('./pages').then((m) => m.confirm),
  'trial-cashrefund-submitted': () => import('./pages').then((m) => m.submitted),
  'trial-cashrefund-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Merges this domain's names into the shared interfaces. The types are derived from the objects
 * above and need no separate upkeep.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

export const cashRefund = defineDomain({
  name: 'trial-cash-refund',
  providers,
  pages,
  links: { TRIAL_CASHREFUND: ['trial-cashrefund-request'] },
});
