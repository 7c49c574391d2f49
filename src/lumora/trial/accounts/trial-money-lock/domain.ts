/*
 * Declares the money lock domain: its provider, its pages and the link that leads to the intro
 * page. Provider and pages are given as functions around dynamic imports, so their modules load
 * when first asked for.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { TrialMoneyLock: () => import('./provider').then((m) => m.MoneyLockFdm) };
const pages = {
  'trial-moneylock-intro': () => import('./pages').then((m) => m.intro),
  'trial-moneylock-questions': () => import('./pages').then((m) => m.questions),
  'trial-moneylock-no-account': () => import('./pages').then((m) => m.noAccount),
  'trial-moneylock-accounts': () => import('./pages').then((m) => m.accounts),
  'trial-moneylock-amount': () => import('./pages').then((m) => m.amount),
  'trial-moneylock-confirm': () => import('./pages').then((m) => m.confirm),
  'trial-moneylock-locked': () => import('./pages').then((m) => m.locked),
  'trial-moneylock-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Adds this domain's names to the shared interfaces by declaration merging. The types come from
 * the objects above, so a changed key changes them too.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

export const moneyLock = defineDomain({
  name: 'trial-money-lock',
  providers,
  pages,
  links: { TRIAL_MONEYLOCK: ['trial-moneylock-intro'] },
});
