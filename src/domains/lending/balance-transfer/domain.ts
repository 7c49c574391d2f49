/*
 * Registers the balance transfer domain: its provider, its pages and the link names that lead to
 * them. Providers and pages are given as functions around a dynamic import, so neither module is
 * fetched through these tables until one of the functions is called. A link leads to a page id,
 * and the id to the page built in the pages module.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The key is the name that pages.ts hands to provider(), so the two have to stay alike.
 */
const providers = { BalanceTransfer: () => import('./provider').then((m) => m.BalanceTransferFdm) };
/**
 * These ids are also written in the links below and in the open() calls of pages.ts; renaming one
 * means changing it there too.
 */
const pages = {
  'balancetransfer-110': () => import('./pages').then((m) => m.intro),

  'balancetransfer-150': () => import('./pages').then((m) => m.loan.accounts),
  'balancetransfer-190': () => import('./pages').then((m) => m.loan.income),
  'balancetransfer-200': () => import('./pages').then((m) => m.loan.amount),
  'balancetransfer-210': () => import('./pages').then((m) => m.loan.plans),
  'balancetransfer-410': () => import('./pages').then((m) => m.loan.schedule),
  'balancetransfer-400': () => import('./pages').then((m) => m.loan.review),
  'balancetransfer-700': () => import('./pages').then((m) => m.loan.borrowed),
  'balancetransfer-900': () => import('./pages').then((m) => m.loan.refused),
  'balancetransfer-none': () => import('./pages').then((m) => m.loan.none),
  'balancetransfer-unavailable': () => import('./pages').then((m) => m.loan.unavailable),

  'balancetransfer-310': () => import('./pages').then((m) => m.debt.bank),
  'balancetransfer-320': () => import('./pages').then((m) => m.debt.banks),
  'balancetransfer-910': () => import('./pages').then((m) => m.debt.refused),
};

/**
 * Both interfaces take their members from the tables by typeof, so a new entry there needs no
 * second edit here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers bring over what they owe another bank, and pay it back here for less. */
export const balanceTransfer = defineDomain({
  name: 'balance-transfer',
  providers,
  pages,
  links: {
    LUMORA_BALANCETRANSFER: ['balancetransfer-110'],
    LUMORA_GENERIC_BALANCETRANSFER_100: ['balancetransfer-110'],
    LUMORA_GENERIC_BALANCETRANSFER_150: ['balancetransfer-150'],
    LUMORA_GENERIC_BALANCETRANSFER_200: ['balancetransfer-200'],
  },
});
