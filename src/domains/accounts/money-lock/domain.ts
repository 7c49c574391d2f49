/*
 * Declares the money lock domain with its provider, its pages and the link that opens the intro.
 * Both maps hold functions that import on demand, so declaring the domain doesn't load the code
 * behind it. `pages.ts` repeats these keys as text, so a renamed key has to change there, too.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { MoneyLock: () => import('./provider').then((m) => m.MoneyLockFdm) };
const pages = {
  'lvq-pg-moneylock-intro': () => import('./pages').then((m) => m.intro),
  'lvq-pg-moneylock-no-account': () => import('./pages').then((m) => m.noAccount),
  'lvq-pg-moneylock-accounts': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-moneylock-amount': () => import('./pages').then((m) => m.amount),
  'lvq-pg-moneylock-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-moneylock-locked': () => import('./pages').then((m) => m.locked),
  'lvq-pg-moneylock-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-moneylock-failed': () => import('./pages').then((m) => m.failed),
};

/**
 * Derived from the two maps, so a new entry there needs no change here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers lock money in an account, so that nobody can take it from there. */
export const moneyLock = defineDomain({
  name: 'money-lock',
  providers,
  pages,
  links: { LUMORA_MONEYLOCK: ['lvq-pg-moneylock-intro'] },
});
