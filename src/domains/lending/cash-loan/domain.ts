/*
 * Declares the cash loan domain: its provider, its pages and the links that lead into it. Provider
 * and pages are given as functions around a dynamic import, so their modules load when such a
 * function is first called. The keys of both tables are also added to the shared name types.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * A static import at the top would load the provider together with this declaration.
 */
const providers = { Tandrill: () => import('./provider').then((m) => m.TandrillFdm) };
/**
 * The keys are the page names, and links below refers to two of them. All entries import the same
 * module, which is evaluated once however many pages are opened.
 */
const pages = {
  'cashloan-link': () => import('./pages').then((m) => m.straightOn),
  'cashloan-50': () => import('./pages').then((m) => m.options),
  'tandrill-100': () => import('./pages').then((m) => m.intro),
  'tandrill-220': () => import('./pages').then((m) => m.questions),
  'tandrill-310': () => import('./pages').then((m) => m.questionsWithTerms),
  'tandrill-430': () => import('./pages').then((m) => m.reviewQuestions),
  'tandrill-summary': () => import('./pages').then((m) => m.summary),
  'tandrill-405': () => import('./pages').then((m) => m.purposes),
  'tandrill-605': () => import('./pages').then((m) => m.terms),
  'tandrill-416': () => import('./pages').then((m) => m.disclaimer),

  'tandrill-150': () => import('./pages').then((m) => m.loan.accounts),
  'tandrill-190': () => import('./pages').then((m) => m.loan.income),
  'tandrill-200': () => import('./pages').then((m) => m.loan.amount),
  'tandrill-210': () => import('./pages').then((m) => m.loan.plans),
  'tandrill-410': () => import('./pages').then((m) => m.loan.schedule),
  'tandrill-400': () => import('./pages').then((m) => m.loan.review),
  'tandrill-700': () => import('./pages').then((m) => m.loan.borrowed),
  'tandrill-900': () => import('./pages').then((m) => m.loan.refused),
  'tandrill-none': () => import('./pages').then((m) => m.loan.none),
  'tandrill-unavailable': () => import('./pages').then((m) => m.loan.unavailable),

  'tandrill-300': () => import('./pages').then((m) => m.payOut.payout),
  'tandrill-bank': () => import('./pages').then((m) => m.payOut.bank),
  'tandrill-360': () => import('./pages').then((m) => m.fps),
  'tandrill-promptpay': () => import('./pages').then((m) => m.payOut.mobile),
  'tandrill-320': () => import('./pages').then((m) => m.payOut.banks),
  'tandrill-910': () => import('./pages').then((m) => m.payOut.refused),
  'tandrill-payout-unavailable': () => import('./pages').then((m) => m.payOut.unavailable),
};

/**
 * Merges the keys of both tables into the shared interfaces. They are derived with typeof, so a
 * page added above is known here without a second entry. It has to be an interface, since a type
 * alias can't be merged.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers borrow against the limit of a card or a credit line, and have the money paid out. */
export const cashLoan = defineDomain({
  name: 'cash-loan',
  providers,
  pages,
  links: {
    LUMORA_CASHLOAN: ['cashloan-50'],
    // Past the options.
    LUMORA_GENERIC_TANDRILL: ['cashloan-link'],
  },
});
